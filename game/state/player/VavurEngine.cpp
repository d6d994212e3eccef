/*
 * Counts the coins in the vault and derives its look from them. Each bet adds a share to the base
 * value; the league's bonus is worked out on request and isn't stored in it. `UpdateVavurState`
 * takes over the derived look once it is ahead of the one seen.
 */
#include "game/state/player/VavurEngine.h"

#include <algorithm>
#include <cmath>

#include "game/core/json/RecordType.h"
#include "game/core/numbers/Numbers.h"
#include "game/state/GlobalData.h"
#include "game/state/social/LeagueConfig.h"

namespace Slots {

RECORD(VavurData, (), (VisualStates, ShortCode));

// If the configuration is missing, the vault still fills, but it always looks empty, and cannot be bought.
VavurEngine::VavurEngine(std::int64_t currentVavurValue, int vavurState)
    : VavurState(vavurState), CurrentBaseVavurValue(currentVavurValue) {
    if (const auto data = GlobalData::Instance()->GetData<Slots::VavurData>(GlobalData::s_VavurData))
        VavurData = *data;
    ShortCode = VavurData.ShortCode;
    // Raises a value below `MinValue`, but leaves one above `MaxValue` as it is.
    ClampCurrentVavurValue();
}

void VavurEngine::AddVavurValue(std::int64_t bet) {
    if (IsFull()) return;
    const std::int64_t sum = GameUtils::AddValue(CurrentBaseVavurValue, GetAdjustedVavurContribution(bet));
    CurrentBaseVavurValue = std::max(MinValue, std::min(MaxValue, sum));
}

std::int64_t VavurEngine::GetAdjustedVavurContribution(std::int64_t bet) const {
    const float coins = Contribution * float(bet) * ContributionMultiplier;
    // With the default factors a bet of 1,000 adds 50 coins. A bet of 4 gives 0.2, which rounds to
    // 0 and is raised to 1.
    return std::max<std::int64_t>(GameUtils::ToWhole(std::nearbyint(double(coins))), 1);
}

std::int64_t VavurEngine::GetCurrentVavurValueWithLeagueBonus() const {
    return WithLeagueBonus(CurrentBaseVavurValue, LeagueBenefitType::STORE_BONUS);
}

float VavurEngine::PercentToMax() const {
    if (MaxValue < 1) return 0;
    // The division below would be by zero here.
    if (MaxValue == MinValue) return IsFull() ? 1 : 0;
    return float(double(CurrentBaseVavurValue - MinValue) / double(MaxValue - MinValue));
}

int VavurEngine::DerivedVavurState() const {
    const float filled = PercentToMax();
    // Counts the thresholds reached, so their order doesn't matter. With 0.25, 0.5 and 1 and the
    // default limits, 85,000 coins are 65,000 of 130,000, or 0.5, which gives 2.
    return int(std::ranges::count_if(VavurData.VisualStates, [=](float share) { return share <= filled; }));
}

void VavurEngine::UpdateVavurState() { VavurState = std::max(DerivedVavurState(), VavurState); }

std::int64_t VavurEngine::ResetVavurValue() {
    VavurState = 0;
    return CurrentBaseVavurValue = MinValue;
}

void VavurEngine::ClampCurrentVavurValue() {
    CurrentBaseVavurValue = std::max(MinValue, CurrentBaseVavurValue);
}

}  // namespace Slots
