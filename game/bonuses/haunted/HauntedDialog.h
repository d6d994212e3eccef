#pragma once

#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Engine {
class Animator;
}  // namespace Engine

namespace Slots {

// The base of the two dialogs of the haunted bonus. The states "Show" and "Hide" of its animator report when
// they are over.
class HauntedDialog : public Engine::Component {
public:
    virtual void Show();
    virtual void Hide();  // does nothing if the dialog is hidden already
    Engine::Event<> StartShowing, StartHiding;
    Engine::Event<> Showing, Hiding;  // the animation is over

    void OnEnabled() override;
    void OnDisabled() override;
    void CheckContent() override;

protected:
    virtual void Hidden() { Host().SetActive(false); }

private:
    Engine::Ref<Engine::Animator> _animator;
    AUTHORED(HauntedDialog, _animator)

    bool _isUp = false;
};

}  // namespace Slots
