#pragma once

#include <vector>

#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Engine {
class Animator;
class Button;
class Label;
}  // namespace Engine

namespace Slots {

namespace SpinModel {
struct GenieGatewayBonus;
}

// One of the genie's lamps. It learns what it holds when the player has chosen.
class GenieChooserBonusPick : public Engine::Component {
public:
    void Initialize(int index);
    void Close();  // as it was before anybody chose
    void SetInteraction(bool isInteractable);
    void SetValue(const SpinModel::GenieGatewayBonus& award);
    void Select();
    void Reveal();

    Engine::Event<int> beginPicking;  // it is pressed; with its place
    Engine::Event<> finishedPicking;  // the chosen one has opened

    void CheckContent() override;

private:
    void AnimationFinished();

    Engine::Ref<Engine::Button> Button;
    Engine::Ref<Engine::Animator> Animator;
    std::vector<Engine::Ref<Engine::Label>> TextValues;
    AUTHORED(GenieChooserBonusPick, Button, Animator, TextValues)

    int _visualIndex = 0;
};

}  // namespace Slots
