#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/object/Value.h"
#include "engine/scene/Component.h"
#include "game/free_spins/FreeSpinBonusConfig.h"
#include "game/slot/FreeSpinBonusState.h"
#include "game/slot/ISpinsBonus.h"
#include "game/slot/PausableStates.h"
#include "game/spin_service/model/SpinModel.h"

namespace Slots {

class BigWinController;
class FreeSpinBonusContainer;
class FreeSpinRespinController;
class FreeSpinStartAnimation;
class FreeSpinSymbolCounter;
class FreeSpinsBeginDialog;
class FreeSpinsDialog;
class FreeSpinsEndDialog;
class FreeSpinsRetriggerDialog;
class IResultMutator;
class ReelConfig;
class ScatterWinPresentation;
class SlotGame;
class Symbol;
enum class ReelsResultType;
namespace SpinModel {
struct FreeSpinBonusResult;
struct FreeSpinsEvaluation;
struct PaylineResult;
struct ScatterResult;
struct WeightedReelSet;
}  // namespace SpinModel

// The states of the bonus, and of each of its spins.
enum class FreeSpinStates {
    Idling,
    PreIntro,  // the scatters that have won the free spins are shown
    Intro,     // the free spins are announced
    PostIntro,
    Spinning,
    SpinningAfterResult,  // the reels know their stops
    SpinningFinished,
    Evaluating,
    Retriggering,
    BigWin,
    RewardScatter,
    RewardPaylines,
    RewardFeature,       // only used by derived bonuses
    EvaluatingFinished,  // the spin was shown, and the next spin or the end will follow
    PreOutro,
    Outro,  // the reels of the base game are restored, and the total is shown
    Resetting
};

// Plays the free spins that a spin has won. The result of that spin already contains all of them. For each
// one, the bonus lets the reels stop on its result, and shows what it pays. In the end it reports the total
// of all free spins and of the spin that has started them.
//
// Machines with free spins of their own kind have classes that derive from this one.
class FreeSpinBonus : public Engine::Component, public ISpinsBonus {
public:
    using FreeSpinBonusResult = SpinModel::FreeSpinBonusResult;
    using SpinResult = SpinModel::SpinResult;
    using PaylineResults = SpinModel::List<SpinModel::PaylineResult>;
    using ScatterResults = SpinModel::List<SpinModel::ScatterResult>;

    FreeSpinBonus();
    ~FreeSpinBonus() override;

    // ---- States: FreeSpinBonus.cpp ----

    std::int32_t Priority() const override { return 0; }
    void Initialize(Slots::SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) final;
    bool ShouldActivate(const std::shared_ptr<SpinResult>&) final { return false; }  // queued by its claim

    void BonusStart() override;
    void BonusEnd() override;
    Engine::Event<> Started;
    Engine::Event<std::int32_t> StartedSpin;  // a free spin begins; with the number of spins left after it
    // Behind the last dialog the window of the base game is about to return: what features have laid on the
    // reels goes now.
    Engine::Event<> BaseReelsReturn;

    // Each state is first assigned, even while the bonus is paused, and then entered. To delay the work of a
    // state, pause the bonus in `OnStateAssigned`. To delay the next state, pause it in `StateChanged`. When
    // the bonus resumes, it announces its state again, but does not repeat the work of that state.
    Engine::Event<FreeSpinStates> OnStateAssigned;
    Engine::Event<FreeSpinStates> StateChanged;
    FreeSpinStates CurrentState() const { return _states.Current(); }
    void ChangeState(FreeSpinStates newState);

    void Pause() final { _states.Pause(); }
    void Resume() override { _states.Resume(); }
    bool IsPaused() const final { return _states.IsPaused(); }

    // Skips to the next spin, or to the end after the last one. The wins are paid all the same.
    bool SkipAhead() final;  // works while lines are shown, and between two spins
    virtual void ForceNextSpin();
    virtual void ForceBonusEnd();

    // ---- Results ----

    const std::shared_ptr<FreeSpinBonusResult>& Message() const { return _message; }
    void SetMessage(std::shared_ptr<FreeSpinBonusResult> message) { _message = std::move(message); }

    const std::shared_ptr<SpinResult>& CurrentSpin() const { return _currentSpin; }  // may be null
    bool IsRespinning() const { return _isRespinning; }
    std::uint32_t SpinsPlayed() const { return _spinsPlayed; }
    std::uint32_t RemainingSpins() const { return _remainingSpins; }  // that have not started yet
    void SetRemainingSpins(std::uint32_t spins) { _remainingSpins = spins; }
    std::uint32_t TotalSpinsObserved() const { return _totalSpinsObserved; }
    void SetTotalSpinsObserved(std::uint32_t spins) { _totalSpinsObserved = spins; }
    FreeSpinBonusState GetFreeSpinBonusState() const override;
    std::shared_ptr<SpinResult> SpinInPlay() const final { return _currentSpin; }

