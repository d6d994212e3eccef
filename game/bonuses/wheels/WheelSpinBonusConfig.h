#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "game/reels/BaseMachineConfig.h"

namespace Slots {

// Maps the entries of one tier, as the spin service counts them, to the prizes of the wheel. Several entries
// may have the same prize.
struct RewardTierMap {
    int operator[](int key) const;                                  // throws for an unknown key
    int GetSpinServiceIndexFromClientIndex(int clientIndex) const;  // the first match, or -1

    int RewardTier = 0;
    std::vector<int> keys, values;
};
BOOST_DESCRIBE_STRUCT(RewardTierMap, (), (RewardTier, keys, values))

class WheelBonusRewardMapping : public Engine::Asset {
public:
    const RewardTierMap& operator[](int tier) const;  // throws for an unknown tier

private:
    std::vector<RewardTierMap> _rewardTierMaps;
    AUTHORED(WheelBonusRewardMapping, _rewardTierMaps)
};

class WheelSpinBonusConfig : public BaseMachineConfig {
public:
    const WheelBonusRewardMapping& SpinServiceRewardMapping() const { return *_spinServiceRewardMapping; }

private:
    std::shared_ptr<WheelBonusRewardMapping> _spinServiceRewardMapping =
        std::make_shared<WheelBonusRewardMapping>();
    AUTHORED(WheelSpinBonusConfig, _spinServiceRewardMapping)
};

struct WheelSpinBonusMessage {
    std::uint32_t prizeIndex = 0;
};

}  // namespace Slots
