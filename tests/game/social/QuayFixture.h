/*
 * Starts the game, waits for an idle lobby and offers the steps that derived tests share, from
 * typing into a field to acting as another person. The steps use the dialog on top of the
 * overlays, so a test has to open the right one first.
 */
#pragma once

#include <cstdlib>

#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "game/backend/GSUtils.h"
#include "game/debug/DriverSteps.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "tests/support/GameTest.h"

namespace Slots {

using namespace Engine::Driver;

// A player in the lobby, with no dialog open. Set PICTURES to a folder to save screenshots.
class QuayFixture : public GameTest {
protected:
    explicit QuayFixture(int level = 1) : GameTest(level) {
        WaitForScene("Lobby HUD");
        WaitUntilIdle();
    }

    // Shown coins and booked account come from the same snapshot, so no payment can fall between
    // the two readings.
    static std::int64_t Coins() {
        const auto state = DriverSteps::State();
        EXPECT_EQ(state.at("coins"), state.at("account"));
        return state.at("account").to_number<std::int64_t>();
    }

    static void Look(const std::string& name) {
        Seconds(1);
        if (const char* folder = std::getenv("PICTURES"))
            SavePicture(std::filesystem::path(folder) / (name + ".png"));
    }

    // The press gives the field the focus that the typing needs. The frames let the text arrive.
    static void Write(const std::string& field, const std::string& text) {
        Press(field);
        Type(text);
        Frames(2);
    }

    // The backend does not accept such a name from players, so the test writes it into the data.
    static constexpr const char* kHostileName = "<size=400>WWWWWW";
    // Starts the game anew, so call it before any other step.
    void StartWithARogue() {
        const boost::json::object rogue = {{"id", "rogue"},
                                           {"name", kHostileName},
                                           {"coins", 5000},
                                           {"visitsADay", 1},
                                           {"facebookId", "100200301"}};
        StartAgainWith({{"townsfolk.json", [&](auto& town) { town["people"].as_array().push_back(rogue); }}});
        WaitForScene("Lobby HUD");
        WaitUntilIdle();
    }
    // Needs an open dialog. Markup that took effect would not count as letters: the hostile name
    // has 16 characters, but only its 6 W would be drawn, and such a label is not counted.
    static int TimesShownPlainly(const std::string& text) {
        const auto labels =
            OverlayManager::Instance()->TopOverlay()->Host().GetAllInChildren<Engine::Label>();
        return int(std::ranges::count_if(labels, [&](const auto* label) {
            return label->Text().starts_with(text) && label->LetterCount() >= std::ssize(text);
        }));
    }
    static boost::json::object As(const std::string& person, const std::string& event,
                                  const std::string& json) {
        return Backend().AskAs(person, event, json);
    }
};

}  // namespace Slots
