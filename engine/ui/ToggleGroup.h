#pragma once

#include "engine/scene/Component.h"

namespace Engine {

class Toggle;

// Lets only one of the toggles that name this group be on at a time.
class ToggleGroup : public Component {
public:
    // If true, a press on the active toggle switches it off.
    void SetAllowSwitchOff(bool allow) { _allowSwitchOff = allow; }

private:
    friend Toggle;
    bool LetsSwitchOff(const Toggle& toggle) const;
    void SwitchOthersOff(const Toggle& on, bool tellListeners);

    bool _allowSwitchOff = false;
    std::vector<Ref<Toggle>> _toggles;
    AUTHORED(ToggleGroup, _allowSwitchOff)
};

}  // namespace Engine
