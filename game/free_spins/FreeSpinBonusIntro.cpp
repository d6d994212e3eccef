#include "game/audio/AudioManager.h"
#include "game/effects/MoveTransformTo.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/free_spins/FreeSpinBonusContainer.h"
#include "game/free_spins/FreeSpinStartAnimation.h"
#include "game/free_spins/FreeSpinsBeginDialog.h"
#include "game/machine_view/GameViewBonusSpins.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/reels/IReelManager.h"
#include "game/reels/ReelStripLocation.h"
#include "game/reels/ReelWindowConfig.h"
#include "game/reels/symbols/PaylineSymbolPresentation.h"
#include "game/reels/symbols/Symbol.h"
#include "game/reels/symbols/SymbolDisplayOrder.h"
#include "game/slot/BonusController.h"
#include "game/slot/ScatterWinPresentation.h"
#include "game/slot/SlotGame.h"
#include "game/slot/paylines/PaylineManager.h"
#include "game/spin_service/model/FreeSpins.h"

// The beginning of free spins: the scatters that have won them come together, the state of the base game's
// reels is saved, and an animation and a dialog announce the free spins.
namespace Slots {

using enum FreeSpinStates;

// ---- The scatters ----

void FreeSpinBonus::EnterPreIntro() {
    if (_config->AnimateScatterSymbolsInFreeSpinBonus()) {  // continued by `HandleScatterPresentation`
        StartRoutine(m_scatterCounter->Play(_config->TimeBetweenScatterAnimations()));
        return;
    }
    if (_skipSymbolAnimationToCenter || !_config->AnimateScatterSymbolsToCenter()) return ChangeState(Intro);
    MoveScatterSymbolsToStartBonus(Tied(this, [this] { GoOn(PreIntro, Intro); }));
}

// Either the scatters have a component that moves them, or the machine's container moves all of them.
void FreeSpinBonus::MoveScatterSymbolsToStartBonus(std::function<void()> argSymbolsMovingFinished) {
    if (_slotGame->BonusController().BonusesCompleted > 0) return argSymbolsMovingFinished();
    const auto symbols = _slotGame->ReelManager()->GetVisibleSymbols(SymbolEvaluationType::Scatter);
    const Symbol* last = symbols.empty() ? nullptr : symbols.back();
    const bool movesByItself = last && last->Get<MoveTransformTo>();
    if (movesByItself)
        AudioManager::Instance()->TriggerThemedOneShot("bonus_scatter", _slotGame->MachineName(),
                                                       "02_scatters_combine");
    for (Symbol* symbol : symbols) {
        auto* presentation = _config->AnimateScatterSymbolsOnMove() ? symbol->SymbolPresentation() : nullptr;
        if (presentation) presentation->HandleSpecialAwarding();
        if (auto* mover = symbol->Get<MoveTransformTo>()) {
            _animatedSymbolOrigins.emplace_back(symbol, symbol->Host().place.position);
            mover->BeginMoveTo(symbol == last ? argSymbolsMovingFinished : nullptr);
        }
    }
    if (movesByItself) return;
    if (!_container || _container->SkipIntroAnimation()) return argSymbolsMovingFinished();
    StartRoutine(
        WaitForSymbolsToAnimate(_container->AnimateSymbolsHiding(), std::move(argSymbolsMovingFinished)));
}

Engine::Routine FreeSpinBonus::WaitForSymbolsToAnimate(Engine::Routine waitingFor,
                                                       std::function<void()> argCallback) {
    co_await std::move(waitingFor);
    argCallback();
}

// Does so only once: by the time the next dialog has closed, the symbols may be on other reels.
void FreeSpinBonus::ResetAnimatedSymbols() {
    if (_container && _animatedSymbolOrigins.empty()) _container->ResetAnimatedSymbols();
    for (const auto& [symbol, origin] : std::exchange(_animatedSymbolOrigins, {}))
        if (symbol) symbol->Host().SetPosition(origin);
}

// ---- The announcement ----

void FreeSpinBonus::EnterIntro() {
    const IReelManager& reels = *_slotGame->ReelManager();
    _cachedReelWindow = reels.GetReelWindow();
    SanitizeCachedReelWindow();
    _reelStripLocations.clear();
    for (IReel* reel : reels.Children())
        _reelStripLocations.push_back(reel->ReelStripLocation().CurrentIndex());
    _slotGame->PaylineManager()->SetCycleTime(_config->PaylineCycleTime());
    _remainingSpins = _totalSpinsObserved = std::uint32_t(std::max(0, _message->SpinsAwarded.value_or(0)));

    const bool hasDialog = _config->ShowIntroDialog() && _beginDialog;
    if (_config->ShowIntroAnimationBeforeIntroDialog() && _startAnimation) {
        PlayStartAnimation([this, hasDialog] {
            ResetAnimatedSymbols();
            hasDialog ? ShowBeginDialog() : IntroFinished();
        });
        return ResetAnimatedSymbols();
    }
    hasDialog ? ShowBeginDialog() : IntroFinished();
}

// Prepares the window of the base game for its return. A large symbol that fills its reel is kept. Parts of a
// large symbol are replaced by the machine's lowest one, because they could not be shown.
void FreeSpinBonus::SanitizeCachedReelWindow() {
    const auto& order = _slotGame->SymbolDisplayOrder();
    const std::string lowest = order && !order->DisplayOrder().empty() ? order->DisplayOrder().back() : "T";
    for (std::size_t i = 0; i < _cachedReelWindow.size(); ++i) {
        const IReel& reel = *_slotGame->ReelManager()->GetReel(std::int32_t(i));
        // A reel that has large symbols only during the bonus keeps its window.
        if (!reel.LayoutConfig() || reel.LayoutConfig()->BufferGeneratorName().empty()) continue;
        const auto& largeSymbols = reel.LayoutConfig()->GaurenteedLargeSymbolNames();
        if (largeSymbols.empty()) continue;
        const auto top = _cachedReelWindow[i].begin() + reel.SymbolBuffer();
        const auto end = top + reel.SymbolHeight();
        auto run = top;  // the first row of the current run of large symbols
        for (auto row = top; row != end; ++row) {
            if (std::ranges::count(largeSymbols, *row) == 0) {
                std::fill(run, row, lowest);
                run = row + 1;
            } else if (row + 1 - run == std::ptrdiff_t(reel.SymbolHeight())) {
                run = row + 1;
            }
        }
        std::fill(run, end, lowest);
    }
}

void FreeSpinBonus::PlayStartAnimation(std::function<void()> finished) {
    _didStartAnimationPlay = true;
    _startAnimation->Host().SetActive(true);
    _startAnimation->AnimationFinished.Add(this, [this, finished = std::move(finished)] {
        _startAnimation->AnimationFinished.RemoveListenersOf(this);
        _startAnimation->Host().SetActive(false);
        finished();
    });
    _startAnimation->Animate();
}

void FreeSpinBonus::ShowBeginDialog() {
    const auto shown = [this] {
        ResetAnimatedSymbols();
        EnableFreeSpinsUI(true);
    };
    const auto closing = [this] { PlayButtonSound(*_beginDialog); };
    _beginDialog->Host().SetActive(true);
    _beginDialog->Show(_message->SpinsAwarded, float(_message->Multiplier.value_or(1)),
                       Tied(this, [this] { OnFreeSpinBeginDialogHidingFinished(); }), Tied(this, shown),
                       Tied(this, closing));
}

void FreeSpinBonus::OnFreeSpinBeginDialogHidingFinished() {
    if (_onBeginDialogClosedSequence)
        StartRoutine(FreeSpinDialogClosedSequence(std::move(_onBeginDialogClosedSequence)));
    _beginDialog->Host().SetActive(false);
    ResetAnimatedSymbols();  // the player may have closed the dialog before it was fully open
    if (!_startAnimation || _didStartAnimationPlay) return IntroFinished();
    PlayStartAnimation([this] { IntroFinished(); });
    _slotGame->TriggeredEvent(SlotGameEvent(SlotGameEventType::FreeSpinBonusIntroAnim));
}

void FreeSpinBonus::IntroFinished() {
    EnableFreeSpinsUI(true);
    ChangeState(PostIntro);
}

// Unless the configuration says otherwise, the machine's view does this.
void FreeSpinBonus::EnableFreeSpinsUI(bool enable) const {
    if (const auto view = GameViewUIController::Instance(); view && _config->FreeSpinUIControlOverride())
        view->BonusSpins()->EnableFreeSpinUI(enable);
}

}  // namespace Slots
