#pragma once

#include <optional>

#include "game/bonuses/SimpleBonus.h"
#include "game/bonuses/haunted/HauntedRewardDataBuilder.h"
#include "game/reels/BaseMachineConfig.h"

namespace Slots {

class FreeSpinBonus;
class FreeSpinBonusConfig;
class HauntedAudioController;
class HauntedBonusView;
class HauntedSymbolWildSwitch;
namespace SpinModel {
struct FreeSpinBonusResult;
struct FreeSpinsEvaluation;
struct HauntedBonusResult;
}  // namespace SpinModel

class HauntedBonusConfig : public BaseMachineConfig {
public:
    float OutroDelay = 0, PaylineCycleTime = 0;  // not used, because the free spins have their own
    std::shared_ptr<Slots::FreeSpinBonusConfig> FreeSpinBonusConfig;
    AUTHORED(HauntedBonusConfig, OutroDelay, PaylineCycleTime, FreeSpinBonusConfig)
};

// Free spins in which some symbols are wild. The spin's result already says how many spins and which symbols;
// the player's pick only decides which column shows them. A free-spin bonus of its own plays the spins, and
// this bonus ends with their total.
class HauntedBonus : public SimpleBonus {
public:
    enum class States { None, Idle, Intro, FreeSpins, Outro, Reset };

    HauntedBonus();
    ~HauntedBonus() override;
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) override;

    std::shared_ptr<SpinModel::HauntedBonusResult> HauntedBonusResult;
    std::shared_ptr<SpinModel::FreeSpinBonusResult> FreeSpinBonusResult;

    void BonusStart() override;
    void BonusEnd() override;
    Engine::Event<> Started, FreeSpinsStarted;
    Engine::Event<> ConvertedSymbolsToWild;  // at most once for each spin
    States CurrentState() const { return _state; }

    Slots::FreeSpinBonus& FreeSpinBonus() const { return *_freeSpinBonus; }
    HauntedBonusView& View() const { return *_view; }

private:
    std::shared_ptr<SpinModel::FreeSpinsEvaluation> BuildFreeSpinsEvaluation() const;
    void ChangeState(States newState);
    Engine::Routine Intro();
    void PutScattersBack();
    void StartFreeSpins();
    Engine::Routine MarkWildSymbols();
    void ClearWildSymbols();
    void HandleFreeSpinsEnded(std::uint64_t total);
    void Reset();

    std::shared_ptr<SpinModel::HauntedBonusEvaluation> _evaluation;
    std::optional<HauntedRewardDataBuilder> _rewardBuilder;
    std::unique_ptr<HauntedAudioController> _audioController;
    Engine::Ref<HauntedBonusView> _view;
    Engine::Ref<Slots::FreeSpinBonus> _freeSpinBonus;

    States _state = States::None;
    std::optional<RewardData> _winningReward;  // empty if the result names no award
    std::vector<std::pair<Engine::Ref<Engine::SceneObject>, Engine::Vector>>
        _movedScatters;  // with their positions before the move
    std::size_t _finishedScatterMovements = 0;
    std::vector<Engine::Ref<HauntedSymbolWildSwitch>> _switchWildSymbols;  // in the current spin
    std::uint64_t _totalReward = 0;
};

}  // namespace Slots
