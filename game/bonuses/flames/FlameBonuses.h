#pragma once

#include "game/free_spins/FreeSpinBonus.h"
#include "game/free_spins/FreeSpinBonusConfig.h"

// The two bonuses with the flame game. Both only hand their result to the machine's `FlameFeature`.
namespace Slots {

class FlameGameController;
namespace SpinModel {
struct FlameBonusResult;
}

class FlameBonusConfig : public BaseMachineConfig {};
class FlameFreeSpinBonusConfig : public FreeSpinBonusConfig {};

// The flame game after a paid spin. It goes on while the bonus is paused.
class FlameBonus : public Engine::Component, public IBonus {
public:
    std::shared_ptr<SpinModel::FlameBonusResult> FlameBonusResult;
    Slots::FlameGameController& FlameGameController() const;

    std::int32_t Priority() const override { return 20; }
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel>,
                    std::shared_ptr<BaseMachineConfig>) override;
    bool ShouldActivate(const std::shared_ptr<SpinModel::SpinResult>&) override { return false; }
    void BonusStart() override;
    void BonusEnd() override;

    void Pause() override { _isPaused = true; }
    void Resume() override { _isPaused = false; }
    bool IsPaused() const override { return _isPaused; }

private:
    Engine::Ref<SlotGame> _slotGame;
    bool _isPaused = false;
};

// Free spins of which each may start the flame game, before its own wins are shown.
class FlameFreeSpinBonus : public FreeSpinBonus {
public:
    bool IsRunning() const { return _isRunning; }
    Slots::FlameGameController& FlameGameController() const;

    std::int32_t Priority() const override { return 10; }
    void BonusStart() override;
    void BonusEnd() override;

protected:
    void EnterSpinningFinished() override;
    ReelsResultType GetReelsResultPayoutType() const override;
    FreeSpinStates LinesOrNext() const override;

private:
    bool _isRunning = false;
};

}  // namespace Slots
