// What a long evening costs: the game's memory must not grow with the spins that were played, nor with the
// times that a machine was entered.
#include "bench/Compare.h"
#include "bench/Evening.h"

int main(int count, char** arguments) {
    constexpr const char* kMachine = "HarbourLights";
    Bench::Evening evening(1);
    // It ends in the machine as it opens: the lobby shows other tiles as the player rises.
    const auto play = [&] {
        for (int spin = 0; spin < 100; ++spin) evening.Spin();
        evening.Leave();
        evening.Enter(kMachine);
    };

    evening.Enter(kMachine);
    play();
    const double early = evening.MegabytesInUse();
    for (int visit = 1; visit < 10; ++visit) play();
    Bench::Hold("memory after 1000 spins in 10 visits / 100 spins in one", 1.02, evening.MegabytesInUse(),
                early, "MB");
    return Bench::Result(count, arguments);
}
