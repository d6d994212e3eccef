/*
 * Saves the sorting order, sorting layer and object layer of a symbol's renderers on creation,
 * then changes them as a group and can restore them. RendererSorter hands a SortingState method to
 * ForEach, which runs it on each entry in list order. With _use3DSorting set, calls that change
 * orders or object layers, or reset them, do nothing. The saved values are read in OnCreated, so a
 * change made before it counts as original.
 */
#include "game/reels/symbols/RendererSorter.h"

#include "engine/object/Described.h"
#include "game/core/objects/ObjectTools.h"

namespace Slots {

using Engine::Component;
DESCRIBED(RendererSorter, Component);

// ---- A single renderer ----

void SortingState::SetState() {
    OriginalSortingOrder = Renderer->SortingOrder();
    OriginalSortingLayerName = Renderer->SortingLayerName();
    OriginalLayer = Renderer->Host().Layer();
}

void SortingState::ResetToOriginalSorting() {
    SetSortingOrder(OriginalSortingOrder);
    SetSortingLayerName(OriginalSortingLayerName);
    SetLayer(OriginalLayer);
}

void SortingState::IncreaseSortingOrder(std::int32_t amount) {
    SetSortingOrder(Renderer->SortingOrder() + amount);
}
void SortingState::SetSortingOrder(std::int32_t sortingOrder) { Renderer->SetSortingOrder(sortingOrder); }
void SortingState::SetSortingLayerName(const std::string& layerName) {
    if (Renderer->SortingLayerName() != layerName) Renderer->SetSortingLayerName(layerName);
}
void SortingState::SetLayer(std::int32_t layer) { GameUtils::SetLayerRecursively(&Renderer->Host(), layer); }

// ---- All renderers of a symbol ----

void RendererSorter::OnCreated() {
    if (_sortings.empty())
        for (auto* renderer : Host().GetAllInChildren<Engine::RendererComponent>(true))
            _sortings.emplace_back().Renderer = renderer;
    // Authored entries bring only their Renderer, so the originals must be read here for them as
    // well as for the collected ones. A reset before this step would write order 0 and layer 0.
    ForEach(&SortingState::SetState);
}

template <class... Parameters, class... Arguments>
void RendererSorter::ForEach(void (SortingState::*operation)(Parameters...), const Arguments&... arguments) {
    for (SortingState& sorting : _sortings) (sorting.*operation)(arguments...);
}

// Starts from the saved values, so repeated calls do not add up: original order 5 and amount 10
// give 15 each time, while IncreaseSortingOrder called twice gives 25. The layers are restored
// too.
void RendererSorter::AddToDefault(std::int32_t amount) {
    ResetToOriginalSorting();
    IncreaseSortingOrder(amount);
}
void RendererSorter::ResetToOriginalSorting() {
    if (!_use3DSorting) ForEach(&SortingState::ResetToOriginalSorting);
}
void RendererSorter::IncreaseSortingOrder(std::int32_t amount) {
    if (!_use3DSorting) ForEach(&SortingState::IncreaseSortingOrder, amount);
}
void RendererSorter::SetSortingOrder(std::int32_t amount) {
    if (!_use3DSorting) ForEach(&SortingState::SetSortingOrder, amount);
}
void RendererSorter::SetSortingLayerName(const std::string& sortingLayerName) {
    ForEach(&SortingState::SetSortingLayerName, sortingLayerName);
}
void RendererSorter::SetSortingLayer(const std::string& sortingLayerName, std::int32_t sortingOrder) {
    if (_use3DSorting) return;
    SetSortingLayerName(sortingLayerName);
    SetSortingOrder(sortingOrder);
}
void RendererSorter::SetLayer(std::int32_t layer) {
    if (!_use3DSorting) ForEach(&SortingState::SetLayer, layer);
}
void RendererSorter::SetLayer(std::string_view layerName) { SetLayer(Engine::LayerOf(layerName)); }
void RendererSorter::SetLayer(std::string_view layerName, const std::string& sortingLayerName,
                              std::int32_t sortingOrder) {
    // With _use3DSorting only this step takes effect, since the other two test the flag
    // themselves.
    SetSortingLayerName(sortingLayerName);
    SetSortingOrder(sortingOrder);
    SetLayer(layerName);
}

}  // namespace Slots
