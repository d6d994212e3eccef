/*
 * Plays the running game up to the levels that bring a key and follows the key to its counter and
 * its use. The constructor restarts with a shortened level table and enters the machine, so a test
 * starts with the spin button at hand. RiseToKey then spins to a given level, and the two tests
 * take the two ways out of the prompt after the second key: leaving for a new machine or spinning
 * on.
 */
#include "tests/game/retention/ReturningPlayer.h"

namespace Slots {
namespace {

// A new player who reaches a new level with every spin.
class KeyTutorialTest : public ReturningPlayer {
protected:
    KeyTutorialTest() : ReturningPlayer(1) {
        // Entries 1 to 3 of the table become 100 while entry 0 keeps its value, so the first
        // levels need few experience points.
        StartAgainWith({{"property_sets/GameConfig.json", [](auto& config) {
                             auto& table = config["ExperiencePerLevel"].at("xpTable").as_array();
                             std::fill_n(table.begin() + 1, 3, 100);
                         }}});
        Arrive();
        EXPECT_EQ(DriverSteps::State().at("machines"), boost::json::array{"HarbourLights"});
        Press("HarbourLights");
        WaitForScene("HarbourLights");
    }

    static void RiseToKey(int level, const std::string& outcome = "Loss") {
        // Stops one level short, because the outcome has to be set just before the spin that
        // reaches the level: for level 4 it spins until level 3.
        for (WaitUntilIdle(); Figure("level") < level - 1; WaitUntilIdle()) Press("SpinButton");
        Do("outcome " + outcome);
        Press("SpinButton");
        WaitForDialog("LevelUpScript");
        const std::string before = TextOf("KeysText");
        Press("LevelUpScript/CloseButton");
        WaitForObject("KeyFTUEAnimation");
        EXPECT_EQ(TextOf("KeysText"), before) << "it is counted when it arrives";
        WaitUntil([] { return !IsShown("KeyFTUEAnimation"); }, "the key has arrived");
        EXPECT_EQ(AmountOn("KeysText"), Figure("accountKeys"));
    }
};

TEST_F(KeyTutorialTest, LeadsAPlayerWithTwoUnusedKeysToANewMachine) {
    RiseToKey(2);
    EXPECT_FALSE(IsShown("KeyFTUEPrompt"));
    RiseToKey(4, "FreeSpins");
    Press("UnlockButton");
    WaitUntil([] { return DriverSteps::State().at("machineState") == "Bonus"; }, "the free spins come first");
    Arrive();
    ExpectBalancesAgree();
    Press("SmugglersCove");
    Press("UnlockButton");
    Press("PlayButton");
    WaitForScene("SmugglersCove");
    EXPECT_EQ(Figure("keys"), 1);
    ExpectBalancesAgree();
}

TEST_F(KeyTutorialTest, LetsThePlayerSpinOn) {
    RiseToKey(2);
    RiseToKey(4);
    Press("KeepSpinningButton");
    WaitUntilIdle();
    Press("SpinButton");
    WaitUntilIdle();
    ExpectBalancesAgree();
}

}  // namespace
}  // namespace Slots
