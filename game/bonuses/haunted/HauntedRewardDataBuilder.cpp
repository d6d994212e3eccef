/*
 * Builds the list of rewards for the columns: the winning one from the given indices, then decoys
 * drawn at random from the same two pools. Flags record which entries have been used, so that
 * decoys repeat one only when its pool has run out. The flags outlast a call to `BuildRewards`, so
 * `Cleanup` is needed before the next bonus for a fresh draw.
 */
#include "game/bonuses/haunted/HauntedRewardDataBuilder.h"

#include "engine/object/Clock.h"
#include "game/spin_service/model/HauntedBonus.h"
#include "game/spin_service/model/WeightedValues.h"

namespace Slots {

// Draws an entry that no column shows yet, or any entry if all are shown.
static int DrawEntryNotShown(const std::vector<bool>& isShown) {
    std::vector<int> left;
    for (int index = 0; index < std::ssize(isShown); ++index)
        if (!isShown[index]) left.push_back(index);
    return left.empty() ? Engine::RandomInteger(0, int(isShown.size()))
                        : left[Engine::RandomInteger(0, int(left.size()))];
}

HauntedRewardDataBuilder::HauntedRewardDataBuilder(
    std::shared_ptr<SpinModel::HauntedBonusEvaluation> evaluation)
    : _evaluation(std::move(evaluation)) {
    Cleanup();
}

void HauntedRewardDataBuilder::Cleanup() {
    // A missing pool counts as empty, which makes `BuildRewards` return no rewards instead of
    // reading it.
    const auto sizeOf = [](const auto& pool) { return pool ? pool->size() : 0; };
    _freeSpinsFlags.assign(sizeOf(_evaluation->FreeSpinsPickPool), false);
    _symbolReplacementFlags.assign(sizeOf(_evaluation->TransformingSymbolsPickPool), false);
}

std::vector<RewardData> HauntedRewardDataBuilder::BuildRewards(int freeSpinsIndex, int symbolReplacementIndex,
                                                               int rewardsToCreate) {
    // The cast turns a negative index into a huge one, so a single comparison rejects both ends of
    // the range.
    if (std::size_t(freeSpinsIndex) >= _freeSpinsFlags.size() ||
        std::size_t(symbolReplacementIndex) >= _symbolReplacementFlags.size())
        return {};
    std::vector rewards{Take(freeSpinsIndex, symbolReplacementIndex)};
    rewards[0].IsWinningReward = true;
    // The pools run out separately: with 3 spin counts, 6 symbol sets and 5 rewards, the last two
    // decoys reuse a spin count but still get new symbols.
    while (std::ssize(rewards) < rewardsToCreate) {
        const int spins = DrawEntryNotShown(_freeSpinsFlags);
        rewards.push_back(Take(spins, DrawEntryNotShown(_symbolReplacementFlags)));
    }
    return rewards;
}

RewardData HauntedRewardDataBuilder::Take(int freeSpinsIndex, int symbolReplacementIndex) {
    _freeSpinsFlags[freeSpinsIndex] = true;
    _symbolReplacementFlags[symbolReplacementIndex] = true;
    RewardData reward;
    reward.FreeSpinsIndex = freeSpinsIndex;
    reward.SymbolSwapIndex = symbolReplacementIndex;
    reward.FreeSpinsCount =
        std::uint32_t((*_evaluation->FreeSpinsPickPool)[freeSpinsIndex]->Value.value_or(0));
    // An entry without names leaves the map empty. A name such as "GHOST" is paired with
    // "GHOST_WILD".
    if (const auto& names = (*_evaluation->TransformingSymbolsPickPool)[symbolReplacementIndex]->Value)
        for (const std::string& name : *names) reward.SymbolMap.emplace_back(name, name + "_WILD");
    return reward;
}

}  // namespace Slots
