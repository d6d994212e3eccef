#pragma once

#include <boost/json/value.hpp>

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Clock.h"

// Pictures and rings that players collect for their profiles.
namespace Slots {

struct ItemType {
    static constexpr std::string_view CATEGORY_AVATAR = "avatar", CATEGORY_FRAME = "ring";

    std::string Id, Name;
    std::string Category;
    boost::json::value Data;  // one of the two records below, depending on the category
};

struct PlayerInventoryAvatarData {
    std::string AssetUrl;  // the value for a profile card's `AvatarURL`
};
struct PlayerInventoryRingData {
    std::string AssetUrl;  // the value for a profile card's `PlayerRingURL`
    bool Rotate = false;
};

// An item that the player owns.
struct PlayerInventoryItem {
    // For an item that the player has just received.
    void CreateInventoryItemFromItemType(std::shared_ptr<Slots::ItemType> argItemType);

    // Read the type's data on the first call. They throw if the data belong to another category.
    std::shared_ptr<PlayerInventoryAvatarData> GetPlayerInventoryAvatarData();
    std::shared_ptr<PlayerInventoryRingData> GetPlayerInventoryRingData();

    std::string ItemTypeId;
    bool HasBeenSeen = false;
    std::shared_ptr<Slots::ItemType> ItemType;
    Engine::Instant ItemAcquired;
    std::shared_ptr<PlayerInventoryAvatarData> AvatarData;
    std::shared_ptr<PlayerInventoryRingData> RingData;
};

struct PlayerInventoryItemResponse {
    std::vector<std::shared_ptr<PlayerInventoryItem>> Items;
};

}  // namespace Slots
