/*
 * Checks that the symbols behind the end dialog of the free spins are still those that the last
 * free spin left there. On each of four machines it counts the visible symbols when the bonus
 * enters PreOutro, compares them when the dialog begins to show and expects a different picture
 * once the whole spin is over. The bonus is handed over only when it starts, so its handlers are
 * added inside StartFreeSpins.
 */
#include <map>

#include "game/free_spins/FreeSpinsEndDialog.h"
#include "tests/support/MachineGameTest.h"

namespace Slots {
namespace {

class BehindTheTotalTest : public MachineGameTest {
protected:
    // The symbols that the player sees, by their templates.
    static std::map<std::string, int> Seen() {
        std::map<std::string, int> seen;
        for (const Symbol* symbol : Machine().Host().GetAllInChildren<Symbol>()) {
            // A symbol without a renderer counts as seen; one whose renderer is switched off does
            // not.
            const auto* renderer = symbol->Get<Engine::SpriteRenderer>();
            if (!renderer || renderer->IsEnabled()) ++seen[symbol->PoolName()];
        }
        return seen;
    }
};

TEST_F(BehindTheTotalTest, WhatTheLastFreeSpinHasShownStaysUntilTheDialogCoversIt) {
    for (const auto& [machine, outcome] : {std::pair("GoldenGalleon", "FreeSpinsWithWin"),
                                           {"CoralCrown", "FreeSpinsWithWin"},
                                           {"FullSail", "HeldSail"},
                                           {"LimpetRock", "Limpets"}}) {
        SCOPED_TRACE(machine);
        Enter(machine);
        std::map<std::string, int> last;
        int dialogs = 0;
        Machine().BonusController().StartFreeSpins.Add(&Machine(), [&](IBonus* started) {
            auto& bonus = dynamic_cast<FreeSpinBonus&>(*started);
            bonus.OnStateAssigned.Add(&Machine(), [&](FreeSpinStates state) {
                if (state == FreeSpinStates::PreOutro) last = Seen();
            });
            bonus.EndDialog()->OnShowing.Add(&Machine(), [&] {
                EXPECT_EQ(Seen(), last);
                ++dialogs;
            });
        });
        Play(outcome);
        // Without this count the test would pass even if the dialog, and the comparison with it,
        // never came.
        EXPECT_EQ(dialogs, 1);
        EXPECT_NE(Seen(), last);
        Engine::Driver::Press("BackButton");
    }
}

}  // namespace
}  // namespace Slots
