#pragma once

#include <optional>
#include <string>

namespace Engine {
class RendererComponent;
class SortingGroup;
}  // namespace Engine

namespace Slots {

// The layer that decides which cameras see an object, and its place in the drawing order. Empty members
// change nothing.
struct LayerContainer {
    std::optional<std::string> LayerName, SortingLayerName;
    std::optional<int> SortingOrder;

    void Set(Engine::RendererComponent& renderer) const;
    void Set(Engine::SortingGroup& canvas) const;  // also for an `Engine::Canvas`
};

}  // namespace Slots
