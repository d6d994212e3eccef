#pragma once

#include <memory>
#include <string>

#include "engine/render/Listed.h"
#include "engine/render/Material.h"
#include "engine/render/Painter.h"
#include "engine/render/Sorting.h"
#include "engine/scene/Component.h"

namespace Engine {

// What draws something at its object's place: sprites, particles, skeletons. Switched off, it hides, and its
// object goes on.
class RendererComponent : public Component, Listed<RendererComponent> {
public:
    // ---- Its place in the order of drawing, for itself alone: see Painter::Sort ----

    std::string SortingLayerName() const { return _sortingLayer.Name(); }
    void SetSortingLayerName(std::string name) { _sortingLayer = SortingLayer(name); }
    int SortingOrder() const { return _sortingOrder; }
    void SetSortingOrder(int order) { _sortingOrder = order; }

    // ---- How it is drawn ----

    // Several renderers may share one; what is written to it then shows on all of them.
    const std::shared_ptr<Material>& SharedMaterial() const { return _material; }  // none: as a plain sprite
    void SetMaterial(std::shared_ptr<Material> material);
    // A copy that this renderer has for itself, from the first call on.
    Material& OwnMaterial();

    void OnDraw(Painter& painter) final;
    void Prepare(Painter& painter) const;  // puts in what belongs to this renderer alone

protected:
    // With all that belongs to this renderer alone: its order, material and masks.
    virtual void Render(const Painter& painter) = 0;
    void Sort(Painter& painter, int above = 0) const { painter.Sort(_sortingLayer, _sortingOrder + above); }

private:
    friend class Listed<RendererComponent>;
    friend struct View;

    std::shared_ptr<Material> _material;
    bool _isOwn = false;  // nobody else has the material
    SortingLayer _sortingLayer;
    int _sortingOrder = 0;

    AUTHORED(RendererComponent, _material, _sortingLayer, _sortingOrder, SetSortingLayerName, SetSortingOrder)
};

}  // namespace Engine
