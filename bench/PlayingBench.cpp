// What a long evening costs: the game's memory must not grow with the spins that were played, nor with the
// machines that were entered.
#include <malloc.h>
#include <unistd.h>

#include "bench/Compare.h"
#include "engine/app/Application.h"
#include "engine/app/Driver.h"
#include "engine/scene/Scenes.h"
#include "engine/tasks/WorkerPool.h"
#include "game/debug/DriverSteps.h"
#include "game/startup/LocalServices.h"

namespace {

using namespace Engine::Driver;

void WaitForLobby() {
    WaitForScene("Lobby HUD");
    WaitUntilIdle();
}
void Enter() {
    Press("HarbourLights");
    WaitForScene("HarbourLights");
    WaitUntilIdle();
}
// It ends in the machine as it opens: the lobby shows other tiles as the player rises.
void Play(int spins) {
    for (int spin = 0; spin < spins; ++spin) {
        Press("SpinButton");
        WaitUntilIdle();
    }
    Press("BackButton");
    WaitForLobby();
    Enter();
}
double MegabytesInUse() {
    Engine::WorkerPool::WaitUntilIdle();
    const auto memory = mallinfo2();
    return double(memory.uordblks + memory.hblkhd) / 1e6;
}

}  // namespace

int main(int count, char** arguments) {
    Engine::RunSettings settings;
    settings.headless = true;
    settings.seed = 1;
    settings.data = std::filesystem::temp_directory_path() / ("playing-" + std::to_string(getpid()));
    Slots::LocalServices::FirstCoins = 100'000'000;
    Engine::TheApplication().Open(settings);
    Slots::AddDriverSteps();
    Slots::LocalServices::FirstLevel = 1;
    Engine::TheScenes().Load("First");
    WaitForLobby();
    Enter();

    Play(100);
    const double early = MegabytesInUse();
    for (int visit = 1; visit < 10; ++visit) Play(100);
    Bench::Hold("memory after 1000 spins in 10 visits / 100 spins in one", 1.02, MegabytesInUse(), early,
                "MB");

    Engine::TheApplication().Close();
    Engine::WorkerPool::Stop();
    std::filesystem::remove_all(settings.data);
    return Bench::Result(count, arguments);
}
