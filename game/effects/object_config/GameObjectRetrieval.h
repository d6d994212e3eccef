#pragma once

#include <optional>
#include <string_view>

#include "engine/scene/SceneObject.h"

namespace Slots::GameObjectRetrieval {

// Returns the template that content has chosen for a screen, or else the standard one. The caller has to copy
// it. Null if neither exists, or if no template was chosen at all.
Engine::Ref<const Engine::SceneObject> RetrieveCustomGameObject(std::string_view assetBundle,
                                                                std::string_view path,
                                                                std::string_view fallbackAssetBundle,
                                                                std::optional<std::string_view> fallbackPath);

}  // namespace Slots::GameObjectRetrieval
