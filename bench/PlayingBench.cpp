// What a long evening costs: the game's memory must not grow with the spins that were played, nor with the
// times that a machine was entered.
#include "bench/Compare.h"
#include "bench/Evening.h"
#include "services/backend/LocalBackend.h"

int main(int count, char** arguments) {
    constexpr const char* kMachine = "HarbourLights";
    Bench::Evening evening(1);
    // It ends in the machine as it opens: the lobby shows other tiles as the player rises.
    const auto play = [&] {
        for (int spin = 0; spin < 100; ++spin) evening.Spin();
        evening.Leave();
        evening.Enter(kMachine);
    };

    // What a spin or a level shows for the first time is loaded then, and is no growth: so the evening begins
    // with the rare outcomes, and is measured once the first levels are over.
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
    return Bench::Result(count, arguments);
}
