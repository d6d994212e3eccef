/*
 * Keeps the group's rule: LetsSwitchOff refuses if no other member is on and switching off isn't
 * allowed, and SwitchOthersOff goes through Toggle::Set, which asks LetsSwitchOff again for each
 * toggle it turns off.
 */
#include "engine/ui/ToggleGroup.h"

#include "engine/object/Described.h"
#include "engine/ui/Toggle.h"

namespace Engine {

DESCRIBED(ToggleGroup, Component);

bool ToggleGroup::LetsSwitchOff(const Toggle& toggle) const {
    const auto isOtherOn = [&](const Toggle* other) { return other && other != &toggle && other->IsOn(); };
    return _allowSwitchOff || std::ranges::any_of(_toggles, isOtherOn);
}

void ToggleGroup::SwitchOthersOff(const Toggle& on, bool tellListeners) {
    const std::vector<Ref<Toggle>> toggles = _toggles;  // listeners may add and remove some
    for (Toggle* toggle : toggles)
        if (toggle && toggle != &on) toggle->Set(false, tellListeners);
}

}  // namespace Engine
