#pragma once

#include <string>

#include "engine/scene/SceneObject.h"

// The backend's layout names each piece of the store and the bundle that has it, so the store can change its
// looks without a new game. For a piece that is missing there, the game's own bundle has a default.
namespace Slots::StorePieces {

inline constexpr const char* DEFAULT_ASSET_BUNDLE = "store";

// A piece's template in a folder, or none. Both names may be empty.
Engine::Ref<const Engine::SceneObject> Find(const std::string& folder, const std::string& bundle,
                                            const std::string& name, const std::string& defaultName);

}  // namespace Slots::StorePieces
