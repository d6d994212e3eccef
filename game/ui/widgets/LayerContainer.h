#pragma once

#include <optional>
#include <string>

namespace Engine {
class RendererComponent;
class SortingGroup;
}  // namespace Engine

namespace Slots {

// Where something is to be drawn: which cameras see it, and its place in their order. What is left open stays
// as it is.
struct LayerContainer {
    std::optional<std::string> LayerName, SortingLayerName;
    std::optional<int> SortingOrder;

    void Set(Engine::RendererComponent& renderer) const;
    void Set(Engine::SortingGroup& canvas) const;  // an `Engine::Canvas` is one
};

}  // namespace Slots
