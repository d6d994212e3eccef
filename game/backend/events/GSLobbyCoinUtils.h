#pragma once

#include <functional>
#include <memory>

#include "game/backend/events/GSPlayerResponse.h"

namespace Slots::GSLobbyCoinUtils {

// The free coins of the lobby. Tells, exactly once, what they have made of the player (none: the backend has
// failed), whether a video would multiply them, and by how much.
void CollectLobbyCoin(std::function<void(std::shared_ptr<GSPlayerResponse>, bool, float)> callback);

// For a caller who only wants a failure logged.
void CollectLobbyCoinCallback(std::shared_ptr<GSPlayerResponse> response, bool v4vcAvailable = false,
                              float v4vcMultiplier = 0);

}  // namespace Slots::GSLobbyCoinUtils
