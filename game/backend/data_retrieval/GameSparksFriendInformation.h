#pragma once

#include <functional>

#include "game/backend/events/GSPlayerProfileUtils.h"

// Friends at once, for developers with a test account.
namespace Slots::GameSparksFriendInformation {

// These two call back only if it is done.
void DebugAddRandomPlayersAsFriends(int argFriendCount, std::function<void()> argCallback);
void DebugClearFriends(std::function<void()> argCallback);

using GSPlayerProfileUtils::ForceOtherPlayerToBeFriends;

}  // namespace Slots::GameSparksFriendInformation
