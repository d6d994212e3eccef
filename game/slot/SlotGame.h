#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Event.h"
#include "engine/scene/Component.h"
#include "game/reels/IMachine.h"
#include "game/slot/IPausable.h"
#include "game/slot/PausableStates.h"
#include "game/slot/SlotGameEvent.h"
#include "game/spin_service/model/SpinResult.h"

namespace Engine {
class Canvas;
}

namespace Slots {

class AnticipationManager;
class BonusController;
class BonusFactory;
class DialogManager;
class FeatureFactory;
class IAssetLoader;
class IMaskManager;
class IReel;
class IReelManager;
class PaylineManager;
class ReelConfig;
class ReelWindowConfig;
class ScatterWinPresentation;
class SlotGameConfig;
class SpinController;
class SymbolDisplayOrder;
class SymbolMapCollection;
class SymbolPool;
class SymbolRenderTextureManager;
class VisualsManager;
namespace SpinModel {
struct MathModel;
}

// One slot machine. It takes every spin from the press through the reels, the wins and the bonuses back to
// rest. The spin service has decided the outcome; the machine presents it.
class SlotGame : public Engine::Component, public IPausable, public IMachine {
public:
    enum class SlotStates {
        Idle,
        Spinning,
        SpinningAfterResult,
        SpinningFinished,
        Evaluating,
        PreBonusRewardingPaylines,
        PreBonusRewardingDone,
        PreBonus,
        Bonus,
        RewardingScatter,
        RewardingPaylines,
        RewardingCascadingPaylines,
        RewardingDone,
        Reset
    };

    SlotGame();
    ~SlotGame() override;

    // Builds the machine from its configuration, in the bundle with its name. `SlotGod` calls it.
    void Initialize(const std::string& machineName, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<SymbolMapCollection> symbolMap);
    Engine::Event<SlotGame*> Ready;

    // ---- The state ----

    // It is assigned first, also while the machine is paused, and then entered. Whoever pauses the machine on
    // `StateAssigned` holds the work of that state until `Resume`.
    Engine::Event<SlotStates> StateAssigned;
    Engine::Event<SlotStates> StateChanged;
    SlotStates CurrentState() const { return _states.Current(); }
    void ChangeState(SlotStates state) { _states.Change(state); }

    void Pause() override { _states.Pause(); }
    void Resume() override { _states.Resume(); }
    void ResumeWithoutStateChange() { _states.ResumeWithoutStateChange(); }
    bool IsPaused() const override { return _states.IsPaused(); }

    // ---- A spin, in the order in which others take part in it ----

    // Starts the reels. The spin controller calls it, or a feature that has held the machine before.
    void EnterSpinning();
    bool IsSpinning() const;  // from the press until the reels stand
    // What is wrong with a result, in words; empty if the machine can show it.
    std::string FaultOf(const SpinModel::SpinResult* result) const;
    void ReceivedMessage(std::shared_ptr<SpinModel::SpinResult> spinResult, float additionalTime,
                         bool changeState);
    void AbandonSpin();  // no result will come: the reels come to rest, and nothing is evaluated
    Engine::Event<std::shared_ptr<SpinModel::MathModel>> MathModelChanged;  // none: the result's is unknown
    void EnterRewardingScatter();
    Engine::Event<> ScatterPresentationFinished;
    void EvaluateCascade(std::int32_t idxCascade);
    bool BonusReady = true;              // false holds a won bonus back until what comes before it is over
    bool BonusPresentsScatters = false;  // they play their animations in the bonus, not before it

    // Moments for which the view plays sounds.
    Engine::Event<const SlotGameEvent&> TriggeredEvent;

    // Whether the symbols that are still to land can make it enough for a bonus, so that the ones of this
    // reel deserve their sound.
    bool CanTriggerSymbolSound(const IReel& stoppedReel, std::string_view symbolNameTrigger,
                               std::uint32_t triggerValue, std::uint32_t countTrigger) const;

    // ---- The result in play, and what it has paid ----

