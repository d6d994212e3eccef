#pragma once

#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Engine {
class Animator;
class Button;
}  // namespace Engine

namespace Slots {

// The base of what a chooser offers: a lamp, a door. It learns what it holds when the player has chosen.
class ChooserPick : public Engine::Component {
public:
    void Initialize(int index);
    void Close();  // as it was before anybody chose
    void SetInteraction(bool isInteractable);
    void Select();
    void Reveal();

    Engine::Event<int> beginPicking;  // it is pressed; with its place
    Engine::Event<> finishedPicking;  // the chosen one has opened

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
