#pragma once

#include "engine/object/Routine.h"
#include "game/retention/daily_wheel/DailySpinManager.h"

namespace Engine {
class Animator;
class Button;
class ParticleSystem;
struct StateInfo;
}  // namespace Engine

namespace Slots {

class DailyRetentionBar;
class DailyRetentionPrompt;
class DailySpinPremiumPrompt;
class DailySpinWheelController;
class RewardsBar;

// The scene with which a new day begins: first the free wheel with its coins, then the offer of the premium
// wheel. The lobby follows.
class DailySpinController : public Engine::Component {
public:
    void Finished();

    void OnStarted() override;
    void OnFrame() override;

private:
    Engine::Routine OfferNormalWheel();
    void ShowNormalRewards(const DailySpinWedge& wedge);
    void ShowPremiumWheel();
    void OnPremiumState(const Engine::StateInfo& state);
    void ShowPremiumRewards(const DailySpinWedge& wedge);
    Engine::Routine End();
    void Leave();

    Engine::Ref<DailySpinManager> Manager;
    Engine::OptionalRef<Engine::Button> DebugButton;
    Engine::Ref<DailySpinWheelController> NormalWheel, PremiumWheel;
    Engine::Ref<DailyRetentionPrompt> RetentionPrompt;
    Engine::Ref<DailyRetentionBar> RetentionBar;
    Engine::Ref<RewardsBar> NormalRewardsBar, PremiumRewardsBar;
    Engine::Ref<DailySpinPremiumPrompt> PremiumPrompt;
    Engine::Ref<Engine::Animator> SpinHint, PremiumSpinHint, PremiumAnimator, EndPrompt;
    std::vector<Engine::Ref<Engine::ParticleSystem>> Fireworks;
    float IntroDelay = 3, DailySpinEndDelay = 2;  // seconds for which a new player sees the two hints
    AUTHORED(DailySpinController, Manager, DebugButton, NormalWheel, PremiumWheel, RetentionPrompt,
             RetentionBar, NormalRewardsBar, PremiumRewardsBar, PremiumPrompt, SpinHint, PremiumSpinHint,
             PremiumAnimator, EndPrompt, Fireworks, IntroDelay, DailySpinEndDelay, Finished)

    std::vector<std::size_t> _sparks;  // the number of particles of each firework in the last frame
    bool _isLeaving = false;
};

}  // namespace Slots
