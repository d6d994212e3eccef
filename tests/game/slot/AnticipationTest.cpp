/*
 * Checks how long reels keep spinning when a bonus is still possible, who hears about it and when
 * it counts as won. The fixture builds a machine with one anticipation rule, and its Spin starts
 * the reels, delivers a chosen result and reads the new spin time of each reel. Expectations are
 * therefore extra seconds per reel, first reel first. The last test needs no machine and reads the
 * times straight from a config.
 */
#include "game/reels/IReel.h"
#include "game/slot/SpinController.h"
#include "game/slot/anticipation/AnticipationManager.h"
#include "game/slot/paylines/PaylineManager.h"
#include "game/spin_service/model/Wins.h"
#include "tests/game/slot/SmallMachineTest.h"

using namespace Engine;

namespace Slots {
namespace {

class AnticipationTest : public SmallMachineTest {
protected:
    // Hides the base Build and adds the rule, whose last fields come from the caller. The manager
    // is fetched again each time because tests build several machines in a row.
    void Build(const std::string& anticipation) {
        SmallMachineTest::Build(
            R"("anticipationConfig": {"anticipationConfigData": [{"mathModelNames": "Test.Base",
                                   "symbolReelStripName": "S", "spinTime": 1, )" +
            anticipation + "}]}");
        manager = game->AnticipationManager();
    }

    // Returns how many seconds longer each reel spins.
    std::vector<int> Spin(const std::string& symbols) {
        // The result has to arrive while the reels turn, since it is what lengthens their times.
        // Half a second counts as the plain spin time, so a reel at 2.5 s yields 2.
        game->SpinController().SpinReels();
        Frames(5);
        game->ReceivedMessage(Result(symbols), 0, true);
        std::vector<int> longer;
        for (const IReel* reel : game->ReelManager()->Children())
            longer.push_back(int(std::lround(reel->CurrentSpinTime() - 0.5f)));
        return longer;
    }

    AnticipationManager* manager = nullptr;
};

// In these cases the wait starts after the reel that brings the count to the threshold, and grows
// by one second per reel that can still help. A win takes one more reel than the threshold: with
// 2, "11000" fails and "11010" wins.
TEST_F(AnticipationTest, ReelsSpinLongerOnceABonusIsWithinReach) {
    const struct {
        const char *reels, *symbols;
        int threshold;
        std::vector<int> longer;
        bool wins;
    } cases[] = {
        {"SSSSS", "11000", 2, {0, 0, 1, 2, 3}, false}, {"SSSSS", "11010", 2, {0, 0, 1, 2, 3}, true},
        {"SSSSS", "12000", 2, {0, 0, 1, 2, 3}, false},  // further symbols on the same reel don't count
        {"SSS-S", "11000", 2, {0, 0, 1, 1, 2}, false},  // the fourth reel waits for the third
        {"SS-SS", "11000", 2, {0, 0, 0, 1, 2}, false}, {"SSSSS", "10000", 2, {0, 0, 0, 0, 0}, false},
        {"SSSSS", "00001", 0, {0, 1, 2, 3, 4}, true},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.symbols);
        // Set before Build, so that the new machine gets these reels.
        reels = c.reels;
        Build("\"symbolThreshold\": " + std::to_string(c.threshold));
        EXPECT_EQ(Spin(c.symbols), c.longer);
        EXPECT_EQ(manager->ShouldBonusAward(), c.wins);
    }
}

// The wait stops growing once the run of neighbours breaks. In "11000" reel 2 gets one second and
// misses, so reels 3 and 4 keep that second without adding another.
TEST_F(AnticipationTest, OnLinesOnlyNeighboursFromTheFirstReelOnCount) {
    const struct {
        const char* symbols;
        std::vector<int> longer;
        bool wins;
    } cases[] = {
        {"11100", {0, 0, 1, 2, 2}, true},
        {"11000", {0, 0, 1, 1, 1}, false},
        {"1u100", {0, 0, 0, 0, 0}, false},  // the symbols are not on a common line
        {"uuu00", {0, 0, 1, 2, 2}, true},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.symbols);
        Build("\"symbolThreshold\": 2, \"usePaylineAnticipation\": true");
        auto lines = std::make_shared<SpinModel::PaylineEvaluation>();
        lines->Paylines = {{{0, 0, 0, 0, 0}, {1, 1, 1, 1, 1}}};
        // Goes to the payline manager of the machine just built, and before the spin whose result
        // is judged by these two lines.
        game->PaylineManager()->SetPaylineEvaluation(lines);
        EXPECT_EQ(Spin(c.symbols), c.longer);
        EXPECT_EQ(manager->ShouldBonusAward(), c.wins);
        EXPECT_EQ(manager->CanPlayBonusLandSoundForReel(2), c.wins);
        // An index beyond the five reels is answered with false.
        EXPECT_FALSE(manager->CanPlayBonusLandSoundForReel(9));
    }
}

// This machine has no effect over the reels; the anticipation works without it.
TEST_F(AnticipationTest, SuspenseGoesFromReelToReelUntilThePlayerStopsThem) {
    Build("\"symbolThreshold\": 2, \"spinSpeed\": 2");
    std::vector<int> anticipating;
    // Called once, before the first spin. The listeners stay for the second spin, which is why
    // only the list is cleared there.
    const auto listen = [&] {
        for (AnticipationController* controller : manager->Children())
            controller->ReelAnticipating.Add(controller, [&](const AnticipationState& state) {
                EXPECT_FALSE(state.IsAudioOverriden);
                anticipating.push_back(int(state.ReelIndex));
            });
    };
    listen();
    Spin("11000");
    Frames(60 * 6);
    EXPECT_EQ(anticipating, (std::vector{2, 3, 4}));
    EXPECT_EQ(game->CurrentState(), SlotGame::SlotStates::Idle);

    anticipating.clear();
    Spin("11000");
    Frames(60 * 1);
    manager->InterruptAnticipation();
    game->SpinController().StopReels();
    Frames(60 * 2);
    // Reel 2 may have begun its suspense within the first second, but reels 3 and 4 must not
    // follow after the interruption.
    EXPECT_LE(anticipating.size(), 1u);
    EXPECT_EQ(game->CurrentState(), SlotGame::SlotStates::Idle);
}

// The argument of GetSpinTime is how many waits have added up. A filled "scatterSpinTime" replaces
// "spinTime": 1, 0.5 and 0.5 sum to 1, 1.5 and 2, and further counts stay at 2. An empty list
// falls back to multiples of "spinTime".
TEST(AnticipationConfigTest, EachReelMayHaveATimeOfItsOwn) {
    const auto times = [](const std::string& fields) {
        Reading reading;
        const auto data = std::dynamic_pointer_cast<AnticipationConfigData>(
            reading.ReadAsset(boost::json::parse(fields), typeid(AnticipationConfigData)));
        std::vector<float> seconds;
        for (std::uint32_t count = 0; count < 5; ++count) seconds.push_back(data->GetSpinTime(count));
        return seconds;
    };
    using Times = std::vector<float>;
    EXPECT_EQ(times(R"({"spinTime": 0.75})"), (Times{0, 0.75, 1.5, 2.25, 3}));
    EXPECT_EQ(times(R"({"spinTime": 9, "scatterSpinTime": [1, 0.5, 0.5]})"), (Times{0, 1, 1.5, 2, 2}));
    EXPECT_EQ(times(R"({"spinTime": 0.5, "scatterSpinTime": []})"), (Times{0, 0.5, 1, 1.5, 2}));
}

}  // namespace
}  // namespace Slots
