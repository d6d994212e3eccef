#pragma once

#include <string>
#include <string_view>

#include "services/backend/events/Event.h"

// Players as others see them, and the avatars and rings that they own.
namespace Services {

constexpr int kLongestList = 100;  // counts and lists of ids that a request brings are cut to this

// Refuses the request unless the attribute names whoever sends it.
void RequireCaller(const EventCall& call, std::string_view attribute);
// The account that the attribute names; refuses the request if there is none.
Player& NamedPlayer(const EventCall& call, std::string_view attribute);

std::string NameOf(const Player& player);  // also of somebody who has none
boost::json::object CardOf(const Player& player, Seconds now);

void NotePresence(Act& act);  // he is online for an hour from now
Seconds LastSeen(const Player& player);

// Gives an item of content/backend/items.json, and answers its type for a reply's "addedItems": a list of
// one, or of none if he has it already.
boost::json::array GiveItem(Act& act, std::string_view id);
// One that only he can have, such as his portrait from Facebook: {"id", "name", "category", "data":
// {"assetUrl"}}.
boost::json::array GiveItem(Act& act, const boost::json::object& type);
// Those that items.json gives for something: ("machine", "PearlDivers"), ("level", 5), ("tutorial", true).
boost::json::array GiveItemsFor(Act& act, std::string_view occasion, const boost::json::value& which);

void Wear(Player& player, std::string_view item);  // refuses one that he does not own

}  // namespace Services
