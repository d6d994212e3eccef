#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

// The data of the two wheels, as the backend publishes it.
namespace Slots {

struct DailySpinWedge {
    std::string type;
    std::int64_t value = 0;  // coins
    std::int32_t weight = 0;
    std::int32_t Index = 0;  // the position in its wheel, clockwise
};

struct DailySpinData {
    virtual ~DailySpinData() = default;

    void Setup();                                  // sets the `Index` of all wedges
    const DailySpinWedge* GetRandomWedge() const;  // chosen by weight; null if no wedge has a weight

    std::vector<DailySpinWedge> wedges;
};

struct NormalDailySpinData : DailySpinData {
    std::int64_t BonusOfDay(int consecutiveDay) const;  // the last value is used for all later days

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
