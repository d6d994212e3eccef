/*
 * Runs a round of free spins as a chain of states. Initialize builds the dialogs and other parts
 * once and leaves the bonus idle. BonusStart saves the base game's reel set and reel
 * configuration, counts the triggering win and enters PreIntro; from there EnterState begins the
 * work of each state. BonusEnd puts the reels back, resets the bonus and reports the total, after
 * which the same object can start again.
 */
#include "game/free_spins/FreeSpinBonus.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "game/audio/AudioManager.h"
#include "game/free_spins/FreeSpinBonusContainer.h"
#include "game/free_spins/FreeSpinBonusEvaluationAdapter.h"
#include "game/free_spins/FreeSpinRespinController.h"
#include "game/free_spins/FreeSpinStartAnimation.h"
#include "game/free_spins/FreeSpinSymbolCounter.h"
#include "game/free_spins/FreeSpinsBeginDialog.h"
#include "game/free_spins/FreeSpinsEndDialog.h"
#include "game/free_spins/FreeSpinsRetriggerDialog.h"
#include "game/machine_view/BonusFrame.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/GameViewBonusSpins.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/LastWinController.h"
#include "game/machine_view/big_win/BigWinController.h"
#include "game/reels/IReelManager.h"
#include "game/reels/LinearReelSpinMotion.h"
#include "game/reels/MathModelRepository.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/BonusController.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/Hold.h"
#include "game/slot/ResultClaims.h"
#include "game/slot/ScatterWinPresentation.h"
#include "game/slot/SlotGame.h"
#include "game/slot/anticipation/AnticipationManager.h"
#include "game/slot/paylines/PaylineManager.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/MathModel.h"
#include "game/spin_service/model/Wins.h"
#include "game/state/GameState.h"
#include "game/ui/dialogs/OverlayManager.h"

