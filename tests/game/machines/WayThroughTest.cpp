/*
 * Reads the machines on offer from the built content and checks their ladder of levels and keys,
 * then visits the lobby to see that locked machines explain themselves and that a tour of buttons
 * and machines logs no problem. The fixtures start at a given player level, wait for an idle lobby
 * and compare the problem log with an empty list when they are destroyed.
 */
#include "engine/object/Log.h"
#include "engine/scene/World.h"
#include "game/core/content/BundleManager.h"
#include "tests/support/CutOffTexts.h"
#include "tests/support/GameTest.h"

// Plays the machines in the order in which a player unlocks them.
namespace Slots {
namespace {

using namespace Engine::Driver;

struct MachineOnOffer {
    std::string name;
    // These values stand when the content names no level or no key cost.
    int level = 1, keys = 0;
    bool isBuilt = false;
};

// Joins the content's list, whose order is kept, with the machines that can be played. A missing
// name throws, while if_contains gives null for an absent field and so leaves the default.
std::vector<MachineOnOffer> MachinesOnOffer() {
    const auto built = PlayableMachines();
    const auto offers = boost::json::parse(Engine::ReadFile("build/content/backend/machines.json").value());
    std::vector<MachineOnOffer> machines;
    for (const auto& written : offers.at("machines").as_array()) {
        MachineOnOffer& machine = machines.emplace_back();
        machine.name = written.at("name").as_string();
        if (const auto* level = written.as_object().if_contains("opensAtLevel"))
            machine.level = level->to_number<int>();
        if (const auto* keys = written.as_object().if_contains("keyCost"))
            machine.keys = keys->to_number<int>();
        machine.isBuilt = std::ranges::count(built, machine.name) > 0;
    }
    return machines;
}

TEST(Ladder, OpensAMachineEveryLevelOrTwoAndPromisesOneMore) {
    auto machines = MachinesOnOffer();
    // The last entry is the promised machine. It is taken off so that the rest can be matched by
    // count with the playable ones.
    EXPECT_FALSE(machines.back().isBuilt);
    machines.pop_back();
    EXPECT_EQ(machines.size(), PlayableMachines().size());
    EXPECT_EQ(machines[0].level, 1);
    EXPECT_EQ(machines[1].level, 5) << "the tutorial of keys needs one open machine up to level 4";
    EXPECT_EQ(machines.back().level, kAllMachinesOpen);
    for (std::size_t at = 1; at < machines.size(); ++at) {
        SCOPED_TRACE(machines[at].name);
        EXPECT_GT(machines[at].level, machines[at - 1].level);
        // The step from level 1 to 5 is exempt. From the third machine on, one at level 9 allows
        // the next at 10 or 11.
        if (at > 1) {
            EXPECT_LE(machines[at].level, machines[at - 1].level + 2);
        }
        // The cost may stay or rise, and is at least one key: after 0 keys the least is 1, after 3
        // it is 3.
        EXPECT_GE(machines[at].keys, std::max(machines[at - 1].keys, 1));
    }
}

class WayThroughTest : public GameTest {
protected:
    explicit WayThroughTest(int level = 1) : GameTest(level) {
        WaitForScene("Lobby HUD");
        WaitUntilIdle();
    }
    // Runs after the test body, so it sees what was logged during the whole test. The exchange
    // empties the log and keeps one test's problems from failing the next.
    ~WayThroughTest() override {
        EXPECT_EQ(std::exchange(Engine::LoggedProblems(), {}), std::vector<std::string>());
    }
};

TEST_F(WayThroughTest, EachLockedMachineTellsHowItOpens) {
    for (const auto& [name, level, keys, isBuilt] : MachinesOnOffer()) {
        // A built machine of level 1 is open already and has no hint to read; an unbuilt one is
        // visited whatever its level.
        if (isBuilt && level == 1) continue;
        SCOPED_TRACE(name);
        Press(name);
        const auto& window = WaitForObject(isBuilt ? "Tile_Preview_Window" : "ComingSoonWindow");
        Seconds(1);
        if (isBuilt) {
            EXPECT_NE(TextOf("LevelHint").find("level " + std::to_string(level)), std::string::npos);
            const std::string price = keys == 1 ? "a key" : std::to_string(keys) + " keys";
            EXPECT_NE(TextOf("LevelHint").find(price), std::string::npos);
        }
        EXPECT_EQ(CutOffTexts(window), std::vector<std::string>());
        Press("CloseButton");
        Seconds(1);
    }
}

TEST_F(WayThroughTest, EachMachineHasAPictureForItsChallenges) {
    for (const auto& name : PlayableMachines())
        EXPECT_TRUE(BundleManager::Instance()->LoadAsset<Engine::Picture>("dailychallengebanners",
                                                                          "DailyChallenges_" + name))
            << name;
}

class EveningTest : public WayThroughTest {
protected:
    EveningTest() : WayThroughTest(30) {}
};

TEST_F(EveningTest, LogsNoWarning) {
    for (const char* button : {"CoinCollect/CollectButton", "ChallengesButton", "InboxButton", "LoungeButton",
                               "ClubsButton", "GiftsButton", "VideoButton", "VaultButton",
                               "PlayerProfileButton", "StoreButton", "SettingsButton"}) {
        Press(button);
        Seconds(2);
        WaitUntilIdle();
    }
    for (const char* machine : {"BottlePost", "FullSail"}) {
        Press(machine);
        WaitForScene(machine);
        for (int spin = 0; spin < 10; ++spin) {
            // Waiting comes before the press, so each spin ends before the next begins; the wait
            // after the loop covers the tenth.
            WaitUntilIdle();
            Press("SpinButton");
        }
        WaitUntilIdle();
        Press("BackButton");
        WaitForScene("Lobby HUD");
        WaitUntilIdle();
    }
    EXPECT_EQ(DriverSteps::State().at("coins"), DriverSteps::State().at("account"));
}

}  // namespace
}  // namespace Slots
