#pragma once

#include <memory>

#include "game/bonuses/haunted/RewardData.h"

namespace Slots {

namespace SpinModel {
struct HauntedBonusEvaluation;
}

// Makes the award that was won, and decoys from the same pools for the columns that were not picked.
class HauntedRewardDataBuilder {
public:
    explicit HauntedRewardDataBuilder(std::shared_ptr<SpinModel::HauntedBonusEvaluation> evaluation);

    // The winning reward comes first. Empty if an index names no entry of the math model.
    std::vector<RewardData> BuildRewards(int freeSpinsIndex, int symbolReplacementIndex, int rewardsToCreate);
    void Cleanup();

private:
    RewardData Take(int freeSpinsIndex, int symbolReplacementIndex);

    std::shared_ptr<SpinModel::HauntedBonusEvaluation> _evaluation;
    std::vector<bool> _freeSpinsFlags, _symbolReplacementFlags;  // whether a column shows that entry
};

}  // namespace Slots
