/*
 * Raises `Touched` for each touch that begins in the present frame, so two fingers landing
 * together raise it twice.
 */
#include "game/ui/widgets/DetectTouch.h"

#include "engine/input/Input.h"
#include "engine/object/Described.h"

namespace Slots {

using Engine::Component;

DESCRIBED(DetectTouch, Component);

void DetectTouch::OnFrame() {
    for (const Engine::Touch& touch : Engine::TheInput().Touches())
        if (touch.phase == Engine::TouchPhase::Began) Touched();
}

}  // namespace Slots
