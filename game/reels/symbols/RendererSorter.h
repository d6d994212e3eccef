#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Value.h"
#include "engine/render/RendererComponent.h"

namespace Slots {

// One renderer, and how it was drawn when it was new.
struct SortingState {
    Engine::Ref<Engine::RendererComponent> Renderer;
    std::int32_t OriginalSortingOrder = 0;
    std::string OriginalSortingLayerName;
    std::int32_t OriginalLayer = 0;

    void SetState();  // remembers how it is drawn now
    void ResetToOriginalSorting();

    void IncreaseSortingOrder(std::int32_t amount);
    void SetSortingOrder(std::int32_t sortingOrder);
    void SetSortingLayerName(const std::string& layerName);
    void SetLayer(std::int32_t layer);
};
BOOST_DESCRIBE_STRUCT(SortingState, (), (Renderer))

// Lifts a symbol above its neighbours, or onto another screen, and puts it back exactly as it was.
class RendererSorter : public Engine::Component {
public:
    const std::vector<SortingState>& Sortings() const { return _sortings; }

    void AddToDefault(std::int32_t amount);  // to the orders that it had when it was new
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

    bool _use3DSorting = false;           // depth sorts them: only the sorting layer can be changed
    std::vector<SortingState> _sortings;  // none authored: all renderers of the symbol

    AUTHORED(RendererSorter, _use3DSorting, _sortings)
};

}  // namespace Slots