    virtual bool CurrentSpinRetrigger() const;
    virtual std::uint32_t CurrentSpinRetriggerSpinsAwarded() const;
    static std::uint64_t CalculateReward(const PaylineResults& paylines, const ScatterResults& scatters);
    static void AddToShownWin(std::int64_t coins);

    // ---- Set by features and other bonuses ----

    const IResultMutator* CurrentSpinMutator() const { return _currentSpinMutator.get(); }  // may be null
    void SetCurrentSpinMutator(std::shared_ptr<const IResultMutator> mutator) {
        _currentSpinMutator = std::move(mutator);
    }
    float AdditionalTime = 0;                                // by how many seconds the reels spin longer
    bool HasAnticipation = true;                             // whether the last reels may create suspense
    std::function<Engine::Routine()> AfterSpinPresentation;  // played before the wins of each spin
    // A routine that is played once, when the first or the last dialog has closed. The bonus waits for it.
    void AssignBeginDialogCloseCallback(Engine::Routine sequence);
    void AssignEndDialogCloseCallback(Engine::Routine sequence);

    void OverrideConfig(std::shared_ptr<FreeSpinBonusConfig> config) { _config = std::move(config); }
    void SetMathModel(std::shared_ptr<SpinModel::MathModel> mathModel);  // null changes nothing
    void SetFreeSpinsEvaluation(std::shared_ptr<SpinModel::FreeSpinsEvaluation> evaluation);

    // ---- Parts. Those that the machine does not have are null ----

    Slots::SlotGame& SlotGame() const { return *_slotGame; }
    const std::shared_ptr<FreeSpinBonusConfig>& Config() const { return _config; }
    const std::shared_ptr<SpinModel::MathModel>& MathhModel() const { return _mathhModel; }
    const std::shared_ptr<SpinModel::FreeSpinsEvaluation>& FreeSpinsEvaluation() const {
        return _freeSpinsEvaluation;
    }
    Engine::Ref<Slots::FreeSpinBonusContainer> FreeSpinBonusContainer() const { return _container; }
    Engine::Ref<FreeSpinStartAnimation> StartAnimation() const { return _startAnimation; }
    static Engine::Ref<Slots::FreeSpinSymbolCounter> FreeSpinSymbolCounter() { return _symbolCounter; }
    Engine::Ref<FreeSpinsBeginDialog> BeginDialog() const;
    Engine::Ref<FreeSpinsRetriggerDialog> DialogRetrigger() const;
    Engine::Ref<FreeSpinsEndDialog> EndDialog() const;
    const std::shared_ptr<SpinModel::WeightedReelSet>& StartingReelSetData() const {
        return _startingReelSetData;
    }
    Symbol* GetSymbol(std::string_view symbolName, bool allowError) const;  // makes a new symbol

    // ---- Beginning: FreeSpinBonusIntro.cpp ----

    void MoveScatterSymbolsToStartBonus(std::function<void()> argSymbolsMovingFinished);
    void ResetAnimatedSymbols();  // puts the scatters back on their reels
    void IntroFinished();

    // ---- Between two spins, and end: FreeSpinBonusOutro.cpp ----

    void WaitToSpin();
    void ShowRetrigger(std::uint32_t freeSpins);
    void AddFreeSpinCounter();  // the symbol of the dialog flies into the counter
    void RemoveFreeSpinCounter();

protected:
    virtual void InitializeEvaluation(Slots::SlotGame& slotGame, const SpinModel::MathModel& mathModel);
    // The amount with which the total begins. If a spin has won two bonuses, only the first one may include
    // the win of that spin.
    virtual std::uint64_t WinOfTriggeringSpin() const;

    void GoOn(FreeSpinStates from, FreeSpinStates to);  // does nothing if the player has skipped `from`
    void ResumeWithoutStateChange() { _states.ResumeWithoutStateChange(); }  // without an event

    // ---- Spin: FreeSpinBonusSpin.cpp ----
    virtual void EnterSpinning();
    virtual void Evaluate();
    virtual void EnterSpinningFinished();
    virtual ReelsResultType GetReelsResultPayoutType() const;
    virtual void OnBigWinComplete();
    virtual void EnterRetriggering();
    virtual FreeSpinStates LinesOrNext() const;  // what follows the scatters and the celebration
    virtual void EnterRewardPaylines();
    virtual void HandlePaylineCycleComplete();
    virtual void EnterRewardFeature() { ChangeState(FreeSpinStates::EvaluatingFinished); }
    bool AllReelsMatch(const PaylineResults& results) const;

    // ---- Between two spins, and end ----
    virtual void EvaluatingFinished();
    void AddSpins(std::uint32_t spins);           // adds spins to this bonus
    void AnnounceRetrigger(std::uint32_t spins);  // shows scatters and dialog, and then goes on
    virtual void EndDialogDisplayed() {}
    virtual void OnFreeSpinsEndDialogClosed();

