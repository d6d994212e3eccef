/*
 * Applies an optional camera layer, sorting layer and sorting order to a renderer or a canvas, and
 * offers a component that does this for a list of renderers. Both overloads of `Set` go through
 * one template.
 */
#include "game/ui/widgets/LayerContainer.h"

#include <vector>

#include "engine/object/Described.h"
#include "engine/render/RendererComponent.h"
#include "game/core/objects/ObjectTools.h"

namespace Slots {

using Engine::Component;
using Engine::RendererComponent;
using Engine::SortingGroup;

// Suits any type that has `Host`, `SetSortingLayerName` and `SetSortingOrder`. The camera layer
// goes to the object, the other two settings to the component itself.
template <class Sorted>
static void Apply(const LayerContainer& layer, Sorted& sorted) {
    if (layer.LayerName) GameUtils::SetLayerRecursively(&sorted.Host(), *layer.LayerName);
    if (layer.SortingLayerName) sorted.SetSortingLayerName(*layer.SortingLayerName);
    if (layer.SortingOrder) sorted.SetSortingOrder(*layer.SortingOrder);
}
void LayerContainer::Set(RendererComponent& renderer) const { Apply(*this, renderer); }
void LayerContainer::Set(SortingGroup& canvas) const { Apply(*this, canvas); }

// Puts several renderers at one place in the drawing order; if the list is empty, the renderer on its own
// object.
class AdjustRendererSortingLayer : public Component {
public:
    void SetSortingLayer() {
        // The empty first member leaves the camera layer as it is. The other two always hold a
        // value here, so an order of 0 is applied as well.
        const LayerContainer layer{{}, SortingLayerName, SortingOrder};
        // The renderer found is kept in the list, so later calls use it again. If the object has
        // none, the check in the loop skips the empty entry.
        if (renderers.empty()) renderers.emplace_back(Get<RendererComponent>());
        for (RendererComponent* renderer : renderers)
            if (renderer) layer.Set(*renderer);
    }

    void OnCreated() override { SetSortingLayer(); }

private:
    std::string SortingLayerName;
    int SortingOrder = 0;
    std::vector<Engine::Ref<RendererComponent>> renderers;
    AUTHORED(AdjustRendererSortingLayer, SortingLayerName, SortingOrder, renderers, SetSortingLayer)
};
DESCRIBED(AdjustRendererSortingLayer, Component);

}  // namespace Slots
