#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/object/Value.h"
#include "engine/scene/Component.h"

namespace Engine {

// One of the layers in content/index/sorting.json, which are listed from the lowest to the highest. The first
// is "Default". Below another layer, it means that layer.
class SortingLayer {
public:
    SortingLayer() = default;
    explicit SortingLayer(std::string_view name);  // an unknown layer is above all others, and logged

    const std::string& Name() const;
    int Place() const { return _place; }
    bool operator==(const SortingLayer&) const = default;

    static bool Exists(std::string_view name);

private:
    std::uint8_t _place = 0;
};

template <>
struct Value<SortingLayer> {
    static void Read(SortingLayer& layer, const boost::json::value& json, Reading&);
    static void Copy(SortingLayer& to, const SortingLayer& from, const Copying&) { to = from; }
};

// Puts its object, with all below it, into a sorting layer, or above or below its neighbours.
class SortingGroup : public Component {
public:
    std::string SortingLayerName() const { return _sortingLayer.Name(); }
    void SetSortingLayerName(std::string name) { _sortingLayer = SortingLayer(name); }
    int SortingOrder() const { return _sortingOrder; }
    void SetSortingOrder(int order) { _sortingOrder = order; }

    void OnDraw(Painter& painter) override;
    bool ShapesDrawing() const override { return true; }

private:
    SortingLayer _sortingLayer;
    int _sortingOrder = 0;
    AUTHORED(SortingGroup, _sortingLayer, _sortingOrder, SetSortingLayerName, SetSortingOrder)
};

}  // namespace Engine
