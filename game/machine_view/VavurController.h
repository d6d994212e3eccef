#pragma once

#include <cstdint>

#include "engine/ui/Button.h"

namespace Engine {
class Animator;
class Label;
struct StateInfo;
}  // namespace Engine

namespace Slots {

enum class UIAction;

// The vault's button in the top bar. Every bet adds to the vault, and the picture shows how full it is.
class VavurController : public Engine::Component {
public:
    void Feed(std::int64_t amount);  // adds the bet of a spin
    void ShowPurchaseDialog(UIAction uiAction);
    void Poke();

    Engine::Ref<Engine::Button> Button;

    void OnStarted() override;
    void OnFrame() override;

private:
    void OnPressed();
    void OnFigureState(const Engine::StateInfo& state);

    Engine::Ref<Engine::Animator> Figure;
    // Parts that are added to the picture one by one as the vault fills.
    std::vector<Engine::Ref<Engine::SceneObject>> FillStates;
    AUTHORED(VavurController, Button, Figure, FillStates, Poke)

    float TapOnVavurCooldownTimer = 0;
};

// Shows how many coins are in the vault.
class VavurNotification : public Engine::Component {
public:
    void Show();

private:
    Engine::Ref<Engine::Label> MessageText, CoinsText;
    Engine::Ref<Engine::Animator> Animator;
    AUTHORED(VavurNotification, MessageText, CoinsText, Animator)
};

}  // namespace Slots
