// What it costs to scroll through the lobby: with 500 machines hardly more than with 20. And how long a
// player waits from the tap on a tile to the first possible spin.
#include <fstream>

#include <unistd.h>

#include "bench/Compare.h"
#include "engine/app/Application.h"
#include "engine/app/Driver.h"
#include "engine/object/Clock.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/storage/Resources.h"
#include "engine/tasks/WorkerPool.h"
#include "engine/ui/RecyclingList.h"
#include "game/debug/DriverSteps.h"

namespace {

constexpr float kSpeed = 40;  // units a frame: a fast finger

// A lobby with so many tiles, which need no backend.
void WriteLobby(const std::filesystem::path& folder, int machines) {
    boost::json::array list;
    for (int i = 0; i < machines; ++i)
        list.push_back({{"readableName", ""}, {"machineId", i % 2 ? "PearlDivers" : "HarbourLights"}});
    const boost::json::object scene = {
        {"children",
         {{"Lobby",
           {{"at", "fill"},
            {"AllLobbyTileRetrievalNoGameSparks", {{"machineList", {{"machineMaps", list}}}}},
            {"LobbyTileScrollController",
             {{"list", "Strip"},
              {"lobbyTileRetrieval", "Lobby"},
              {"unlockedTile", "@UnlockedLobbyTile"},
              {"divider", "@LobbyTileDivider"}}},
            {"children", {{"Strip", {{"use", "MachineStrip"}}}}}}}}}};
    std::filesystem::create_directories(folder / "scenes");
    std::ofstream(folder / "scenes" / ("Lobby" + std::to_string(machines) + ".json")) << scene;
}

void Open(int machines) {
    const std::string scene = "Lobby" + std::to_string(machines);
    Engine::TheScenes().Load(scene);
    Engine::Driver::WaitForScene(scene);
    Engine::Driver::Seconds(1);
}

void ScrollThereAndBack() {
    auto& strip = *Engine::TheWorld().FindComponent<Engine::RecyclingList>();
    for (const float way : {kSpeed, -kSpeed})
        for (int frame = 0; frame < 120; ++frame) {
            strip.SetScrollPosition(strip.ScrollPosition() + way);
            Engine::Driver::Frames(1);
        }
}

void MeasureEntry(const std::string& machine) {
    const double tap = Engine::Time().real;
    Engine::Driver::Press(machine);
    Engine::Driver::WaitForScene(machine);
    const double scene = Engine::Time().real;
    Engine::Driver::WaitUntilIdle();
    std::printf("%s: %.1f s from the tap to the machine, %.1f s more to the first possible spin\n",
                machine.c_str(), scene - tap, Engine::Time().real - scene);
}

}  // namespace

int main(int count, char** arguments) {
    Engine::RunSettings settings;
    settings.headless = true;
    settings.seed = 1;
    settings.data = std::filesystem::temp_directory_path() / ("lobby-" + std::to_string(getpid()));
    Engine::TheApplication().Open(settings);
    Slots::AddDriverSteps();
    Engine::TheScenes().Load("First");
    Engine::Driver::WaitForScene("Lobby HUD");
    Engine::Driver::WaitUntilIdle();
    for (const char* machine : {"HarbourLights", "PearlDivers"}) {
        MeasureEntry(machine);
        Engine::Driver::Press("BackButton");
        Engine::Driver::WaitForScene("Lobby HUD");
        Engine::Driver::WaitUntilIdle();
    }

    const auto content = settings.data / "lobbies";
    for (const int machines : {20, 500}) WriteLobby(content, machines);
    Engine::Resources::Mount(std::make_shared<Engine::ResourceFolder>(content));
    Bench::Compare("scrolling through 500 tiles / 20 tiles", 1.5, 9, {[] { Open(500); }, ScrollThereAndBack},
                   {[] { Open(20); }, ScrollThereAndBack});

    Engine::TheApplication().Close();
    Engine::WorkerPool::Stop();
    std::filesystem::remove_all(settings.data);
    return Bench::Result(count, arguments);
}
