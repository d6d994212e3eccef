/*
 * Measures the time from pointer down to click and passes the outcome to `holdButtonInterface`, if
 * one is set. The base button handles both events first.
 */
#include "game/ui/widgets/HoldButton.h"

#include "engine/object/Described.h"
#include "game/core/numbers/Times.h"

namespace Slots {

using Engine::Button;

DESCRIBED(HoldButton, Button);

void HoldButton::OnPointerDown(const Engine::PointerEvent& event) {
    Button::OnPointerDown(event);
    // Taken even if the button isn't interactable, because `OnPointerClick` measures from it in
    // any case. A threshold of 0 accepts a press of any length.
    startTime = Engine::Now();
    if (holdButtonInterface && IsInteractable()) holdButtonInterface->HoldButtonStarted(*this);
}

void HoldButton::OnPointerClick(const Engine::PointerEvent& event) {
    Button::OnPointerClick(event);
    if (!holdButtonInterface) return;
    const bool isLongEnough = GameUtils::TotalSeconds(Engine::Now() - startTime) >= durationThreshold;
    holdButtonInterface->HoldButtonPressed(*this,
                                           {true, IsActiveAndEnabled(), IsInteractable(), isLongEnough});
}

}  // namespace Slots
