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

// The way of a bonus, and of each of its spins.
enum class FreeSpinStates {
    Idling,
    PreIntro,  // the scatters that have won it are shown
    Intro,     // it is announced
    PostIntro,
    Spinning,
    SpinningAfterResult,  // the reels know their stops
    SpinningFinished,
    Evaluating,
    Retriggering,
    BigWin,
    RewardScatter,
    RewardPaylines,
    RewardFeature,       // in bonuses that derive from it
    EvaluatingFinished,  // the spin is shown; what follows it is on its way
    PreOutro,
    Outro,  // the reels are again as the base game has left them, and the total is shown
    Resetting
};

// Plays the free spins that a spin has won. Their outcomes have come with that spin: the bonus takes one
// after another, lets the reels stop on it and shows what it pays. In the end it reports what all of them
// have won, with the win of the spin that has brought them.
//
// Machines with free spins of their own kind derive from it.
class FreeSpinBonus : public Engine::Component, public ISpinsBonus {
public:
    using FreeSpinBonusResult = SpinModel::FreeSpinBonusResult;
    using SpinResult = SpinModel::SpinResult;
    using PaylineResults = SpinModel::List<SpinModel::PaylineResult>;
    using ScatterResults = SpinModel::List<SpinModel::ScatterResult>;

    FreeSpinBonus();
    ~FreeSpinBonus() override;

    // ---- Its way: FreeSpinBonus.cpp ----

    std::int32_t Priority() const override { return 0; }
    void Initialize(Slots::SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) final;
    bool ShouldActivate(const std::shared_ptr<SpinResult>&) final { return false; }  // it has a claim

    void BonusStart() override;
    void BonusEnd() override;
    Engine::Event<> Started;
    Engine::Event<std::int32_t> StartedSpin;  // a free spin begins; so many are left after it

    // A state is assigned first, also while the bonus is paused, and then entered. Whoever pauses on
    // `OnStateAssigned` holds the work of that state; on `StateChanged`, the next state. A state in which the
    // bonus resumes is announced again, but its work goes on and does not begin anew.
    Engine::Event<FreeSpinStates> OnStateAssigned;
    Engine::Event<FreeSpinStates> StateChanged;
    FreeSpinStates CurrentState() const { return _states.Current(); }
    void ChangeState(FreeSpinStates newState);

    void Pause() final { _states.Pause(); }
    void Resume() override { _states.Resume(); }
    bool IsPaused() const final { return _states.IsPaused(); }

    // The player wants to see the next spin, or the end after the last one. Nothing is lost.
    bool SkipAhead() final;  // while the lines are shown, and between two spins
    virtual void ForceNextSpin();
    virtual void ForceBonusEnd();

    // ---- What it plays ----

    const std::shared_ptr<FreeSpinBonusResult>& Message() const { return _message; }
    void SetMessage(std::shared_ptr<FreeSpinBonusResult> message) { _message = std::move(message); }

    const std::shared_ptr<SpinResult>& CurrentSpin() const { return _currentSpin; }  // or none
    bool IsRespinning() const { return _isRespinning; }
    std::uint32_t SpinsPlayed() const { return _spinsPlayed; }
    std::uint32_t RemainingSpins() const { return _remainingSpins; }  // not yet started
    void SetRemainingSpins(std::uint32_t spins) { _remainingSpins = spins; }
    std::uint32_t TotalSpinsObserved() const { return _totalSpinsObserved; }
    void SetTotalSpinsObserved(std::uint32_t spins) { _totalSpinsObserved = spins; }
    FreeSpinBonusState GetFreeSpinBonusState() const override;
    std::shared_ptr<SpinResult> SpinInPlay() const final { return _currentSpin; }

    virtual bool CurrentSpinRetrigger() const;
    virtual std::uint32_t CurrentSpinRetriggerSpinsAwarded() const;
    static std::uint64_t CalculateReward(const PaylineResults& paylines, const ScatterResults& scatters);
    static void AddToShownWin(std::int64_t coins);

    // ---- What features and other bonuses bring in ----

    const IResultMutator* CurrentSpinMutator() const { return _currentSpinMutator.get(); }  // or none
    void SetCurrentSpinMutator(std::shared_ptr<const IResultMutator> mutator) {
        _currentSpinMutator = std::move(mutator);
    }
    float AdditionalTime = 0;                                // seconds that the reels spin longer
    bool HasAnticipation = true;                             // their last reels may create suspense
    std::function<Engine::Routine()> AfterSpinPresentation;  // before the wins of each spin
    // Played once, when the first or the last dialog closes; the bonus waits for it.
    void AssignBeginDialogCloseCallback(Engine::Routine sequence);
    void AssignEndDialogCloseCallback(Engine::Routine sequence);

    void OverrideConfig(std::shared_ptr<FreeSpinBonusConfig> config) { _config = std::move(config); }
    void SetMathModel(std::shared_ptr<SpinModel::MathModel> mathModel);  // none changes nothing
    void SetFreeSpinsEvaluation(std::shared_ptr<SpinModel::FreeSpinsEvaluation> evaluation);

