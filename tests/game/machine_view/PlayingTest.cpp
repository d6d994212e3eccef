#include <cstdlib>
#include <random>

#include "game/lobby/MachineLoader.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/slot/SlotsEngine.h"
#include "game/state/GameState.h"
#include "tests/support/GameTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;
using Services::Fault;

// Sets the number of coins that new players get.
struct Purse {
    explicit Purse(std::int64_t coins) { LocalServices::FirstCoins = coins; }
    ~Purse() { LocalServices::FirstCoins.reset(); }
};

// Plays the shipped machines with the local backend.
class PlayingTest : Purse, public GameTest {
protected:
    explicit PlayingTest(std::int64_t coins = 100'000'000, int level = 1) : Purse(coins), GameTest(level) {}

    void Enter(const std::string& machine) {
        WaitForScene("Lobby HUD");
        WaitUntilIdle();
        Engine::TheScenes().Active().AddChild("Way").Add<Lobby::MachineLoader>().Load(machine);
        WaitForScene(machine);
        WaitUntilIdle();
    }
    static std::int64_t Coins() { return TheGameState().w->GetCoins(); }
    static std::int64_t Bet() { return SlotsEngineCurrentGameGetTotalbetAmount(); }
    static bool IsInMachine() { return GameViewUIController::Instance(); }

    static void PressIfPossible(const std::string& button) try {
        Press(button);
        // The button is disabled or covered, or the player was taken to another screen.
    } catch (const std::runtime_error&) {
    }

    void ExpectWalletIsAccount() const { ASSERT_EQ(Coins(), Backend().CoinsInBook()); }
};

// Plays each machine with a player who has just unlocked it.
class LongEveningTest : public PlayingTest, public testing::WithParamInterface<std::string> {
protected:
    LongEveningTest() : PlayingTest(100'000'000, OpeningLevel(GetParam())) {}

private:
    static int OpeningLevel(const std::string& name) {
        const auto offers =
            boost::json::parse(Engine::ReadFile("build/content/backend/machines.json").value());
        for (const auto& machine : offers.at("machines").as_array()) {
            if (machine.at("name").as_string() != name.c_str()) continue;
            const auto* level = machine.as_object().if_contains("opensAtLevel");
            return level ? level->to_number<int>() : 1;
        }
        throw std::runtime_error(name + " is offered nowhere");
    }
};

INSTANTIATE_TEST_SUITE_P(Machines, LongEveningTest, testing::ValuesIn(PlayableMachines()),
                         [](const auto& test) { return test.param; });

// Whatever the player does during a spin, and whatever happens to the replies: after each spin that was shown
// completely, the wallet equals the account. Set SPINS=5000 in the environment for a long run.
TEST_P(LongEveningTest, TheWalletHoldsWhatTheAccountDoes) {
    const std::string& machine = GetParam();
    const char* const wanted = std::getenv("SPINS");
    const int spins = wanted ? std::atoi(wanted) : 200;
    std::seed_seq seed(machine.begin(), machine.end());  // each machine gets its own sequence of events
    std::mt19937 random(seed);
    const auto oneIn = [&](unsigned cases) { return random() % cases == 0; };
    Enter(machine);
    for (int spin = 0; spin < spins; ++spin) {
        SCOPED_TRACE(spin);
        if (oneIn(4) && !SlotsEngineCurrentGameIsBettingMax()) Press("BetUp");
        if (oneIn(4) && !SlotsEngineCurrentGameIsBettingMin()) Press("BetDown");
        if (oneIn(12)) Backend().SetFault("GetSpin", {Fault::kLate, double(random() % 8)});
        if (oneIn(25)) Backend().SetFault("GetSpin", {Fault::kSilent});
        if (oneIn(60)) Backend().SetFault("GetSpin", {oneIn(2) ? Fault::kRefuse : Fault::kBroken});
        Press("SpinButton");
        if (oneIn(5)) {  // an impatient player
            Frames(int(random() % 150));
            PressIfPossible("SpinButton");
        }
        WaitUntilIdle();
        ExpectWalletIsAccount();
        if (HasFatalFailure()) return;
        if (oneIn(50) && IsInMachine()) Press("BackButton");
        if (!IsInMachine()) Enter(machine);
    }
    Press("BackButton");
}

