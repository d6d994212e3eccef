/*
 * Turns the winning cells of a spin into groups of symbols and shows them with indicators.
 * SetupPaylines passes each result through AddWin, which fills _groups and
 * _independentAnimatingSymbols. The display routines hand sets of symbols to Show, which first
 * calls Hide and then records the new set in _shownSymbols. Hide moves the old set to
 * _inactiveSymbols, from which Show dims what it does not show again. Initialize has to come
 * first, since the other steps use _slotGame and _config.
 */
#include "game/slot/paylines/PaylineControllerAllways.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/SceneObject.h"
#include "game/core/collections/Lists.h"
#include "game/reels/IReelManager.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotGameConfig.h"
#include "game/slot/paylines/AllWaysConfig.h"
#include "game/slot/paylines/DominantSymbol.h"
#include "game/slot/paylines/PaylineManager.h"

namespace Slots {

using Engine::Routine;
DESCRIBED(PaylineControllerAllways, PaylineControllerBase);

namespace {

bool IsAmong(const std::vector<Engine::Ref<Symbol>>& symbols, const Symbol* symbol) {
    return std::ranges::find(symbols, symbol, &Engine::Ref<Symbol>::Get) != symbols.end();
}

// One symbol can belong to several wins, but it may take only one indicator.
void AddOnce(std::vector<Engine::Ref<Symbol>>& symbols, Symbol* symbol) {
    if (symbol && !IsAmong(symbols, symbol)) symbols.emplace_back(symbol);
}

}  // namespace

void PaylineControllerAllways::Initialize(SlotGame* argSlotGame, float argDefaultCycleTime) {
    _slotGame = argSlotGame;
    DefaultCycleTime = argDefaultCycleTime;
    _config = argSlotGame->Config()->AllWaysConfig();
    if (!_config) throw std::runtime_error("a machine that pays on all ways needs an AllWaysConfig");
}

// ---- Grouping the winning symbols ----

void PaylineControllerAllways::SetupPaylines(const PaylineResultList& argPaylineResults) {
    _groups.clear();
    _independentAnimatingSymbols.clear();
    if (argPaylineResults)
        for (const auto& result : *argPaylineResults) AddWin(*result);
}

void PaylineControllerAllways::AddWin(const SpinModel::PaylineResult& result) {
    const auto& reels = _slotGame->ReelManager()->Children();
    if (!result.Payline) return;
    // The payline holds one row for each reel; the shorter of the two lists sets the limit.
    for (std::size_t reel = 0; reel < std::min(result.Payline->size(), reels.size()); ++reel) {
        const std::vector<Symbol*> symbols = reels[reel]->VisibleSymbols();
        // A reel without a row takes no part in the win: {0, 2, null} adds row 0 of the first reel
        // and row 2 of the second.
        const int row = (*result.Payline)[reel].value_or(-1);
        if (row < 0 || row >= int(symbols.size())) continue;

        Symbol* symbol = symbols[std::size_t(row)];
        const std::string& name = symbol->ReelStripName();
        // These symbols join no group, because the displays add them to every group later.
        if (Contains(_config->IndependentAnimatingPaylineSymbols(), name))
            AddOnce(_independentAnimatingSymbols, symbol);
        else
            AddOnce(GroupOf(PaidSymbol(name, result)), symbol);
    }
}

// Returns the symbol that pays: for a wild, that is the symbol that it replaces.
std::string PaylineControllerAllways::PaidSymbol(const std::string& name,
                                                 const SpinModel::PaylineResult& result) const {
    // If "WILD" is in the config's list, a win with the symbols "WILD" and "A" puts its wild into
    // group "A". A win of wilds alone finds no other name and keeps "WILD".
    if (Contains(_config->SymbolsToAnimateEachPayline(), name) && result.PaylineSymbols)
        for (const auto& other : *result.PaylineSymbols)
            if (other && *other != name) return *other;
    return name;
}

// Searches in order instead of sorting, so groups stay in the order of their first win. The
// returned reference holds only until the next group is added.
PaylineControllerAllways::Symbols& PaylineControllerAllways::GroupOf(const std::string& paidSymbol) {
    const auto found = std::ranges::find(_groups, paidSymbol, &Group::first);
    return found != _groups.end() ? found->second : _groups.emplace_back(paidSymbol, Symbols()).second;
}

// ---- The displays ----

Routine PaylineControllerAllways::ShowAllPaylines(PaylineResultList) { co_await Engine::EndOfFrame(); }

Routine PaylineControllerAllways::ShowPaylineWins(bool argLoop) {
    const float delay = CycleTime;
    // With nothing to show, this still waits for the end of the frame and leaves IsCycling alone.
    if (_groups.empty() && _independentAnimatingSymbols.empty()) co_return co_await Engine::EndOfFrame();

    IsCycling = true;
    do {
        if (!_independentAnimatingSymbols.empty()) {
            Show(_independentAnimatingSymbols);
            co_await Engine::Seconds(delay);
        }
        // Loops over a copy, because SetupPaylines or Reset may change _groups while the routine
        // waits.
        for (const auto& [name, group] : std::vector<Group>(_groups)) {
            Symbols symbols = group;
            for (const auto& symbol : _independentAnimatingSymbols) AddOnce(symbols, symbol);
            Show(symbols);
            // Wins are silent when they are shown only once.
            if (argLoop) PlaySound(group);
            co_await Engine::Seconds(delay);
        }
        Hide();
    } while (argLoop && IsCycling);
}

Routine PaylineControllerAllways::ShowAllPaylineWins(bool argLoop) {
    const float delay = CycleTime;
    do {
        if (!_independentAnimatingSymbols.empty()) {
            Show(_independentAnimatingSymbols);
            co_await Engine::Seconds(delay);
        }
        // Collected again on each turn and without a wait in between, so this needs no copy of
        // _groups.
        Symbols all;
        for (const auto& [name, group] : _groups)
            for (const auto& symbol : group) AddOnce(all, symbol);
        for (const auto& symbol : _independentAnimatingSymbols) AddOnce(all, symbol);
        Show(all);
        co_await Engine::Seconds(delay);
    } while (argLoop && IsCycling);
    Hide();
}

void PaylineControllerAllways::Show(const Symbols& winning) {
    Hide();
    const auto& indicators = _slotGame->PaylineManager()->Children();
    for (const auto& symbol : winning) {
        if (!symbol) continue;
        // The indicator at an index belongs to the shown symbol at the same index. Hide relies on
        // this, so destroyed symbols are skipped before an index is taken.
        const std::size_t index = _shownSymbols.size();
        if (index >= indicators.size())
            return Engine::LogError("Invalid children index: " + std::to_string(index) + "/" +
                                    std::to_string(indicators.size()));
        _shownSymbols.push_back(symbol);
        indicators[index]->ShowAwarding(_config->InidicatorColor(), symbol->Host().WorldPosition());
        symbol->InvokeActiveAwarding();
        // Fits the animation into the shorter or longer time: a default of 2 seconds and a cycle
        // of 1 second give speed 2.
        if (auto* animator = symbol->Get<Engine::Animator>())
            animator->SetSpeed(CycleTime > 0 ? DefaultCycleTime / CycleTime : 1);
    }
    // If A and B were shown and now B and C are, only A is dimmed.
    for (const auto& symbol : std::exchange(_inactiveSymbols, {}))
        if (symbol && !IsAmong(_shownSymbols, symbol)) symbol->InvokeInactiveAwarding();
}

// Does not dim the symbols itself, since the next Show may need some of them again.
void PaylineControllerAllways::Hide() {
    const auto& indicators = _slotGame->PaylineManager()->Children();
    for (std::size_t i = 0; i < _shownSymbols.size(); ++i) {
        if (!_shownSymbols[i]) continue;
        if (i < indicators.size()) indicators[i]->ShowNonAwarding(_shownSymbols[i]->Host().WorldPosition());
        _inactiveSymbols.push_back(_shownSymbols[i]);
    }
    _shownSymbols.clear();
}

// Plays the sound of each symbol only once until the next spin.
void PaylineControllerAllways::PlaySound(const Symbols& group) {
    std::vector<SpinModel::Text> names;
    for (const auto& symbol : group)
        if (symbol) names.emplace_back(symbol->ReelStripName());
    // A group of "WILD" and "A" plays the sound of "A", whichever comes first.
    const std::string symbol = DominantSymbol(names);
    if (_playedSymbolAudios.insert(symbol).second) _config->PlaySymbolAudio(symbol);
}

void PaylineControllerAllways::Reset() {
    // A looping display ends when it next checks this at the end of a turn.
    IsCycling = false;
    StopRoutines();
    // Moves the symbols that are still shown to _inactiveSymbols, so that the loop below resets
    // them too.
    Hide();
    for (const auto& symbol : _inactiveSymbols)
        if (symbol) symbol->InvokeResetting();
    _inactiveSymbols.clear();
    _groups.clear();
    _independentAnimatingSymbols.clear();
    _playedSymbolAudios.clear();
}

}  // namespace Slots
