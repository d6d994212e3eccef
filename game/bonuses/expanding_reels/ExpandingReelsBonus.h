#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/bonuses/expanding_reels/ExpandingReelsBonusConfig.h"
#include "game/slot/ISpinsBonus.h"
#include "game/slot/paylines/PaylineManager.h"

namespace Slots {

class SlotGameGroup;

// A ride through the floors of a machine, each of which is a slot game of its own. A spin with an arrow leads
// one floor up, a wild without an arrow stays, and a spin without a wild leads down; on the ground floor the
// ride ends. All its spins come with the result of the spin that has started it.
class ExpandingReelsBonus : public Engine::Component, public ISpinsBonus {
public:
    enum class FreeSpinStates {
        None,
        Spinning,
        SpinningStopping,
        SpinningFinished,
        Evaluating,
        RewardPaylines,
        EvaluatingFinished,
        BigWin
    };

    std::int32_t Priority() const override { return 10; }
    // Loads the upper floors, as the machine whose name has a "b" at its end. Throws for a machine without
    // floors.
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) override;
    bool ShouldActivate(const std::shared_ptr<SpinModel::SpinResult>& argSpinResult) override;
    void BonusStart() override;
    void BonusEnd() override;

    // A pause delays the beginning of the ride, and the wins of a spin that has landed.
    void Pause() override { _isPaused = true; }
    void Resume() override { _isPaused = false; }
    bool IsPaused() const override { return _isPaused; }

    FreeSpinStates CurrentState() const { return _currentState; }
    Engine::Event<FreeSpinStates> StateChanged;
    std::int32_t CurrentFloor() const { return _currentSlotGameIndex; }

    FreeSpinBonusState GetFreeSpinBonusState() const override;
    std::shared_ptr<SpinModel::SpinResult> SpinInPlay() const override { return _currentSpinResult; }
    bool CountsAsSpins() const override { return false; }
    std::int32_t totalSpinCount() const { return std::int32_t(_bonusSpinResults.size()); }
    std::int32_t SpinsRemaining() const { return totalSpinCount() - _completedSpinCount; }

    void SetPaylineAnimType(PaylineManager::PaylineAnimationType animType);  // of every floor
    void SetCurrentCoinTotal(std::int64_t coinTotal) { _totalReward = std::uint64_t(coinTotal); }
    void FastStop() {}  // a ride cannot be hurried

private:
    SlotGame& Floor() const { return *_loadedSlotGames[std::size_t(_currentSlotGameIndex)]; }
    void ChangeState(FreeSpinStates newState);
    Engine::Routine WhilePaused();

    Engine::Routine Ride();
    Engine::Routine Open();
    Engine::Routine TriggerExpandingReel(bool argIsExpand);
    Engine::Routine MoveTo(std::int32_t floor);
    bool CanPlayNextSpin() const;
    Engine::Routine Spin();
    Engine::Routine Celebrate();
    void ShowPaylines(bool once);

    std::shared_ptr<ExpandingReelsBonusConfig> _config;
    std::shared_ptr<SpinModel::MathModel> _mathModel;
    Engine::Ref<SlotGameGroup> _group;
    std::vector<Engine::Ref<SlotGame>> _loadedSlotGames;  // from the ground floor up
    std::int32_t _currentSlotGameIndex = 0;

    std::vector<std::shared_ptr<SpinModel::SpinResult>> _bonusSpinResults;
    std::shared_ptr<SpinModel::SpinResult> _currentSpinResult;
    std::int32_t _completedSpinCount = 0;
    std::uint64_t _totalReward = 0;        // what the win panel shows
    std::uint64_t _targetTotalReward = 0;  // the total at the end of the ride
    FreeSpinStates _currentState = FreeSpinStates::None;
    bool _isPaused = false;
};

}  // namespace Slots
