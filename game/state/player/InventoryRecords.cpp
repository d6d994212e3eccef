/*
 * Maps the inventory's JSON to records and fills in items that the player has just received. An
 * item points to its type, whose `Data` stays raw JSON until one of the getters turns it into a
 * typed record and keeps that in the item. `ItemType` therefore has to be set before the first
 * call of a getter.
 */
#include "game/state/player/InventoryRecords.h"

#include "game/core/json/Record.h"
#include "game/core/json/RecordType.h"

namespace Slots {

RECORD(ItemType, (), (Id, Name, Category, Data));
RECORD(PlayerInventoryAvatarData, (), (AssetUrl)).Named("AssetUrl", "assetUrl");
RECORD(PlayerInventoryRingData, (), (AssetUrl, Rotate))
    .Named("AssetUrl", "assetUrl")
    .Named("Rotate", "rotate");
RECORD(PlayerInventoryItem, (), (ItemTypeId, HasBeenSeen, ItemType, ItemAcquired))
    .Named("ItemTypeId", "itemTypeId")
    .Named("HasBeenSeen", "hasBeenSeen")
    .Named("ItemType", "itemType")
    .Named("ItemAcquired", "itemAcquired");
RECORD(PlayerInventoryItemResponse, (), (Items)).Named("Items", "items");

void PlayerInventoryItem::CreateInventoryItemFromItemType(std::shared_ptr<Slots::ItemType> argItemType) {
    ItemTypeId = argItemType->Id;
    HasBeenSeen = false;
    ItemAcquired = Engine::Now();
    // Moved last, because the id is read through the same pointer above.
    ItemType = std::move(argItemType);
}

std::shared_ptr<PlayerInventoryAvatarData> PlayerInventoryItem::GetPlayerInventoryAvatarData() {
    if (!AvatarData)
        AvatarData =
            std::make_shared<PlayerInventoryAvatarData>(FromJson<PlayerInventoryAvatarData>(ItemType->Data));
    return AvatarData;
}

std::shared_ptr<PlayerInventoryRingData> PlayerInventoryItem::GetPlayerInventoryRingData() {
    // Once decoded, the record is returned without looking at `ItemType` again, and its callers
    // share one object.
    if (!RingData)
        RingData =
            std::make_shared<PlayerInventoryRingData>(FromJson<PlayerInventoryRingData>(ItemType->Data));
    return RingData;
}

}  // namespace Slots
