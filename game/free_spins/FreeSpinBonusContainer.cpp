/*
 * Moves symbols for the free-spin bonus: the visible scatters are handed together to
 * AnimateSymbolsToPositions, while a single symbol flies along a bent path between two points that
 * the caller gives. Initialize must come before the scatters are animated, because they are found
 * through the stored game.
 */
#include "game/free_spins/FreeSpinBonusContainer.h"

#include "engine/object/Described.h"
#include "game/core/numbers/Curves.h"
#include "game/effects/CurvePhase.h"
#include "game/free_spins/AnimateSymbolsToPositions.h"
#include "game/reels/IReelManager.h"
#include "game/reels/symbols/RendererSorter.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/SlotGame.h"

namespace Slots {

using Engine::Component;
DESCRIBED(FreeSpinBonusContainer, Component);

void FreeSpinBonusContainer::Initialize(SlotGame* slotGame) { _slotGame = slotGame; }

// ---- The scatters ----

Engine::Routine FreeSpinBonusContainer::AnimateSymbolsHiding() {
    std::vector<AnimatingSymbol> symbols;
    for (Symbol* symbol : _slotGame->ReelManager()->GetVisibleSymbols(SymbolEvaluationType::Scatter))
        symbols.emplace_back(symbol->Host(), symbol->GetInChildren<RendererSorter>());
    co_await AnimateSymbolsToPositions->Animate(std::move(symbols));
}
void FreeSpinBonusContainer::ResetAnimatedSymbols() { AnimateSymbolsToPositions->Reset(); }

// ---- The counter ----

Engine::Vector FreeSpinBonusContainer::SymbolEndpoint() const {
    return SymbolTranslationEndpoint->WorldPosition();
}

Engine::Routine FreeSpinBonusContainer::AnimateFreeSpinCounterSymbol(
    Engine::Ref<Engine::SceneObject> movingSymbol, Engine::Vector startingPoint, Engine::Vector endPoint,
    float bendingDirection, float startScale, float endScale) {
    // The lambda may capture by reference because the parameters are taken by value and live in
    // this routine's frame until the awaited phase ends.
    co_await CurvePhase(SymbolTranslationDuration, SymbolTranslationCurve, [&](float part) {
        movingSymbol->SetWorldPosition(GameUtils::ApplyBendingValue(
            startingPoint, endPoint, bendingDirection * SymbolTranslationBendingValue, part));
        // From scale 1 to 0.5, a part of 0.5 gives 0.75. std::lerp does not clamp, so a part above
        // 1 would overshoot endScale.
        const float scale = std::lerp(startScale, endScale, part);
        movingSymbol->SetScale({scale, scale});
    });
}

}  // namespace Slots
