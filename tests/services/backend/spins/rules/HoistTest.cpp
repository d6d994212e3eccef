/*
 * Follows a ride between floors as the client would show it, and checks that the reply agrees in
 * floors, multipliers and wins. ShowCages reads the wilds of one spin and sets its multiplier;
 * BookRide starts from a ground spin with an arrow up and books the ride's spins one by one
 * through the reader. The tests build a ground and two floors, then look at the outcomes seen, the
 * length of a ride and the models that are refused.
 */
#include <gmock/gmock.h>

#include "services/backend/spins/SpinReply.h"
#include "tests/services/backend/spins/Soundness.h"

namespace Services {
namespace {

using namespace Reading;

// False both without a result and for a result whose arrow is not up. Callers that need to tell
// these two apart look for the member themselves.
bool HoistGoesUp(const json::value& reply) {
    const auto* result = reply.as_object().if_contains("dozuzozuvResult");
    return result && result->at("arrowUp").as_bool();
}

// A cage shows the multiplier of its floor, which the reel set tells, unless it has an arrow.
void ShowCages(ReadSpin& spin) {
    bool hasCage = false;
    for (int reel = 0; reel < spin.model.reels; ++reel)
        for (int row = 0; row < spin.model.heights[reel]; ++row) {
            if (!spin.shown.at[reel][row]->isWild) continue;
            // One wild anywhere on the reel makes the whole reel a cage.
            spin.FillReel(reel, spin.shown.at[reel][row]);
            hasCage = true;
        }
    spin.Expect(hasCage == spin.Has("dozuzozuvResult"), "the ride moves otherwise than the cages say");
    // The ground is not among the floors, so no entry matches there and the multiplier is left
    // alone.
    for (const auto& floor : List(*spin.model.Evaluation("DozuzozuvEvaluation"), "floors"))
        if (floor.at("reelSetName") == spin["reelSetName"] && !HoistGoesUp(spin.reply))
            spin.wildMultiplier = int(Number(floor, "wildMultiplier"));
}
const AddPart readCages({.evaluation = "DozuzozuvEvaluation", .order = 2, .show = ShowCages});

// The client moves the hoist by itself, and ends the ride when it reaches the ground.
Coins BookRide(ReadSpin& spin) {
    const auto& floors = List(*spin.model.Evaluation("DozuzozuvEvaluation"), "floors");
    const auto isOn = [&](const json::value& floor) {
        return floor.at("reelSetName") == spin["reelSetName"];
    };
    // The spins of a ride may have arrows of their own and come through here again by way of Book.
    // They are on a floor, so they give 0, and the spin on the ground books the whole ride once.
    if (!HoistGoesUp(spin.reply) || std::ranges::any_of(floors, isOn)) return 0;
    spin.Expect(!spin.Has("scatterResults") && !spin.Has("freeSpinBonusResult"),
                "a ride beside scatters is lost");

    const ReadRun ride;
    Coins booked = 0;
    // Floors count from 1, and 0 is the ground. An arrow on the ground has already lifted the
    // hoist to the first floor when the ride's first spin is shown.
    int floor = 1;
    for (const auto& next : List(spin["dozuzozuvResult"], "dozuzozuvBonusSpins")) {
        spin.Expect(floor >= 1 && floor <= std::ssize(floors) &&
                        next.at("reelSetName") == floors[floor - 1].at("reelSetName"),
                    "a spin of the ride is shown on another floor");
        booked += spin.reader.Book(next, spin.bet, &ride);
        // No cage sinks one floor, a cage without an arrow stays, and an arrow adds 1, the bool
        // taken as a number. So First with an arrow, Top without a cage, First without a cage goes
        // 1, 2, 1, 0 and lands.
        floor += !next.as_object().contains("dozuzozuvResult") ? -1 : HoistGoesUp(next);
    }
    spin.Expect(floor == 0, "the ride ends in the air");
    spin.Expect(Number(spin["dozuzozuvResult"], "totalPayout") == booked,
                "the ride's total differs from its wins");
    return booked;
}
const AddPart readRide({.member = "dozuzozuvResult", .book = BookRide});

// All floors have the strips of the ground, except `upstairs` on the second reel.
Models WithHoist(int arrowsOfTen, const char* upstairs, int topArrows = 0) {
    const auto odds = [](int chance) { return json::value{{"chance", chance}, {"outOf", 10}}; };
    const auto floor = [&](const char* name, int multiplier, int arrows) {
        return json::value{
            {"reelSetName", name}, {"wildMultiplier", multiplier}, {"arrowChancePerWildStack", odds(arrows)}};
    };
    auto model = SmallModel("Base", {"A", "WILD WILD WILD K K K K", "A", "K K K K SCATTER", "Q"});
    model["evaluations"].as_array().push_back(
        {{"$type", "DozuzozuvEvaluation"},
         {"arrowChancePerWildStack", odds(arrowsOfTen)},
         {"floors", {floor("First", 2, arrowsOfTen), floor("Top", 5, topArrows)}}});
    for (const char* name : {"First", "Top"}) {
        // The set is copied out, because the model it comes from is a temporary that is gone after
        // this line.
        auto set = SmallModel("Base", {"A", upstairs, "A", "K", "Q"})["reelSets"].at(0).as_object();
        // The name has to be that of an entry in `floors`, since floors and reel sets are matched
        // by name.
        set["name"] = name;
        set["weight"] = 0;
        model["reelSets"].as_array().push_back(set);
    }
    return {model};
}

TEST(HoistRule, RidesUpAndDownAndMultipliesOnlyWithoutAnArrow) {
    const Models models = WithHoist(4, "WILD WILD WILD K K K K K K K");
    const SlotMachine machine(models);
    Chance chance(3);
    SpinResult spin;
    std::set<std::tuple<std::string, bool, std::int64_t>> seen;
    for (int number = 0; number < 400; ++number) {
        machine.Spin(5, chance, spin);
        for (const SpinRun& ride : spin.runs)
            for (const json::value& each : SpinsReply(ride))
                seen.emplace(each.at("reelSetName").as_string(), HoistGoesUp(each),
                             Number(each, "totalPayout"));
    }
    // A WILD A pays 50 at this bet: doubled on First, five times as much on Top, and plain when an
    // arrow takes the multiplier's place. Top never has an arrow, as its chance is 0 here.
    EXPECT_EQ(seen, (decltype(seen){{"First", false, 0},
                                    {"First", false, 100},
                                    {"First", true, 50},
                                    {"Top", false, 0},
                                    {"Top", false, 250}}));
    ExpectShownIsPaid(models, 2000);
    ExpectPartsAddUp(machine, 5000);
}

TEST(HoistRule, EndsARideThatWouldGoOnAndOn) {
    std::string nearlyAlways;
    // The strip has 8002 stops, and with the two last Ks just one of them shows K K K. All others
    // show a wild, so a ride that gets to Top would hardly ever come down by chance.
    for (int stack = 0; stack < 2000; ++stack) nearlyAlways += "WILD WILD WILD K ";
    const auto reply = ReplyTo(WithHoist(10, (nearlyAlways + "K K").c_str()), AtStops({0, 0, 0, 0, 0}));
    EXPECT_EQ(List(reply.at("dozuzozuvResult"), "dozuzozuvBonusSpins").size(), 51u) << "two floors to sink";
}

TEST(HoistRule, RefusesWhatTheClientCouldNotRide) {
    // These are an arrow that would lead above Top, a strip that shows a wild at each stop and so
    // never sinks, and a stack of one wild.
    EXPECT_THAT(RefusalOf(WithHoist(1, "WILD WILD WILD K K K", 1)), testing::HasSubstr("top floor"));
    EXPECT_THAT(RefusalOf(WithHoist(1, "WILD WILD WILD K")), testing::HasSubstr("never end"));
    EXPECT_THAT(RefusalOf(WithHoist(1, "WILD K K K")), testing::HasSubstr("not as high"));
}

}  // namespace
}  // namespace Services
