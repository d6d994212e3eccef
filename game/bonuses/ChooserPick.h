#pragma once

#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Engine {
class Animator;
class Button;
}  // namespace Engine

namespace Slots {

// The base of what a chooser offers, such as a lamp or a door. What lies inside is set only after the player
// has chosen.
class ChooserPick : public Engine::Component {
public:
    void Initialize(int index);
    void Close();  // as it looked before the choice
    void SetInteraction(bool isInteractable);
    void Select();
    void Reveal();

    Engine::Event<int> beginPicking;  // the player presses it; with its index
    Engine::Event<> finishedPicking;  // the picked object has opened

    void CheckContent() override;

protected:
    void SetLabelState(int state);

private:
    void AnimationFinished();

    Engine::Ref<Engine::Button> Button;
    Engine::Ref<Engine::Animator> Animator;
    AUTHORED(ChooserPick, Button, Animator)

    int _visualIndex = 0;
};

}  // namespace Slots
