/*
 * Lights a dot by overriding its image's picture, and unlights it by removing the override.
 */
#include "game/ui/widgets/PageIndicatorController.h"

#include "engine/object/Described.h"
#include "engine/ui/Image.h"

namespace Slots {

using Engine::Component;

DESCRIBED(PageIndicatorController, Component);

void PageIndicatorController::SetIsOn(bool on) {
    isOn = on;
    if (auto* image = Get<Engine::Image>()) image->SetOverridePicture(on ? OnIndicator : nullptr);
}

}  // namespace Slots
