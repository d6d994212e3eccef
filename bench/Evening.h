#pragma once

#include <malloc.h>
#include <unistd.h>

#include "engine/app/Application.h"
#include "engine/app/Driver.h"
#include "engine/scene/Scenes.h"
#include "engine/tasks/WorkerPool.h"
#include "game/debug/DriverSteps.h"
#include "game/startup/LocalServices.h"

namespace Bench {

// Plays the real game without a window. The player is rich and starts in the lobby.
class Evening {
public:
    explicit Evening(int level) {
        _settings.headless = true;
        _settings.seed = 1;
        _settings.data = std::filesystem::temp_directory_path() / ("evening-" + std::to_string(getpid()));
        Slots::LocalServices::FirstCoins = 100'000'000;
        Engine::TheApplication().Open(_settings);
        Slots::AddDriverSteps();
        Slots::LocalServices::FirstLevel = level;
        Engine::TheApplication().Begin([] { Engine::TheScenes().Load("First"); });
        ArriveIn("Lobby HUD");
    }
    Evening(const Evening&) = delete;
    ~Evening() {
        Engine::TheApplication().Close();
        Engine::WorkerPool::Stop();
        std::filesystem::remove_all(_settings.data);
    }

    void Enter(const std::string& machine) {
        Engine::Driver::Press(machine);
        ArriveIn(machine);
    }
    void Spin() {
        Engine::Driver::Press("SpinButton");
        Engine::Driver::WaitUntilIdle();
    }
    void Leave() {
        Engine::Driver::Press("BackButton");
        ArriveIn("Lobby HUD");
    }
    // Turns to another program for so long that the game begins anew.
    void GoAndReturn(double seconds = 2'000) {
        Engine::TheApplication().Pause(seconds);
        ArriveIn("LoadingView");
    }

    // Draws the screen first, so that everything on it is loaded.
    double MegabytesInUse() {
        Engine::Driver::SavePicture(_settings.data / "screen.png");
        Engine::WorkerPool::WaitUntilIdle();
        const auto memory = mallinfo2();
        return double(memory.uordblks + memory.hblkhd) / 1e6;
    }

private:
    static void ArriveIn(const std::string& scene) {
        Engine::Driver::WaitForScene(scene);
        Engine::Driver::WaitUntilIdle();
    }

    Engine::RunSettings _settings;
};

}  // namespace Bench
