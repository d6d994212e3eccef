/*
 * Watches the symbols that enter a reel and covers complete runs with a large symbol from the
 * pool. New symbols pass through `AddToRun`, which hides the candidates in `_smallSymbolsToHide`
 * until the run is either cancelled or completed. A completed run moves to `_stacks`, where its
 * last symbol is the anchor. The departure of the anchor releases the large symbol, and `Reset`
 * releases all of them when the window is filled anew.
 */
#include "game/features/large_symbols/LargeSymbolSubstitutionBufferGenerator.h"

#include "engine/scene/SceneObject.h"
#include "game/reels/BufferGenerators.h"
#include "game/reels/IReelManager.h"
#include "game/reels/IReelManagerOwner.h"
#include "game/reels/ReelWindowConfig.h"
#include "game/reels/symbols/PaylineSymbolPresentation.h"
#include "game/reels/symbols/Symbol.h"
#include "game/reels/symbols/SymbolPool.h"

namespace Slots {

using Substitution = LargeSymbolSubstitutionBufferGenerator;
static const NamesBufferGenerator<Substitution> substitutionName("LargeSymbolSubstitutionBufferGenerator");

static void ShowSmallSymbol(const Symbol& symbol, bool show) {
    if (auto* presentation = symbol.SymbolPresentation()) presentation->EnableRenderers(show);
}

Substitution::LargeSymbolSubstitutionBufferGenerator(IReelManagerOwner& owner, IReel& reel,
                                                     std::vector<SymbolMap> symbolMap)
    : ReelStripBufferGenerator(owner, reel, std::move(symbolMap)) {
    owner.ReelManager()->ReelsStarted.Add(this, &Substitution::HandleReelsStarted);
}

// ---- New symbols ----

Symbol* Substitution::GenerateBuffer() {
    // An anchor that was never in the window does not report that it has left the reel.
    if (!_stacks.empty() && !_stacks.front().small.back()->ParentReel())
        OnSymbolOffscreen(_stacks.front().small.back());
    Symbol* symbol = GetSymbol(NameOnStrip());
    LetEnter(*symbol);
    AddToRun(*symbol);
    // Listeners are told after `AddToRun`, so one that hides the new symbol has the last word, and
    // `LargeSymbolCreatedThisFrame` already holds for this symbol.
    BufferGenerated(symbol);
    return symbol;
}

Symbol* Substitution::GenerateSymbolForReel(const std::string& symbolName, std::uint32_t reelWindowIndex) {
    // A window is filled from its highest index, the bottom, up to 0. With 9 symbols the call for
    // index 8 comes first and clears what the old window left.
    if (reelWindowIndex + 1 == Reel().TotalSymbolCount()) Reset();
    Symbol* symbol = ReelStripBufferGenerator::GenerateSymbolForReel(symbolName, reelWindowIndex);
    AddToRun(*symbol);
    // A run whose anchor lies below the window would never be seen, so its large symbol is
    // released at once. With 3 buffer rows and 3 visible ones, this concerns an anchor at index 6
    // or more.
    if (_largeSymbolCreated && reelWindowIndex >= Reel().SymbolBuffer() + Reel().SymbolHeight())
        OnSymbolOffscreen(symbol);
    BufferGenerated(symbol);
    return symbol;
}

Symbol* Substitution::GenerateSymbol(const std::string& symbolName) {
    Symbol* symbol = GetSymbol(symbolName);
    LetEnter(*symbol);
    return symbol;
}

// Without a map, "A" becomes "A_Large" for a large symbol. With a first map entry from "A" to "B",
// "A" gives "B", but stays "A" if the landing row has a replacement. Other names give the
// replacement, if there is one, or themselves. `isLargeSymbol` has no effect when there is a map.
Symbol* Substitution::GetSymbol(const std::string& symbolName, bool isLargeSymbol) {
    const std::string* replacement = ReplacementOfLandingRow();
    std::string name = replacement ? *replacement : symbolName;
    if (_symbolMap.empty())
        name += isLargeSymbol ? "_Large" : "";
    else if (_symbolMap.front().StartingSymbol == symbolName)
        name = replacement ? symbolName : _symbolMap.front().ReplacingSymbol;
    return _owner.SymbolPool().GetSymbol(name);
}

// ---- Runs of equal symbols ----

// Once the symbols of the result come in, another symbol no longer ends a run, because the result may still
// complete it.
void Substitution::AddToRun(Symbol& symbol) {
    _largeSymbolCreated = false;
    const std::string& name = symbol.ReelStripName();
    // A run holds equal names only, so its first symbol stands for all of them.
    if (IsBufferMidLargeSymbol() && _smallSymbolsToHide.front()->ReelStripName() != name) {
        if (Reel().HasSpliced()) return;
        CancelRun();
    }
    if (std::ranges::count(Reel().LayoutConfig()->GaurenteedLargeSymbolNames(), name) == 0) return;
    // The symbol is hidden before it is known whether the run will be completed. `CancelRun` shows
    // it again if not.
    ShowSmallSymbol(symbol, false);
    _smallSymbolsToHide.emplace_back(&symbol);
    // On a reel 3 rows high the third equal symbol completes the run, and a fourth begins a new
    // one.
    if (_smallSymbolsToHide.size() == Reel().SymbolHeight()) CompleteRun();
}

void Substitution::CancelRun() {
    for (const auto& symbol : _smallSymbolsToHide) ShowSmallSymbol(*symbol, true);
    _smallSymbolsToHide.clear();
}

void Substitution::CompleteRun() {
    Symbol& anchor = *_smallSymbolsToHide.back();
    Symbol& large = *GetSymbol(anchor.ReelStripName(), true);
    Place(large);
    large.SetParentReel(&Reel());
    large.Host().SetParent(&anchor.Host(), Engine::Reparent::KeepLocalPlace);
    // From the anchor at the top to the middle of the run: 1 row for a height of 3, and 1.5 rows
    // for 4.
    const float rowsDown = float(Reel().SymbolHeight() - 1) / 2;
    large.Host().SetPosition({0, -Reel().LayoutConfig()->SymbolHeight() * rowsDown});

    // Runs made before the result comes in merely scroll past, so they need no link to wins.
    if (Reel().HasSpliced())
        for (const auto& small : _smallSymbolsToHide)
            small->ActiveAwardingSymbol.Add(this, &Substitution::OnSymbolActiveAwarding);
    anchor.OffReelSymbol.Add(this, &Substitution::OnSymbolOffscreen);
    // This empties the run, so it must follow the loop above. Adding at the end keeps the stacks
    // ordered from oldest to newest.
    _stacks.push_back({std::exchange(_smallSymbolsToHide, {}), &large});
    _largeSymbolCreated = true;
}

// ---- Large symbols on the reel ----

std::vector<Symbol*> Substitution::LargeSymbols() const {
    std::vector<Symbol*> symbols;
    for (const Stack& stack : _stacks) symbols.push_back(stack.large);
    return symbols;
}

// The map is built anew for each call and does not follow later changes of `_stacks`.
std::map<const Symbol*, Symbol*> Substitution::HiddenSymbolsToLargeSymbols() const {
    std::map<const Symbol*, Symbol*> covers;
    for (const Stack& stack : _stacks)
        for (const auto& small : stack.small) covers[small] = stack.large;
    return covers;
}

void Substitution::OnSymbolActiveAwarding(Symbol* small) {
    const auto covers = HiddenSymbolsToLargeSymbols();
    if (const auto cover = covers.find(small); cover != covers.end()) cover->second->InvokeActiveAwarding();
}

void Substitution::StopAwarding(const Stack& stack) {
    for (const auto& small : stack.small) small->ActiveAwardingSymbol.RemoveListenersOf(this);
}

void Substitution::HandleReelsStarted() {
    // On a locked reel the stacks stay in the window and must go on showing wins.
    if (Reel().IsLocked()) return;
    for (const Stack& stack : _stacks) StopAwarding(stack);
}

void Substitution::ReplaceReelTallSymbolWithExpandedDozuzozuvWild() {
    // The anchor keeps its `OffReelSymbol` listener, so the large symbol is still released when
    // the run leaves.
    if (!_stacks.empty()) StopAwarding(_stacks.front());
}

void Substitution::ReplaceReelTallSymbolWithExpandedWild() {
    if (_stacks.empty()) return;
    StopAwarding(_stacks.front());
    // Without this listener, the anchor's leaving event no longer releases the large symbol.
    _stacks.front().small.back()->OffReelSymbol.RemoveListenersOf(this);
}

// ---- Large symbols leave ----

void Substitution::OnSymbolOffscreen(Symbol* anchor) {
    const auto stack =
        std::ranges::find(_stacks, anchor, [](const Stack& each) { return each.small.back().Get(); });
    // A symbol that is not the anchor of a stack is ignored.
    if (stack == _stacks.end()) return;
    Release(*stack);
    _stacks.erase(stack);
}

void Substitution::Release(const Stack& stack) {
    StopAwarding(stack);
    stack.small.back()->OffReelSymbol.RemoveListenersOf(this);
    // The large symbol is a child of its anchor. It is detached first, so that it does not follow
    // the anchor once both go separate ways.
    stack.large->Host().SetParent(&Reel().Host(), Engine::Reparent::KeepLocalPlace);
    _owner.SymbolPool().ReleaseSymbol(stack.large);
}

// Releases only the large symbols: the small ones belong to the reel.
void Substitution::Reset() {
    for (const Stack& stack : std::exchange(_stacks, {})) {
        Release(stack);
        // Small symbols that have left this reel may be in use elsewhere, so their visibility is
        // not touched.
        for (const auto& small : stack.small)
            if (small->ParentReel().Get() == &Reel()) ShowSmallSymbol(*small, true);
    }
    CancelRun();
    CleanUp();
}

}  // namespace Slots
