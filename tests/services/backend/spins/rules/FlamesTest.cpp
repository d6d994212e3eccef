/*
 * Checks the flame bonus, where marks on the window can start a game that lights and melts cells
 * round by round. BookFlames replays the reply's lists in the client's order, counts the flames on
 * each cell and adds up the payouts of the cells that melted. The tests force the marks for one
 * exact game, then try random ones.
 */
#include <gmock/gmock.h>

#include "tests/services/backend/spins/Soundness.h"

namespace Services {
namespace {

using namespace Reading;

// The client counts the flames on each cell, from all lists together.
Coins BookFlames(ReadSpin& spin) {
    const auto& record = *spin.model.Evaluation("FlameBonusEvaluation");
    const auto& result = spin["flameBonusResult"];
    const bool hasGame = result.as_object().contains("bonusIterations");
    spin.Expect(hasGame == (std::ssize(List(result, "flameMarkPositions")) >=
                            Number(record, "flameMarkTriggerCount")),
                "enough marks start the game, and nothing else");

    // The count is the state of a cell: 0 is ice, 1 burns and 2 has melted. Each list must find
    // its cells in the state given by before, so a cell listed twice in one list also fails.
    std::map<std::pair<Coins, Coins>, int> flames;
    const auto light = [&](const json::array& cells, int before) {
        for (const auto& cell : cells)
            spin.Expect(flames[{Number(cell, "x"), Number(cell, "y")}]++ == before,
                        "a flame on the wrong ice");
    };
    light(List(result, "flameMarkPositions"), 0);
    for (const auto& round : List(result, "bonusIterations")) {
        // The melting cells come before the new flames. In the other order a cell lit in this
        // round could pass as melted in the same round.
        light(List(round, "meltPositions"), 1);
        light(List(round, "flamePositions"), 0);
    }
    Coins booked = 0;
    // A cell that still burns at the end has count 1 and pays nothing. This also covers marks that
    // were too few to start the game.
    for (const auto& [cell, count] : flames)
        if (count == 2)
            booked += result.at("reelWindowPayoutsFinal").at(cell.first).at(cell.second).as_int64();
    spin.Expect(Number(result, "totalPayout") == booked, "the melted cells show another total");
    return booked;
}
const AddPart readFlames({.member = "flameBonusResult", .book = BookFlames});

Models SmallFlames(int flamesOfTen) {
    return {SmallModel("Base", std::vector<std::string>(5, "A K Q Q"),
                       R"([{"$type": "FlameBonusEvaluation", "flameMarkChance": {"chance": 1, "outOf": 10},
        "flameMarkTriggerCount": 2, "flameBonusSpins": 6, "weightedFixedPay": [{"value": 5}, {"value": 50}],
        "flameChance": {"outOf": 10, "chance": )" +
                           std::to_string(flamesOfTen) + "}}]")};
}

TEST(FlamesRule, EndsWhenAllHasMeltedAndKnowsItsWorth) {
    GivenSpin given;
    given.forced["flameBonusConfiguration"] =
        json::parse(R"({"flameMarkPositions": [{"X": 0, "Y": 1}, {"X": 4, "Y": 2}]})");
    const auto game = ReplyTo(SmallFlames(10), given).at("flameBonusResult");
    // With a flame chance of 10 in 10 the first round melts both marks and lights the other 13 of
    // the 15 cells. The second round melts those, so the game ends after two of its six spins.
    ASSERT_EQ(List(game, "bonusIterations").size(), 2u);
    EXPECT_EQ(game.at("bonusIterations").at(0).at("meltPositions"),
              json::parse(R"([{"x": 0, "y": 1}, {"x": 4, "y": 2}])"));

    // The window has rows 0 to 2, so a mark in row 3 must be refused.
    given.forced["flameBonusConfiguration"].at("flameMarkPositions").at(1).at("Y") = 3;
    EXPECT_THROW(ReplyTo(SmallFlames(10), given), std::exception);

    // At 2 in 10 a game can also run out of spins while cells are still frozen.
    ExpectShownIsPaid(SmallFlames(2), 300);
    EXPECT_EQ(ExpectPartsAddUp(SlotMachine(SmallFlames(2)), 20'000).error, 0);
}

}  // namespace
}  // namespace Services
