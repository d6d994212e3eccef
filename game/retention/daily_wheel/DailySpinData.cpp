/*
 * Numbers the wedges of a wheel, draws one by weight and looks up the bonus of a day.
 */
#include "game/retention/daily_wheel/DailySpinData.h"

#include "engine/object/Clock.h"
#include "engine/object/Log.h"
#include "game/core/json/Record.h"
#include "game/core/json/RecordType.h"
#include "game/core/text/Format.h"

namespace Slots {

RECORD(DailySpinWedge, (), (type, value, weight, Index));
RECORD(DailySpinData, (), (wedges));
RECORD(NormalDailySpinData, (DailySpinData), (consecutiveDayValues));
RECORD(PremiumDailySpinData, (DailySpinData), (multiplier, productId, shortCode));
RECORD(DailySpinFriendsConfig, (), (coinsPerFriend, friendsForBonusCap));

void DailySpinData::Setup() {
    for (int index = 0; DailySpinWedge & wedge : wedges) wedge.Index = index++;
}

const DailySpinWedge* DailySpinData::GetRandomWedge() const {
    int sum = 0;
    for (const DailySpinWedge& wedge : wedges) {
        if (wedge.weight < 1) Engine::LogError("Invalid weight: " + ToJson(wedge));
        sum += wedge.weight;
    }
    // The upper bound is exclusive, so `lot` runs from 1 to `sum`. With the weights 2, 3 and 5,
    // lot 4 passes the total 2 and stops at the total 5, which is the second wedge.
    const int lot = Engine::RandomInteger(0, sum) + 1;
    for (int total = 0; const DailySpinWedge& wedge : wedges)
        if ((total += wedge.weight) >= lot) return &wedge;
    Engine::LogError(Format("Unable to find dailySpinWedge: {0}/{1}", lot, sum));
    return nullptr;
}

std::int64_t NormalDailySpinData::BonusOfDay(int consecutiveDay) const {
    if (consecutiveDayValues.empty()) return 0;
    // With the values 100, 200 and 300, day 1 gives 200 and day 7 gives 300. The empty list has to
    // be handled before, as `size() - 1` would wrap around.
    return consecutiveDayValues[std::min<std::size_t>(consecutiveDay, consecutiveDayValues.size() - 1)];
}

}  // namespace Slots