    const std::shared_ptr<SpinModel::SpinResult>& CurrentSpinResult() const { return _currentSpinResult; }
    const SpinModel::List<SpinModel::PaylineResult>& PaylineResults() const override {
        return _paylineResults;
    }
    const SpinModel::List<SpinModel::ScatterResult>& ScatterResults() const { return _scatterResults; }
    const SpinModel::List<SpinModel::CascadingPaylineResult>& CascadingPaylineResults() const {
        return _cascadingPaylineResults;
    }
    void SetCurrentSpinResult(std::shared_ptr<SpinModel::SpinResult> result) {
        _currentSpinResult = std::move(result);
    }
    void SetPaylineResults(SpinModel::List<SpinModel::PaylineResult> wins) {
        _paylineResults = std::move(wins);
    }
    void SetScatterResults(SpinModel::List<SpinModel::ScatterResult> wins) {
        _scatterResults = std::move(wins);
    }
    void SetCascadingPaylineResults(SpinModel::List<SpinModel::CascadingPaylineResult> steps) {
        _cascadingPaylineResults = std::move(steps);
    }
    bool HasBonus() const { return _hasBonus; }
    void SetHasBonus(bool hasBonus) { _hasBonus = hasBonus; }
    float AdditionalTime() const { return _additionalTime; }  // seconds that the request has taken
    void SetAdditionalTime(float seconds) { _additionalTime = seconds; }

    std::uint64_t PreviousScatterResult() const { return _previousScatterResult; }
    void SetPreviousScatterResult(std::uint64_t coins) { _previousScatterResult = coins; }
    std::uint64_t PreviousPaylineResult() const { return _previousPaylineResult; }
    void SetPreviousPaylineResult(std::uint64_t coins) { _previousPaylineResult = coins; }
    std::int32_t PreviousPaylineResultCount() const { return _previousPaylineResultCount; }
    void SetPreviousPaylineResultCount(std::int32_t lines) { _previousPaylineResultCount = lines; }
    std::uint64_t PreviousCascadePaylineResult() const { return _previousCascadePaylineResult; }
    void SetPreviousCascadePaylineResult(std::uint64_t coins) { _previousCascadePaylineResult = coins; }
    std::uint64_t PreviousFeatureResult() const { return _previousFeatureResult; }
    void SetPreviousFeatureResult(std::uint64_t coins) { _previousFeatureResult = coins; }
    std::uint64_t PreviousBonusResult() const { return _previousBonusResult; }
    void SetPreviousBonusResult(std::uint64_t coins) { _previousBonusResult = coins; }
    std::uint64_t PreviousWin() const;
    std::uint64_t GetPayoutWithScatter() const;  // of the result in play, lines and scatters

    // ---- The bet: one index for all machines ----

    std::int32_t BetIndex() const { return _betIndex; }
    void SetBetIndex(std::int32_t betIndex);
    Engine::Event<std::int32_t> BetIndexChanged;

    std::uint64_t CurrentBetAmount();  // an index outside of the table is set right
    std::uint64_t GetBetAmount(std::uint32_t betIndex);
    std::uint64_t GetMinBetAmount() const;
    std::uint64_t GetMaxBetAmount() const;
    bool IsBettingMin() const;
    bool IsBettingMax() const;
    void SetMaxBet();

    // ---- The machine's parts ----

    Engine::SceneObject& Host() const override { return Component::Host(); }
    const std::string& MachineName() const override { return _machineName; }
    const std::shared_ptr<SlotGameConfig>& Config() const { return _config; }
    const std::shared_ptr<SpinModel::MathModel>& MathModel() const override { return _mathModel; }
    Engine::Ref<IAssetLoader> AssetLoader() const override { return _assetLoader; }
    void SetAssetLoader(IAssetLoader* assetLoader);

    const Engine::Ref<IReelManager>& ReelManager() const override { return _reelManager; }
    void SetReelManager(IReelManager* reelManager);
    const Engine::Ref<Slots::PaylineManager>& PaylineManager() const { return _paylineManager; }
    const Engine::Ref<IMaskManager>& MaskManager() const override { return _maskManager; }
    void SetMaskManager(IMaskManager* maskManager);
    const Engine::Ref<Slots::VisualsManager>& VisualsManager() const { return _visualsManager; }  // or none
    const Engine::Ref<Slots::AnticipationManager>& AnticipationManager() const {                  // or none
        return _anticipationManager;
    }

