#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/RendererComponent.h"

namespace Slots {

// A renderer, with its original sorting.
struct SortingState {
    Engine::Ref<Engine::RendererComponent> Renderer;
    std::int32_t OriginalSortingOrder = 0;
    std::string OriginalSortingLayerName;
    std::int32_t OriginalLayer = 0;

    void SetState();  // saves the current sorting
    void ResetToOriginalSorting();

    void IncreaseSortingOrder(std::int32_t amount);
    void SetSortingOrder(std::int32_t sortingOrder);
    void SetSortingLayerName(const std::string& layerName);
    void SetLayer(std::int32_t layer);
};
BOOST_DESCRIBE_STRUCT(SortingState, (), (Renderer))

// Moves a symbol above its neighbours, or to another layer, and can restore its original sorting.
class RendererSorter : public Engine::Component {
public:
    const std::vector<SortingState>& Sortings() const { return _sortings; }

    void AddToDefault(std::int32_t amount);  // sets the orders to the original ones plus this amount
    void ResetToOriginalSorting();

    void IncreaseSortingOrder(std::int32_t amount);
    void SetSortingOrder(std::int32_t amount);
    void SetSortingLayerName(const std::string& sortingLayerName);
    void SetSortingLayer(const std::string& sortingLayerName, std::int32_t sortingOrder);
    void SetLayer(std::int32_t layer);
    void SetLayer(std::string_view layerName);
    void SetLayer(std::string_view layerName, const std::string& sortingLayerName, std::int32_t sortingOrder);

    void OnCreated() override;

private:
    template <class... Parameters, class... Arguments>
    void ForEach(void (SortingState::*operation)(Parameters...), const Arguments&... arguments);

    bool _use3DSorting = false;           // sorted by depth: only the sorting layer can be changed
    std::vector<SortingState> _sortings;  // if none are authored, all renderers of the symbol

    AUTHORED(RendererSorter, _use3DSorting, _sortings)
};

}  // namespace Slots
