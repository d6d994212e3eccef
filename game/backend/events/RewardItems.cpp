/*
 * Turns the item types listed in a reward into inventory items, and adds them to the player's
 * inventory one by one.
 */
#include "game/backend/events/RewardItems.h"

#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/IPlayerInformation.h"
#include "game/backend/events/AskBackend.h"
#include "game/state/player/InventoryRecords.h"

namespace Slots {

void AddItemsToInventory(const Services::GSData& data, std::string_view listName) {
    const auto types = data.GetGSDataList(listName);
    // A reward without such a list is fine and adds nothing.
    if (!types) return;
    // Try surrounds a single item, so a bad one doesn't stop the rest: of three types with an
    // unreadable second one, two are added.
    for (const auto& type : *types)
        Try("adding an item to the inventory", [&] {
            const auto item = std::make_shared<PlayerInventoryItem>();
            item->CreateInventoryItemFromItemType(RecordOf<ItemType>(type));
            ExternalDataRepository::Instance().PlayerInformation().AddItemToInventory(item);
        });
}

}  // namespace Slots
