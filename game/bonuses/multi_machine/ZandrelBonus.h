#pragma once

#include <boost/describe/enum.hpp>
#include <deque>
#include <vector>

#include "engine/scene/Component.h"
#include "game/bonuses/multi_machine/ZandrelBonusConfig.h"
#include "game/slot/Hold.h"
#include "game/slot/ISpinsBonus.h"
#include "game/slot/PausableStates.h"
#include "game/slot/SlotGameEvent.h"
#include "game/slot/paylines/PaylineManager.h"

namespace Slots {

class IReel;
class ZandrelView;
class ZandrelWatermarkController;
class ZandrelWatermarkPool;
namespace SpinModel {
struct ZandrelBonusResult;
struct ZandrelBonusSpin;
struct ZandrelEvaluation;
}  // namespace SpinModel

// Free spins on several machines at once, which take the place of the parent machine. Watermarks on their
// symbols are collected, and enough of them bring a further machine into play. The result of the spin that
// has won the bonus contains all of it, except for the cells of the watermarks, which are chosen here.
class ZandrelBonus : public Engine::Component, public ISpinsBonus {
public:
    enum class FreeSpinStates {
        None,
        Intro,
        Spinning,
        SpinningStopping,  // the player has pressed the button
        SpinningFinished,
        Evaluating,
        PlayingWatermarks,
        RewardPaylines,
        UnlockingMachine,  // machines take their places, including the first ones
        EvaluatingFinished,
        Outro
    };
    BOOST_DESCRIBE_NESTED_ENUM(FreeSpinStates, None, Intro, Spinning, SpinningStopping, SpinningFinished,
                               Evaluating, PlayingWatermarks, RewardPaylines, UnlockingMachine,
                               EvaluatingFinished, Outro)
    using Positions = std::vector<Engine::Ref<ZandrelBonusMachinePositionConfig>>;
    using PositionGroups = std::vector<Engine::Ref<ZandrelBonusMachinePositionCollectionConfig>>;

    ZandrelBonus();
    ~ZandrelBonus() override;

    // ---- States: ZandrelBonus.cpp ----

    std::int32_t Priority() const override { return 0; }
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) override;
    bool ShouldActivate(const std::shared_ptr<SpinModel::SpinResult>&) override { return false; }
    void BonusStart() override;
    void BonusEnd() override;

    const std::shared_ptr<SpinModel::ZandrelBonusResult>& Message() const { return _message; }
    void SetMessage(std::shared_ptr<SpinModel::ZandrelBonusResult> message) { _message = std::move(message); }

    FreeSpinStates CurrentState() const { return _states.Current(); }
    Engine::Event<FreeSpinStates> StateChanged;  // after the state was entered
    void Pause() override { _states.Pause(); }
    void Resume() override { _states.ResumeHeld(); }
    bool IsPaused() const override { return _states.IsPaused(); }

    // ---- Spins: ZandrelBonusSpin.cpp ----

    Engine::Event<> SpinStarted;
    void FastStop();  // stops the reels, or ends the display of the lines
    std::int32_t SpinCount() const;
    std::int32_t SpinsRemaining() const { return SpinCount() - _completedSpinCount; }  // not yet started
    // Null after a spin that has unlocked a machine.
    const std::shared_ptr<SpinModel::ZandrelBonusSpin>& CurrentSpin() const { return _currentSpin; }
    FreeSpinBonusState GetFreeSpinBonusState() const override;
    std::shared_ptr<SpinModel::SpinResult> SpinInPlay() const override;

    // ---- Machines ----

    const std::vector<Engine::Ref<SlotGame>>& ActiveSlotGames() const { return _activeSlotGames; }
    const Positions& MachinePositionConfigs() const { return _machinePositionConfigs; }
    const PositionGroups& MachinePositionCollections() const { return _machinePositionCollections; }
    std::size_t StartingActiveMachines() const { return MachinesOfGroup(0); }
    std::size_t PossibleActiveMachines() const { return _machinePositionConfigs.size(); }
    void SetPaylineAnimType(PaylineManager::PaylineAnimationType type);  // of all machines
    Engine::Ref<ZandrelWatermarkPool> WatermarkPool() const;

private:
    // ---- Building ----
    void SetUp();
    void LoadMachines();
    void FollowView();

    // ---- States ----
    void ChangeState(FreeSpinStates newState) { _states.Change(newState); }
    void EnterState(FreeSpinStates state);
    void EnterIntro();
    void HandleBasicTransitionEnteredMainState();
    void HandleBasicTransitionFinishedAnimating();
    void ActivateMachines();
    void DeactivateAllMachines();
    void ShowParentMachine(bool isShown);
    void ShowEndingDialog();
    void ReturnToParentMachine();
    std::size_t MachinesOfGroup(std::size_t group) const;
    void Tell(SlotGameEventType type, SlotGameEvent::Parameters parameters = {}) const;

    // ---- A spin ----
    std::string FaultOfNextSpin() const;
    bool CanSpin() const { return SpinsRemaining() > 0 && FaultOfNextSpin().empty(); }
    Engine::Routine SpinWithDelay(float delay);
    void SpinActiveMachines();
    Engine::Routine MonitorMachinesStopped();
    Engine::Routine PlayWatermarks(std::int32_t observed);
    Engine::Routine PlayPaylines();
    void FinishPaylines();
    Engine::Routine FinishSpin();
    bool CheckForMachineActivation();
    void HandleActiveMachineReelBounce();

    // ---- The scatters of the parent machine ----
    void OnReelBounce(IReel* reel);

    Engine::Event<FreeSpinStates> _stateAssigned;
    PausableStates<FreeSpinStates> _states{this, _stateAssigned, StateChanged, &ZandrelBonus::EnterState};

    Engine::Ref<SlotGame> _slotGame;
    std::shared_ptr<ZandrelBonusConfig> _config;
    std::shared_ptr<SpinModel::ZandrelEvaluation> _evaluation;
    Positions _machinePositionConfigs;
    PositionGroups _machinePositionCollections;
    std::vector<Engine::Ref<SlotGame>> _loadedSlotGames, _activeSlotGames;
    std::deque<Hold> _untilWatermarksAreCollected;  // the machines of the spin in play
    std::unique_ptr<ZandrelView> _view;
    std::unique_ptr<ZandrelWatermarkController> _watermarkController;
    Engine::Ref<ZandrelWatermarkPool> _watermarkPool;

    std::shared_ptr<SpinModel::ZandrelBonusResult> _message;
    std::shared_ptr<SpinModel::ZandrelBonusSpin> _currentSpin;
    std::int32_t _completedSpinCount = 0;  // spins that have started
    std::size_t _currentMachinePositionGroup = 0;
    std::uint64_t _totalReward = 0;  // includes each spin's win as soon as the spin starts
    std::int32_t _reelBounceCount = 0;
    bool _isFastStop = false;
    std::uint32_t _countScatter = 0;
};

}  // namespace Slots
