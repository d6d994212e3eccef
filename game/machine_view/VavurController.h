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

// The vault's button in the top bar. Every bet feeds it, and the fuller it is, the more it overflows.
class VavurController : public Engine::Component {
public:
    void Feed(std::int64_t amount);  // a spin's bet
    void ShowPurchaseDialog(UIAction uiAction);
    void Poke();

    Engine::Ref<Engine::Button> Button;

    void OnStarted() override;
    void OnFrame() override;

private:
    void OnPressed();
    void OnFigureState(const Engine::StateInfo& state);

    Engine::Ref<Engine::Animator> Figure;
    std::vector<Engine::Ref<Engine::SceneObject>> FillStates;  // what each state above the first adds to it
    AUTHORED(VavurController, Button, Figure, FillStates, Poke)

    float TapOnVavurCooldownTimer = 0;
};

// Tells how much the vault holds.
class VavurNotification : public Engine::Component {
public:
    void Show();

private:
    Engine::Ref<Engine::Label> MessageText, CoinsText;
    Engine::Ref<Engine::Animator> Animator;
    AUTHORED(VavurNotification, MessageText, CoinsText, Animator)
};

}  // namespace Slots
