/*
 * Builds a slot machine and moves it through the states of a spin. EnterState does the work of a
 * state, which either changes to the next state at once or leaves that to a later event: the reels
 * stop, the scatters or lines have been shown, or the bonuses have been played. EnterEvaluating is
 * the main fork, where the kind of win decides the path. The paths end in Reset, which leads to
 * Idle. Initialize must come first, because the other steps use the parts that it creates.
 */
#include "game/slot/SlotGame.h"

#include "engine/object/Described.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "game/reels/IAssetLoader.h"
#include "game/reels/IReelManager.h"
#include "game/reels/ReelConfig.h"
#include "game/reels/masks/MaskManager.h"
#include "game/reels/symbols/SymbolPool.h"
#include "game/reels/symbols/SymbolRenderTextureManager.h"
#include "game/reels/visuals/VisualsManager.h"
#include "game/slot/BonusController.h"
#include "game/slot/BonusFactory.h"
#include "game/slot/FeatureFactory.h"
#include "game/slot/ScatterWinPresentation.h"
#include "game/slot/SlotGameConfig.h"
#include "game/slot/SlotGameGenerator.h"
#include "game/slot/SpinController.h"
#include "game/slot/anticipation/AnticipationManager.h"
#include "game/slot/dialogs/DialogManager.h"
#include "game/slot/paylines/PaylineManager.h"
#include "game/spin_service/model/MathModel.h"
#include "game/ui/dialogs/OverlayManager.h"

