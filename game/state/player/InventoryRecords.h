#pragma once

#include <boost/json/value.hpp>

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Clock.h"

// The pictures and rings that players collect for their profiles.
namespace Slots {

struct ItemType {
    static constexpr std::string_view CATEGORY_AVATAR = "avatar", CATEGORY_FRAME = "ring";

    std::string Id, Name;
    std::string Category;
    boost::json::value Data;  // one of the two records below, by category
};

struct PlayerInventoryAvatarData {
    std::string AssetUrl;  // what a card's `AvatarURL` becomes
};
struct PlayerInventoryRingData {
    std::string AssetUrl;  // what a card's `PlayerRingURL` becomes
    bool Rotate = false;
};

// Something of this kind that a player owns.
struct PlayerInventoryItem {
    void CreateInventoryItemFromItemType(std::shared_ptr<Slots::ItemType> argItemType);  // given just now

    // From the type's data, read at the first question. They throw if it is something else.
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