    // ---- Its parts. Those that the machine does not have are none ----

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
    Symbol* GetSymbol(std::string_view symbolName, bool allowError) const;  // a new one

    // ---- The beginning: FreeSpinBonusIntro.cpp ----

    void MoveScatterSymbolsToStartBonus(std::function<void()> argSymbolsMovingFinished);
    void ResetAnimatedSymbols();  // back to where they stood
    void IntroFinished();

    // ---- Between two spins, and the end: FreeSpinBonusOutro.cpp ----

    void WaitToSpin();
    void ShowRetrigger(std::uint32_t freeSpins);
    void AddFreeSpinCounter();  // the dialog's symbol flies into the counter
    void RemoveFreeSpinCounter();

protected:
    virtual void InitializeEvaluation(Slots::SlotGame& slotGame, const SpinModel::MathModel& mathModel);
    // With which its total begins. Of two bonuses that one spin has won, only the first may have it.
    virtual std::uint64_t WinOfTriggeringSpin() const;

    void GoOn(FreeSpinStates from, FreeSpinStates to);  // unless the player has skipped `from`
    void ResumeWithoutStateChange() { _states.ResumeWithoutStateChange(); }  // and nobody is told

    // ---- A spin: FreeSpinBonusSpin.cpp ----
    virtual void EnterSpinning();
    virtual void Evaluate();
    virtual void EnterSpinningFinished();
    virtual void EnterEvaluating();
    virtual ReelsResultType GetReelsResultPayoutType() const;
    virtual void OnBigWinComplete();
    virtual void EnterRetriggering() { ChangeState(FreeSpinStates::EvaluatingFinished); }
    virtual void EnterRewardPaylines();
    virtual void HandlePaylineCycleComplete();
    virtual void EnterRewardFeature() { ChangeState(FreeSpinStates::EvaluatingFinished); }
    bool AllReelsMatch(const PaylineResults& results) const;

    // ---- Between two spins, and the end ----
    virtual void EvaluatingFinished();
    void AddSpins(std::uint32_t spins);           // to this run
    void AnnounceRetrigger(std::uint32_t spins);  // scatters and dialog; then it goes on
    virtual void EndDialogDisplayed() {}
    virtual void OnFreeSpinsEndDialogClosed();

    ReelsResultType _reelResultType{};
    bool _skipWaitForNextSpin = false;
    std::uint64_t m_totalReward = 0;  // grows as each spin begins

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

    // ---- The beginning ----
    void EnterPreIntro();
    Engine::Routine WaitForSymbolsToAnimate(Engine::Routine waitingFor, std::function<void()> argCallback);
    void EnterIntro();
    void SanitizeCachedReelWindow();
    void PlayStartAnimation(std::function<void()> finished);
    void ShowBeginDialog();
    void OnFreeSpinBeginDialogHidingFinished();
    void EnableFreeSpinsUI(bool enable) const;

    // ---- A spin ----
    std::shared_ptr<SpinResult> NextResult() const;
    void FixCurrentSpinIssues();
    void ApplyReelSet();
    void ApplyAnticipation();
    Engine::Routine SeqWaitForResult();
    void EnterSpinningAfterResult();
    void HandleReelsStopped();
    Engine::Routine InternalAfterSpinPresentation();
    void EnterBigWin();
    void EnterRewardScatter();
    void HandleScatterPresentation();

    // ---- Between two spins, and the end ----
    bool IsRespinDue() const;
    bool IsRespinAnnounced() const;  // and its reels have not begun to turn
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
    std::int64_t _currentSpinScatterPayout = 0, _currentSpinPaylinesPayout = 0;  // not yet shown in the bar
    std::string _triggerSymbolName;  // the one that creates suspense

    // With retriggers that another bonus plays: the results that none plays yet, shared by all of them.
    using Results = std::vector<std::shared_ptr<SpinResult>>;
    std::shared_ptr<Results> _laterResults;
    bool _isContinuation = false;  // the bonus before it has had the win of the first spin

    Engine::Ref<Slots::SlotGame> _slotGame;
    std::shared_ptr<FreeSpinBonusConfig> _config;
    std::shared_ptr<SpinModel::FreeSpinsEvaluation> _freeSpinsEvaluation;
    std::shared_ptr<SpinModel::MathModel> _mathhModel, _baseGameMathModel;
    std::shared_ptr<const IResultMutator> _currentSpinMutator;
    std::unique_ptr<ScatterWinPresentation> m_scatterCounter;

    // What the base game gets back.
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
    static inline Engine::Ref<Slots::FreeSpinSymbolCounter> _symbolCounter;  // on the screen: one for all

    Engine::Routine _onBeginDialogClosedSequence, _onEndDialogClosedSequence;
    Engine::RoutineHandle _wait;
    std::vector<std::pair<Engine::Ref<Symbol>, Engine::Vector>> _animatedSymbolOrigins;
    bool _skipSymbolAnimationToCenter = false, _didStartAnimationPlay = false;
};

}  // namespace Slots
