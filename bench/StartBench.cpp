// The cost of a start, from the beginning of the process to the lobby, for a player's first start and for the
// next one. It shows the seconds that players wait, step by step on the scripted clock, the processor's time,
// and the memory that the lobby needs.
#include <cstdio>
#include <ctime>
#include <fstream>

#include <unistd.h>

#include "bench/Compare.h"
#include "engine/app/Application.h"
#include "engine/app/Driver.h"
#include "engine/object/Clock.h"
#include "engine/scene/Scenes.h"
#include "engine/tasks/WorkerPool.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/startup/LocalServices.h"
#include "services/backend/LocalBackend.h"
#include "tests/support/ChangedContent.h"

namespace {

constexpr double kMostSeconds = 6, kMostMegabytes = 400;

double WorkSoFar() { return double(std::clock()) / CLOCKS_PER_SEC; }

double Megabytes() {
    long all = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> all >> resident;
    return double(resident * sysconf(_SC_PAGESIZE)) / 1e6;
}

struct Start {
    double seconds, work;
};

Start MeasureStart(const char* name, const Engine::RunSettings& settings, double workBefore) {
    Engine::Object listener;
    boost::json::object steps;
    Slots::AnalyticsDispatcher::DispatchAction.Add(&listener, [&](const Slots::AnalyticsEvent& event) {
        if (event.Name == "startupTiming") steps = event.Parameters;
    });

    Engine::TheApplication().Open(settings);
    Slots::LocalServices::FirstLevel = 1;
    Engine::TheApplication().Begin([] { Engine::TheScenes().Load("First"); });
    Engine::Driver::WaitForScene("Lobby HUD");
    Engine::Driver::SavePicture(settings.data / "lobby.png");  // makes sure that everything is drawn
    const Start start{Engine::Time().real, WorkSoFar() - workBefore};

    std::printf("%s: %.1f s to the lobby, %.2f s of work\n", name, start.seconds, start.work);
    for (const auto& [step, seconds] : steps)
        if (step.ends_with("StartupTime"))
            std::printf("    %-28s %4.1f s\n", step.data(), seconds.to_number<double>());
    return start;
}

// The first request after a week also simulates what the townsfolk have done in the meantime.
double WorkOfAWeekAway() {
    constexpr std::chrono::days kWeek(7);
    auto& backend = Slots::LocalServices::Instance().Backend();
    Engine::HoldClock(Engine::Now() + kWeek);
    const double before = WorkSoFar();
    backend.AskAs("jonas", "GetInboxMessages", "{}");
    return WorkSoFar() - before;
}

// A later start of a game with only four machines, in which every feature that has a switch is off.
double WorkOfASmallGame(Engine::RunSettings settings) {
    constexpr std::size_t kMachines = 4;
    const auto keepFirst = [](boost::json::object& offers) {
        offers["machines"].as_array().resize(kMachines);
    };
    const auto switchOff = [](boost::json::object& config) {
        for (auto& entry : config)
            if (auto* feature = entry.value().if_object(); feature && feature->contains("enabled"))
                (*feature)["enabled"] = false;
    };
    settings.data /= "small";
    settings.content = settings.data / "content";
    ChangeContent(Engine::TheApplication().ContentFolder(), settings.content,
                  {{"machines.json", keepFirst}, {"property_sets/GameConfig.json", switchOff}});
    MeasureStart("The first start of a small game", settings, WorkSoFar());
    return MeasureStart("Its second one", settings, WorkSoFar()).work;
}

}  // namespace

int main(int count, char** arguments) {
    Engine::RunSettings settings;
    settings.headless = true;
    settings.seed = 1;
    settings.data = std::filesystem::temp_directory_path() / ("start-" + std::to_string(getpid()));

    const Start first = MeasureStart("The first start", settings, 0);
    const Start second = MeasureStart("The second one", settings, WorkSoFar());
    const double megabytes = Megabytes();
    std::printf("The second one costs %.2f times the work of the first. The lobby takes %.0f MB.\n",
                second.work / first.work, megabytes);

    Bench::Hold("the first request after a week away, and a start", 1, WorkOfAWeekAway(), second.work, "s");
    Bench::Hold("a start with all machines and features / with four and none", 1.5, second.work,
                WorkOfASmallGame(settings), "s");

    Engine::TheApplication().Close();
    Engine::WorkerPool::Stop();
    std::filesystem::remove_all(settings.data);
    Bench::isWithinLimits &= std::max(first.seconds, second.seconds) < kMostSeconds &&
                             second.work <= first.work && megabytes < kMostMegabytes;
    return Bench::Result(count, arguments);
}
