#pragma once

#include "game/bonuses/multi_machine/ZandrelStubUtilities.h"
#include "game/spin_service/model/FreeSpins.h"

// Creates invented free spins with watermarks, to test their presentation without the backend. Their payouts
// do not match their winning lines.
namespace Slots::VuzezezoDaVavStubUtilities {

using ZandrelStubUtilities::BuildRandomPaylineIndices;
using ZandrelStubUtilities::BuildRandomPaylineResults;
using ZandrelStubUtilities::BuildRandomReelStops;

std::shared_ptr<SpinModel::FreeSpinBonusResult> BuildVuzezezoDaVavFreeSpinBonus();
std::vector<std::shared_ptr<SpinModel::SpinResult>> BuildRandomMachineSpins(int activeMachineCount);
std::shared_ptr<SpinModel::SpinResult> BuildRandomSpinResult();

}  // namespace Slots::VuzezezoDaVavStubUtilities