    ReelsResultType _reelResultType{};
    bool _skipWaitForNextSpin = false;
    std::uint64_t m_totalReward = 0;  // includes each spin's win as soon as the spin starts

private:
    void EnterState(FreeSpinStates state);
    void MakeParts();
    template <class Dialog>
    Dialog* MakeDialog(const Dialog* prefab, const char* path);
    void PlayButtonSound(const FreeSpinsDialog& dialog) const;
    void DestroyParts();
    void BonusControllerOnStartNewBonus(IBonus* bonus);
    void SwapReelConfig(const std::shared_ptr<ReelConfig>& config);
    void Reset();

    // ---- Beginning ----
    void EnterPreIntro();
    Engine::Routine WaitForSymbolsToAnimate(Engine::Routine waitingFor, std::function<void()> argCallback);
    void EnterIntro();
    void SanitizeCachedReelWindow();
    void PlayStartAnimation(std::function<void()> finished);
    void ShowBeginDialog();
    void OnFreeSpinBeginDialogHidingFinished();
    void EnableFreeSpinsUI(bool enable) const;

    // ---- Spin ----
    std::shared_ptr<SpinResult> NextResult() const;
    void FixCurrentSpinIssues();
    void ApplyReelSet();
    void ApplyAnticipation();
    Engine::Routine SeqWaitForResult();
    void EnterSpinningAfterResult();
    void HandleReelsStopped();
    Engine::Routine InternalAfterSpinPresentation();
    void EnterEvaluating();
    void EnterBigWin();
    void EnterRewardScatter();
    void HandleScatterPresentation();

    // ---- Between two spins, and end ----
    bool IsRespinDue() const;
    bool IsRespinAnnounced() const;  // but its reels have not started yet
    void EnterRespinTrigger();
    void OnRespinAnimationDone(const std::function<void()>& argFinishedCallback);
    void HandleRespinEnded();
    void LockRespinReels(bool locked) const;
    void Retrigger();
    bool QueueAnotherBonus(const std::shared_ptr<FreeSpinBonusResult>& retrigger);
    void RetriggerFinished();
    Engine::Routine FlyIntoCounter();
    Engine::Routine FlyOutOfCounter();
    Engine::Routine WaitForNextSpin();
    Engine::Routine OutroDelay();
    void ApplyBaseReels();
    Engine::Routine FreeSpinDialogClosedSequence(Engine::Routine sequence);

    PausableStates<FreeSpinStates> _states{this, OnStateAssigned, StateChanged, &FreeSpinBonus::EnterState};
    bool _hasBegunState = false;

    std::shared_ptr<FreeSpinBonusResult> _message;
    std::shared_ptr<SpinResult> _currentSpin;
    std::uint32_t _spinsPlayed = 0, _remainingSpins = 0, _totalSpinsObserved = 0;
    bool _isRespinning = false;
    std::int64_t _currentSpinScatterPayout = 0, _currentSpinPaylinesPayout = 0;  // not yet added to the bar
    std::string _triggerSymbolName;  // the symbol that creates suspense

    // Only used if another bonus plays the spins of a retrigger. These results are not assigned to a bonus
    // yet, and are shared by all bonuses of this run.
    using Results = std::vector<std::shared_ptr<SpinResult>>;
    std::shared_ptr<Results> _laterResults;
    bool _isContinuation = false;  // the previous bonus has counted the win of the triggering spin

    Engine::Ref<Slots::SlotGame> _slotGame;
    std::shared_ptr<FreeSpinBonusConfig> _config;
    std::shared_ptr<SpinModel::FreeSpinsEvaluation> _freeSpinsEvaluation;
    std::shared_ptr<SpinModel::MathModel> _mathhModel, _baseGameMathModel;
    std::shared_ptr<const IResultMutator> _currentSpinMutator;
    std::unique_ptr<ScatterWinPresentation> m_scatterCounter;

    // The state of the base game, which is restored at the end.
    std::shared_ptr<SpinModel::WeightedReelSet> _startingReelSetData;
    std::vector<std::vector<std::string>> _cachedReelWindow;
    std::vector<std::uint32_t> _reelStripLocations;
    std::shared_ptr<ReelConfig> _baseGameReelConfig;

    Engine::Ref<FreeSpinsBeginDialog> _beginDialog;
    Engine::Ref<FreeSpinsRetriggerDialog> _dialogRetrigger;
    Engine::Ref<FreeSpinsEndDialog> _endDialog;
    Engine::Ref<Slots::FreeSpinBonusContainer> _container;
    Engine::Ref<FreeSpinStartAnimation> _startAnimation;
    Engine::Ref<FreeSpinRespinController> _respinController;
    Engine::Ref<BigWinController> _bigWinObject;
    // The counter beside the reels is shared by all free-spin bonuses.
    static inline Engine::Ref<Slots::FreeSpinSymbolCounter> _symbolCounter;

    Engine::Routine _onBeginDialogClosedSequence, _onEndDialogClosedSequence;
    Engine::RoutineHandle _wait;
    std::vector<std::pair<Engine::Ref<Symbol>, Engine::Vector>> _animatedSymbolOrigins;
    bool _skipSymbolAnimationToCenter = false, _didStartAnimationPlay = false;
};

}  // namespace Slots
