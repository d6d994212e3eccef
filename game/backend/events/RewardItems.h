#pragma once

#include <string_view>

namespace Services {
class GSData;
}

namespace Slots {

// Adds pictures and rings that were part of a reward to the player's inventory. `data` has a list of their
// types under `listName`.
void AddItemsToInventory(const Services::GSData& data, std::string_view listName);

}  // namespace Slots
