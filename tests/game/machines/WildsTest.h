/*
 * Compares what a machine shows with what a spin result says was paid, through static helpers that
 * tests in derived classes call. Symbols are looked up by world position or taken from the visible
 * wilds, while rows, names and multipliers come from the spin result. Both multiplier helpers
 * return the same kind of map, so a test can compare them directly.
 */
#pragma once

#include "game/features/multipliers/PaylineSymbolMultiplierPresentation.h"
#include "game/spin_service/model/Multipliers.h"
#include "game/spin_service/model/Positions.h"
#include "tests/game/machines/SettledMachineTest.h"

namespace Slots {

// For machines with wilds that appear, stay or multiply. What the player sees in each cell must match what
// the backend has paid.
class WildsTest : public SettledMachineTest {
protected:
    using SettledMachineTest::SettledMachineTest;
    using SpinResult = SpinModel::SpinResult;

    // Returns the active symbols in a cell: the reel's own symbol and its covers.
    static std::vector<Symbol*> SeenAt(int reel, int row) {
        const Engine::Vector cell =
            Machine().ReelManager()->GetReel(reel)->VisibleSymbols()[row]->Host().WorldPosition();
        auto seen = Machine().Host().GetAllInChildren<Symbol>();
        // Covers are found by position, wherever they hang below the machine. The x and y
        // distances may add up to 1 at most: 0.5 and 0.4 stay, 0.8 and 0.4 go.
        std::erase_if(seen, [&](const Symbol* symbol) {
            const Engine::Vector off = symbol->Host().WorldPosition() - cell;
            return std::abs(off.x) + std::abs(off.y) > 1;
        });
        return seen;
    }
    static void ExpectWinsAreSeen(const SpinResult& spin) {
        for (const auto& win : *spin.PaylineResults)
            for (int reel = 0; reel < *win->SymbolCount; ++reel) {
                // Payline holds one row per reel, and a win covers reels 0 to SymbolCount - 1.
                const auto seen = SeenAt(reel, *(*win->Payline)[reel]);
                // A second symbol here means that a cover and the symbol under it are both active.
                // The assertion also guards seen[0].
                ASSERT_EQ(seen.size(), 1u);
                EXPECT_EQ(seen[0]->ReelStripName(), (*win->PaylineSymbols)[reel]);
            }
    }
    static int CountShown(const std::string& poolName) {
        return int(
            std::ranges::count(Machine().Host().GetAllInChildren<Symbol>(), poolName, &Symbol::PoolName));
    }

    using Multipliers = std::map<std::pair<int, int>, int>;
    // The map stays empty when the spin has no multiplier result.
    static Multipliers MultipliersOf(const SpinResult& spin) {
        Multipliers paid;
        if (spin.SymbolTypeWeightedMultiplierResult)
            for (const auto& entry : *spin.SymbolTypeWeightedMultiplierResult->MultiplierMap)
                paid[{*entry->Position->X, *entry->Position->Y}] = *entry->Value;
        return paid;
    }
    // A multiplier that is read as 0 is left out. ReelWindowIndex counts one higher than the row,
    // so index 1 becomes row 0.
    static Multipliers OnTheReels(const std::function<int(PaylineSymbolMultiplierPresentation&)>& read) {
        Multipliers shown;
        for (const Symbol* symbol : Machine().ReelManager()->GetVisibleSymbols(SymbolEvaluationType::Wild))
            if (const int multiplier = read(*symbol->Get<PaylineSymbolMultiplierPresentation>()))
                shown[{symbol->ParentReel()->Index(), symbol->ReelWindowIndex() - 1}] = multiplier;
        return shown;
    }
};

}  // namespace Slots
