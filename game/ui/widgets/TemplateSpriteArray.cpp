/*
 * Hands out the pictures in the order of their names, sorted in a copy so that the authored list
 * keeps its order.
 */
#include "game/ui/widgets/TemplateSpriteArray.h"

#include <algorithm>

#include "engine/object/Described.h"

namespace Slots {

using Engine::Component;

DESCRIBED(TemplateSpriteArray, Component);

std::vector<std::shared_ptr<Engine::Picture>> TemplateSpriteArray::Ordered() const {
    auto ordered = sprites;
    std::ranges::sort(ordered, {}, [](const auto& sprite) { return sprite->Name(); });
    return ordered;
}

}  // namespace Slots
