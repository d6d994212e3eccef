// The memory for a long evening. It must not grow with the number of spins, nor with the number of visits to
// a machine, nor when the player turns away and returns.
#include "bench/Compare.h"
#include "bench/Evening.h"
#include "services/backend/LocalBackend.h"

int main(int count, char** arguments) {
    constexpr const char* kMachine = "HarbourLights";
    Bench::Evening evening(40);  // by then the screen has all its buttons
    // Each round ends right after the machine was entered, because the lobby shows other tiles when the
    // player reaches new levels.
    const auto play = [&] {
        for (int spin = 0; spin < 100; ++spin) evening.Spin();
        evening.Leave();
        evening.Enter(kMachine);
    };

    // Some things are loaded when a spin first shows them, which must not count as growth. Therefore the rare
    // outcomes are played first, and the measuring starts after the third visit.
    evening.Enter(kMachine);
    for (const char* outcome : {"BigWin", "MegaWin", "EpicWin", "Retrigger"}) {
        Slots::LocalServices::Instance().Backend().SetOutcome(outcome);
        evening.Spin();
    }
    for (int visit = 0; visit < 3; ++visit) play();
    const double early = evening.MegabytesInUse();
    for (int visit = 3; visit < 12; ++visit) play();
    Bench::Hold("memory after 1200 spins in 12 visits / 300 spins in 3", 1.02, evening.MegabytesInUse(),
                early, "MB");

    evening.GoAndReturn(12 * 3600);  // a new day, from five in the morning, gives the game more to remember
    const auto returnOften = [&](int times) {
        while (times-- > 0) {
            evening.GoAndReturn();
            evening.Enter(kMachine);
        }
        return evening.MegabytesInUse();
    };
    const double second = returnOften(2);
    Bench::Hold("memory after 20 returns / 2", 1.05, returnOften(18), second, "MB");
    return Bench::Result(count, arguments);
}
