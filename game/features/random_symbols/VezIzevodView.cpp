/*
 * Covers the cells of the main reels with pooled symbols while a sheet of ice hides them, then
 * breaks the ice. The dragon's freeze animation calls ShowReelsCovered, which sorts the covers
 * into two lists: ordinary ones, which go when the tail hits, and wilds, which stay until they are
 * removed, replaced or scrolled away. Every path that drops a cover goes through Release, which
 * detaches the listeners, shows the hidden symbol again and returns the cover to the pool.
 * Initialize must come first, since the other steps use the game, the configuration and the
 * dragon's link to this view.
 */
#include "game/features/random_symbols/VezIzevodView.h"

#include "engine/object/Described.h"
#include "engine/scene/World.h"
#include "game/reels/IReelManager.h"
#include "game/reels/symbols/PaylineSymbolPresentation.h"
#include "game/reels/symbols/Symbol.h"
#include "game/reels/symbols/SymbolPool.h"
#include "game/slot/SlotGame.h"

namespace Slots::VezIzevod {

using Engine::Routine;
static const Engine::Described<View, BaseRandomSymbolFeatureView> describedView("VezIzevod.View");

void View::Initialize(SlotGame& slotGame, std::shared_ptr<RandomSymbolFeatureConfig> config) {
    _slotGame = &slotGame;
    _config = std::move(config);
    // A sound configuration of another type becomes null in this cast, which makes the controller
    // silent. The controller must be ready before the next line, because the dragon receives a
    // copy.
    _audioController = AudioController(std::dynamic_pointer_cast<AudioConfig>(_config->AudioConfig()));
    _dragon->Initialize(AddCameraShakeComponent(), _audioController, this);
}

Shake* View::AddCameraShakeComponent() const {
    Engine::SceneObject* camera = Engine::TheWorld().Find("Game/ReelCamera");
    if (!camera) throw std::runtime_error("its scene has no Game/ReelCamera");
    auto& shake = camera->Add<Shake>();
    shake.SetShakeConfig(_config->CameraShakeConfig());
    return &shake;
}

// ---- After a spin ----

Routine View::StartPresentation(Callback finishedCallback) {
    return Present(false, std::move(finishedCallback));
}
Routine View::StartMaxRandomPresentation(Callback finishedCallback) {
    return Present(true, std::move(finishedCallback));
}

// The callback runs when the ordinary covers are gone. The wilds are left in place for the wins
// that follow.
Routine View::Present(bool isMax, Callback finishedCallback) {
    co_await DragonFreezeReels();
    co_await DragonTailSlam();
    // The number of wilds can be read only now, because the covers are placed during
    // DragonFreezeReels.
    if (isMax)
        _audioController.PlayDragonSlamMaxWin();
    else
        _audioController.PlayWildsAppear(int(temporaryWinningSymbols.size()));
    // Started without waiting, so that the sheet and the covers beneath it break at the same time.
    StartRoutine(_iceSheet->PlayBreakingAnimation());
    _audioController.PlayWildsShatter();
    co_await RemoveTemporarySymbols();
    finishedCallback();
}

Routine View::DragonFreezeReels() {
    // The wait is for the sheet and not for the dragon. The covers are added meanwhile, when the
    // dragon's clip calls ShowReelsCovered.
    _dragon->PlayFreezeReelsAnimation();
    co_await _iceSheet->PlayFreezeAnimation();
}

Routine View::DragonTailSlam() {
    // This resets the dragon's flag, so it must come before the loop that polls it.
    _dragon->PlayBreakIceAnimation();
    while (!HasSlammedTail()) co_await Engine::NextFrame();
    _audioController.PlayDragonTailSlam();
}

Routine View::RemoveWinningTemporarySymbols(Callback finishedCallback) {
    if (!temporaryWinningSymbols.empty()) {
        _audioController.PlayWildsShatter();
        co_await RemoveWinningTemporarySymbols();
    }
    // Awaited even if there were no wilds, so that the callback does not run before the end of the
    // frame.
    co_await Engine::EndOfFrame();
    finishedCallback();
}

// ---- Around free spins ----

Routine View::StartIntroPresentation(Callback finishedCallback) {
    _dragon->PlayBonusStartDragonMovementSFX();
    _iceWorld->PlayFreeSpinsAnimation();
    co_await DragonFreezeReels();
    finishedCallback();
}

// The sheet of ice stays until the dragon's tail hits it.
Routine View::OnBeginDialogClosed() {
    co_await DragonTailSlam();
    StartRoutine(_iceSheet->PlayBreakingAnimation());
    _audioController.PlayIntroIceSheetShatter();
    co_await RemoveTemporarySymbols();
}

// If the player has skipped ahead, the last wilds are still there. They are removed before the window of the
// base game returns.
Routine View::StartOutroPresentation(Callback finishedCallback) {
    _iceWorld->PlayDefaultAnimation();
    _dragon->PlayBonusStartDragonMovementSFX();
    _dragon->PlayScreenFeezeAnimation();
    co_await _iceSheet->PlayFreezeAnimation();
    // The covers are dropped while the sheet is still frozen over the reels. Only then does the
    // sheet return to its default state, which keeps the exchange out of sight.
    Reset();
    _iceSheet->ResetToDefaultAnimState();
    finishedCallback();
}

void View::Reset() {
    for (auto* covers : {&temporaryWinningSymbols, &temporarySymbols})
        for (const Cover& cover : std::exchange(*covers, {})) Release(cover);
    // Without a result IsReplaced is false for every cell, so an old result cannot put wilds on a
    // later spin.
    Result.reset();
    _brokenCount = 0;
}

// ---- Adding covers ----

void View::AddTemporarySymbols() {
    for (const auto& reel : _slotGame->ReelManager()->Children()) {
        const std::vector<Symbol*> symbols = reel->VisibleSymbols();
        for (std::size_t row = 0; row < symbols.size(); ++row) {
            Symbol& symbol = *symbols[row];
            // A cell that already shows the replacing symbol needs no cover.
            if (symbol.ReelStripName() == _config->ReplacingSymbolName()) continue;
            OnWinningWildOffscreen(&symbol);  // removes the wild of an earlier spin, if there is one
            if (IsReplaced(*reel, row))
                StandIn(symbol, PlaceOver(symbol, "_Bonus_Wining"));
            else
                temporarySymbols.push_back({&symbol, &PlaceOver(symbol, "_Bonus_NoWin")});
        }
    }
}

// Only the first entry of the result is shown.
bool View::IsReplaced(const IReel& reel, std::size_t row) const {
    // Replacements are found by reel index and then by the row written as text: row 1 of reel 2 is
    // the key "1" in entry 2. A list that is too short, or an empty entry, means that the cell is
    // not replaced.
    if (!SpinModel::HasAny(Result) || !Result->front() || !Result->front()->Replacements) return false;
    const SpinModel::Replacements& byReel = *Result->front()->Replacements;
    return reel.Index() < byReel.size() && byReel[reel.Index()] &&
           byReel[reel.Index()]->Find(std::to_string(row));
}

Symbol& View::PlaceOver(Symbol& hidden, const char* ending) const {
    const IReel& reel = *hidden.ParentReel();
    Symbol& cover = *_slotGame->SymbolPool().GetSymbol(_config->ReplacingSymbolName() + ending);
    cover.Host().SetParent(&reel.Host(), Engine::Reparent::KeepLocalPlace);
    // The place comes from the row in the reel's window, so the cover sits at the resting position
    // of that row. The hidden symbol must still be on a reel here.
    cover.Host().place.position = reel.DefaultSymbolPositions()[hidden.ReelWindowIndex()];
    cover.Host().SetActive(true);
    hidden.Host().SetActive(false);
    return cover;
}

// The hidden symbol is inactive but still receives the game's award and reset events. They are
// passed on to the wild, so that the wild shows the win in its place.
void View::StandIn(Symbol& hidden, Symbol& wild) {
    temporaryWinningSymbols.push_back({&hidden, &wild});
    hidden.ActiveAwarding.Add(&wild, &Symbol::InvokeActiveAwarding);
    hidden.InactiveAwarding.Add(&wild, &Symbol::InvokeInactiveAwarding);
    hidden.Resetting.Add(&wild, &Symbol::InvokeResetting);
    hidden.OffReelSymbol.Add(this, &View::OnWinningWildOffscreen);
}

// ---- Removing covers ----

static void StopStandingIn(Symbol& hidden, Symbol& cover) {
    for (Engine::Event<>* event : {&hidden.ActiveAwarding, &hidden.InactiveAwarding, &hidden.Resetting})
        event->RemoveListenersOf(&cover);
}

// Shows the symbols beneath and lets their covers break. A cover without a reveal state would not
// report an end, so it is not counted: with 11 covers, one of them without that state, the wait is
// for 10 and then all 11 are released.
Routine View::RemoveTemporarySymbols() {
    std::size_t breaking = 0;
    for (const auto& [hidden, ice] : temporarySymbols) {
        hidden->Host().SetActive(true);
        auto* presentation = ice->SymbolPresentation();
        if (!presentation || !presentation->PaylineSymbolRevealMachineBehaviour()) continue;
        // Added before the reveal starts, so that an end reported at once is counted too.
        presentation->RevealingSymbolComplete.Add(this, [this](Symbol*) { IncrementBrokenWildCount(); });
        presentation->HandleRevealingSymbol();
        ++breaking;
    }
    co_await WaitUntilBroken(breaking);
    for (const Cover& cover : std::exchange(temporarySymbols, {})) Release(cover);
}

Routine View::RemoveWinningTemporarySymbols() {
    std::size_t breaking = 0;
    for (const auto& [hidden, wild] : temporaryWinningSymbols) {
        // From here on the symbol beneath is visible and shows its own awards, so the wild must no
        // longer repeat them.
        StopStandingIn(*hidden, *wild);
        hidden->Host().SetActive(true);
        auto* presentation = wild->SymbolPresentation();
        // A wild that hides a symbol of its own type plays no breaking animation. It is released
        // with the others after the wait.
        if (hidden->Type() == wild->Type() || !presentation ||
            !presentation->PaylineSymbolSpecialMachineBehaviour())
            continue;
        presentation->AwardingSpecialComplete.Add(this, &View::IncrementBrokenWildCount);
        presentation->HandleSpecialAwarding();
        ++breaking;
    }
    co_await WaitUntilBroken(breaking);
    for (const Cover& cover : std::exchange(temporaryWinningSymbols, {})) Release(cover);
}

Routine View::WaitUntilBroken(std::size_t count) {
    while (_brokenCount < count) co_await Engine::EndOfFrame();
    // Reset after the wait and not before it, because covers may already have reported their end
    // by the time the wait begins.
    _brokenCount = 0;
}

// After a retrigger the wilds stay while the reels spin beneath them, so each one is removed with its symbol.
void View::OnWinningWildOffscreen(Symbol* offscreenSymbol) {
    // Does nothing for a symbol without a wild, so AddTemporarySymbols can call it for each cell
    // that it covers.
    std::erase_if(temporaryWinningSymbols, [&](const Cover& cover) {
        if (cover.hidden.Get() != offscreenSymbol) return false;
        Release(cover);
        return true;
    });
}

void View::Release(const Cover& cover) {
    // All listeners go before the cover returns to the pool. Otherwise its next user would still
    // trigger this view's counting or receive the old symbol's events.
    StopStandingIn(*cover.hidden, *cover.temporary);
    cover.hidden->OffReelSymbol.RemoveListenersOf(this);
    // A symbol that has already left its reel is not shown again.
    if (cover.hidden->ParentReel()) cover.hidden->Host().SetActive(true);
    if (auto* presentation = cover.temporary->SymbolPresentation()) {
        presentation->RevealingSymbolComplete.RemoveListenersOf(this);
        presentation->AwardingSpecialComplete.RemoveListenersOf(this);
    }
    _slotGame->SymbolPool().ReleaseSymbol(cover.temporary);
}

}  // namespace Slots::VezIzevod
