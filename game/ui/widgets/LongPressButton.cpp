/*
 * Starts a timer on each press and calls the listener if it runs out before the pointer is
 * released, leaves or clicks. The base button handles each event first, so normal clicks keep
 * working.
 */
#include "game/ui/widgets/LongPressButton.h"

#include "engine/object/Described.h"

namespace Slots {

using Engine::Button;
using Engine::PointerEvent;
DESCRIBED(LongPressButton, Button);

void LongPressButton::SetLongButtonPressInterface(ILongPressButton* longPressButtonInterface,
                                                  float durationThreshold) {
    _longPressButtonInterface = longPressButtonInterface;
    _durationThreshold = durationThreshold;
}

void LongPressButton::OnPointerDown(const PointerEvent& event) {
    Button::OnPointerDown(event);
    // A second press without a release would otherwise leave the old timer running with no handle
    // to stop it.
    _hold.Stop();
    // The flag counts at the press; setting it later doesn't end a running hold.
    if (!_longPressDisabled) _hold = StartRoutine(Hold());
}

Engine::Routine LongPressButton::Hold() {
    co_await Engine::Seconds(_durationThreshold);
    if (_longPressButtonInterface) _longPressButtonInterface->LongButtonPressTriggered(*this);
}

void LongPressButton::OnPointerUp(const PointerEvent& event) {
    Button::OnPointerUp(event);
    _hold.Stop();
}
void LongPressButton::OnPointerExit(const PointerEvent& event) {
    Button::OnPointerExit(event);
    _hold.Stop();
}
void LongPressButton::OnPointerClick(const PointerEvent& event) {
    Button::OnPointerClick(event);
    _hold.Stop();
}

}  // namespace Slots
