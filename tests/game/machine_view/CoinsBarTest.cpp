/*
 * Compares the number on the coins bar with the wallet while coins fly, count, get interrupted or
 * leave. A win enters the wallet at once, but the bar holds it back until a flight brings it, so
 * the bar may lag behind the wallet and has to catch up in the end. Win pays in this way, Shown
 * reads the number back, and Note and Heard record which listeners were called. Time passes only
 * through frames, so a check right after a call shows what the call does by itself.
 */
#include <gmock/gmock.h>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/core/text/Parse.h"
#include "game/machine_view/CoinsBarController.h"
#include "game/state/GameState.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/widgets/ParticleEarnAnimation.h"
#include "tests/support/GameFolders.h"
#include "tests/support/ScreenTest.h"

namespace Slots {
namespace {

using testing::ElementsAre;
using Coins = std::int64_t;

// The game's coins bar, and a wallet with 1,000 coins.
class CoinsBarTest : public Engine::ScreenTest {
protected:
    CoinsBarTest() {
        TheGameState().w = Wallet(1000, 0, 0, 0);
        _bar->SetCoinsText();
        Frames(1);
    }

    // A text that is no number gives -1, which no wallet in these tests holds.
    Coins Shown() const {
        const std::string& text = _bar->Host().Find("CoinsText")->Get<Engine::Label>()->Text();
        return Coins(ParseNumber<double>(text).value_or(-1));
    }
    // Pays coins in the same way as a machine.
    void Win(Coins coins) {
        // The wallet grows first, then the bar is told to hold the same amount back, then it shows
        // the difference: 1,300 - 300 leaves 1,000 until the coins fly.
        TheGameState().w->AddCoins(coins);
        _bar->AddToPreviousPayout(coins);
        _bar->SetCoinsText();
    }
    std::function<void()> Note(const std::string& name) {
        return [this, name] { _heard.push_back(name); };
    }
    // Empties the record, so each check sees just the calls since the one before.
    std::vector<std::string> Heard() { return std::exchange(_heard, {}); }
    // Counts 60 frames to the second, so 0.6 seconds are 36 frames.
    static void Seconds(float seconds) { Frames(int(seconds * 60)); }

