#pragma once

#include "game/bonuses/free_spin_picks/FreeSpinPickSelection.h"
#include "game/core/text/Format.h"
#include "tests/support/MachineGameTest.h"

namespace Slots {

// For machines on which the player chooses the kind of the free spins. The backend waits for that choice.
class ChoicesTest : public MachineGameTest {
protected:
    static std::string Choice(int index) { return Format("FreeSpinPickSelection{0}", index); }
    static void OpenAChoice() {
        Start("FreeSpinsWithWin");
        Engine::Driver::WaitUntil(
            [] { return Engine::TheWorld().FindComponents<FreeSpinPickSelection>().size() == 3; },
            "the choices");
    }
};

}  // namespace Slots
