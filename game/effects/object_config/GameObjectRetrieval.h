#pragma once

#include <optional>
#include <string_view>

#include "engine/scene/SceneObject.h"

namespace Slots::GameObjectRetrieval {

// The template that content has chosen for a screen, else the standard one; the caller copies it. None if
// neither is there, and if nothing was chosen at all.
Engine::Ref<const Engine::SceneObject> RetrieveCustomGameObject(std::string_view assetBundle,
                                                                std::string_view path,
                                                                std::string_view fallbackAssetBundle,
                                                                std::optional<std::string_view> fallbackPath);

}  // namespace Slots::GameObjectRetrieval