// Only the backend knows whether it has taken the bet. So the player is told about the error, and then gets
// the balance of the account.
TEST_F(PlayingTest, AFailedSpinEndsWithTheAccountAsItIs) {
    for (const auto fault : {Fault::kRefuse, Fault::kBroken, Fault::kSilent}) {
        SCOPED_TRACE(fault);
        Enter("HarbourLights");
        Backend().SetFault("GetSpin", {fault});
        Press("SpinButton");
        WaitUntilIdle();
        if (fault != Fault::kSilent) WaitForScene("Lobby HUD");  // a lost reply is requested again
        ExpectWalletIsAccount();
        if (IsInMachine()) {
            Press("BackButton");
            WaitForScene("Lobby HUD");
        }
    }
}

TEST_F(PlayingTest, DevelopersCanLetSpinsFail) {
    for (const auto flag : {&DebugState::ForceFailedSpinRequest, &DebugState::UseLocalSpinServer}) {
        TheGameState().DebugState.*flag = true;
        Enter("HarbourLights");
        Press("SpinButton");
        WaitUntilIdle();
        TheGameState().DebugState.*flag = false;
        WaitForScene("Lobby HUD");
        ExpectWalletIsAccount();
    }
}

TEST_F(PlayingTest, TheBackKeyLeavesNoSoonerThanTheArrow) {
    Enter("HarbourLights");
    for (const std::string outcome : {"EpicWin", "FreeSpins"}) {
        SCOPED_TRACE(outcome);
        Backend().SetOutcome(outcome);
        Press("SpinButton");
        for (int time = 0; time < 8; ++time) {
            Seconds(1);
            PressKey("back");
            ASSERT_TRUE(IsInMachine()) << time;
        }
        WaitUntilIdle();
    }
    PressKey("back");
    WaitForScene("Lobby HUD");
}

// A link or a reload can take the player away during spins, wins, celebrations and free spins.
TEST_F(PlayingTest, WhoLeavesInTheMiddleLosesNothing) {
    for (const std::string outcome : {"Win", "BigWin", "EpicWin", "FreeSpins"})
        for (const int frames : {60, 150, 260, 420, 700, 1100}) {
            SCOPED_TRACE(outcome + " after " + std::to_string(frames));
            Enter("HarbourLights");
            Backend().SetOutcome(outcome);
            Press("SpinButton");
            Frames(frames);
            GameViewUIController::Instance()->LeaveView(true);
            WaitUntilIdle();
            ExpectWalletIsAccount();
        }
}

// For example, the player answers a call and then returns to the game.
TEST_F(PlayingTest, PausesInTheMiddleChangeNothing) {
    Enter("HarbourLights");
    for (const std::string outcome : {"Win", "BigWin", "FreeSpins"})
        for (const int frames : {1, 60, 150, 260, 420, 700, 1100}) {
            SCOPED_TRACE(outcome + " after " + std::to_string(frames));
            Backend().SetOutcome(outcome);
            Press("SpinButton");
            Frames(frames);
            Engine::TheApplication().Pause(30);
            WaitUntilIdle();
            EXPECT_TRUE(IsInMachine());
            ExpectWalletIsAccount();
        }
}

class PoorPlayerTest : public PlayingTest {
protected:
    PoorPlayerTest() : PlayingTest(250) {}
};

TEST_F(PoorPlayerTest, NobodyBetsMoreThanThereIs) {
    Enter("HarbourLights");
    while (Bet() <= Coins()) Press("BetUp");
    Press("SpinButton");
    EXPECT_EQ(Coins(), 250);
    WaitUntilIdle();  // also answers the prompt
    EXPECT_LE(Bet(), Coins()) << "a bet that can be paid";
    EXPECT_EQ(Backend().CoinsInBook(), 250);

    Backend().SetOutcome("Loss");
    Press("SpinButton");
    WaitUntilIdle();
    EXPECT_LT(Coins(), 250);
    ExpectWalletIsAccount();
}

// A long press starts auto-spin, and the next press ends it, even if it is long.
TEST_F(PlayingTest, AutoSpinGoesOnUntilItIsEnded) {
    Enter("HarbourLights");
    TheGameState().NumberOfSpins = 0;
    Engine::Driver::Hold("SpinButton", 1);
    EXPECT_TRUE(TheGameState().IsAutoSpinMode);
    WaitUntil(
        [&] {
            Backend().SetOutcome(TheGameState().NumberOfSpins % 2 ? "Win" : "Loss");
            return TheGameState().NumberOfSpins >= 5;
        },
        "five spins", 60);
    Engine::Driver::Hold("SpinButton", 1);
    EXPECT_FALSE(TheGameState().IsAutoSpinMode);
    WaitUntilIdle();
    ExpectWalletIsAccount();
    const auto after = TheGameState().NumberOfSpins;
    Seconds(8);
    EXPECT_EQ(TheGameState().NumberOfSpins, after);
}

}  // namespace
}  // namespace Slots
