#pragma once

#include <boost/json/value.hpp>

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/object/Clock.h"

// Offers in the store for real-world rewards.
namespace Slots {

enum class TileRewardType { VirtualItem = 1, PhysicalItem = 2 };

struct RewardTileCategoryInformation;

struct RewardTileOfferInformation {
    std::int32_t Identifier = 0;
    std::string Name, ShortDescription, LongDescription;
    std::string SmallImage, LargeImage;  // web addresses
    TileRewardType PurchaseType = TileRewardType::VirtualItem;
    boost::json::value VirtualItemId;
    std::int32_t Cost = 0;   // in ruror
    std::int32_t Stock = 0;  // how many are left; negative for no limit

    // Set by the game when it has received the offers.
    std::weak_ptr<RewardTileCategoryInformation> category;
    std::int32_t placement = 0;  // the position on the screen, from 1
};

struct RewardTileCategoryInformation {
    std::int32_t Identifier = 0;
    std::string Name;
    std::string Image;  // the tag of one of the game's pictures, or a web address
    std::vector<std::shared_ptr<RewardTileOfferInformation>> Items;
    std::int32_t placement = 0;  // the position on the screen, from 1
};

struct ResolvedGeoLocation {
    std::string Country, Subdivision;  // a state or province; both members may be empty
};

// What the player gets for a virtual reward.
struct RWRVirtualItem {
    std::string ItemTypeId;  // "Coins", "Keys"
    std::int32_t Amount = 0;
};

enum class RWRPurchaseErrorType { CONNECTION_ERROR, ERROR_NO_CHARGE, ERROR_CHARGED, ERROR_PURCHASE_LIMIT };

// A reward that the player has bought.
struct RewardTileHistoryElement {
    std::string TransactionId, PlayerId, Timestamp, ItemName;
    float Cost = 0;
    Engine::Instant DateTime{};  // set by the game, from `Timestamp`
};

}  // namespace Slots
