/*
 * Finds the wheel's prize for a tier and reward index of the spin service, and the way back, by
 * searching short lists.
 */
#include "game/bonuses/wheels/WheelSpinBonusConfig.h"

#include "engine/object/Described.h"

namespace Slots {

using Engine::Asset;
DESCRIBED(WheelBonusRewardMapping, Asset);
DESCRIBED(WheelSpinBonusConfig, BaseMachineConfig);

int RewardTierMap::operator[](int key) const {
    const auto place = std::ranges::find(keys, key) - keys.begin();
    // With keys {0, 1, 2} and values {4, 4}, key 2 has no value at its place and throws like an
    // unknown key.
    if (place >= std::ssize(keys) || place >= std::ssize(values))
        throw std::out_of_range("The wheel has no prize for the reward index " + std::to_string(key));
    return values[place];
}

int RewardTierMap::GetSpinServiceIndexFromClientIndex(int clientIndex) const {
    const auto place = std::ranges::find(values, clientIndex) - values.begin();
    return place < std::ssize(values) && place < std::ssize(keys) ? keys[place] : -1;
}

const RewardTierMap& WheelBonusRewardMapping::operator[](int tier) const {
    // Compares the RewardTier of each map, so their order in the list doesn't matter.
    const auto found = std::ranges::find(_rewardTierMaps, tier, &RewardTierMap::RewardTier);
    if (found == _rewardTierMaps.end()) throw std::out_of_range("The specified tier key could not be found!");
    return *found;
}

}  // namespace Slots
