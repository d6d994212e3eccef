/*
 * Switches a toggle on and off and keeps its mark and its group in step. A click and the group
 * both go through Set, which asks the group before switching off and calls it after switching on.
 * The toggle is in the group's list from OnEnabled to OnDisabled.
 */
#include "engine/ui/Toggle.h"

#include "engine/object/Described.h"
#include "engine/ui/ToggleGroup.h"

namespace Engine {

DESCRIBED(Toggle, Selectable);

void Toggle::Set(bool isOn, bool tellListeners) {
    ToggleGroup* group = IsActiveAndEnabled() ? _group.Get() : nullptr;
    if (isOn == _isOn || (group && !isOn && !group->LetsSwitchOff(*this))) return;
    // Must change before the group is called: when A comes on and B has to go off,
    // LetsSwitchOff(B) agrees only because it finds A on already.
    _isOn = isOn;
    if (_mark) _mark->SetActive(isOn);
    if (group && isOn) group->SwitchOthersOff(*this, tellListeners);
    if (tellListeners) _onValueChanged(isOn);
}

void Toggle::OnPointerClick(const PointerEvent&) {
    if (IsInteractable()) Set(!_isOn);
}

void Toggle::OnLateFrame() {
    Selectable::OnLateFrame();
    if (_mark) _mark->SetActive(_isOn);  // in each frame, because content and clips write the field directly
}

// ---- The group ----

void Toggle::JoinGroup() {
    if (!_group) return;
    _group->_toggles.emplace_back(this);
    if (_isOn) _group->SwitchOthersOff(*this, true);
}
void Toggle::LeaveGroup() {
    // Entries that have become null are dropped in the same pass.
    if (_group) std::erase_if(_group->_toggles, [this](Toggle* toggle) { return !toggle || toggle == this; });
}

void Toggle::OnEnabled() {
    Selectable::OnEnabled();
    if (_mark) _mark->SetActive(_isOn);
    JoinGroup();
}
void Toggle::OnDisabled() {
    LeaveGroup();
    Selectable::OnDisabled();
}

}  // namespace Engine
