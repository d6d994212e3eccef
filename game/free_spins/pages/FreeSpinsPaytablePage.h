#pragma once

#include "game/spin_service/model/FreeSpins.h"
#include "game/wins/paytable/BasePaytablePage.h"

namespace Slots {

// The awards of a machine's free spins, in ascending order of the number of scatters. Empty for a machine
// without free spins.
using FreeSpinAwards = std::vector<std::shared_ptr<SpinModel::FreeSpinBonus>>;
FreeSpinAwards FreeSpinAwardsOf(const SlotGame& machine);

// The highest multiplier that a feature draws for single free spins, or 0 if there is no such feature.
std::uint32_t HighestDrawnMultiplier(const SlotGame& machine);

// Shows the first award of the free spins, and their multiplier.
class FreeSpinsPaytablePage : public BasePaytablePage {
public:
    void Load() override;

protected:
    void PlaceScatters();

    Engine::Ref<Engine::Label> DescriptionText, MultiplierAmountText, MultiplierDescriptionText;

private:
    Placeholders FreeSpinSymbols;
    float SymbolScale = 1;
    AUTHORED(FreeSpinsPaytablePage, DescriptionText, MultiplierAmountText, MultiplierDescriptionText,
             FreeSpinSymbols, SymbolScale)
};

}  // namespace Slots
