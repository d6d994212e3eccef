#pragma once

#include "game/spin_service/model/FreeSpins.h"
#include "game/wins/paytable/BasePaytablePage.h"

namespace Slots {

// The awards of a machine's free spins, by rising number of scatters; empty if it has none.
using FreeSpinAwards = std::vector<std::shared_ptr<SpinModel::FreeSpinBonus>>;
FreeSpinAwards FreeSpinAwardsOf(const SlotGame& machine);

// Of those that a feature draws for each free spin; 0 if none does.
std::uint32_t HighestDrawnMultiplier(const SlotGame& machine);

// Tells the first award of the free spins, and their multiplier.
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
