#pragma once

#include <functional>

#include "game/backend/events/GSPlayerProfileUtils.h"

// Adds and removes friends at once, for developers with a test account.
namespace Slots::GameSparksFriendInformation {

// These two call back only after a success.
void DebugAddRandomPlayersAsFriends(int argFriendCount, std::function<void()> argCallback);
void DebugClearFriends(std::function<void()> argCallback);

using GSPlayerProfileUtils::ForceOtherPlayerToBeFriends;

}  // namespace Slots::GameSparksFriendInformation
