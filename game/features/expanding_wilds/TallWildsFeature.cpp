/*
 * Manages wilds that lie over whole reels, from their placing until they scroll away or the free
 * spins end. A wild enters through `Load`, grows under the caller's control, and is joined to the
 * symbols beneath it by `FinishExpanding`. When its reel starts, it is hung on a reel symbol and
 * released once that symbol leaves. `_loadedSymbols` holds the wilds now on the reels, while
 * `_wildsOfPaidSpin` keeps those of the triggering spin out of the pool until the outro puts them
 * back. `Follow` must run first, because it sets the game that the other methods use.
 */
#include "game/features/expanding_wilds/TallWildsFeature.h"

#include "engine/object/Described.h"
#include "game/audio/AudioManager.h"
#include "game/features/large_symbols/LargeSymbolSubstitutionBufferGenerator.h"
#include "game/features/large_symbols/PaylineSymbol3dPresentation.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/reels/IReelManager.h"
#include "game/reels/symbols/Symbol.h"
#include "game/reels/symbols/SymbolPool.h"

namespace Slots {

DESCRIBED(TallWildsFeature, Engine::Component);

// With the names {"A", "B"}, reel 1 gets "B", and reel 4 falls back to "A".
std::string TallWildNameOf(const std::vector<std::string>& names, std::uint32_t reelIndex) {
    return names.empty() ? "WILD" : names[reelIndex < names.size() ? reelIndex : 0];
}

static void ShowRenderersOf(const Symbol& symbol, bool show) {
    if (auto* presentation = symbol.SymbolPresentation()) presentation->EnableRenderers(show);
}

// The handlers read `_slotGame`, so it is set before they are subscribed.
void TallWildsFeature::Follow(SlotGame& slotGame) {
    _slotGame = &slotGame;
    slotGame.ReelManager()->ReelsStarted.Add(this, &TallWildsFeature::HandleReelsStarted);
    slotGame.ReelManager()->ReelWindowApplied.Add(this, &TallWildsFeature::PutBackWildsOfPaidSpin);
    _freeSpins.Follow(slotGame);
    _freeSpins.Started.Add(this, [this] {
        // The position is relative to the reel. It must be saved now, before the next start of the
        // reels hangs the wild on a carrier and changes its parent.
        for (const LoadedWild& loaded : _loadedSymbols)
            _wildsOfPaidSpin.push_back({loaded.wild, loaded.reels, loaded.wild->Host().place.position});
        Activate();
    });
    _freeSpins.BaseReelsReturn.Add(this, &TallWildsFeature::HandleBonusEnded);
}

// ---- The reels ----

IReel& TallWildsFeature::ReelAt(int index) const { return *_slotGame->ReelManager()->GetReel(index); }

LargeSymbolSubstitutionBufferGenerator* TallWildsFeature::GeneratorOf(const IReel& reel) {
    return dynamic_cast<LargeSymbolSubstitutionBufferGenerator*>(reel.BufferGenerator().get());
}

// Looks for the symbol name "WILD" itself, not for a name from `TallWildNameOf`.
ExpandingWildsMessage TallWildsFeature::ReelsShowingWild() const {
    ExpandingWildsMessage message;
    for (int index = 0; index < _slotGame->ReelManager()->ReelCount(); ++index)
        if (ReelAt(index).IsSymbolVisible("WILD")) message.ReelIndeces.push_back(index);
    return message;
}

// A wild with a carrier is already scrolling away, so its reels count as free for a new wild.
bool TallWildsFeature::IsCovered(int reelIndex) const {
    return std::ranges::any_of(_loadedSymbols, [&](const LoadedWild& loaded) {
        return !loaded.carrier && std::ranges::count(loaded.reels, reelIndex) > 0;
    });
}

// A message without reels gives false, because `all_of` is true for an empty list.
bool TallWildsFeature::HasUncoveredReels(const ExpandingWildsMessage& message) const {
    return !std::ranges::all_of(message.ReelIndeces, [this](int index) { return IsCovered(index); });
}

// ---- A wild appears ----

void TallWildsFeature::Load(Symbol& wild, const std::vector<int>& reels) {
    // The reels {1, 2, 3} give reel 2, and the pair {1, 2} gives the right one, reel 2. The list
    // must not be empty.
    IReel& reel = ReelAt(reels[reels.size() / 2]);
    wild.SetParentReel(&reel);
    wild.Host().SetParent(&reel.Host(), Engine::Reparent::KeepLocalPlace);
    // Skipping the buffer rows puts the wild on the first row of the window.
    wild.Host().SetPosition(reel.DefaultSymbolPositions()[reel.SymbolBuffer()]);
    wild.Host().SetActive(true);
    ShowRenderersOf(wild, true);
    if (auto* depth = wild.Get<PaylineSymbol3dPresentation>()) depth->HandleExpandingTransition();
    // From here on `Loaded` can find the wild, so `TakePlaceOfStack` and `FinishExpanding` may be
    // called only after this. It counts as expanding until `FinishExpanding`.
    _loadedSymbols.push_back({.wild = &wild, .reels = reels});
}

// The reel must have a generator for large symbols, as the result of `GeneratorOf` is used without
// a test. The first covered symbol in the window decides which large symbol is replaced.
void TallWildsFeature::TakePlaceOfStack(Symbol& wild) {
    const auto covers = GeneratorOf(*wild.ParentReel())->HiddenSymbolsToLargeSymbols();
    for (const Symbol* symbol : wild.ParentReel()->VisibleSymbols())
        if (const auto cover = covers.find(symbol); cover != covers.end()) {
            // The large symbol hangs on its anchor and the wild on the reel, so their local
            // positions can't be compared. The world position can.
            wild.Host().SetWorldPosition(cover->second->Host().WorldPosition());
            return DisableMeshRenderer(Loaded(wild), *cover->second);
        }
}

// The wild itself is the listener. So its subscriptions can be removed without touching those of other
// listeners.
void TallWildsFeature::FinishExpanding(Symbol& wild) {
    LoadedWild& loaded = Loaded(wild);
    loaded.isExpanding = false;
    for (const int index : loaded.reels) {
        const auto* generator = GeneratorOf(ReelAt(index));
        for (Symbol* symbol : ReelAt(index).VisibleSymbols()) {
            // Symbols under a large symbol are already hidden by the generator. They stay out of
            // `symbolsToUnHide`, or `Release` would show them although the large symbol still
            // stands for them.
            if (!generator || !generator->HiddenSymbolsToLargeSymbols().contains(symbol))
                DisableMeshRenderer(loaded, *symbol);
            // The events of the symbol are passed on to the wild, which thus plays its win
            // whenever a symbol in its cells does.
            symbol->ActiveAwarding.Add(&wild, &Symbol::InvokeActiveAwarding);
            symbol->InactiveAwarding.Add(&wild, &Symbol::InvokeInactiveAwarding);
            symbol->Resetting.Add(&wild, &Symbol::InvokeResetting);
            loaded.awardingSymbols.emplace_back(symbol);
        }
    }
}

bool TallWildsFeature::IsExpanding() const {
    return std::ranges::any_of(_loadedSymbols, &LoadedWild::isExpanding);
}

// The wild must be in the list, since the result of the search is not tested. The reference is
// valid until `_loadedSymbols` next grows or shrinks.
TallWildsFeature::LoadedWild& TallWildsFeature::Loaded(const Symbol& wild) {
    return *std::ranges::find(_loadedSymbols, &wild, [](const LoadedWild& each) { return each.wild.Get(); });
}

void TallWildsFeature::DisableMeshRenderer(LoadedWild& loaded, Symbol& symbol) {
    ShowRenderersOf(symbol, false);
    loaded.symbolsToUnHide.emplace_back(&symbol);
}

// ---- A wild leaves ----

// The symbols that the wild has hidden stay hidden while they scroll away. They are shown again when they
// come out of the pool.
void TallWildsFeature::HandleReelsStarted() {
    for (LoadedWild& loaded : _loadedSymbols) {
        // A wild that already has a carrier must not be attached twice, and one on a locked reel
        // stays where it is.
        if (loaded.carrier || loaded.wild->ParentReel()->IsLocked()) continue;
        StopAwarding(loaded);
        // With the list empty, the later `Release` does not show these symbols again.
        loaded.symbolsToUnHide.clear();
        loaded.wild->InvokeResetting();
        AttachExpandedWildToReelSymbol(loaded);
    }
}

// Attaches the wild to a symbol of its reel, so that it scrolls away with that. Earlier it would move with
// each win animation of that symbol.
void TallWildsFeature::AttachExpandedWildToReelSymbol(LoadedWild& loaded) {
    Engine::SceneObject& wild = loaded.wild->Host();
    loaded.isExpanding = false;
    // The first visible symbol is the uppermost one, so it leaves the window last and the wild is
    // not taken away too early.
    loaded.carrier = loaded.wild->ParentReel()->VisibleSymbols().front();
    // Keeps the wild in place under its new parent: at height -2, with a carrier at height 1, it
    // gets the local height -3.
    wild.SetPosition(wild.place.position - loaded.carrier->Host().place.position);
    wild.SetParent(&loaded.carrier->Host(), Engine::Reparent::KeepLocalPlace);
    loaded.carrier->OffReelSymbol.Add(this, &TallWildsFeature::OnWildOffscreen);
}

// Runs only for a carrier set by `AttachExpandedWildToReelSymbol`, so the search finds an entry.
// `Release` still needs that entry, hence it is erased afterwards.
void TallWildsFeature::OnWildOffscreen(Symbol* carrier) {
    const auto loaded =
        std::ranges::find(_loadedSymbols, carrier, [](const LoadedWild& each) { return each.carrier.Get(); });
    Release(*loaded);
    _loadedSymbols.erase(loaded);
}

// Taking the list out makes a second call harmless, such as the one from `Release` after the reels
// have started.
void TallWildsFeature::StopAwarding(LoadedWild& loaded) {
    for (const auto& symbol : std::exchange(loaded.awardingSymbols, {}))
        for (Engine::Event<>* event :
             {&symbol->ActiveAwarding, &symbol->InactiveAwarding, &symbol->Resetting})
            event->RemoveListenersOf(loaded.wild);
}

void TallWildsFeature::Release(LoadedWild& loaded) {
    StopAwarding(loaded);
    if (loaded.carrier) loaded.carrier->OffReelSymbol.RemoveListenersOf(this);
    for (const auto& symbol : loaded.symbolsToUnHide) ShowRenderersOf(*symbol, true);
    // The wild has to leave its carrier or reel before it is pooled or kept, or it would go on
    // moving with that parent.
    loaded.wild->Host().SetParent(&_slotGame->Host(), Engine::Reparent::KeepLocalPlace);
    // A wild that is still to be put back is hidden instead of going to the pool, where another
    // reel could take it.
    if (std::ranges::count(_wildsOfPaidSpin, loaded.wild, &PaidWild::wild) > 0)
        return ShowRenderersOf(*loaded.wild, false);  // keeps its look
    _slotGame->SymbolPool().ReleaseSymbol(loaded.wild);
}

void TallWildsFeature::ClearAllLoadedSymbols() {
    // The list is emptied first, so `IsCovered` no longer reports these wilds while they are
    // released.
    for (LoadedWild& loaded : std::exchange(_loadedSymbols, {})) Release(loaded);
}

// ---- Free spins ----

void TallWildsFeature::HandleBonusEnded() {
    ClearAllLoadedSymbols();
    _slotGame->ReelManager()->UnlockAllReels();
}

// The window of the paid spin has returned, and its lines are shown again.
void TallWildsFeature::PutBackWildsOfPaidSpin() {
    // Windows are also applied at other times. Only the one in the outro brings the wilds back.
    if (!_freeSpins || _freeSpins->CurrentState() != FreeSpinStates::Outro) return;
    // Emptying the list first lets a later `Release` return these wilds to the pool as usual.
    for (const auto& [wild, reels, position] : std::exchange(_wildsOfPaidSpin, {})) {
        Load(*wild, reels);
        if (GeneratorOf(*wild->ParentReel())) TakePlaceOfStack(*wild);
        // The saved position replaces those set by `Load` and `TakePlaceOfStack`. The latter is
        // called here to hide the large symbol under the wild.
        wild->Host().SetPosition(position);
        FinishExpanding(*wild);
    }
}

// ---- Sounds ----

void TallWildsFeature::TriggeredSlotGameEvent(SlotGameEventType type) const {
    const bool isMega = type == SlotGameEventType::ExpandingWildsMegaExpand;
    if (!isMega && type != SlotGameEventType::ExpandingWildsTallExpand) return;
    AudioManager::Instance()->TriggerThemedOneShot("wild", _slotGame->MachineName(),
                                                   isMega ? "mega_line_expand" : "single_line_expand");
}

// The number in the sound's name is the count of loaded wilds, so the second wild plays
// "03_wild_nudge02". Call this after `Load` for the new wild to be counted.
void TallWildsFeature::PlayNudgeSound(const std::string& theme) const {
    AudioManager::Instance()->TriggerThemedOneShot("bonus_scatter", theme,
                                                   "03_wild_nudge0" + std::to_string(_loadedSymbols.size()));
}

}  // namespace Slots
