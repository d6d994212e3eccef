#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/bonuses/expanding_reels/ExpandingReelsBonusConfig.h"
#include "game/slot/ISpinsBonus.h"
#include "game/slot/paylines/PaylineManager.h"

namespace Slots {

class SlotGameGroup;

// A ride through the floors of a machine, each of which is a slot game of its own. An arrow leads up, a wild
// without one stays, and a spin without a wild leads down; on the ground the ride is over. Its spins have
// come with the one that has started it.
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
    // Builds the upper floors, as the machine with a "b" behind its name. Throws for a machine without
    // floors.
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) override;
    bool ShouldActivate(const std::shared_ptr<SpinModel::SpinResult>& argSpinResult) override;
    void BonusStart() override;
    void BonusEnd() override;

    // A pause holds its beginning, and the wins of a spin that has landed.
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
    void FastStop() {}  // a ride takes its time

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
    std::vector<Engine::Ref<SlotGame>> _loadedSlotGames;  // from the ground
    std::int32_t _currentSlotGameIndex = 0;

    std::vector<std::shared_ptr<SpinModel::SpinResult>> _bonusSpinResults;
    std::shared_ptr<SpinModel::SpinResult> _currentSpinResult;
    std::int32_t _completedSpinCount = 0;
    std::uint64_t _totalReward = 0;        // as the win panel shows it
    std::uint64_t _targetTotalReward = 0;  // with which it ends
    FreeSpinStates _currentState = FreeSpinStates::None;
    bool _isPaused = false;
};

}  // namespace Slots
