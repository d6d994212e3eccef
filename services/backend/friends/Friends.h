#pragma once

#include <map>
#include <string>

#include "services/backend/events/Event.h"

namespace Services {

using Friendships = std::map<std::string, Seconds>;  // with whom, since when
const Friendships& FriendsOf(const Player& player);

// On both sides, and their requests to each other go. False, and nothing changes, if they are friends
// already, are the same, or one has no room.
bool MakeFriends(Player& one, Player& other, Seconds now);

}  // namespace Services