// How the machine is built, and how a spin passes through its states. SlotGameResult.cpp evaluates the
// results.
namespace Slots {

using Engine::Component;
DESCRIBED(SlotGame, Component);
using enum SlotGame::SlotStates;

// Defined here, where the parts are complete types. The header only declares the classes that its
// unique pointers own and must destroy.
SlotGame::SlotGame() = default;
SlotGame::~SlotGame() = default;

// ---- Building ----

void SlotGame::Initialize(const std::string& machineName, std::shared_ptr<SpinModel::MathModel> mathModel,
                          std::shared_ptr<SymbolMapCollection> symbolMap) {
    // Needs the asset loader to be set already. All checks come before the first member changes,
    // so a machine that throws here is not left half built.
    const auto config =
        _assetLoader->LoadAsset<SlotGameConfig>(machineName, machineName + "/Config/SlotGameConfig");
    if (!config) throw std::runtime_error("The machine \"" + machineName + "\" has no configuration");
    // A machine that disables the generator needs no window configuration, because its reel
    // manager is taken from its children below.
    if (!config->ReelConfig() || !(config->ReelWindowConfig() || config->CascadingReelWindowConfig() ||
                                   config->DisableSlotGameGenerator()))
        throw std::runtime_error("The machine \"" + machineName +
                                 "\" does not say how its reels stand and turn");
    if (!SpinModel::HasAny(mathModel->ReelSets))
        throw std::runtime_error("The machine \"" + machineName + "\" has no reel strips");
    // Copied, because it changes while the machine plays.
    _config = std::make_shared<SlotGameConfig>(*config);
    _config->SetSymbolMaps(std::move(symbolMap));
    _machineName = machineName;
    _mathModel = std::move(mathModel);

    // Comes before the reel manager is set, because SetReelManager registers the payline manager
    // as a listener of the reels.
    _paylineManager = Slots::PaylineManager::Attach(Host(), this);
    if (_config->DisableSlotGameGenerator()) SetReelManager(GetInChildren<IReelManager>());
    _maskManager = Get<IMaskManager>();

    _dialogManager = std::make_unique<Slots::DialogManager>();
    _featureFactory = std::make_unique<Slots::FeatureFactory>(*this);
    _bonusFactory = std::make_unique<Slots::BonusFactory>(*this);
    _bonusController = std::make_unique<Slots::BonusController>(*this);
    _bonusController->PlayedAllBonuses.Add(this, &SlotGame::HandlePlayedAllBonuses);
    _spinController = std::make_unique<Slots::SpinController>(*this);
    _symbolPool = std::make_unique<Slots::SymbolPool>(*this);
    if (!_gameCanvas) _gameCanvas = Engine::TheWorld().FindComponent<Engine::Canvas>();

    if (_visualsManager) _visualsManager->Initialize();
    if (_anticipationManager) _anticipationManager->Initialize();
    if (_maskManager) _maskManager->Initialize();
    SlotGameGenerator(*this).Generate();

    _symbolRenderTextureManager = std::make_unique<Slots::SymbolRenderTextureManager>(*this);
    // Its constructor listens to ReelsStarted only if there is a reel manager at that moment.
    // Created before the reels, it would not stop when they start.
    _scatterPresentation = std::make_unique<ScatterWinPresentation>(this);
    _scatterPresentation->PresentationCompleted.Add(this, &SlotGame::HandleScatterPresentationCompleted);
    // Raised before the first change of state, so a listener can still subscribe in time for
    // Reset.
    Ready(this);
    ChangeState(Reset);
}

// ---- The states ----

void SlotGame::EnterState(SlotStates state) {
    switch (state) {
        case Idle:
        case Spinning:          // SpinController calls EnterSpinning
        case RewardingScatter:  // a step after the spin calls EnterRewardingScatter
            return;
        case SpinningAfterResult: return EnterSpinningAfterResult();
        case SpinningFinished: return EnterSpinningFinished();
        case Evaluating: return EnterEvaluating();
        case PreBonusRewardingPaylines:
        case RewardingPaylines:
        case RewardingCascadingPaylines: return StartPaylineCycle();
        // The lines have been shown by now, or there were none, so a won bonus comes next.
        case PreBonusRewardingDone: return ChangeState(_hasBonus ? PreBonus : Reset);
        case PreBonus: StartRoutine(WaitForBonus()); return;
        case Bonus:  // entered again when the machine resumes
            // An active bonus means that the state is entered again. The check keeps the next
            // bonus from starting over the one that plays.
            if (!_bonusController->ActiveBonus()) _bonusController->StartNextBonus();
            return;
        case RewardingDone:
            // Cascade wins are shown before the bonus and lead on to it here. Without them,
            // HandlePlayedAllBonuses itself returns to this state, and the second condition keeps
            // the machine from going back to PreBonus while _hasBonus is still set.
            return ChangeState(_hasBonus && SpinModel::HasAny(_cascadingPaylineResults) ? PreBonus : Reset);
        case Reset: return ChangeState(Idle);
    }
}

bool SlotGame::IsSpinning() const {
    return CurrentState() == Spinning || CurrentState() == SpinningAfterResult;
}

// A feature may have paused and resumed the machine while the player pressed the spin button. Then it has
// already started the reels.
void SlotGame::EnterSpinning() {
    if (!IsSpinning() || _reelManager->Spinning()) return;
    _previousScatterResult = _previousPaylineResult = _previousCascadePaylineResult = 0;
    _previousFeatureResult = _previousBonusResult = 0;
    _previousPaylineResultCount = 0;
    _scatterResults.reset();
    // Holds back a bonus of this spin: WaitForBonus goes on only after LetBonusBegin.
    _isAbandoned = _bonusReady = false;
    // The spin may have cut a payline cycle short, and its handler would then still be registered.
    _paylineManager->CycleComplete.Remove(this, &SlotGame::HandleCycleComplete);
    _reelManager->ReelsStopped.RemoveListenersOf(this);
    _reelManager->ReelsStopped.Add(this, [this](const auto&) { HandleReelsStopped(); });
    // Started last, so that the listener is in place before the reels can stop.
    _reelManager->SpinReels(_config->ReelConfig()->StartDelay(), _config->ReelConfig()->StaggerDelay());
}

// SpinningAfterResult is entered in SlotGameResult.cpp.

void SlotGame::HandleReelsStopped() {
    _reelManager->ReelsStopped.RemoveListenersOf(this);
    // During a bonus the stop leaves the state alone, because HandlePlayedAllBonuses moves the
    // machine on. An abandoned spin skips the evaluation.
    if (CurrentState() != Bonus) ChangeState(_isAbandoned ? Reset : SpinningFinished);
}

void SlotGame::EnterSpinningFinished() {
    // Must come before the change, because EnterEvaluating chooses its path by the results.
    Evaluate();
    ChangeState(Evaluating);
}

void SlotGame::EnterEvaluating() {
    if (_config->PreBonusPaylineRewarding() && _cascadingPaylineResults)
        return ChangeState(RewardingCascadingPaylines);
    // The first match decides. With both scatters and lines the scatters come first, and
    // HandleScatterPresentationCompleted then takes care of the lines.
    if (SpinModel::HasAny(_scatterResults)) return ChangeState(RewardingScatter);
    if (_hasBonus) return;  // a step after the spin changes to PreBonus
    if (SpinModel::HasAny(_paylineResults)) return ChangeState(RewardingPaylines);

    ChangeState(RewardingDone);
    if (CurrentState() == RewardingDone) ChangeState(Idle);  // not entered yet, because the machine is paused
}

// ---- Wins ----

void SlotGame::EnterRewardingScatter() {
    // Both branches reach the same handler, so ScatterPresentationFinished is raised even if the
    // bonus shows the scatters. A delay of 0 starts all symbols without a wait between them.
    if (BonusPresentsScatters)
        HandleScatterPresentationCompleted();
    else
        StartRoutine(_scatterPresentation->Play(0));
}

void SlotGame::HandleScatterPresentationCompleted() {
    ScatterPresentationFinished();
    const bool hasPaylines = SpinModel::HasAny(_paylineResults);
    // With this option, a spin with scatters, lines and a bonus passes through
    // PreBonusRewardingPaylines, PreBonusRewardingDone, PreBonus and Bonus to Reset. Without it, a
    // triggered bonus goes ahead of the lines.
    if (_config->PreBonusPaylineRewarding())
        ChangeState(hasPaylines ? PreBonusRewardingPaylines : PreBonusRewardingDone);
    else if (!_bonusController->TriggeredBonuses().empty())
        ChangeState(PreBonus);
    else
        ChangeState(hasPaylines ? RewardingPaylines : RewardingDone);
}

void SlotGame::StartPaylineCycle() {
    const SlotStates state = CurrentState();
    const bool hasCascade = state == RewardingCascadingPaylines;
    // A payline manager without children also counts as nothing to show. The machine then moves on
    // instead of waiting for the end of a cycle.
    const bool canShow =
        !_paylineManager->Children().empty() && (hasCascade || SpinModel::HasAny(_paylineResults));
    if (!canShow) _reelManager->ResetSymbolPresentation();
    // If scatters have won too, the lines have been shown already.
    if (!canShow || (state == RewardingPaylines && _paylineManager->CycleCount() > 0))
        return ChangeState(state == PreBonusRewardingPaylines ? PreBonusRewardingDone : RewardingDone);

    // Removed first, so that the handler is registered only once even if such a state is entered
    // twice. It is added before a cycle starts, so that the end cannot be missed.
    _paylineManager->CycleComplete.Remove(this, &SlotGame::HandleCycleComplete);
    _paylineManager->CycleComplete.Add(this, &SlotGame::HandleCycleComplete);
    // In RewardingPaylines, a step after the spin plays the cycle.
    if (state == PreBonusRewardingPaylines) _paylineManager->PlayPaylineCycle(_paylineResults);
    if (hasCascade) _paylineManager->PlayCascadingPaylineCycle(_cascadingPaylineResults);
}

void SlotGame::HandleCycleComplete() {
    // Serves one cycle only. If the machine is in another state by now, the end of the cycle
    // changes nothing.
    _paylineManager->CycleComplete.Remove(this, &SlotGame::HandleCycleComplete);
    if (CurrentState() == PreBonusRewardingPaylines)
        ChangeState(PreBonusRewardingDone);
    else if (CurrentState() == RewardingPaylines || CurrentState() == RewardingCascadingPaylines)
        ChangeState(RewardingDone);
}

// ---- Bonuses ----

Engine::Routine SlotGame::WaitForBonus() {
    // The visit marks this one stay in PreBonus. Comparing only the state would miss that the
    // machine has left and come back between two frames, and an old routine could then start the
    // bonus of a later spin. The loop waits at least one frame, even if the bonus is ready.
    const unsigned visit = _states.Visit();
    do {
        co_await Engine::NextFrame();
        if (visit != _states.Visit()) co_return;  // the player may have started the next spin
    } while (!_bonusReady);
    ChangeState(Bonus);
}

void SlotGame::HandlePlayedAllBonuses(std::uint64_t totalReward) {
    // Stored before the state changes, so that whoever reacts to the change reads the new amount.
    _previousBonusResult = totalReward;
    ChangeState(_config->PreBonusPaylineRewarding() || _cascadingPaylineResults ? Reset : RewardingDone);
}

// ---- The machine's parts ----

void SlotGame::SetAssetLoader(IAssetLoader* assetLoader) { _assetLoader = assetLoader; }
// Null is stored as well, and then nothing is registered.
void SlotGame::SetReelManager(IReelManager* reelManager) {
    _reelManager = reelManager;
    // Registered first, so that symbols and other listeners find reels without any win on show.
    if (reelManager) reelManager->ReelsStarted.Add(_paylineManager.Get(), &PaylineManager::StopPaylineCycle);
}
void SlotGame::SetMaskManager(IMaskManager* maskManager) { _maskManager = maskManager; }

Engine::Ref<Engine::Canvas> SlotGame::DialogCanvas() const {
    return OverlayManager::Instance()->OverlayCanvas();
}

// This and the other configuration getters read _config, which is null until Initialize has stored
// it.
const std::shared_ptr<Slots::ReelConfig>& SlotGame::ReelConfig() const { return _config->ReelConfig(); }
void SlotGame::SetReelConfig(std::shared_ptr<Slots::ReelConfig> config) {
    // Changes the machine's own copy, not the loaded asset. EnterSpinning reads the delays anew
    // each time, so they apply from the next spin.
    _config->SetReelConfig(std::move(config));
}
const std::shared_ptr<Slots::ReelWindowConfig>& SlotGame::ReelWindowConfig() const {
    return _config->ReelWindowConfig();
}
const std::shared_ptr<Slots::SymbolDisplayOrder>& SlotGame::SymbolDisplayOrder() const {
    return _config->SymbolDisplayOrder();
}
const std::shared_ptr<SymbolMapCollection>& SlotGame::SymbolMaps() const { return _config->SymbolMaps(); }
std::int32_t SlotGame::SymbolSortingDelta() const { return _config->SymbolSortingDelta(); }

}  // namespace Slots
