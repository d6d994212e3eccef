#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/object/Clock.h"
#include "game/backend/events/GSDailySpinUtils.h"

// The backend's data about purchases.
namespace Slots {

struct GSVIPPointsScriptProduct {
    std::int64_t vipPoints = 0;
};

// ---- Receipts: the custom data of a purchase ----

struct GSVavurProductData {
    std::string shortCode;
    std::int64_t prevCoins = 0, earnedCoins = 0;
    std::shared_ptr<GSVIPPointsScriptProduct> VIPPoints;
};
struct GSVavurReceipt {
    std::vector<GSVavurProductData> supplementalInfo;
};

struct GSWheelProductData {
    std::string shortCode;
    std::shared_ptr<GSDailySpinResponse> premium_spin;
    std::shared_ptr<GSVIPPointsScriptProduct> VIPPoints;
};
struct GSWheelReceipt {
    std::vector<GSWheelProductData> supplementalInfo;
};

struct GSCoinsScriptProduct {
    std::int64_t coinValue = 0;
};
struct GSCoinsScriptData {
    std::shared_ptr<GSCoinsScriptProduct> coins;
    std::shared_ptr<GSVIPPointsScriptProduct> VIPPoints;
};

// ---- Property sets of products: offers of coins beside the daily wheel ----

struct GSCoinsPropertyProduct {
    std::optional<Engine::Instant> GetExpirationDate() const;

    std::int32_t iconIndex = 0;
    std::string banner;
    float bonus = 0;
    bool showBonus = false;
    double price = 0;
    std::string expirationDate;
};
struct GSCoinsPropertyData {
    std::shared_ptr<GSCoinsPropertyProduct> BUNDLE_CONFIG;
};

// ---- For the support ----

// How long the player has played, and how much was paid. Times are milliseconds since 1970.
struct GSHelpshiftResponse {
    std::int32_t totalSessions = 0;
    std::int64_t installDate = 0;
    std::int32_t totalPurchaseAmount = 0;
    std::int64_t vavurBalance = 0;
    std::int32_t purchaseCount = 0;
    std::int64_t mostRecentPurchaseDate = 0;
    float purchaseTotal = 0, ninetyDayTotal = 0;
    std::int64_t lastBetAmount = 0;
    std::string lastMachine;
    std::int64_t lastSessionDuration = 0;
};

}  // namespace Slots
