#pragma once

#include <map>
#include <string>

#include "services/backend/events/Event.h"

namespace Services {

using Friendships = std::map<std::string, Seconds>;  // when each friendship began, by the friend's id
const Friendships& FriendsOf(const Player& player);

// Makes two players friends, and removes their requests to each other. Changes nothing and answers false if
// they already are friends, are the same person, or one of them has no room.
bool MakeFriends(Player& one, Player& other, Seconds now);

}  // namespace Services
