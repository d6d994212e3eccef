/*
 * Shows a window of consecutive symbols from a reel strip and lets the developer move it. The
 * buttons and the typed stop end in `SetReel(int)`, which wraps the index and lets `UpdateSymbols`
 * rebuild the symbols. A full `SetReel` stores the mode, anchor and layers first, because the
 * rebuild reads them.
 */
#include "game/debug/reels/DebugReel.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "game/reels/symbols/RendererSorter.h"
#include "game/reels/symbols/Symbol.h"
#include "game/reels/symbols/SymbolFactory.h"
#include "game/slot/SlotsEngine.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

using Engine::Component;
DESCRIBED(DebugReel, Component);

void DebugReel::OnCreated() {
    UpButton->OnClick().Add(this, [this] { MovedReel(1); });
    DownButton->OnClick().Add(this, [this] { MovedReel(-1); });
    InputButton->OnClick().Add(this, &DebugReel::AskForStop);
}

void DebugReel::SetReel(ReelsSelectorMode mode, Engine::SceneObject* anchor, Strip strip,
                        int startingStopIndex, int rows, LayerContainer layers) {
    reelsSelectorMode = mode;
    reel = anchor;
    layerContainer = std::move(layers);
    UpdateReel(std::move(strip), startingStopIndex, rows);
}

// Strip and row count must be in place before `SetReel`, which wraps by the strip length and
// creates one symbol per row.
void DebugReel::UpdateReel(Strip strip, int startingStopIndex, int rows) {
    symbolData = std::move(strip);
    symbolsPerReel = rows;
    SetReel(startingStopIndex);
}

void DebugReel::SetReel(int startingStopIndex) {
    const int length = std::max(1, int(symbolData.size()));
    // The second modulo handles negative indices: with 20 stops, -1 gives (-1 + 20) % 20 = 19, and
    // 20 gives 0. The minimum length of 1 avoids a division by zero for an empty strip.
    _stopIndex = (startingStopIndex % length + length) % length;
    UpdateSymbols();
}

void DebugReel::AskForStop() {
    Overlays::ShowDebugInputOverlay(0, std::ssize(symbolData) - 1,
                                    Engine::Tied(this, [this](std::optional<std::int64_t> stop) {
                                        if (stop) SetReel(int(*stop));
                                    }));
}

void DebugReel::UpdateSymbols() {
    StopText->SetText(std::to_string(_stopIndex));
    for (const auto& symbol : std::exchange(symbols, {}))
        if (symbol) Engine::Destroy(&symbol->Host());
    const auto machine = SlotsEngineGetCurrentGame();
    // The old symbols are already destroyed here, so an empty strip leaves an empty column.
    if (!machine || symbolData.empty()) return;

    for (int row = 0; row < symbolsPerReel; ++row) {
        const std::string& name = symbolData[std::size_t(_stopIndex + row) % symbolData.size()];
        Symbol* symbol = SymbolFactory::CreateSymbol(*machine, name);
        if (!symbol) continue;
        Engine::SceneObject& object = symbol->Host();
        object.SetName("DEBUG: Symbol_" + object.Name());
        object.SetParent(reel.Get(), Engine::Reparent::KeepLocalPlace);
        // With 3 rows, a gap of 162 and `SymbolY` 36, the rows lie at 198, 36 and -126. The half
        // is an integer division, so an even row count needs a shifted `SymbolY` to be centred.
        object.SetPosition({0, SymbolY + SymbolYGap * float(symbolsPerReel / 2 - row)});
        symbol->SetReelWindowIndex(0);
        symbols.emplace_back(symbol);
        Lift(*symbol);
        if (reelsSelectorMode != ReelsSelectorMode::Customize)
            Engine::Content::Copy(*SymbolTextPrefab, &object).SetText(name);
    }
}

// Moves each renderer separately: the `RendererSorter` of a symbol that is sorted by depth would leave it
// below the selector.
void DebugReel::Lift(Symbol& symbol) const {
    // Must come before the loop, which adds the offset to the order each renderer has at that
    // moment.
    if (auto* sorter = symbol.Get<RendererSorter>()) sorter->ResetToOriginalSorting();
    for (auto* renderer : symbol.Host().GetAllInChildren<Engine::RendererComponent>(true)) {
        renderer->SetSortingOrder(renderer->SortingOrder() + layerContainer.SortingOrder.value_or(0));
        if (layerContainer.SortingLayerName) renderer->SetSortingLayerName(*layerContainer.SortingLayerName);
        if (layerContainer.LayerName) renderer->Host().SetLayer(Engine::LayerOf(*layerContainer.LayerName));
        // Removes the masks, because those of the machine may lie on a layer of another camera.
        if (const auto& material = renderer->SharedMaterial();
            material && material->GetShader() != Engine::Shader::Mask)
            renderer->OwnMaterial().SetInteger(Engine::Material::kStencil, 0);
    }
    if (auto* animator = symbol.Get<Engine::Animator>()) animator->SetEnabled(false);
}

}  // namespace Slots
