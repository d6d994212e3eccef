#pragma once

#include <boost/json/value.hpp>

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/object/Clock.h"

// What the store for real-world rewards offers.
namespace Slots {

enum class TileRewardType { VirtualItem = 1, PhysicalItem = 2 };

struct RewardTileCategoryInformation;

struct RewardTileOfferInformation {
    std::int32_t Identifier = 0;
    std::string Name, ShortDescription, LongDescription;
    std::string SmallImage, LargeImage;  // addresses of pictures
    TileRewardType PurchaseType = TileRewardType::VirtualItem;
    boost::json::value VirtualItemId;
    std::int32_t Cost = 0;   // in ruror
    std::int32_t Stock = 0;  // that is left; less than 0: without an end

    // Set by the game when the offers have come.
    std::weak_ptr<RewardTileCategoryInformation> category;
    std::int32_t placement = 0;  // on the screen, from 1
};

struct RewardTileCategoryInformation {
    std::int32_t Identifier = 0;
    std::string Name;
    std::string Image;  // the tag of a picture that the game has, or an address
    std::vector<std::shared_ptr<RewardTileOfferInformation>> Items;
    std::int32_t placement = 0;  // on the screen, from 1
};

struct ResolvedGeoLocation {
    std::string Country, Subdivision;  // a state or province; both may be empty
};

// What a virtual reward is made of.
struct RWRVirtualItem {
    std::string ItemTypeId;  // "Coins", "Keys"
    std::int32_t Amount = 0;
};

enum class RWRPurchaseErrorType { CONNECTION_ERROR, ERROR_NO_CHARGE, ERROR_CHARGED, ERROR_PURCHASE_LIMIT };

// A reward that the player has bought.
struct RewardTileHistoryElement {
    std::string TransactionId, PlayerId, Timestamp, ItemName;
    float Cost = 0;
    Engine::Instant DateTime{};  // set by the game, from the timestamp
};

}  // namespace Slots
