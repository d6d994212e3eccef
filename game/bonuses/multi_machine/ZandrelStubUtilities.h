#pragma once

#include <functional>
#include "engine/object/Event.h"
#include "game/spin_service/model/SpinResult.h"
#include "game/spin_service/model/ZandrelBonus.h"

namespace Slots {

// Random results of the `ZandrelBonus`, to try its presentation without the backend. The payouts do not match
// the lines, and no account gets them.
namespace ZandrelStubUtilities {

using Indices = std::vector<SpinModel::Int32>;

// A machine with this bonus listens, plays the result, and calls `ended`. While nobody listens, the debug
// menu has no row for it.
inline Engine::Event<std::shared_ptr<SpinModel::ZandrelBonusResult>, std::function<void()> /*ended*/> Asked;
void Play();  // at the end the wallet shows the account's coins again

std::shared_ptr<SpinModel::ZandrelBonusResult> BuildResult();
std::vector<std::shared_ptr<SpinModel::SpinResult>> BuildRandomMachineSpins(
    int activeMachineCount, const Indices& stackedReelIndices);
std::shared_ptr<SpinModel::SpinResult> BuildRandomSpinResult(const Indices& stackedReelIndices);
Indices BuildRandomReelStops();
std::vector<std::shared_ptr<SpinModel::PaylineResult>> BuildRandomPaylineResults();
Indices BuildRandomPaylineIndices();
std::shared_ptr<SpinModel::StackedReelResult> BuildStackedReelResult(const Indices& reelIndices);

}  // namespace ZandrelStubUtilities

}  // namespace Slots
