/*
 * Plays a machine with wild reels covered by sails and a wheel that multiplies free spins. Tests
 * with free spins start a bonus and hook a watcher to its states, where sails, locks, pennant and
 * wheel are compared with the spin in play; after the bonus they check that the paid spin's
 * picture is back. The last tests work on the parts without a spin: the wheel's segments against
 * the model, a wheel with a flat curve, and the choice of wild reels for a line.
 */
#include <gmock/gmock.h>

#include "engine/ui/Label.h"
#include "game/audio/AudioManager.h"
#include "game/features/expanding_wilds/ExpandingWildsFeature.h"
#include "game/features/multipliers/FreeSpinsMultiplierWheel.h"
#include "game/free_spins/FreeSpinsRetriggerDialog.h"
#include "game/slot/FeatureFactory.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/Multipliers.h"
#include "tests/game/machines/TallWildsTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;

// The objects that may cover a wild reel; a reel counts as covered whichever of them does it.
const std::vector<std::string> kSails = {"Symbol_WILD_TALL", "Symbol_WILD_HELD", "Symbol_WILD_MEGA"};

class FullSailTest : public TallWildsTest {
protected:
    FullSailTest() { Enter("FullSail"); }
    static FreeSpinsMultiplierWheel* Wheel() {
        return Engine::TheWorld().FindComponent<FreeSpinsMultiplierWheel>(true);
    }

    // Returns the multiplier of the segment at the pointer.
    static int PointedAt() {
        // A prize is at the pointer when its own angle equals the turn of its parent. The
        // comparison is exact, so a wheel that stops between two segments, or just beside one,
        // gives 0.
        for (const auto* prize : Wheel()->Host().GetAllInChildren<FreeSpinsMultiplierWheelPrize>(true))
            if (prize->WheelPrizeAngleZ() == prize->Host().Parent()->place.turn)
                return prize->WheelPrizeMultiplier();
        return 0;
    }
    // Identifies the cloths by the address of their sprite. A multiset keeps two sails with the
    // same sprite apart, so the number of sails is compared as well as their looks.
    static std::multiset<const void*> Cloths() {
        std::multiset<const void*> cloths;
        for (const auto* cloth : OnShow("Cloth"))
            cloths.insert(cloth->Get<Engine::SpriteRenderer>()->Sprite().get());
        return cloths;
    }
    // A hidden pennant and an empty one both read as an empty text.
    static std::string Pennant() {
        const auto shown = OnShow("FreeSpinsMultiplier/MultiplierText");
        return shown.empty() ? "" : shown[0]->Get<Engine::Label>()->Text();
    }
};

TEST_F(FullSailTest, SailsAreSetOnceBeforeTheWinIsPaidAndLeaveWithTheNextSpin) {
    // The outcome, then the number of tall and of mega sails at rest. Mainsail comes twice
    // running: if the first stayed, the second spin would end with two.
    const std::tuple<const char*, std::size_t, std::size_t> spins[] = {
        {"Sail", 1, 0}, {"Mainsail", 0, 1}, {"Mainsail", 0, 1}, {"TwoSails", 2, 0}};
    for (const auto& [outcome, tall, mega] : spins) {
        SCOPED_TRACE(outcome);
        Start(outcome);
        // Coins and book also agree before a spin is under way, so the wait below could end at
        // once without these frames.
        Frames(10);
        WaitUntil([] { return TheGameState().w->GetCoins() == Backend().CoinsInBook(); }, "the win");
        ExpectWildReelsCovered(*Machine().CurrentSpinResult(), kSails);
        WaitUntilIdle();
        EXPECT_EQ(OnShow("Symbol_WILD_TALL").size(), tall);
        EXPECT_EQ(OnShow("Symbol_WILD_MEGA").size(), mega);
    }
    const auto cloths = Cloths();
    // The last outcome leaves two sails, and a set of two means that they do not share a sprite.
    EXPECT_EQ(std::set(cloths.begin(), cloths.end()).size(), 2u) << "each has a colour of its own";
    ExpectAllIsWell();
}

