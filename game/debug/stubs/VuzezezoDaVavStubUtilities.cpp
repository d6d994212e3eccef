/*
 * Builds an invented free spin bonus of five random spins. Each spin starts as a random result of
 * ZandrelStubUtilities and then gets its own model ID, watermark count and symbol replacement.
 */
#include "game/debug/stubs/VuzezezoDaVavStubUtilities.h"

#include "engine/object/Clock.h"
#include "game/spin_service/model/SymbolReplacements.h"
#include "game/spin_service/model/VuzezezoDaVav.h"

namespace Slots::VuzezezoDaVavStubUtilities {

std::shared_ptr<SpinModel::FreeSpinBonusResult> BuildVuzezezoDaVavFreeSpinBonus() {
    constexpr int kSpins = 5;
    auto result = std::make_shared<SpinModel::FreeSpinBonusResult>();
    result->SpinResults = BuildRandomMachineSpins(kSpins);
    result->SpinsAwarded = kSpins;
    result->Multiplier = 1;
    return result;
}

std::vector<std::shared_ptr<SpinModel::SpinResult>> BuildRandomMachineSpins(int activeMachineCount) {
    std::vector<std::shared_ptr<SpinModel::SpinResult>> spins(activeMachineCount);
    // The builder runs once for each element, so the spins are separate objects that can be
    // changed independently.
    std::ranges::generate(spins, BuildRandomSpinResult);
    return spins;
}

std::shared_ptr<SpinModel::SpinResult> BuildRandomSpinResult() {
    auto spin = ZandrelStubUtilities::BuildRandomSpinResult({});
    spin->MathModelId = "Slots.Zaviru.0.Mid";
    // Drops the stacked reels, whatever the general builder has put there.
    spin->StackedReelResult = nullptr;
    spin->VuzezezoDaVavResult = std::make_shared<SpinModel::VuzezezoDaVavResult>();
    spin->VuzezezoDaVavResult->WatermarkCount = Engine::RandomInteger(0, 5);
    spin->WeightedSubstitutionResult = std::make_shared<SpinModel::WeightedSubstitutionResult>();
    // `emplace` has to create the map before an entry can be added to it.
    spin->WeightedSubstitutionResult->SymbolReplacementMap.emplace()["PIC1"] = "PIC2";
    return spin;
}

}  // namespace Slots::VuzezezoDaVavStubUtilities
