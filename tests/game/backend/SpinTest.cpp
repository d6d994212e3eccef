/*
 * Plays spins through the spin service against the test backend and checks that the machine gets
 * one answer and the player pays one bet. These tests go through the fixture's Spin, which sends a
 * request, runs a number of frames and returns the callbacks as words, while the envelope stays in
 * last. Faults must be set before that call. The final test stands apart and checks the JSON made
 * from forced outcomes.
 */
#include "game/backend/DebugSpinObject.h"
#include "game/backend/SlotsSpinServiceGamesparks.h"
#include "game/backend/SpinResultEnvelope.h"
#include "game/backend/events/GSMachineUtils.h"
#include "game/spin_service/RequestSpinMessage.h"
#include "game/spin_service/model/FlameBonus.h"
#include "game/spin_service/model/SpinResult.h"
#include "game/state/SlotsGlobals.h"
#include "tests/game/backend/BackendTest.h"

namespace Slots {
namespace {

using Services::Fault;

struct SpinTest : BackendTest {
    SpinTest() { LoadPlayer(); }

    // The outcome of a spin at the lowest bet.
    std::string Spin(int frames = 30) {
        // Both callbacks append a word, so a second answer or none at all shows in the returned
        // text and fails the comparison.
        std::string outcome;
        RequestSpinMessage message;
        message.MachineName = "HarbourLights";
        spins.Spin(
            message,
            [&](std::shared_ptr<SpinResultEnvelope> envelope) {
                outcome += "result ";
                last = envelope;
                // The word and the envelope are stored before this throw, so the outcome stays
                // "result " unless the service answers the error with a refusal as well.
                if (isClumsy) throw std::runtime_error("clumsy");
            },
            [&](std::exception_ptr error) { outcome += error ? "refusal " : "silence "; });
        Frames(frames);
        return outcome;
    }

    SlotsSpinServiceGamesparks spins;
    std::shared_ptr<SpinResultEnvelope> last;
    bool isClumsy = false;
};

TEST_F(SpinTest, TheBackendsAccountIsThePlayersState) {
    SlotsGlobals::RecordAnalyticsSessionBalance = true;
    const std::int64_t before = SlotsGSPlayerState::CurPlayerState->Coins;
    EXPECT_EQ(Spin(), "result ");
    EXPECT_EQ(SlotsGlobals::CurrentSessionStartingBalance, before);
    ASSERT_TRUE(last->SpinResult);
    EXPECT_EQ(last->Player, SlotsGSPlayerState::CurPlayerState);
    EXPECT_EQ(last->Player->Coins, backend.CoinsInBook());
    EXPECT_EQ(spins.ResponseEnvelope(), last);
}

// The first answers are lost. The player must still see one spin, and pay one bet.
TEST_F(SpinTest, ASpinThatIsSentAgainIsPlayedOnce) {
    GSMachineUtils::EnterMachine("HarbourLights", {});
    Frames(30);
    const std::int64_t before = backend.CoinsInBook(), bet = TheGameState().AllBetAmounts.at(0).betAmount;
    backend.SetFault("GetSpin", {Fault::kSilent});
    backend.SetFault("GetSpin", {Fault::kSilent});
    // 1500 frames instead of 30 leave time for both lost answers and the attempts that follow
    // them.
    EXPECT_EQ(Spin(60 * 25), "result ");
    ASSERT_FALSE(last->ExperienceInfo->levelUpInfo) << "which would bring coins as well";
    // With 1000 coins, a bet of 10 and a payout of 25, the book must hold 1015; a bet charged for
    // each attempt would leave less.
    EXPECT_EQ(backend.CoinsInBook(), before - bet + last->SpinResult->TotalPayout.value_or(0));
    EXPECT_EQ(SlotsGSPlayerState::CurPlayerState->Coins, backend.CoinsInBook());
}

TEST_F(SpinTest, OneAnswerWhateverGoesWrong) {
    backend.SetFault("GetSpin", {Fault::kRefuse});
    EXPECT_EQ(Spin(), "refusal ");
    backend.SetFault("GetSpin", {Fault::kBroken});
    EXPECT_EQ(Spin(), "refusal ");
    isClumsy = true;  // an error in the machine's own callback, after the spin was played
    EXPECT_EQ(Spin(), "result ");
}

TEST(DebugSpinObject, HoldsWhatADeveloperForcesAndNoMore) {
    RequestSpinMessage message;
    message.Stops = {3, 1, 4};
    EXPECT_EQ(DebugSpinObject(message).Json(), R"({"stops":[3,1,4]})");

    message.MathModelName = "";
    message.ReelSetName = "Night";
    // Zero is a real index, so it must appear in the JSON rather than count as unset.
    message.FreeSpinsWinIndex = 0;
    message.AdvancingWheelConfigurations = {{.SetSequenceIndex = true, .SequenceIndex = 2}};
    message.FlameBonusConfiguration = std::make_shared<SpinModel::FlameBonusConfiguration>(
        FromJson<SpinModel::FlameBonusConfiguration>(R"({"flameMarkPositions": [{"x": 1, "y": 2}]})"));
    // The text is compared whole, so the order of the keys counts as well. The marks are read with
    // small x and y but written with capitals.
    EXPECT_EQ(DebugSpinObject(message).Json(),
              R"({"stops":[3,1,4],"ReelSetName":"Night","zaviruFreeSpinSequenceIndex":0,)"
              R"("flameBonusConfiguration":{"flameMarkPositions":[{"X":1,"Y":2}]},)"
              R"("advancingWheelConfigurations":[{"sequenceIndex":2}]})");
}

}  // namespace
}  // namespace Slots
