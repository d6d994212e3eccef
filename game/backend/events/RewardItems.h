#pragma once

#include <string_view>

namespace Services {
class GSData;
}

namespace Slots {

// Rewards bring pictures and rings for the player's profile: a list of their types. Those in the data's list
// of that name go into the inventory.
void AddItemsToInventory(const Services::GSData& data, std::string_view listName);

}  // namespace Slots
