#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

// The two wheels as the backend publishes them.
namespace Slots {

struct DailySpinWedge {
    std::string type;
    std::int64_t value = 0;  // coins
    std::int32_t weight = 0;
    std::int32_t Index = 0;  // in its wheel, clockwise
};

struct DailySpinData {
    virtual ~DailySpinData() = default;

    void Setup();                                  // numbers the wedges
    const DailySpinWedge* GetRandomWedge() const;  // by their weights; none if they have none

    std::vector<DailySpinWedge> wedges;
};

struct NormalDailySpinData : DailySpinData {
    std::int64_t BonusOfDay(int consecutiveDay) const;  // the last one holds for all later days

    std::vector<std::int64_t> consecutiveDayValues;
};

struct PremiumDailySpinData : DailySpinData {
    float multiplier = 1;
    std::string productId, shortCode;
};

struct DailySpinFriendsConfig {
    std::int32_t coinsPerFriend = 0, friendsForBonusCap = 0;
};

}  // namespace Slots
