/*
 * Checks the lobby's strip of tiles, the bundles that hold its pictures, and the jackpot that
 * counts on a tile. The strip is moved by jumps or by waiting for a machine, and the tests then
 * compare which machines have a picture and ask the BundleManager which bundles are loaded. Where
 * other machine data is needed, the game is started again with a changed machines.json, and the
 * lobby must be back before anything is read. The jackpot tests read the counter as a number and
 * announce wins through script messages.
 */
#include "engine/object/Log.h"
#include "game/core/content/BundleManager.h"
#include "game/core/content/BundlesReady.h"
#include "game/lobby/tiles/TileBundles.h"
#include "game/state/ScriptMessages.h"
#include "game/ui/dialogs/Overlays.h"
#include "game/ui/dialogs/UICoverController.h"
#include "tests/game/lobby/LobbyTest.h"
#include "tests/support/ManyMachines.h"

namespace Slots {
namespace {

using StripTest = LobbyTest;

// Each banner that the backend names must have a template, and each machine a picture.
TEST_F(StripTest, HasATileForEveryMachine) {
    Strip().JumpToDataIndex(Strip().NumberOfCells() - 1);  // so that the first tiles are set up again, too
    // Problems logged before this point do not count, just those that come up while the tiles are
    // shown one by one.
    Engine::LoggedProblems().clear();
    for (const auto& machine : Lobby().AllMachines()) {
        WaitForObject(machine->MachineId());
        EXPECT_THAT(PicturedOnStrip(), testing::Contains(machine->MachineId()));
    }
    EXPECT_THAT(Engine::LoggedProblems(), testing::IsEmpty());
}

TEST_F(StripTest, IsUncoveredWithAllItsPictures) {
    // The cover gets a second to close. The strip is moved behind it, so the tiles at the end have
    // to be set up unseen.
    Overlays::ShowCoverController({});
    Engine::Driver::Seconds(1);
    const auto& wing = *Overlays::GetCoverController()->Host().Find("Gate/Left");
    const float closed = wing.place.position.x;
    Strip().JumpToDataIndex(Strip().NumberOfCells() - 1);
    Overlays::HideCoverController();
    // The first movement of the wing ends the wait, whichever way it goes. The pictures are
    // counted at that very moment, so tiles that are filled after the curtain has begun to open
    // come too late.
    WaitUntil([&] { return wing.place.position.x != closed; }, "the curtain opens");
    EXPECT_GE(PicturedOnStrip().size(), 4u);
}

// A tile waits for two bundles. The first must not be released before the second is there.
TEST_F(StripTest, KeepsTheBundlesThatATileStillWaitsFor) {
    const auto bundles = TileBundles::OfTallTile("WinterFleet");
    const auto isThere = [&](int i) { return BundleManager::Instance()->IsBundleLoadedRightNow(bundles[i]); };
    TileBundles ofStrip;
    // Is told of both bundles before either is loaded, so the first release below would be free to
    // drop the first one if the waiting routine did not keep it.
    ofStrip.Add(bundles);
    const auto waiting = Strip().StartRoutine(BundlesReady(bundles));
    WaitUntil([&] { return isThere(0); }, "the first bundle");
    ofStrip.ReleaseAllBut("");
    EXPECT_TRUE(isThere(0));
    WaitUntil([&] { return !waiting.IsRunning(); }, "the second bundle");
    // The same call as before, but now nobody waits any longer, so both bundles have to go.
    ofStrip.ReleaseAllBut("");
    EXPECT_FALSE(isThere(0) || isThere(1));
}

TEST_F(StripTest, NamesTheLevelThatOpensAMachine) {
    // The levels come from the machine data that the lobby is started with, so a change there has
    // to be followed here.
    EXPECT_EQ(TextOf("SmugglersCove"), "Level 6");
    EXPECT_EQ(TextOf("KrakensVault"), "Level 7");
}

TEST_F(StripTest, HoldsNoMoreBundlesForHundredsOfMachines) {
    constexpr int kMachines = 200;
    // Has to exist before the game starts again and to stay until the end of the test, as the
    // strip asks for pictures throughout.
    const ManyMachines server(kMachines);
    StartAgainWith({{"machines.json", [](auto& offers) {
                         // The new machines are appended, so the usual ones keep the first places
                         // in the strip; the check after the jump back to 0 depends on this.
                         for (int i = 0; i < kMachines; ++i)
                             offers["machines"].as_array().push_back(
                                 {{"name", ManyMachines::Id(i)},
                                  {"displayName", ""},
                                  {"machineDescription", boost::json::array()}});
                     }}});
    ExpectLobby();
    // Counts the machines whose first bundle for a short tile is loaded at this moment, the usual
    // machines included.
    const auto loadedBundles = [] {
        return std::ranges::count_if(Lobby().AllMachines(), [](const auto& machine) {
            return BundleManager::Instance()->IsBundleLoadedRightNow(
                TileBundles::OfShortTile(machine->MachineId())[0]);
        });
    };

    // Visits every other new machine, 100 in all, so that far more bundles are asked for than may
    // stay.
    for (int i = 0; i < kMachines; i += 2) WaitForObject(ManyMachines::Id(i));
    EXPECT_LE(loadedBundles(), std::ptrdiff_t(TileBundles::kMost));

    // Jumps back in two steps within one frame: the cells of the first step get other machines before they
    // are set up.
    Strip().JumpToDataIndex(Strip().NumberOfCells() / 2);
    Strip().JumpToDataIndex(0);
    Engine::Driver::Seconds(1);
    EXPECT_THAT(PicturedOnStrip(),
                ElementsAre("HarbourLights", "PearlDivers", "SmugglersCove", "KrakensVault"));
    // Machine 100 was visited in the loop above and also lies near the middle, where the first
    // jump went. Its bundle must have been released since, and the skipped step must not have
    // loaded it again.
    EXPECT_FALSE(BundleManager::Instance()->IsBundleLoadedRightNow(
        TileBundles::OfShortTile(ManyMachines::Id(kMachines / 2))[0]));
}

// ---- The jackpot on a tile ----

class TickerTest : public LobbyTest {
protected:
    // Changes the first machine and the first jackpot tier in the data; the tests take these to be
    // HarbourLights and its grand jackpot. With both multipliers at 0, min and max alone are the
    // limits, and coinInc makes the counter grow by 10 coins a second.
    void StartWithGrandJackpot(int min, int max) {
        StartAgainWith(
            {{"machines.json", [=](auto& offers) {
                  offers["machines"].at(0).as_object()["jackpotEnabled"] = true;
                  Engine::Content::LayOver(
                      offers["jackpotTiers"].at(0).as_object(),
                      {{"minMult", 0}, {"maxMult", 0}, {"coinInc", 10}, {"min", min}, {"max", max}});
              }}});
        ExpectLobby();
        WaitForObject("HarbourLights");
        Frames(2);
    }
    // Removes the commas first, as stoi would stop at them and read "1,500" as 1.
    static int Shown() {
        std::string text = TextOf("HarbourLights_Unlocked_Tile/grand_jackpot/Value");
        std::erase(text, ',');
        return std::stoi(text);
    }
    // The frame afterwards lets the counter show the result of the message.
    static void Win(const char* machine, const char* tier) {
        ScriptMessage_ProgressiveJackpot(machine, tier, "").NotifyListeners();
        Frames(1);
    }
};

TEST_F(TickerTest, CountsUntilItsOwnGrandJackpotIsWon) {
    StartWithGrandJackpot(1000, 2000);
    const int first = Shown();
    EXPECT_NEAR(first, 1000, 60) << "it counts from the beginning of the town";
    Engine::Driver::Seconds(50);
    // Neither a smaller jackpot of this machine nor the grand one of another may reset the
    // counter: 50 seconds at 10 coins add 500 regardless.
    Win("HarbourLights", "Major");
    Win("PearlDivers", "Grand");
    EXPECT_NEAR(Shown(), first + 500, 20);
    Win("HarbourLights", "Grand");
    EXPECT_EQ(Shown(), 1000);
    // 110 seconds add 1,100 coins, which would make 2,100. The counter starts over at the upper
    // limit of 2,000, so it shows 1,000 + 100 = 1,100.
    Engine::Driver::Seconds(110);
    EXPECT_NEAR(Shown(), 1100, 2);
}

TEST_F(TickerTest, StandsStillIfItsLimitsAreTheWrongWayRound) {
    StartWithGrandJackpot(2000, 1000);
    Engine::Driver::Seconds(5);
    // With min above max there is no range to count through, so the counter stays at min.
    EXPECT_EQ(Shown(), 2000);
}

}  // namespace
}  // namespace Slots
