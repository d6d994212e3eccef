/*
 * Keeps a symbol at the depth of its cell and moves it when wins are shown. Each change of its
 * window index looks up that depth and derives a winning and a losing position, which the awarding
 * handlers apply later. A symbol beneath a large one passes its wins on to the large symbol's
 * presentation. A symbol attached to another takes its winning depth from the cell of its carrier.
 */
#include "game/features/large_symbols/PaylineSymbol3dPresentation.h"

#include "engine/object/Described.h"
#include "game/features/large_symbols/LargeSymbolSubstitutionBufferGenerator.h"
#include "game/reels/IReel.h"
#include "game/reels/symbols/Symbol.h"

namespace Slots {

DESCRIBED(PaylineSymbol3dPresentation, PaylineSymbolPresentation);

void PaylineSymbol3dPresentation::OnStarted() {
    _symbol->OnIncrementSymbolsReelWindowIndex.Add(this,
                                                   &PaylineSymbol3dPresentation::OnIncrementReelWindowIndex);
    for (auto* renderer : Host().GetAllInChildren<Engine::RendererComponent>())
        // Skips the renderers of a large symbol that is attached to this one.
        if (renderer->Host().GetInParents<Symbol>() == _symbol.Get())
            _renderers.emplace_back(renderer, renderer->SortingOrder());
}

// ---- Depth ----

std::optional<float> PaylineSymbol3dPresentation::DepthOfCell(std::int64_t row, const Symbol& onReel) const {
    const auto reel = onReel.ParentReel();
    // There is no value without depth data or a reel, or for a cell outside the table. Callers
    // then keep the positions they already have.
    if (!_zSortingData || !reel || row < 0 || row >= _zSortingData->y ||
        row >= std::ssize(_zSortingData->floats))
        return std::nullopt;
    const auto& depths = _zSortingData->floats[std::size_t(row)].array;
    return reel->Index() < depths.size() ? std::optional(depths[reel->Index()]) : std::nullopt;
}

void PaylineSymbol3dPresentation::OnIncrementReelWindowIndex() {
    if (!_symbol->ParentReel()) return;
    // With a buffer of 1, window index 2 gives row 0, while index 1 gives -1, which has no depth
    // and leaves the symbol unchanged.
    const std::int64_t row =
        std::int64_t(_symbol->ReelWindowIndex()) - _symbol->ParentReel()->SymbolBuffer() - 1;
    const auto depth = DepthOfCell(row, *_symbol);
    if (!depth) return;
    // With the default offsets, depth 3 in a row whose largest absolute depth is 5 gives 3 - 1 = 2
    // for winning and 3 + 5 + 2 = 10 for losing.
    _winningZPosition = *depth + _activeAwardingZDepth;
    _losingZPosition =
        *depth + _zSortingData->floats[std::size_t(row)].MaxAbsoluteArrayValue() + _inActiveAwardingZDepth;
    Host().place.z = _winningZPosition;
    // Starting from the stored orders keeps repeated calls from adding up. The running place
    // separates renderers that share an original order.
    for (int place = 0; const auto& [renderer, order] : _renderers)
        renderer->SetSortingOrder(order + place++ + std::abs(int(*depth)));
}

// ---- Wins ----

PaylineSymbol3dPresentation* PaylineSymbol3dPresentation::LargeSymbolOverIt() const {
    const auto reel = _symbol->ParentReel();
    const auto* generator =
        reel ? dynamic_cast<LargeSymbolSubstitutionBufferGenerator*>(reel->BufferGenerator().get()) : nullptr;
    if (!generator || _symbol->RepresentedSymbolsTall() < 2) return nullptr;
    const auto covers = generator->HiddenSymbolsToLargeSymbols();
    const auto cover = covers.find(_symbol);
    return cover == covers.end() ? nullptr : cover->second->Get<PaylineSymbol3dPresentation>();
}

void PaylineSymbol3dPresentation::HandleActiveAwarding() {
    if (auto* large = LargeSymbolOverIt()) large->HandleActiveAwarding();
    if (!_isRendererEnabled) return;
    // A carrier that is on a reel decides the depth. Rows above the window are clamped to row 0.
    const auto* carrier = Host().Parent() ? Host().Parent()->Get<PaylineSymbol3dPresentation>() : nullptr;
    if (carrier && carrier->_symbol->ParentReel()) {
        const Symbol& cell = *carrier->_symbol;
        const auto row = std::int64_t(cell.ReelWindowIndex()) - cell.ParentReel()->SymbolBuffer();
        if (const auto depth = DepthOfCell(std::max<std::int64_t>(row, 0), cell))
            _winningZPosition = *depth + _activeAwardingZDepth;
    }
    Host().place.z = _winningZPosition;
    PaylineSymbolPresentation::HandleActiveAwarding();
}

void PaylineSymbol3dPresentation::HandleInactiveAwarding() {
    if (auto* large = LargeSymbolOverIt()) large->HandleInactiveAwarding();
    if (!_isRendererEnabled) return;
    Host().place.z = _losingZPosition;
    PaylineSymbolPresentation::HandleInactiveAwarding();
}

void PaylineSymbol3dPresentation::HandleExpandingTransition() {
    if (_isRendererEnabled) Host().place.z = _winningZPosition;
}

}  // namespace Slots
