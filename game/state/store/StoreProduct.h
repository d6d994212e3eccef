#pragma once

#include <boost/describe/enum.hpp>

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/object/Clock.h"

namespace Slots {

struct Product;
struct ProductMetadata;

struct Bonus {
    std::string name;
    float percent = 0;
    int amount = 0;
};

struct Boosters {
    int xpMultiplier = 0;
    float leaguePointMultiplier = 0;
    int levelUpRewardMultiplier = 0, lobbyCollectRewardMultiplier = 0;
};

struct Stamps {
    int earnedStamps = 0, totalStamps = 0;
};

// Names of templates in a content bundle, from which the cell of a product is built.
struct CustomizeProduct {
    std::string assetBundle;
    std::string cell, background, bundleImage, coinValue, strikethrough, button, booster, stamp, badge,
        banner;
};

enum class StoreCellType { Normal, Video, Holiday, Wheel, Annuity };
BOOST_DESCRIBE_ENUM(StoreCellType, Normal, Video, Holiday, Wheel, Annuity)

// An entry of the coin store, as the backend lays it out.
struct StoreProduct {
    static constexpr const char* LEAGUE_BONUS_NAME = "League Bonus";

    virtual ~StoreProduct() = default;
    std::int64_t GetLeagueBonus() const;  // what the player's league adds to the coins

    std::string shortCode;  // identifies it at the backend
    std::int64_t baseCoinAmount = 0;
    std::vector<Bonus> bonuses;
    std::int64_t totalCoinAmount = 0;  // what the player gets
    std::shared_ptr<Slots::Stamps> Stamps;
    std::shared_ptr<Slots::Boosters> Boosters;
    std::optional<std::int64_t> strikethrough;  // an earlier amount, shown crossed out
    Slots::CustomizeProduct CustomizeProduct;
    bool enabled = false;
    // Set if the player has just bought this product: the coins that the backend has booked.
    std::optional<std::int64_t> coinsAwarded;

    // Used by older layouts only.
    std::string ItemID;
    StoreCellType storeCellType = StoreCellType::Normal;
    std::int64_t Value = 0;
    int IconIndex = 0;
    std::optional<Engine::Instant> expiratonDate;
    int CoinBonus = 0;
    bool ShowCoinBonus = false;
    std::int64_t CoinValueStrikethrough = -1, VIPPointsStrikethrough = -1;
    std::string BundleIcon, DealBanner, CoinBonusBanner, BeforeProductID;
    bool BundleHighlight = false;
};

// Coins for real money: a product of the app store, together with what the player gets for it.
struct IAPStoreItem : StoreProduct {
    std::string ProductID;
    std::string Price;  // as the player sees it: "$4.99", "12,99 €"
    double PriceNumber = 0;
    std::string Title, Description;
    std::string PriceCurrencyCode;  // "EUR"
    bool Consumable = false;
    std::string ShortCode;  // in lower case
    std::shared_ptr<Product> GamesparksProduct;
    std::int64_t VIPPoints = 0;
};

// Coins for watching a video. `totalCoinAmount` is the reward for a single video.
struct VideoStoreItem : StoreProduct {
    std::int64_t rechargeSeconds = 0;  // the wait until the next video
    std::int32_t videoLimit = 0;
};

}  // namespace Slots
