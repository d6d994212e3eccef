#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace Slots {

// The places of one level's picks.
struct MysteryDoorPickemGameLevel {
    std::vector<Engine::Ref<Engine::SceneObject>> PickPlaceholders;
};
BOOST_DESCRIBE_STRUCT(MysteryDoorPickemGameLevel, (), (PickPlaceholders))

// The objects that make up one look of a pick.
struct MysteryDoorPickemSelectionVariantDesc {
    std::vector<Engine::Ref<Engine::SceneObject>> VisualElements;
};
BOOST_DESCRIBE_STRUCT(MysteryDoorPickemSelectionVariantDesc, (), (VisualElements))

}  // namespace Slots
