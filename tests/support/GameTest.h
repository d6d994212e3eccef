#pragma once

#include <fstream>
#include <map>

#include <boost/json.hpp>

#include "engine/scene/Scenes.h"
#include "engine/storage/Files.h"
#include "game/debug/DriverSteps.h"
#include "game/startup/LocalServices.h"
#include "services/backend/LocalBackend.h"
#include "tests/support/ChangedContent.h"
#include "tests/support/PlayTest.h"
#include "tests/support/PlayableMachines.h"

namespace Slots {

// The real game with its local services, beginning with a player's first start. The tutorial counts as done,
// unless `level` is empty.
class GameTest : public Engine::PlayTest {
protected:
    const std::int64_t kOpening =
        Offered("/EconomyConfiguration/NewPlayerCoinAward");  // what a new player has

    explicit GameTest(std::optional<int> level = 1) : PlayTest(ContentWithDaysOfTests()) {
        LocalServices::FirstLevel = level;
        AddDriverSteps();
        Begin();
    }
    ~GameTest() override { LocalServices::FirstLevel.reset(); }

    static void Begin() {
        Engine::TheApplication().Begin([] { Engine::TheScenes().Load("First"); });
        Engine::Driver::Frames(1);
    }
    void StartAgain() {  // keeps what is on the device
        Engine::TheApplication().Open(settings);
        Begin();
    }

    void StartAgainWith(const ContentChanges& changes) {
        const auto changed = settings.data / "content";
        Engine::TheApplication().Close();
        ChangeContent(_shippedContent, changed, changes);
        Engine::RunSettings other = settings;
        other.content = changed;
        Engine::TheApplication().Open(other);
        Begin();
    }

    // For tests that should not depend on keys and levels.
    void StartAgainWithAllMachinesOpen() {
        StartAgainWith({{"machines.json", [](auto& offers) {
                             for (auto& machine : offers["machines"].as_array())
                                 machine.as_object()["opensAtLevel"] = 1;
                         }}});
    }

    // Opens this machine too, besides the first one.
    void StartAgainWithOpen(const char* name) {
        StartAgainWith({{"machines.json", [name](auto& offers) {
                             for (auto& machine : offers["machines"].as_array())
                                 if (machine.at("name") == name) machine.as_object()["opensAtLevel"] = 1;
                         }}});
    }

    // The seconds that the first countdown in a text still has, such as "00:59:12".
    static int SecondsIn(const std::string& text) {
        int hours = 0, minutes = 0, seconds = 0;
        const auto begin = std::min(text.find_first_of("0123456789"), text.size());
        EXPECT_EQ(std::sscanf(text.c_str() + begin, "%d:%d:%d", &hours, &minutes, &seconds), 3) << text;
        return (hours * 60 + minutes) * 60 + seconds;
    }

    const std::filesystem::path& ShippedContent() const { return _shippedContent; }
    static Services::LocalBackend& Backend() { return LocalServices::Instance().Backend(); }

private:
    const std::filesystem::path _shippedContent = Engine::TheApplication().ContentFolder();
};

}  // namespace Slots
