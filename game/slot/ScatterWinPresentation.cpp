/*
 * Plays the award animations of the winning scatter symbols and resets the symbols afterwards.
 * Play collects the symbols, starts them in turn and waits for the last one's animation, while
 * Stop resets whatever is still active. The two share a stop count, by which a suspended Play
 * notices that it has been stopped and ends without raising its completion event.
 */
#include "game/slot/ScatterWinPresentation.h"

#include <algorithm>
#include <array>

#include "engine/animation/AnimatorWait.h"
#include "engine/object/Log.h"
#include "engine/scene/SceneObject.h"
#include "game/reels/IReelManager.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/SlotGame.h"

namespace Slots {

ScatterWinPresentation::ScatterWinPresentation(SlotGame* slotGame) : _slotGame(slotGame) {
    if (IReelManager* reels = slotGame->ReelManager())
        reels->ReelsStarted.Add(this, &ScatterWinPresentation::Stop);
}

Engine::Routine ScatterWinPresentation::Play(float argDelayBetweenSymbols) {
    Stop();
    // Read after the Stop above, which raises the count itself. A later Stop, also the one in a
    // second Play, makes the two numbers differ.
    const int stopCount = _stopCount;
    _activeScatterSymbols = FindScatterSymbols();
    if (_activeScatterSymbols.empty()) Engine::LogError("Couldn't find any scatter symbols!");

    // A copy, because Stop empties the member while this routine is suspended.
    const std::vector<Engine::Ref<Symbol>> symbols = _activeScatterSymbols;
    for (const auto& symbol : symbols) {
        if (symbol) symbol->InvokeActiveAwarding();
        if (argDelayBetweenSymbols > 0) co_await Engine::Seconds(argDelayBetweenSymbols);
        if (stopCount != _stopCount) co_return;
    }
    co_await Engine::NextFrame();
    Symbol* last = symbols.empty() ? nullptr : symbols.back().Get();
    if (last) co_await Engine::StateToEnd(last->Get<Engine::Animator>(), "Awarding_Active");
    if (stopCount != _stopCount) co_return;
    Stop();
    PresentationCompleted();
}

void ScatterWinPresentation::Stop() {
    ++_stopCount;
    // Emptied before the loop, so a Stop that is set off by a reset finds nothing left to do.
    for (const auto& symbol : std::exchange(_activeScatterSymbols, {}))
        if (symbol) symbol->InvokeResetting();
}

// Returns the visible symbols of the scatter type that occurs most often. If two types occur equally often,
// the one further to the left counts.
std::vector<Engine::Ref<Symbol>> ScatterWinPresentation::FindScatterSymbols() const {
    static constexpr std::array kTypes{SymbolEvaluationType::Scatter, SymbolEvaluationType::Special1,
                                       SymbolEvaluationType::Special2, SymbolEvaluationType::Special3};
    const IReelManager& reels = *_slotGame->ReelManager();
    std::vector<Symbol*> most;
    for (const Symbol* symbol : reels.GetVisibleSymbols()) {
        if (std::ranges::find(kTypes, symbol->Type()) == kTypes.end()) continue;
        std::vector<Symbol*> same = reels.GetVisibleSymbols(symbol->Type());
        // With three symbols each of two types, the strict comparison keeps the type met first.
        if (same.size() > most.size()) most = std::move(same);
    }
    return {most.begin(), most.end()};
}

}  // namespace Slots