TEST_F(FullSailTest, HeldSailsStayUntilTheFreeSpinsEnd) {
    for (const char* outcome : {"HeldSail", "SailsAndFreeSpins"}) {
        FreeSpinBonus& bonus = StartFreeSpins(outcome);
        // Window and cloths are taken before the free spins play, to be compared when they are
        // over.
        const ReelWindow before = Machine().ReelManager()->GetVisibleReelWindow();
        const auto cloths = Cloths();
        auto& watcher = Machine().Host().AddChild("Watcher");
        bonus.StateChanged.Add(&watcher, [&](FreeSpinStates state) {
            if (state != FreeSpinStates::Evaluating) return;
            ExpectWildReelsCovered(*bonus.CurrentSpin(), kSails);
            for (const auto& reel : Machine().ReelManager()->Children())
                EXPECT_EQ(reel->IsLocked(), reel->IsSymbolVisible("WILD"));
        });
        WaitUntilIdle();
        Engine::TheWorld().DestroyNow(watcher);
        // No lock may outlast the bonus, or the reel would stand still in the next paid spin.
        EXPECT_EQ(Machine().ReelManager()->LockedReelsCount(), 0);
        EXPECT_EQ(Machine().ReelManager()->GetVisibleReelWindow(), before);
        ExpectWildReelsCovered(Result(), kSails);  // by the sails of the paid spin
        EXPECT_EQ(Cloths(), cloths);
    }
    ExpectAllIsWell();
}

TEST_F(FullSailTest, HelmAndPennantShowTheMultiplierOfTheSpinInPlay) {
    std::set<int> seen;
    for (const char* outcome : {"Helm", "HeldSail"}) {
        FreeSpinBonus& bonus = StartFreeSpins(outcome);
        auto& watcher = Machine().Host().AddChild("Watcher");
        bonus.StateChanged.Add(&watcher, [&](FreeSpinStates state) {
            if (state != FreeSpinStates::SpinningAfterResult && state != FreeSpinStates::Evaluating) return;
            const int multiplier = *bonus.CurrentSpin()->MultiplierResult->Multiplier;
            if (state == FreeSpinStates::SpinningAfterResult) {
                // The result is known by now, but the pennant must not give it away while the
                // reels still turn. For a multiplier of 1 nothing is checked here.
                if (multiplier > 1) EXPECT_EQ(Pennant(), "") << "before the helm has landed";
                return;
            }
            seen.insert(multiplier);
            EXPECT_EQ(Pennant(), multiplier > 1 ? "x" + std::to_string(multiplier) : "");
            // For 1 the pennant is empty and the wheel is not asked, so its last position does not
            // matter.
            if (multiplier > 1) EXPECT_EQ(PointedAt(), multiplier);
        });
        WaitUntilIdle();
        Engine::TheWorld().DestroyNow(watcher);
        EXPECT_FALSE(Wheel()->Host().IsActive());
    }
    // Four different values over both outcomes, with 1 among those that may count, so the checks
    // above have not met the same case again and again.
    EXPECT_GE(seen.size(), 4u);
    ExpectAllIsWell();

    View().LeaveView(true);
    WaitForScene("Lobby HUD");
    // The wheel must go with the machine's scene; even the search that otherwise finds it returns
    // null.
    EXPECT_FALSE(Wheel());
}

TEST_F(FullSailTest, MoreFreeSpinsTellOfTheHelm) {
    StartFreeSpins("Retrigger");
    WaitUntil([] { return Engine::TheWorld().FindComponent<FreeSpinsRetriggerDialog>() != nullptr; },
              "more free spins", 120);
    EXPECT_EQ(TextOf("FreeSpinsRetrigger/FreeSpinText"),
              "The winnings for each spin will be randomly multiplied up to 10x! Good Luck!");
    Frames(2);
    // The total after the slash already includes the added spins while the dialog is open.
    EXPECT_THAT(TextOf("SpinsLeft/Number"), testing::EndsWith("/15")) << "with those that were added";
    WaitUntilIdle();
    ExpectAllIsWell();
}

