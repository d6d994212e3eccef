#include "game/backend/events/RewardItems.h"

#include "engine/object/Log.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/IPlayerInformation.h"
#include "game/core/json/Record.h"
#include "game/social/profile/InventoryRecords.h"
#include "services/backend/client/GSData.h"

namespace Slots {

void AddItemsToInventory(const Services::GSData& data, std::string_view listName) {
    const auto types = data.GetGSDataList(listName);
    if (!types) return;
    for (const auto& type : *types) try {
            const auto item = std::make_shared<PlayerInventoryItem>();
            item->CreateInventoryItemFromItemType(
                std::make_shared<ItemType>(FromJson<ItemType>(type.Members())));
            ExternalDataRepository::Instance().PlayerInformation().AddItemToInventory(item);
        } catch (...) {
            Engine::LogCurrentException("adding " + type.Json() + " to the inventory");
        }
}

}  // namespace Slots
