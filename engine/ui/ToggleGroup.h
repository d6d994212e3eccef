#pragma once

#include "engine/scene/Component.h"

namespace Engine {

class Toggle;

// Of the toggles that name it, one is on at a time.
class ToggleGroup : public Component {
public:
    Toggle* ActiveToggle() const;  // none: all are off

    bool AllowSwitchOff() const { return _allowSwitchOff; }  // pressing the one that is on leaves none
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
