/*
 * Builds made-up bonus results, from the whole bonus down to single lines, and sends them to
 * whoever listens to `Asked`. The course of the bonus is fixed, so that each run passes through
 * both unlocks, while stops, payouts and lines are drawn at random. Each level is filled by the
 * function for the level below it.
 */
#include "game/bonuses/multi_machine/ZandrelStubUtilities.h"

#include "engine/object/Clock.h"
#include "game/spin_service/model/ExpandingSymbols.h"
#include "game/spin_service/model/Wins.h"
#include "game/state/player/Credit.h"

namespace Slots {

namespace ZandrelStubUtilities {
namespace {

constexpr int kReels = 5, kRows = 3, kStops = 35;

// Spans the non-negative 32-bit numbers, so the displays also have to cope with very long amounts.
int RandomPayout() { return Engine::RandomInteger(0, std::numeric_limits<std::int32_t>::max()); }

Indices OneForEachReel(int limit) {
    Indices drawn(kReels);
    for (auto& index : drawn) index = Engine::RandomInteger(0, limit);
    return drawn;
}

}  // namespace

void Play() { Asked(BuildResult(), Settle); }

std::shared_ptr<SpinModel::ZandrelBonusResult> BuildResult() {
    // One row for each spin. The collected total reaches 2 in the third row and 4 in the fifth;
    // those rows activate a machine, and their machine count already includes it, going from 2 to
    // 3 and then to 4.
    const struct {
        int observed, cumulative;
        bool activates;
        Indices stackedReels;
        int machines;
    } course[] = {{0, 0, false, {4}, 2},    {1, 1, false, {4}, 2},      {1, 2, true, {3, 4}, 3},
                  {1, 3, false, {3, 4}, 3}, {0, 4, true, {2, 3, 4}, 4}, {0, 4, false, {2, 3, 4}, 4}};
    auto result = std::make_shared<SpinModel::ZandrelBonusResult>();
    // The list is optional and has to exist before the loop can append to it.
    result->ZandrelBonusSpins.emplace();
    for (const auto& step : course) {
        // `spin` refers to the shared object and not to its slot in the list, so it stays valid
        // when the list grows.
        auto& spin =
            *result->ZandrelBonusSpins->emplace_back(std::make_shared<SpinModel::ZandrelBonusSpin>());
        spin.ObservedCollectionSymbols = step.observed;
        spin.CumulativeCollectionSymbols = step.cumulative;
        spin.MachineActivated = step.activates;
        spin.SpinResults = BuildRandomMachineSpins(step.machines, step.stackedReels);
    }
    result->SymbolCount = Engine::RandomInteger(3, 5);
    result->TotalPayout = RandomPayout();
    result->SymbolType = "SCATTER";
    // Has to agree with the rows above that activate a machine.
    result->CollectionSymbolsToActivateMachines = Indices{2, 4};
    return result;
}

// The machines share the stacked reels, but each gets its own random stops, payout and lines.
std::vector<std::shared_ptr<SpinModel::SpinResult>> BuildRandomMachineSpins(
    int activeMachineCount, const Indices& stackedReelIndices) {
    std::vector<std::shared_ptr<SpinModel::SpinResult>> spins;
    for (int machine = 0; machine < activeMachineCount; ++machine)
        spins.push_back(BuildRandomSpinResult(stackedReelIndices));
    return spins;
}

std::shared_ptr<SpinModel::SpinResult> BuildRandomSpinResult(const Indices& stackedReelIndices) {
    auto spin = std::make_shared<SpinModel::SpinResult>();
    // `ZandrelViewDebug` clears this id before it hands the result to the bonus.
    spin->MathModelId = "ZandrelMadness_Bonus";
    spin->InitialReelStops = BuildRandomReelStops();
    spin->TotalPayout = RandomPayout();
    spin->PaylineResults = BuildRandomPaylineResults();
    spin->StackedReelResult = BuildStackedReelResult(stackedReelIndices);
    return spin;
}

Indices BuildRandomReelStops() { return OneForEachReel(kStops); }
Indices BuildRandomPaylineIndices() { return OneForEachReel(kRows); }

std::vector<std::shared_ptr<SpinModel::PaylineResult>> BuildRandomPaylineResults() {
    std::vector<std::shared_ptr<SpinModel::PaylineResult>> lines;
    // The count is drawn once, before the first pass; a draw of 0 gives an empty list.
    for (int index = 0, count = Engine::RandomInteger(0, 3); index < count; ++index) {
        auto& line = *lines.emplace_back(std::make_shared<SpinModel::PaylineResult>());
        line.Payout = RandomPayout();
        line.Payline = BuildRandomPaylineIndices();
        line.SymbolCount = kReels;
        line.PaylineIndex = index;
    }
    return lines;
}

std::shared_ptr<SpinModel::StackedReelResult> BuildStackedReelResult(const Indices& reelIndices) {
    return std::make_shared<SpinModel::StackedReelResult>(SpinModel::StackedReelResult{"WILD", reelIndices});
}

}  // namespace ZandrelStubUtilities

}  // namespace Slots
