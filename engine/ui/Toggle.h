/*
 * Declares a selectable switch whose state is one flag; Set changes it under the group's rule, and
 * the overrides tie the mark and the group membership to the component's life.
 */
#pragma once

#include "engine/ui/Selectable.h"

namespace Engine {

class ToggleGroup;

// A switch, with a mark that shows while it is on.
class Toggle : public Selectable {
public:
    bool IsOn() const { return _isOn; }
    // May leave the state as it is, since the group can refuse to switch off its last active
    // toggle.
    void Set(bool isOn, bool tellListeners = true);
    Event<bool>& OnValueChanged() { return _onValueChanged; }

    void OnEnabled() override;
    void OnLateFrame() override;
    void OnDisabled() override;
    void OnPointerClick(const PointerEvent& event) override;

private:
    friend ToggleGroup;
    void JoinGroup();
    void LeaveGroup();

    Event<bool> _onValueChanged;
    bool _isOn = false;
    OptionalRef<SceneObject> _mark;
    OptionalRef<ToggleGroup> _group;
    AUTHORED(Toggle, _onValueChanged, _isOn, _mark, _group)
};

}  // namespace Engine
