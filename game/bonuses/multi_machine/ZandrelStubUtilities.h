#pragma once

#include <functional>
#include "engine/object/Event.h"
#include "game/spin_service/model/SpinResult.h"
#include "game/spin_service/model/ZandrelBonus.h"

namespace Slots {

// Made-up results of the bonus with several machines, to try its presentation without the backend. What they
// pay has nothing to do with their lines, and no account gets it.
namespace ZandrelStubUtilities {

using Indices = std::vector<SpinModel::Int32>;

// A machine with this bonus listens, plays the result, and calls `ended`. Then the menu has a row for it.
inline Engine::Event<std::shared_ptr<SpinModel::ZandrelBonusResult>, std::function<void()> /*ended*/> Asked;
void Play();  // at its end the wallet is the account's again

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
