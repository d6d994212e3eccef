/*
 * Lets the row's record write the title; a row without a record logs an error, and an empty
 * `UpdateText` leaves the title alone.
 */
#include "game/ui/cells/DebugBaseCell.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/ui/Label.h"

namespace Slots {

DESCRIBED(DebugBaseCell, Engine::CellView);

void DebugBaseCell::UpdateText() {
    if (!debugControllerData)
        return Engine::LogError("Invalid data " + Engine::ClassOf(*this).name + ": " + Host().Name());
    if (debugControllerData->UpdateText) debugControllerData->UpdateText(*Title);
}

}  // namespace Slots