    // The order of these members matters: the folders provide the content that the scene uses, and
    // the bar is looked up in the scene.
    const Engine::GameFolders _folders;
    Engine::SceneObject& _scene =
        Place(R"({"at": "fill", "children": {"Coins": {"use": "CoinsBar", "at": "top left"}, "Gift": {}}})");
    const Engine::Ref<CoinsBarController> _bar = _scene.Find("Coins")->Get<CoinsBarController>();

private:
    std::vector<std::string> _heard;
};

TEST_F(CoinsBarTest, AWinCountsUpWhenItsFirstCoinHasLanded) {
    EXPECT_EQ(Shown(), 1000);
    Win(300);
    EXPECT_EQ(Shown(), 1000);
    _bar->AnimateCoinsWithPayout(Note("paid"));
    Seconds(0.6);
    EXPECT_TRUE(_bar->AnimatingCoins());
    // The coins are still in the air after 0.6 seconds, so nothing may have been added yet.
    EXPECT_EQ(Shown(), 1000);

    Coins before = 1000, between = 0;
    for (int i = 0; i < 300; ++i) {
        Frames(1);
        EXPECT_GE(Shown(), before);
        before = Shown();
        // Counts the frames with an amount strictly between start and end. More than 20 of them
        // prove that the bar counts instead of jumping.
        between += before > 1000 && before < 1300;
    }
    EXPECT_GT(between, 20);
    EXPECT_EQ(Shown(), 1300);
    EXPECT_THAT(Heard(), ElementsAre("paid"));

    // Nothing is held back any more, so the listener is called within the call and no flight
    // starts.
    _bar->AnimateCoinsWithPayout(Note("nothing to pay"));
    EXPECT_THAT(Heard(), ElementsAre("nothing to pay"));
    EXPECT_FALSE(_bar->AnimatingCoins());
}

// A new level brings its coins while those of the win still fly.
TEST_F(CoinsBarTest, CoinsThatComeDuringAFlightWaitForTheirOwn) {
    Win(300);
    _bar->AnimateCoinsWithPayout();
    Seconds(0.6);
    Win(2000);
    // Keeps the highest number of all frames, as a brief jump to 3,300 would not show in a check
    // at the end.
    Coins most = 0;
    for (int i = 0; i < 300; ++i) {
        Frames(1);
        most = std::max(most, Shown());
    }
    EXPECT_EQ(most, 1300);
    _bar->AnimateCoins(8);
    Seconds(5);
    EXPECT_EQ(Shown(), 3300);
}

TEST_F(CoinsBarTest, LargerWinsLetMoreCoinsFly) {
    // No payout here gives more coins than it is worth, so 3 gives 3. The number reaches its
    // ceiling of 30 at 20 times the bet, and a bet of 0 gives the ceiling, too. The largest payout
    // does not fit into 32 bits.
    const struct {
        Coins payout, bet;
        int coins;
    } cases[] = {
        {1, 100, 1},  {3, 100, 3}, {100, 100, 6}, {1000, 100, 23}, {2000, 100, 30}, {90'000'000'000, 100, 30},
        {500, 0, 30},
    };
    for (const auto& [payout, bet, coins] : cases)
        EXPECT_EQ(_bar->NumberOfCoinsForPayout(payout, bet), coins) << payout << " for " << bet;
}

TEST_F(CoinsBarTest, EachFlightTellsItsOwnListener) {
    const auto listener = [this](const std::string& name) {
        return std::make_shared<CoinsBarControllerProtocol>(CoinsBarControllerProtocol{
            [=, this](const std::string& flight) { Note(name + " starts " + flight)(); },
            [=, this](const std::string& flight) { Note(name + " ends " + flight)(); }});
    };
    auto& particles = _bar->ParticleAnimateCoins();
    particles.SetStartRect(*_scene.Find("Gift"));
    const auto start = particles.StartRect;
    const float bending = particles.bendingValue;

    // Three flights overlap: the first reports to the listener of the bar, the second to its own,
    // and the third has none and must not fall back on another's.
    _bar->CoinsBarControllerProtocol = listener("lobby");
    _bar->AnimateCoins(8, false, "A");
    _bar->AnimateEarningCoinsFromExternal(&_bar->Host(), listener("gift"), 0, 1, 20.f, 3);
    _bar->AnimateEarningCoinsFromExternal(&_bar->Host(), nullptr, 0, 1, 30.f, 3);
    // Flights from elsewhere must not leave their settings behind: the start is unchanged right
    // after the calls, the bending once all flights have ended.
    EXPECT_EQ(particles.StartRect, start);
    Seconds(3);
    EXPECT_THAT(Heard(), testing::UnorderedElementsAre("lobby starts A", "gift starts ", "lobby ends A",
                                                       "gift ends "));
    EXPECT_EQ(particles.bendingValue, bending);
}

TEST_F(CoinsBarTest, OneThatIsSwitchedOffShowsTheWalletAndLetsOthersGoOn) {
    Win(300);
    _bar->AnimateCoinsWithPayout(Note("cut off"));
    Seconds(0.9);
    _bar->Host().SetActive(false);
    // Without a single frame: a bar that is switched off drops the count and shows the whole
    // wallet.
    EXPECT_EQ(Shown(), 1300);
    Frames(2);
    EXPECT_THAT(Heard(), ElementsAre("cut off"));

    Win(50);
    _bar->AnimateCoinsWithPayout(Note("off"));
    // While the bar is off, neither a flight nor a count can run. The wallet shows at once, and
    // the listener must still hear of its end, or whoever waits for it would be stuck.
    _bar->StartCoinCountingText(10, 1);
    EXPECT_EQ(Shown(), 1350);
    Frames(2);
    EXPECT_THAT(Heard(), ElementsAre("off"));
}

// Calls everything that a player or a machine can trigger while coins fly, in random order.
TEST_F(CoinsBarTest, WhateverHappensItEndsWithWhatIsInTheWallet) {
    auto& particles = _bar->ParticleAnimateCoins();
    const auto chance = [](int of) { return Engine::RandomInteger(0, of) == 0; };
    for (std::uint64_t seed = 1; seed <= 40; ++seed) {
        // The same seed gives the same course of events, and the failure messages name it. Another
        // random draw inside the loop changes what every seed does.
        Engine::SeedRandom(seed);
        int promised = 0, kept = 0;
        for (int step = 0; step < 120; ++step) {
            const Coins coins = Engine::RandomInteger(1, 3000);
            if (chance(4)) Win(coins), ++promised, _bar->AnimateCoinsWithPayout([&] { ++kept; });
            if (chance(6)) TheGameState().w->RemoveCoins(coins / 10), _bar->SetCoinsText();
            // Can also ask for no coins at all, for example when 140 coins are won.
            if (chance(9)) Win(coins), _bar->AnimateCoins(int(coins) % 70);
            if (chance(9)) Win(coins), _bar->AnimateEarningCoinsFromExternal(nullptr, nullptr, 0, 10);
            // The duration becomes -1, 0 or 1, so counts without any time are tried as well.
            if (chance(9))
                TheGameState().w->AddCoins(coins), _bar->StartCoinCountingText(coins, float(coins % 3) - 1);
            if (chance(12)) particles.StopAnimating();
            if (chance(12)) particles.AnimateParticles(5, {});  // particles of another owner
            if (chance(12)) _bar->FinishCoinCounting();
            if (chance(9)) _bar->SetOverlayMode(chance(2));
            if (chance(15)) _bar->Host().SetActive(chance(2));
            if (chance(15)) particles.Host().SetActive(chance(2));
            // Some frames take no time at all, as in a paused game.
            Frames(Engine::RandomInteger(0, 20), chance(5) ? 0 : 1 / 60.f);
            EXPECT_GE(Shown(), 0);
            // The bar may show less than the wallet but never more, since that would promise coins
            // the player does not have.
            EXPECT_LE(Shown(), TheGameState().w->GetCoins()) << seed;
        }
        // The bar may have been left off, so it is switched on before the last wait. The particles
        // may stay off; the bar has to finish nevertheless.
        _bar->Host().SetActive(true);
        Seconds(8);
        EXPECT_EQ(Shown(), TheGameState().w->GetCoins()) << seed;
        // Each listener must have been called by now, and none twice. They hold a reference to
        // kept, which ends with this round.
        EXPECT_EQ(kept, promised) << seed;
        EXPECT_FALSE(_bar->AnimatingCoins()) << seed;
    }
    EXPECT_EQ(Engine::LoggedProblems(), std::vector<std::string>());
}

TEST_F(CoinsBarTest, ItsCoinsLeaveWithItsSceneAlsoFromAboveTheDialogs) {
    Engine::SceneObject& views = *OverlayManager::Instance()->Views();
    const Engine::Ref<Engine::SceneObject> flights = _bar->Host().Find("Flights");
    // Lifts the flying coins out of the bar into the views of the overlay, above the dialogs.
    // There they are no longer below the scene, so destroying the scene does not reach them by
    // itself and the bar has to take them along.
    _bar->SetOverlayMode(true);
    EXPECT_EQ(flights->Parent(), &views);
    _bar->SetOverlayMode(false);
    EXPECT_EQ(flights->Parent(), &_bar->Host());

    _bar->SetOverlayMode(true);
    Engine::Destroy(&_scene);
    Frames(2);
    EXPECT_FALSE(flights);
}

}  // namespace
}  // namespace Slots
