// The cost of scrolling through the lobby, which must be hardly higher with 500 machines than with 20. Also
// the time from a tap on a tile to the first possible spin.
#include <fstream>

#include <SDL_image.h>
#include <unistd.h>

#include "bench/Compare.h"
#include "engine/app/Application.h"
#include "engine/app/Driver.h"
#include "engine/object/Clock.h"
#include "engine/render/Picture.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/storage/Resources.h"
#include "engine/tasks/WorkerPool.h"
#include "engine/ui/RecyclingList.h"
#include "game/core/content/BundleManager.h"
#include "game/debug/DriverSteps.h"
#include "game/lobby/preview/PreviewWindowController.h"
#include "game/startup/LocalServices.h"
#include "services/backend/client/GS.h"
#include "tests/support/ManyMachines.h"

namespace {

constexpr float kSpeed = 40;  // units per frame, like a fast finger
constexpr int kFrames = 120;  // for one direction

// Writes a lobby with this many tiles, each with its own bundles. It works without the backend.
void WriteLobby(const std::filesystem::path& folder, int machines) {
    boost::json::array list;
    for (int i = 0; i < machines; ++i)
        list.push_back({{"readableName", ""}, {"machineId", Slots::ManyMachines::Id(i)}});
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

Engine::RecyclingList& Strip() { return *Engine::TheWorld().FindComponent<Engine::RecyclingList>(); }

// Opens the lobby for a player who has seen all tiles, and is now in the middle.
void OpenAndLookAround(int machines) {
    Open(machines);
    for (int cell = 0; cell < Strip().NumberOfCells(); cell += 4) {
        Strip().JumpToDataIndex(cell);
        Engine::Driver::Frames(6);
    }
    Strip().SetScrollPosition((Strip().ScrollSize() - kFrames * kSpeed) / 2);
    Engine::Driver::Seconds(1);
}

void ScrollThereAndBack() {
    auto& strip = Strip();
    for (const float way : {kSpeed, -kSpeed})
        for (int frame = 0; frame < kFrames; ++frame) {
            strip.SetScrollPosition(strip.ScrollPosition() + way);
            Engine::Driver::Frames(1);
        }
}

double DecodingOfATile() {
    const auto* bundle = Engine::Resources::FindSource(Slots::ManyMachines::Id(0) + "-unlockedlobbytile");
    const std::string png = bundle->All("pages").at(0)->Read();
    return Bench::OwnMilliseconds(
        [&] { Engine::Converted(IMG_Load_RW(SDL_RWFromConstMem(png.data(), int(png.size())), 1)); });
}

// Scrolls through tiles that were not seen before. It does so several times, each time over other tiles, so
// that a single disturbance doesn't count.
void MeasureLongestFrame() {
    Open(500);
    std::vector<double> longest(5), decoding(5);
    for (double& time : decoding) time = DecodingOfATile();
    for (double& time : longest)
        for (int frame = 0; frame < kFrames; ++frame) {
            Engine::WorkerPool::WaitUntilIdle();
            time = std::max(time, Bench::OwnMilliseconds([] {
                                Strip().SetScrollPosition(Strip().ScrollPosition() + kSpeed);
                                Engine::TheWorld().Frame(1 / 60.f);
                            }));
        }
    std::ranges::sort(longest);
    std::ranges::sort(decoding);
    Bench::Hold("longest frame through fresh tiles / decoding one tile's page", 0.33, longest[2], decoding[2],
                "ms");
}

// The game's clock shows how long the player waits for animations and answers, and the real clock how long
// the work takes.
void MeasureEntry(const std::string& machine) {
    using namespace Engine::Driver;
    const auto until = [](const std::function<bool()>& isDone) {
        return [isDone] { WaitUntil(isDone, "the next step"); };
    };
    const auto window = [] { return Engine::TheWorld().FindComponent<Slots::PreviewWindowController>(); };
    const std::pair<const char*, std::function<void()>> steps[] = {
        {"the tap", [&] { Press(machine); }},
        {"the window's pictures", until([&] { return window() && window()->IsLoadingMachine(); })},
        {"the backend's answer", until([] { return Services::GS::OpenRequests() == 0; })},
        {"the machine's bundles",
         until([&] { return Slots::BundleManager::Instance()->MachineBundleOnDevice(machine); })},
        {"its scene", [&] { WaitForScene(machine); }},
        {"the first possible spin", WaitUntilIdle}};

    std::printf("into %s\n", machine.c_str());
    for (const auto& [name, step] : steps) {
        const double before = Engine::Time().real, work = Bench::Milliseconds(step);
        std::printf("    %-28s %5.2f s on the game's clock, %6.1f ms of work\n", name,
                    Engine::Time().real - before, work);
    }
}

}  // namespace

int main(int count, char** arguments) {
    Engine::RunSettings settings;
    settings.headless = true;
    settings.seed = 1;
    settings.data = std::filesystem::temp_directory_path() / ("lobby-" + std::to_string(getpid()));
    const Slots::ManyMachines server(500);
    Engine::TheApplication().Open(settings);
    Slots::AddDriverSteps();
    Slots::LocalServices::FirstLevel = 5;  // the level at which the second machine is open
    Engine::TheApplication().Begin([] { Engine::TheScenes().Load("First"); });
    Engine::Driver::WaitForScene("Lobby HUD");
    Engine::Driver::WaitUntilIdle();
    // The last visit loads the machine from the cache.
    for (const char* machine : {"HarbourLights", "PearlDivers", "HarbourLights"}) {
        MeasureEntry(machine);
        Engine::Driver::Press("BackButton");
        Engine::Driver::WaitForScene("Lobby HUD");
        Engine::Driver::WaitUntilIdle();
    }

    const auto content = settings.data / "lobbies";
    for (const int machines : {20, 500}) WriteLobby(content, machines);
    Engine::Resources::Mount(std::make_shared<Engine::ResourceFolder>(content));
    Engine::Picture::DecodeAhead(true);  // as the game does it with a window
    MeasureLongestFrame();
    Bench::Compare("scrolling through 500 tiles / 20 tiles", 1.5, 5,
                   {[] { OpenAndLookAround(500); }, ScrollThereAndBack},
                   {[] { OpenAndLookAround(20); }, ScrollThereAndBack});

    Engine::TheApplication().Close();
    Engine::WorkerPool::Stop();
    std::filesystem::remove_all(settings.data);
    return Bench::Result(count, arguments);
}
