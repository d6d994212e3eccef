#pragma once

#include <memory>

#include "game/bonuses/haunted/RewardData.h"

namespace Slots {

namespace SpinModel {
struct HauntedBonusEvaluation;
}

// Makes the award that was won, and others from the same pools for the columns that were not picked.
class HauntedRewardDataBuilder {
public:
    explicit HauntedRewardDataBuilder(std::shared_ptr<SpinModel::HauntedBonusEvaluation> evaluation);

    // The winning one first. None if an index names no entry.
    std::vector<RewardData> BuildRewards(int freeSpinsIndex, int symbolReplacementIndex, int rewardsToCreate);
    void Cleanup();

private:
    RewardData Take(int freeSpinsIndex, int symbolReplacementIndex);

    std::shared_ptr<SpinModel::HauntedBonusEvaluation> _evaluation;
    std::vector<bool> _freeSpinsFlags, _symbolReplacementFlags;  // the entries that a column shows
};

}  // namespace Slots