    Slots::SpinController& SpinController() const { return *_spinController; }
    Slots::BonusFactory& BonusFactory() const { return *_bonusFactory; }
    Slots::BonusController& BonusController() const { return *_bonusController; }
    Slots::FeatureFactory& FeatureFactory() const { return *_featureFactory; }
    Slots::DialogManager& DialogManager() const { return *_dialogManager; }
    Slots::SymbolPool& SymbolPool() const override { return *_symbolPool; }
    Slots::SymbolRenderTextureManager& SymbolRenderTextureManager() const {
        return *_symbolRenderTextureManager;
    }

    Engine::Ref<Engine::Canvas> GameCanvas() const { return _gameCanvas; }  // of what stands around the reels
    Engine::Ref<Engine::Canvas> PaylineCanvas() const { return _paylineCanvas; }  // of the strokes, or none
    Engine::Ref<Engine::Canvas> DialogCanvas() const;                             // above everything
    Engine::Ref<Engine::SceneObject> GameParent() const { return _gameParent; }   // or none

    // What its reels and symbols know of its configuration.
    const std::shared_ptr<Slots::ReelConfig>& ReelConfig() const override;
    void SetReelConfig(std::shared_ptr<Slots::ReelConfig> config) override;
    const std::shared_ptr<Slots::ReelWindowConfig>& ReelWindowConfig() const override;
    const std::shared_ptr<Slots::SymbolDisplayOrder>& SymbolDisplayOrder() const override;
    const std::shared_ptr<SymbolMapCollection>& SymbolMaps() const override;
    std::int32_t SymbolSortingDelta() const override;
    SlotGame& Machine() override { return *this; }

private:
    void EnterState(SlotStates state);
    void EnterSpinningAfterResult();
    void UpdateMathModel();
    void HandleReelsStopped();
    void EnterSpinningFinished();
    void Evaluate();
    void EnterEvaluating();
    void HandleScatterPresentationCompleted();
    void StartPaylineCycle();
    void HandleCycleComplete();
    Engine::Routine WaitForBonus();
    void HandlePlayedAllBonuses(std::uint64_t totalReward);

    PausableStates<SlotStates> _states{this, StateAssigned, StateChanged, &SlotGame::EnterState};
    bool _hasBonus = false;
    bool _hasNewResult = false;  // that the reels do not know yet
    bool _isAbandoned = false;

    std::shared_ptr<SpinModel::SpinResult> _currentSpinResult;
    SpinModel::List<SpinModel::PaylineResult> _paylineResults;
    SpinModel::List<SpinModel::ScatterResult> _scatterResults;
    SpinModel::List<SpinModel::CascadingPaylineResult> _cascadingPaylineResults;
    float _additionalTime = 0;
    std::uint64_t _previousScatterResult = 0;
    std::uint64_t _previousPaylineResult = 0;
    std::uint64_t _previousCascadePaylineResult = 0;
    std::uint64_t _previousFeatureResult = 0;
    std::uint64_t _previousBonusResult = 0;
    std::int32_t _previousPaylineResultCount = 0;

    static inline std::int32_t _betIndex = 0;

    std::string _machineName;
    std::shared_ptr<SlotGameConfig> _config;
    std::shared_ptr<SpinModel::MathModel> _mathModel;
    Engine::Ref<IAssetLoader> _assetLoader;
    Engine::Ref<IReelManager> _reelManager;
    Engine::Ref<Slots::PaylineManager> _paylineManager;
    Engine::Ref<IMaskManager> _maskManager;
    Engine::OptionalRef<Slots::VisualsManager> _visualsManager;
    Engine::OptionalRef<Slots::AnticipationManager> _anticipationManager;
    Engine::OptionalRef<Engine::Canvas> _gameCanvas, _paylineCanvas;
    Engine::OptionalRef<Engine::SceneObject> _gameParent;

    std::unique_ptr<Slots::SpinController> _spinController;
    std::unique_ptr<Slots::BonusFactory> _bonusFactory;
    std::unique_ptr<Slots::BonusController> _bonusController;
    std::unique_ptr<Slots::FeatureFactory> _featureFactory;
    std::unique_ptr<Slots::DialogManager> _dialogManager;
    std::unique_ptr<Slots::SymbolPool> _symbolPool;
    std::unique_ptr<ScatterWinPresentation> _scatterPresentation;
    std::unique_ptr<Slots::SymbolRenderTextureManager> _symbolRenderTextureManager;

    AUTHORED(SlotGame, _visualsManager, _anticipationManager, _gameCanvas, _gameParent, _paylineCanvas, Pause,
             Resume)
};

}  // namespace Slots
