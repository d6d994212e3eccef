/*
 * Registers the command line options of the game and runs the application. The callbacks store
 * their values in static settings of the local services, the store and the deep links, so these
 * hold for the whole process. Inside `Run`, `prepare` comes first and then the scene "First".
 */
#include "main/Program.h"

#include <limits>

#include "engine/app/Application.h"
#include "engine/scene/Scenes.h"
#include "game/debug/DriverSteps.h"
#include "game/startup/LocalServices.h"
#include "game/store/purchase/StoreWiring.h"
#include "game/ui/deep_links/DeepLinkListener.h"

namespace {

// `least` must not be negative, since the cast to an unsigned number would turn it into a huge
// one. `Read<int>(level, 1)` gives the bounds 1 and 2147483647.
template <class Number>
Number Read(const std::string& text, Number least) {
    return Number(
        Engine::Application::Number(text, std::uint64_t(least), std::numeric_limits<Number>::max()));
}

}  // namespace

int RunProgram(int count, char** arguments, void (*prepare)()) {
    Engine::Application& application = Engine::TheApplication();
    application.AddOption("coins", "N", "what new players begin with", [](auto& coins) {
        Slots::LocalServices::FirstCoins = Read<std::int64_t>(coins, 0);
    });
    application.AddOption("level", "N", "where new players begin, without the tutorials up to it",
                          [](auto& level) { Slots::LocalServices::FirstLevel = Read<int>(level, 1); });
    application.AddOption("store", "NAME",
                          "google, zaviru or ios, each also with -direct; for developers also editor",
                          [](auto& name) { Slots::StoreWiring::Chosen = Slots::StoreWiring::Named(name); });
    application.AddOption("link", "URL", "go to this place: lqs://navigate/store",
                          [](auto& url) { Slots::DeepLinkListener::LaunchedURL = url; });
    application.SetFirstView("Harbour");
    Slots::AddDriverSteps();
    return application.Run(count, arguments, [prepare] {
        // Null unless the caller passes one.
        if (prepare) prepare();
        Engine::TheScenes().Load("First");
    });
}
