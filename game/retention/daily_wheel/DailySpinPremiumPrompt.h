#pragma once

#include "game/retention/daily_wheel/DailySpinManager.h"

namespace Engine {
class Animator;
class Button;
class Label;
struct StateInfo;
}  // namespace Engine

namespace Slots {

// Offers a spin of the premium wheel. The prompt stays until the player buys the spin or declines.
class DailySpinPremiumPrompt : public Engine::Component {
public:
    void Load(DailySpinManager& manager, std::function<void(bool bought)> finished);
    void Show();
    void Hide();

    void OnCreated() override;
    void OnFrame() override;

private:
    void Buy();
    void Decline();
    void OnState(const Engine::StateInfo& state);

    Engine::Ref<Engine::Animator> Animator;
    Engine::Ref<Engine::Button> CloseButton, BuyButton;
    Engine::Ref<Engine::Label> BuyText, BodyText;
    AUTHORED(DailySpinPremiumPrompt, Animator, CloseButton, BuyButton, BuyText, BodyText)

    Engine::Ref<DailySpinManager> _manager;
    std::function<void(bool)> _finished;
    bool _isAnswered = false;  // also true while the purchase runs
};

}  // namespace Slots
