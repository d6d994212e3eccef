#pragma once

#include <string>

#include "engine/scene/SceneObject.h"

// The backend's layout names the pieces of the store and the bundles that have them. So the store can change
// its looks without a new version of the game. If a piece is missing there, the game's own bundle has a
// default.
namespace Slots::StorePieces {

inline constexpr const char* DEFAULT_ASSET_BUNDLE = "store";

// Returns a piece's template from a folder, or null. Both names may be empty.
Engine::Ref<const Engine::SceneObject> Find(const std::string& folder, const std::string& bundle,
                                            const std::string& name, const std::string& defaultName);

}  // namespace Slots::StorePieces
