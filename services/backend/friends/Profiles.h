#pragma once

#include <string>
#include <string_view>

#include "services/backend/events/Event.h"

// Players as others see them, and the avatars and rings that they own.
namespace Services {

constexpr int kLongestList = 100;  // counts and lists in requests are cut to this

// Refuses the request unless the attribute names its sender.
void RequireCaller(const EventCall& call, std::string_view attribute);
// The account that the attribute names; refuses the request if there is none.
Player& NamedPlayer(const EventCall& call, std::string_view attribute);

std::string NameOf(const Player& player);  // the same fixed name for all who have none
boost::json::object CardOf(const Player& player, Seconds now);

void NotePresence(Act& act);  // the player counts as online for an hour
Seconds LastSeen(const Player& player);

// Gives an item of content/backend/items.json. Answers a list for the reply's "addedItems", with the type of
// the item, or empty if the player already has it.
boost::json::array GiveItem(Act& act, std::string_view id);
// Gives an item that only this player can have, such as the portrait from Facebook:
// {"id", "name", "category", "data": {"assetUrl"}}.
boost::json::array GiveItem(Act& act, const boost::json::object& type);
// Gives all items that items.json has for an occasion: ("machine", "PearlDivers"), ("level", 5), ("tutorial",
// true).
boost::json::array GiveItemsFor(Act& act, std::string_view occasion, const boost::json::value& which);
// Gives those of all machines that are open to the player, however they were opened.
boost::json::array GiveItemsOfOpenMachines(Act& act);

void DressNewcomer(Player& player, const Offers& offers);  // with the portrait of "PlayerProfileConfig"
void Wear(Player& player, std::string_view item);  // refuses items that the player does not own

}  // namespace Services
