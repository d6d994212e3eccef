#pragma once

#include <functional>
#include <memory>

#include "game/backend/events/GSPlayerResponse.h"

namespace Slots::GSLobbyCoinUtils {

// Collects the free coins of the lobby. Calls back exactly once with the reply (null if the backend fails),
// whether the player can multiply the coins with a video, and by how much.
void CollectLobbyCoin(std::function<void(std::shared_ptr<GSPlayerResponse>, bool, float)> callback);

// A callback that only logs failures.
void CollectLobbyCoinCallback(std::shared_ptr<GSPlayerResponse> response, bool v4vcAvailable = false,
                              float v4vcMultiplier = 0);

}  // namespace Slots::GSLobbyCoinUtils