// How the bonus is built, its states, and how it begins and ends.
namespace Slots {

using Engine::Component;
DESCRIBED(FreeSpinBonus, Component);
using enum FreeSpinStates;

static const FeatureMappingAttribute<FreeSpinBonusConfig, FreeSpinBonus> mapping;
static const PlaysFreeSpins<FreeSpinBonus> claim(FreeSpinPlayer::Plain, &FreeSpinBonus::SetMessage);
static const FramesBonus<FreeSpinBonus> frame({
    .paysItsSpin = true,
    .fadesMusic = true,
    .atSetUp = [](GameViewUIController& view,
                  FreeSpinBonus& bonus) { view.BonusSpins()->StartFreeSpins(bonus); },
});

FreeSpinBonus::FreeSpinBonus() = default;
FreeSpinBonus::~FreeSpinBonus() = default;

// ---- Building ----

void FreeSpinBonus::Initialize(Slots::SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                               std::shared_ptr<BaseMachineConfig> config) {
    _slotGame = &slotGame;
    // A configuration of another type gives null here, which the check below handles in the same
    // way as a missing evaluation.
    _config = std::dynamic_pointer_cast<FreeSpinBonusConfig>(config);
    InitializeEvaluation(slotGame, *mathModel);
    if (!_config || !_freeSpinsEvaluation) {
        Engine::LogError(Host().Name() + " is left out: the machine \"" + slotGame.MachineName() +
                         "\" does not say how its free spins are played");
        // Leaves before any listener is added, so nothing calls into the bonus while it is being
        // destroyed.
        return Engine::Destroy(&Host());
    }
    const std::string modelToSpin = _freeSpinsEvaluation->MathModelIdToSpin.value_or("");
    _mathhModel = MathModelRepository::GetMathModel(slotGame.MachineName(), modelToSpin);
    // An empty id is no error, even if no model is found for it. Only an id that names an unknown
    // model stops the setup.
    if (!_mathhModel && !modelToSpin.empty())
        throw std::runtime_error("its free spins have the unknown math model \"" + modelToSpin + "\"");
    // The parameter is moved from here, so the evaluation above has to be read before this line.
    _baseGameMathModel = std::move(mathModel);
    MakeParts();

    if (_config->AnimateScatterSymbolsInFreeSpinBonus()) slotGame.BonusPresentsScatters = true;
    slotGame.PaylineManager()->CycleComplete.Add(this, &FreeSpinBonus::HandlePaylineCycleComplete);
    slotGame.BonusController().StartNewBonus.Add(this, &FreeSpinBonus::BonusControllerOnStartNewBonus);
    // Reset ends in Idling, so the bonus passes through Resetting and is then ready for
    // BonusStart. EnterState does no work for either state.
    ChangeState(Resetting);
    Reset();
}

void FreeSpinBonus::InitializeEvaluation(Slots::SlotGame&, const SpinModel::MathModel& mathModel) {
    _freeSpinsEvaluation = FreeSpinBonusEvaluationAdapter::GetEvaluation(mathModel);
}

// Copies a part from the machine's bundle, or from the one that all machines share. Returns null if neither
// has it.
template <class T>
static T* Make(const SlotGame& slotGame, const char* path, const Engine::Canvas* canvas) {
    const std::string& machine = slotGame.MachineName();
    const T* original = slotGame.AssetLoader()->LoadComponent<T>(machine, machine + path, true, false);
    // The path is appended to the machine's name: for a machine M, "/Dialogs/Prefabs/FreeSpinsEnd"
    // becomes M/Dialogs/Prefabs/FreeSpinsEnd. Without a canvas the copy gets no parent.
    return original ? &Engine::Content::Copy(*original, canvas ? &canvas->Host() : nullptr) : nullptr;
}

void FreeSpinBonus::MakeParts() {
    m_scatterCounter = std::make_unique<ScatterWinPresentation>(_slotGame);
    m_scatterCounter->PresentationCompleted.Add(this, &FreeSpinBonus::HandleScatterPresentation);

    const auto dialogs = _slotGame->DialogCanvas();
    _container =
        Make<Slots::FreeSpinBonusContainer>(*_slotGame, "/Dialogs/Prefabs/FreeSpinBonusContainer", dialogs);
    if (_container) _container->Initialize(_slotGame);
    // A counter that is already set is kept. A new one starts hidden.
    if (!_symbolCounter) {
        _symbolCounter = Make<Slots::FreeSpinSymbolCounter>(
            *_slotGame, "/Dialogs/Prefabs/NewFreeSpinsCounter", _slotGame->GameCanvas());
        if (_symbolCounter) _symbolCounter->Host().SetActive(false);
    }

    _beginDialog = MakeDialog(_config->FreeSpinsBeginDialogPrefab(), "/Dialogs/Prefabs/FreeSpinsBegin");
    _dialogRetrigger =
        MakeDialog(_config->FreeSpinsRetriggerDialogPrefab(), "/Dialogs/Prefabs/FreeSpinsRetrigger");
    _endDialog = MakeDialog(_config->FreeSpinsEndDialogPrefab(), "/Dialogs/Prefabs/FreeSpinsEnd");
    // The base reels return through this event, so the connection exists only on machines that
    // have an end dialog.
    if (_endDialog) _endDialog->Covering.Add(this, &FreeSpinBonus::ApplyBaseReels);
    // The begin dialog is not in this list, so its button gets no sound from here. The lambda
    // copies the pointer, because the loop variable changes with each dialog.
    for (FreeSpinsDialog* dialog : std::initializer_list<FreeSpinsDialog*>{_dialogRetrigger, _endDialog})
        if (dialog && dialog->CloseButton())
            dialog->CloseButton()->OnClick().Add(this, [this, dialog] { PlayButtonSound(*dialog); });

    _startAnimation =
        Make<FreeSpinStartAnimation>(*_slotGame, "/Bonuses/FreeSpin/Prefabs/StartAnimation", nullptr);
    if (_startAnimation) _startAnimation->Initialize(*_slotGame);
    _respinController =
        Make<FreeSpinRespinController>(*_slotGame, "/Bonuses/FreeSpin/Prefabs/RespinController", dialogs);
    if (_respinController) _respinController->Initialize(*_slotGame);
}

template <class Dialog>
Dialog* FreeSpinBonus::MakeDialog(const Dialog* prefab, const char* path) {
    const auto canvas = _slotGame->DialogCanvas();
    // A prefab from the configuration goes before the one at the path. If there is neither, the
    // result is null, and code that uses the dialog has to allow for that.
    Dialog* dialog = prefab ? &Engine::Content::Copy(*prefab, canvas ? &canvas->Host() : nullptr)
                            : Make<Dialog>(*_slotGame, path, canvas);
    if (!dialog) return nullptr;
    // Hidden before it is initialized, so that the copy does not show up while the machine is
    // being built.
    dialog->Host().SetActive(false);
    dialog->Initialize(_slotGame, this);
    return dialog;
}

void FreeSpinBonus::PlayButtonSound(const FreeSpinsDialog& dialog) const {
    FreeSpinsDialog::PlaySound(dialog.ButtonUIAudioData(), *_slotGame,
                               SlotGameEventType::FreeSpinsOverlayClosed);
}

void FreeSpinBonus::SetMathModel(std::shared_ptr<SpinModel::MathModel> mathModel) {
    // Null is ignored and the present model stays. SetFreeSpinsEvaluation, in contrast, takes null
    // as well.
    if (mathModel) _mathhModel = std::move(mathModel);
}
void FreeSpinBonus::SetFreeSpinsEvaluation(std::shared_ptr<SpinModel::FreeSpinsEvaluation> evaluation) {
    _freeSpinsEvaluation = std::move(evaluation);
}

Engine::Ref<FreeSpinsBeginDialog> FreeSpinBonus::BeginDialog() const { return _beginDialog; }
Engine::Ref<FreeSpinsRetriggerDialog> FreeSpinBonus::DialogRetrigger() const { return _dialogRetrigger; }
Engine::Ref<FreeSpinsEndDialog> FreeSpinBonus::EndDialog() const { return _endDialog; }

Symbol* FreeSpinBonus::GetSymbol(std::string_view symbolName, bool allowError) const {
    const std::string& machine = _slotGame->MachineName();
    // Each call creates another instance. The name PIC1 on a machine M leads to
    // M/Symbols/Prefabs/Symbol_PIC1.
    return _slotGame->AssetLoader()->LoadAndInstantiateComponent<Symbol>(
        machine, machine + "/Symbols/Prefabs/Symbol_" + std::string(symbolName), true, allowError);
}

// ---- The states ----

void FreeSpinBonus::ChangeState(FreeSpinStates newState) {
    // Cleared before the change, so that EnterState finds it false and begins the work of the new
    // state. A change to the current state leaves it set, and then only the paylines are begun
    // again.
    if (newState != CurrentState()) _hasBegunState = false;
    _states.Change(newState);
}

void FreeSpinBonus::GoOn(FreeSpinStates from, FreeSpinStates to) {
    // A callback that comes late does no harm to the order of states: if the bonus has already
    // left `from`, nothing happens.
    if (CurrentState() == from) ChangeState(to);
}

void FreeSpinBonus::EnterState(FreeSpinStates state) {
    // When the bonus resumes, the work that a state has begun is still going on. Only the lines are shown
    // again, because their end is ignored while the bonus is paused.
    if (std::exchange(_hasBegunState, true) && state != RewardPaylines) return;
    switch (state) {
        case Idling:
        case Resetting: return;
        case PreIntro: return EnterPreIntro();
        case Intro: SetOnShow(true); return EnterIntro();
        case PostIntro: return ChangeState(Spinning);
        case Spinning: return EnterSpinning();
        case SpinningAfterResult: return EnterSpinningAfterResult();
        case SpinningFinished: return EnterSpinningFinished();
        case Evaluating: return EnterEvaluating();
        case Retriggering: return EnterRetriggering();
        case BigWin: return EnterBigWin();
        case RewardScatter: return EnterRewardScatter();
        case RewardPaylines: return EnterRewardPaylines();
        case RewardFeature: return EnterRewardFeature();
        case FreeSpinStates::EvaluatingFinished: return EvaluatingFinished();
        case PreOutro:
            // Respins that are still going on are closed before the outro starts.
            if (_isRespinning) HandleRespinEnded();
            return ChangeState(Outro);
        case Outro:
            SetOnShow(false);
            StartRoutine(OutroDelay());
            return;
    }
}

// ---- The beginning ----

void FreeSpinBonus::BonusStart() {
    _slotGame->BonusController().StartFreeSpins(this);
    // The total starts with the win of the spin that triggered the bonus. If that was 200, the
    // total and the bar both begin with 200 more, and the free spins add to it.
    m_totalReward = WinOfTriggeringSpin();
    AddToShownWin(std::int64_t(m_totalReward));
    Host().SetActive(true);

    IReelManager& reels = *_slotGame->ReelManager();
    // The reel set and the reel configuration have to be saved before SwapReelConfig below, since
    // BonusEnd gives the saved configuration back.
    _startingReelSetData = reels.CurrentReelSet();
    // Added anew for each bonus and removed in BonusEnd. Without the removal, a second bonus would
    // handle each stop twice.
    reels.ReelsStopped.Add(this, [this](const auto&) { HandleReelsStopped(); });
    _baseGameReelConfig = reels.ReelConfig();
    SwapReelConfig(_config->ReelConfig());
    reels.SetReelsToIgnoreMinSpinTime(true);
    if (const auto& anticipations = _slotGame->AnticipationManager())
        anticipations->CacheCurrentAnticipationControllers();
    Started();
    ChangeState(PreIntro);
}

std::uint64_t FreeSpinBonus::WinOfTriggeringSpin() const {
    // A continuation starts from 0, so the triggering payout is not part of its total.
    return _isContinuation ? 0 : _slotGame->GetPayoutWithScatter();
}

// Adds coins to the win that the bar beneath the reels shows.
void FreeSpinBonus::AddToShownWin(std::int64_t coins) {
    if (const auto bar = BottomBarController::Instance()) bar->LastWinController->IncrementTotalWin(coins);
}

// Does nothing for reels with another kind of motion, which have their own timing.
void FreeSpinBonus::SwapReelConfig(const std::shared_ptr<ReelConfig>& config) {
    // The motion of reel 0 decides for the whole machine, and its type has to match exactly, so a
    // derived motion is left alone too. A null configuration keeps the present one, which makes
    // the call in BonusStart harmless for a bonus without its own.
    IReelManager& reels = *_slotGame->ReelManager();
    if (!config || reels.ReelCount() == 0) return;
    const auto motion = reels.GetReel(0)->SpinMotion();
    if (!motion || !Engine::IsExactly<LinearReelSpinMotion>(*motion)) return;
    motion->SwapReelConfig(config);
    reels.SetReelConfig(config);
}

// If the player has picked these free spins, the scatters have moved already.
void FreeSpinBonus::BonusControllerOnStartNewBonus(IBonus* bonus) {
    // The flag stays set until the next Reset, so it still holds when these free spins begin.
    if (IsPlayedBy(*bonus, FreeSpinPlayer::Pick) || IsPlayedBy(*bonus, FreeSpinPlayer::MysteryDoorChooser))
        _skipSymbolAnimationToCenter = true;
}

// ---- The end ----

void FreeSpinBonus::BonusEnd() {
    // Reset leaves the state at Idling, so a second call ends here and Ended is not raised twice
    // for one total.
    if (CurrentState() == Idling) return;  // the bonus is over and paid already
    EnableFreeSpinsUI(false);
    IReelManager& reels = *_slotGame->ReelManager();
    reels.ReelsStopped.RemoveListenersOf(this);
    RemoveFreeSpinCounter();
    SwapReelConfig(_baseGameReelConfig);
    reels.SetReelsToIgnoreMinSpinTime(false);

    // Copied because Reset sets the member to 0. With a total of 1500, the bonus is already empty
    // when Ended reports 1500.
    const std::uint64_t total = m_totalReward;
    ChangeState(Resetting);
    // Comes before Ended, so that whoever listens to the end finds an idle bonus and not the
    // remains of the last one.
    Reset();
    if (const auto bar = BottomBarController::Instance()) {
        // The button returns to the mode that the player is in, so auto spin continues after the
        // bonus.
        bar->SetSpinButtonState(TheGameState().IsAutoSpinMode ? SpinButtonState::AutoSpin
                                                              : SpinButtonState::Normal);
        bar->SetSpinButtonEnabled(true);
    }
    Ended(total);
}

void FreeSpinBonus::Reset() {
    m_totalReward = 0;
    _currentSpin = nullptr;
    _startingReelSetData = nullptr;
    _spinsPlayed = _remainingSpins = _totalSpinsObserved = 0;
    // Results and the mark of a continuation belong to one round. If the mark stayed, the next
    // bonus would leave out its triggering win.
    _laterResults = nullptr;
    _isContinuation = false;
    _slotGame->PaylineManager()->ResetCycleTime();
    _skipSymbolAnimationToCenter = _didStartAnimationPlay = false;
    _animatedSymbolOrigins.clear();
    ChangeState(Idling);
    Hold::Forget(*this);  // what still holds these free spins must not hold the next ones
    _states.ResumeWithoutStateChange();
}

// Only called for a bonus that was built for a retrigger, which is destroyed before its machine is.
void FreeSpinBonus::DestroyParts() {
    // Parts that the machine does not have are null and are skipped. The host is destroyed and not
    // just the component, since Make and MakeDialog copied the whole object.
    for (Component* part : std::initializer_list<Component*>{_beginDialog, _dialogRetrigger, _endDialog,
                                                             _container, _respinController})
        if (part) Engine::Destroy(&part->Host());
}

}  // namespace Slots
