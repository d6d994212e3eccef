/*
 * Flies symbols from the reels to fixed positions and later puts them back. Animate raises their
 * sorting, moves them along a curve and leaves them at their goals. Reset returns them to the
 * places that each AnimatingSymbol recorded, and waits for the end of a flight that is still going
 * on.
 */
#include "game/free_spins/AnimateSymbolsToPositions.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "game/core/text/Format.h"
#include "game/effects/CurvePhase.h"
#include "game/reels/symbols/RendererSorter.h"

namespace Slots {

using Engine::Component;
DESCRIBED(AnimateSymbolsToPositions, Component);

// Records the places at construction, so it has to be created while the symbol is still at its
// place on the reel.
AnimatingSymbol::AnimatingSymbol(Engine::SceneObject& symbol, Slots::RendererSorter* sorter)
    : Symbol(&symbol),
      StartingPosition(symbol.WorldPosition()),
      LocalStartingPosition(symbol.place.position, symbol.place.z),
      RendererSorter(sorter) {}

void AnimatingSymbol::Reset() {
    if (RendererSorter) RendererSorter->ResetToOriginalSorting();
    if (!Symbol) return;
    Symbol->SetPosition(LocalStartingPosition);
    Symbol->place.z = LocalStartingPosition.z;
}

Engine::Routine AnimateSymbolsToPositions::Animate(std::vector<AnimatingSymbol> symbols) {
    animatingSymbols = std::move(symbols);
    if (FinalPositions.size() < animatingSymbols.size())
        Engine::LogError(Format("Not enough FinalPositions for animatingSymbols: {0}/{1}",
                                FinalPositions.size(), animatingSymbols.size()));
    _resetCalledMidAnimation = false;
    _isAnimating = true;
    for (const AnimatingSymbol& symbol : animatingSymbols) {
        const auto& sorter = symbol.RendererSorter;
        if (!sorter) continue;
        if (SorteringOrder >= 0) {
            // The offset is added to the original order, not to one that was raised before, so
            // running this twice with 100 still adds only 100.
            sorter->ResetToOriginalSorting();
            sorter->AddToDefault(SorteringOrder);
        }
        if (!SorteringLayerName.empty()) sorter->SetSortingLayerName(SorteringLayerName);
        if (!LayerName.empty()) sorter->SetLayer(LayerName);
    }

    co_await CurvePhase(Duration, Curve, [this](float part) {
        const std::size_t count = std::min(animatingSymbols.size(), FinalPositions.size());
        for (std::size_t i = 0; i < count; ++i) {
            const AnimatingSymbol& flying = animatingSymbols[i];
            // A symbol or a goal may have gone during the flight. It is skipped, and the others
            // fly on.
            if (!flying.Symbol || !FinalPositions[i]) continue;
            flying.Symbol->place.z = PositionZ;
            flying.Symbol->SetWorldPosition(
                Lerp(flying.StartingPosition, FinalPositions[i]->WorldPosition(), part));
        }
    });
    _isAnimating = false;
    // _isAnimating has to be false by now, or this Reset would only be postponed again.
    if (std::exchange(_resetCalledMidAnimation, false)) Reset();
}

void AnimateSymbolsToPositions::Reset() {
    if (_isAnimating) {
        _resetCalledMidAnimation = true;
        return;
    }
    for (AnimatingSymbol& symbol : std::exchange(animatingSymbols, {})) symbol.Reset();
}
void AnimateSymbolsToPositions::Reset(std::size_t index) {
    if (index < animatingSymbols.size()) animatingSymbols[index].Reset();
}

}  // namespace Slots
