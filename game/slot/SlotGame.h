#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Event.h"
#include "engine/object/OfThisRun.h"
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

// A slot machine. It takes every spin from the press of the button through the reels, the wins and the
// bonuses back to rest. The spin service decides the outcome; the machine presents it.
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

    // Builds the machine from the configuration in the bundle with its name. `SlotGod` calls it.
    void Initialize(const std::string& machineName, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<SymbolMapCollection> symbolMap);
    Engine::Event<SlotGame*> Ready;

    // ---- The state ----

    // A new state is assigned first, even while the machine is paused, and then entered. A listener that
    // pauses the machine in `StateAssigned` holds back the work of that state until `Resume`.
    Engine::Event<SlotStates> StateAssigned;
    Engine::Event<SlotStates> StateChanged;
    SlotStates CurrentState() const { return _states.Current(); }
    void ChangeState(SlotStates state) { _states.Change(state); }

    void Pause() override { _states.Pause(); }
    void Resume() override { _states.Resume(); }
    bool IsPaused() const override { return _states.IsPaused(); }

    // ---- A spin, in the order in which others take part in it ----

    // Starts the reels. Called by the spin controller, or by a feature that has paused the machine before.
    void EnterSpinning();
    bool IsSpinning() const;  // from the press until all reels stand still
    // Describes why the machine cannot show this result; empty if it can.
    std::string FaultOf(const SpinModel::SpinResult* result) const;
    void ReceivedMessage(std::shared_ptr<SpinModel::SpinResult> spinResult, float additionalTime,
                         bool changeState);
    void AbandonSpin();  // Called when no result will come: the reels come to rest, and nothing is evaluated.
    // Null if the result names an unknown model.
    Engine::Event<std::shared_ptr<SpinModel::MathModel>> MathModelChanged;
    void EnterRewardingScatter();
    Engine::Event<> ScatterPresentationFinished;
    void EvaluateCascade(std::int32_t idxCascade);
    // After each press of the spin button, a won bonus waits until everything before it has been shown.
    bool BonusReady() const { return _bonusReady; }
    void LetBonusBegin() { _bonusReady = true; }
    bool BonusPresentsScatters = false;  // the scatters play their animations in the bonus, not before it

    // Raised at moments for which the view plays a sound.
    Engine::Event<const SlotGameEvent&> TriggeredEvent;

    // True if the reels that still spin could bring enough symbols for a bonus. Only then a symbol that lands
    // on this reel gets its special sound.
    bool CanTriggerSymbolSound(const IReel& stoppedReel, std::string_view symbolNameTrigger,
                               std::uint32_t triggerValue, std::uint32_t countTrigger) const;

    // ---- The current result, and what it has paid, in coins ----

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
    std::uint64_t GetPayoutWithScatter() const;  // of lines and scatters in the current result

    // ---- The bet: an index that all machines share ----

    std::int32_t BetIndex() const { return _betIndex; }
    void SetBetIndex(std::int32_t betIndex);
    Engine::Event<std::int32_t> BetIndexChanged;

    std::uint64_t CurrentBetAmount();  // corrects an index outside of the table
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
    // May be null.
    const Engine::Ref<Slots::VisualsManager>& VisualsManager() const { return _visualsManager; }
    const Engine::Ref<Slots::AnticipationManager>& AnticipationManager() const {  // may be null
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

    Engine::Ref<Engine::Canvas> GameCanvas() const { return _gameCanvas; }  // for everything around the reels
    // For the lines over the reels; may be null.
    Engine::Ref<Engine::Canvas> PaylineCanvas() const { return _paylineCanvas; }
    Engine::Ref<Engine::Canvas> DialogCanvas() const;  // in front of everything else
    Engine::Ref<Engine::SceneObject> GameParent() const { return _gameParent; }  // may be null

    // The parts of the configuration that reels and symbols use.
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

    PausableStates<SlotStates> _states{this, StateAssigned, StateChanged, &SlotGame::EnterState,
                                       SlotStates::SpinningFinished};
    bool _hasBonus = false;
    bool _hasNewResult = false;  // a result that the reels have not received yet
    bool _isAbandoned = false;
    bool _bonusReady = true;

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

    static inline auto& _betIndex = Engine::OfThisRun<std::int32_t>();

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
