/*
 * Operations on a whole set of reels, built on Children() and the interface of each reel. Some
 * read: they collect names or symbols reel by reel, or work out what given stops would show
 * without moving anything. Others pass a setting on to the reels, such as locks, windows or the
 * replacements that each reel's buffer generator holds. GetReelWindowFromStops reads those same
 * replacements, so they have to be set before it is asked for the coming result.
 */
#include "game/reels/IReelManager.h"

#include "engine/object/Log.h"
#include "game/reels/IReelBufferGenerator.h"
#include "game/reels/ReelMotions.h"
#include "game/reels/ReelStripLocation.h"
#include "game/reels/symbols/Symbol.h"
#include "game/spin_service/model/SymbolReplacements.h"

namespace Slots {

// ---- The reels ----

IReel* IReelManager::GetReel(std::int32_t index) const { return Children().at(std::size_t(index)); }

// Compares the reel's own index, which need not equal its place in Children().
IReel* IReelManager::GetReelByIndex(std::uint32_t reelIndex) const {
    for (const auto& reel : Children())
        if (reel->Index() == reelIndex) return reel;
    return nullptr;
}

void IReelManager::LockReels(const std::vector<std::uint32_t>& reelIndicies) {
    // Indices without a reel are skipped, and reels that were locked before stay locked.
    for (const std::uint32_t index : reelIndicies)
        if (IReel* reel = GetReelByIndex(index)) reel->SetIsLocked(true);
}

void IReelManager::UnlockAllReels() {
    for (const auto& reel : Children()) reel->SetIsLocked(false);
}

std::int32_t IReelManager::LockedReelsCount() const {
    return std::int32_t(std::ranges::count_if(Children(), [](const auto& reel) { return reel->IsLocked(); }));
}

bool IReelManager::AreReelStatesMatching(ReelStates reelState) const {
    return AreReelStatesMatching(std::vector{reelState});
}

// Each reel may match a different state of the list. Without reels the result is true; with reels
// but an empty list of states it is false.
bool IReelManager::AreReelStatesMatching(const std::vector<ReelStates>& reelStates) const {
    return std::ranges::all_of(Children(), [&](const auto& reel) {
        return std::ranges::count(reelStates, reel->CurrentMotionPhase()) > 0;
    });
}

std::int32_t IReelManager::SymbolCountForLargeSymbol(std::int32_t argReelIndex) const {
    // An index past the last reel counts as having no large symbol, as does a reel without a
    // generator.
    if (argReelIndex >= ReelCount()) return 0;
    const auto& generator = GetReel(argReelIndex)->BufferGenerator();
    return generator ? generator->LargeSymbolCounter() : 0;
}

void IReelManager::SetReelsToIgnoreMinSpinTime(bool argIgnoreMinTime) {
    // Reels that do not scroll have no motion and are passed over.
    for (const auto& reel : Children())
        if (const auto motion = reel->SpinMotion()) motion->SetReelsToIgnoreMinSpinTime(argIgnoreMinTime);
}

void IReelManager::ResetReelMotions() {
    for (const auto& reel : Children()) reel->ResetMotionModules();
}

// ---- Symbols ----

static std::string NameInWindow(const Symbol* symbol) { return symbol ? symbol->ReelStripName() : ""; }

ReelWindow IReelManager::GetReelWindow() const {
    ReelWindow window;
    for (const auto& reel : Children()) {
        auto& names = window.emplace_back();
        for (const auto& symbol : reel->Symbols()) names.push_back(NameInWindow(symbol));
    }
    return window;
}

ReelWindow IReelManager::GetVisibleReelWindow() const {
    ReelWindow window;
    for (const auto& reel : Children()) {
        auto& names = window.emplace_back();
        for (const Symbol* symbol : reel->VisibleSymbols()) names.push_back(NameInWindow(symbol));
    }
    return window;
}

std::optional<ReelWindow> IReelManager::GetReelWindowFromStops(
    const std::vector<std::uint32_t>& stops) const {
    if (stops.size() != Children().size()) return std::nullopt;
    ReelWindow window;
    for (std::size_t i = 0; i < stops.size(); ++i) {
        const IReel& reel = *Children()[i];
        const std::vector<std::string>& strip = reel.ReelStrip();
        // A location of its own, so that looking ahead leaves the reel's position on the strip
        // alone.
        ReelStripLocation location(stops[i], std::uint32_t(strip.size()));
        auto& names = window.emplace_back();
        // A replaced row still uses up its entry of the strip. With the strip A, B, C, D, stop 1,
        // three visible rows and the replacement {"1": "WILD"}, the names are B, WILD, D.
        for (std::uint32_t row = 0; row < reel.SymbolHeight(); ++row, location.MoveIndexForward()) {
            const auto& generator = reel.BufferGenerator();
            const std::string* replacement = generator ? generator->ReplacementOf(row) : nullptr;
            names.push_back(replacement ? *replacement : strip[location.CurrentIndex()]);
        }
    }
    return window;
}

void IReelManager::ApplyReelWindow(const ReelWindow& reelWindow,
                                   const std::vector<std::uint32_t>& argReelstripLocations) {
    // Checked before the first reel is touched, so a window that is too small changes nothing and
    // raises no event. Surplus entries are ignored.
    if (reelWindow.size() < Children().size() || argReelstripLocations.size() < Children().size())
        return Engine::LogError("A window of " + std::to_string(reelWindow.size()) +
                                " reels does not fill the machine " + Host().Path());
    for (std::size_t i = 0; i < Children().size(); ++i)
        Children()[i]->SetReelWindow(reelWindow[i], argReelstripLocations[i]);
    // Raised once, after the last reel has its symbols, so that listeners see the complete window.
    ReelWindowApplied();
}

std::vector<Symbol*> IReelManager::GetVisibleSymbols() const {
    return GetVisibleSymbols(SymbolEvaluationType::None);
}

// The result is ordered by reel, then by row. Empty rows are left out, so a position in the result
// does not tell the row.
std::vector<Symbol*> IReelManager::GetVisibleSymbols(SymbolEvaluationType symbolEvaluationType) const {
    std::vector<Symbol*> found;
    for (const auto& reel : Children())
        for (Symbol* symbol : reel->VisibleSymbols())
            if (symbol && (symbolEvaluationType == SymbolEvaluationType::None ||
                           symbol->Type() == symbolEvaluationType))
                found.push_back(symbol);
    return found;
}

std::vector<Symbol*> IReelManager::GetVisibleSymbols(std::string_view symbolName) const {
    std::vector<Symbol*> found = GetVisibleSymbols();
    // No null check is needed here, because the call above has already dropped empty rows.
    std::erase_if(found, [&](const Symbol* symbol) { return symbol->ReelStripName() != symbolName; });
    return found;
}

void IReelManager::SetReelWindowSymbolReplacements(
    const std::vector<std::shared_ptr<SpinModel::ReelWindowReplacementResult>>& replacements) {
    // The list must not be empty, since at() throws then, and its first entry must not be null.
    SetReelWindowSymbolReplacement(*replacements.at(0));
}

void IReelManager::SetReelWindowSymbolReplacement(const SpinModel::ReelWindowReplacementResult& replacement) {
    // Without replacements the generators keep what they were given before.
    if (!replacement.Replacements) return;
    const SpinModel::Replacements& byReel = *replacement.Replacements;
    // The position in the list is matched with the reel's own index. An entry without a value
    // hands its reel an empty set, which takes the place of an earlier one, while reels beyond the
    // end of the list are not touched.
    for (std::uint32_t i = 0; i < byReel.size(); ++i)
        if (IReel* reel = GetReelByIndex(i); reel && reel->BufferGenerator())
            reel->BufferGenerator()->SetSymbolReplacements(
                byReel[i].value_or(IReelBufferGenerator::SymbolReplacements()));
}

}  // namespace Slots