// Otherwise the helm would creak once more with each further bonus.
TEST_F(FullSailTest, TheHelmNoLongerHearsABonusThatHasEnded) {
    const auto creaks = [] {
        return AudioManager::Instance()->IsOneShotPlaying("helm_FullSail_creaks_event");
    };
    FreeSpinBonus& bonus = StartFreeSpins("Helm");
    WaitUntil(creaks, "the helm");
    WaitUntilIdle();
    AudioManager::Instance()->StopOneShots();
    // Raises the event of the finished bonus by hand. The sounds were stopped just before, so a
    // creak now could come only from a handler that is still attached.
    bonus.OnStateAssigned(FreeSpinStates::Spinning);
    EXPECT_FALSE(creaks());
}

TEST_F(FullSailTest, TheHelmHasASegmentForEachMultiplierOfTheModel) {
    // Starts with 1, so the wheel needs no segment for spins that are not multiplied. Sets also
    // let a value have several segments.
    std::set<int> drawn, painted{1};
    for (const auto& entry : *EvaluationOf<SpinModel::FreeSpinsEvaluation>()->CrazyMultipliers)
        drawn.insert(*entry->Multiplier);
    for (const auto* prize : Wheel()->Host().GetAllInChildren<FreeSpinsMultiplierWheelPrize>(true))
        painted.insert(prize->WheelPrizeMultiplier());
    EXPECT_EQ(painted, drawn);
}

TEST_F(FullSailTest, AWheelWhoseCurveComesToAHaltLandsAllTheSame) {
    Engine::Reading reading;
    // Both points of the curve are at 0, so it gives the wheel no speed to reach its prize with.
    // The configuration is read from JSON in the way of an asset and replaces the machine's own.
    const auto halting = std::dynamic_pointer_cast<FreeSpinsMultiplierWheelConfig>(reading.ReadAsset(
        boost::json::parse(
            R"({"wheelSpinTime": 0.1, "wheelSpinEndCurve": [[0, 0], [1, 0]], "wheelSpinWinMinTierValues": [2, 5, 10]})"),
        typeid(FreeSpinsMultiplierWheelConfig)));
    Wheel()->Initialize(halting, Machine());
    Wheel()->Host().SetActive(true);
    // The tiers begin at 2, 5 and 10: a multiplier of 4 is still in tier 0, and 5 is the first in
    // tier 1.
    EXPECT_EQ(Wheel()->GetMinWinTier(4), 0);
    EXPECT_EQ(Wheel()->GetMinWinTier(5), 1);
    bool hasLanded = false;
    Wheel()->SpinBonusWheel(10, [&] { hasLanded = true; });
    WaitUntil([&] { return hasLanded; }, "the wheel", 6);
    EXPECT_EQ(PointedAt(), 10);
}

TEST_F(FullSailTest, ALineNamesTheWildReelsThatItNeedsFromEitherSide) {
    auto& reels = *Machine().ReelManager();
    ReelWindow window = reels.GetReelWindow();
    for (auto& reel : window) std::ranges::fill(reel, "A");
    // The wilds stand in rows 3 and 1 of their reels while the line runs through row 1, so reel 1
    // has to be named although its wild is off the line.
    window[1] = {"K", "K", "K", "WILD", "K"};
    window[3] = {"K", "WILD", "K", "K", "K"};
    reels.ApplyReelWindow(window, {0, 0, 0, 0, 0});

    auto& feature = *Machine().FeatureFactory().GetFeature<ExpandingWildsFeature>();
    const auto reelsOf = [&](std::uint32_t count, bool fromTheLeft) {
        feature.Message = {};
        auto list = reels.Children();
        if (!fromTheLeft) std::ranges::reverse(list);
        // The second call finds the reels already in the message and must not add them again.
        for (int twice = 0; twice < 2; ++twice)
            feature.GetExpandingWildReels({1, 1, 1, 1, 1}, count, list, fromTheLeft);
        return feature.Message.ReelIndeces;
    };
    EXPECT_EQ(reelsOf(3, true), ExpandingWildsStubUtilities::BuildSingleReelExpandingWild().ReelIndeces);
    EXPECT_EQ(reelsOf(5, true), (std::vector{1, 3}));
    // Three places from the right are reels 4, 3 and 2, so only reel 3 is named; three from the
    // left are 0, 1 and 2, which gives reel 1.
    EXPECT_EQ(reelsOf(3, false), std::vector{3});
}

}  // namespace
}  // namespace Slots
