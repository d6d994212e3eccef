/*
 * Checks three bonuses in which the player picks: a board that ends at a 0, three pots out of
 * eight, and a choice among awards of free spins. For each, a reader part works out from the shown
 * symbols whether the bonus is due, demands that the reply has it just then, and compares the
 * amounts shown. The first two book their win here, while the third only checks the award. The
 * model builders below put one such record at a time into the same small game.
 */
#include <gmock/gmock.h>

#include "tests/services/backend/spins/Soundness.h"

namespace Services {
namespace {

using namespace Reading;
using testing::HasSubstr;

// Compares the type and not the name, on the cells as shown after replacements.
bool IsPickTrigger(const ReadSpin& spin, const json::value& type, int reel, int row) {
    return spin.shown.at[reel][row]->type == type.as_string();
}

int CountPickTriggers(const ReadSpin& spin, const json::value& type) {
    int count = 0;
    for (int reel = 0; reel < spin.model.reels; ++reel)
        for (int row = 0; row < spin.model.heights[reel]; ++row)
            count += IsPickTrigger(spin, type, reel, row);
    return count;
}

// The board shows one value after another until a value is 0.
Coins BookPickem(ReadSpin& spin) {
    const auto& record = *spin.model.Evaluation("PickemEvaluation");
    const bool isWon =
        CountPickTriggers(spin, record.at("triggerSymbolType")) >= Number(record, "triggerCount");
    spin.Expect(isWon == spin.Has("pickemResult"), "the pick'em does not follow its symbols");
    if (!spin.Has("pickemResult")) return 0;

    const auto& result = spin["pickemResult"];
    const auto& payouts = List(result, "payouts");
    // The first 0 ends the board; values behind it are on show but not won. Payouts of 7, 90, 10,
    // 0, 3, 0 would book 107.
    const auto end = std::ranges::find(payouts, json::value(0));
    // A 0 in first place would mean a bonus that pays nothing.
    spin.Expect(end != payouts.end() && end != payouts.begin(), "a board without a prize, or without an end");
    // The one more is for the first pick, which comes from a pool of its own.
    spin.Expect(payouts.size() == List(record.at("prizePools").at(0), "values").size() + 1,
                "not one value for each place");
    Coins opened = 0;
    for (auto payout = payouts.begin(); payout != end; ++payout) opened += payout->as_int64();
    spin.Expect(Number(result, "totalPayout") == opened && Number(result, "compoundPayout") == opened,
                "the outro differs from what was opened");
    return opened;
}
const AddPart readPickem({.member = "pickemResult", .evaluation = "PickemEvaluation", .book = BookPickem});

Coins BookThreeOfEight(ReadSpin& spin) {
    const auto& record = *spin.model.Evaluation("PaylineToWeightedPayoutEvaluation");
    // Scatters anywhere are not enough: one line needs them on its first reels, from the left and
    // without a gap.
    const bool isWon = std::ranges::any_of(spin.model.lines, [&](const Line& line) {
        for (int reel = 0; reel < Number(record, "requiredSymbolCount"); ++reel)
            if (!IsPickTrigger(spin, record.at("triggerSymbolType"), reel, line.rows[reel])) return false;
        return true;
    });
    spin.Expect(isWon == spin.Has("paylineToWeightedPayoutResult"), "the picks do not follow their line");
    if (!spin.Has("paylineToWeightedPayoutResult")) return 0;

    const auto& result = spin["paylineToWeightedPayoutResult"];
    const auto& payouts = List(result, "payouts");
    // The three amounts booked below and these five make up the eight pots.
    spin.Expect(List(result, "nonPayingAmounts").size() == 5, "a pot that was left shows nothing");
    return payouts.at(0).as_int64() + payouts.at(1).as_int64() + payouts.at(2).as_int64();
}
const AddPart readThreeOfEight({.member = "paylineToWeightedPayoutResult",
                                .evaluation = "PaylineToWeightedPayoutEvaluation",
                                .book = BookThreeOfEight});

// The dialog shows the model's entry, and the bonus plays what the result says, so both have to agree.
void CheckPickedFreeSpins(ReadSpin& spin) {
    const auto& record = *spin.model.Evaluation("FreeSpinPickEvaluation");
    const bool isWon = CountPickTriggers(spin, record.at("symbolType")) >= Number(record, "triggerCount");
    spin.Expect(isWon == spin.Has("freeSpinBonusResult"), "the pick does not follow its symbols");
    if (!spin.Has("freeSpinBonusResult")) return;
    const auto& result = spin["freeSpinBonusResult"];
    // The index leads to the entry in the model, and the use of at makes an index past the list
    // throw instead of reading beyond it.
    const auto& shown = record.at("freeSpinPickBonuses").at(result.at("bonusIndex").as_int64());
    for (const char* member : {"spinsAwarded", "multiplier"})
        spin.Expect(Number(shown, member) == Number(result, member), "the choice shows another award");
}
const AddPart readFreeSpinPick({.evaluation = "FreeSpinPickEvaluation", .show = CheckPickedFreeSpins});

// Each of the first three strips has one scatter among five symbols, seen at three of the five
// stops. All three show one in 27 of 125 spins, so the bonuses come often enough for short runs.
Models WithPicks(const std::string& record) {
    return {SmallModel("Base", {"SCATTER A A K Q", "SCATTER K K A Q", "SCATTER Q Q A K", "A K Q", "A K Q"},
                       "[" + record + "]"),
            SmallModel("FreeSpins", {"A A A K K K", "A A A Q Q Q", "A", "K", "K"})};
}

// `first` is the value of the first pick, and `pools` is a JSON array of the boards that may
// follow.
Models PickemWith(const std::string& pools, int first = 7) {
    return WithPicks(R"({"$type": "PickemEvaluation", "triggerSymbolType": "scatter", "triggerCount": 3,
        "firstPickPool": [{"basePayout": )" +
                     std::to_string(first) + R"(}], "prizePools": )" + pools + "}");
}

Models ThreeOfEightWith(int picks) {
    return WithPicks(
        R"({"$type": "PaylineToWeightedPayoutEvaluation", "triggerSymbolType": "scatter",
        "requiredSymbolCount": 3, "numberOfNonPayingAmounts": 5, "numberOfPayoutTableLookups": )" +
        std::to_string(picks) +
        R"(, "weightedPayoutTable": [{"weight": 3, "payout": 5}, {"weight": 1, "payout": 40}]})");
}

// `lastAward` is the third choice and brings its own leading comma; left empty, it leaves two
// choices. `members` goes behind the list, into the record itself.
Models FreeSpinPickWith(const std::string& lastAward, const std::string& members = "") {
    return WithPicks(R"({"$type": "FreeSpinPickEvaluation", "symbolType": "scatter", "triggerCount": 3,
        "mathModelIdToSpin": "Small.FreeSpins.1", "freeSpinPickBonuses": [
            {"weight": 5, "spinsAwarded": 2, "multiplier": 1}, {"weight": 2, "spinsAwarded": 5, "multiplier": 1})" +
                     lastAward + "]" + members + "}");
}
// This multiplier belongs to the whole record, so it goes only with choices that all have the same
// multiplier.
const std::string kPickSteps = R"(, "steppingMultiplier": {"startAt": 1, "stepBy": 2, "maximum": 6})";

TEST(PickRules, PayWhatTheyShowAndAreWorthWhatTheyTell) {
    // The second board has a 0 in front, right behind the first pick, so boards that end at once
    // are covered too.
    for (const Models& models :
         {PickemWith(R"([{"weight": 2, "values": [90, 10, 0, 3, 0]}, {"values": [0, 1, 2, 3, 500]}])"),
          ThreeOfEightWith(3), FreeSpinPickWith(R"(, {"spinsAwarded": 3, "multiplier": 4})"),
          FreeSpinPickWith(R"(, {"spinsAwarded": 7, "multiplier": 1})", kPickSteps)}) {
        ExpectShownIsPaid(models, 500);
        EXPECT_EQ(ExpectPartsAddUp(SlotMachine(models), 30'000).error, 0);
    }
}

TEST(PickRules, RefuseWhatTheClientCouldNotPresent) {
    // A board without a 0 would not end, and a first pick of 0 would end it before a prize. Boards
    // of unequal length cannot share one layout, and BookPickem takes the number of places from
    // the first of them.
    const std::pair<Models, const char*> cases[] = {
        {PickemWith(R"([{"values": [1, 2]}])"), "needs a 0"},
        {PickemWith(R"([{"values": [1, 0]}])", 0), "first pick"},
        {PickemWith(R"([{"values": [1, 0]}, {"values": [0]}])"), "one board"},
        {ThreeOfEightWith(4), "three of eight"},
        {FreeSpinPickWith(""), "three choices"},
        {FreeSpinPickWith(R"(, {"spinsAwarded": 3, "multiplier": 4})", kPickSteps), "one multiplier"}};
    for (const auto& [models, reason] : cases) EXPECT_THAT(RefusalOf(models), HasSubstr(reason));

    // The prizes grow with the bet, so a limit on their sum becomes a limit on the bet: the
    // machine takes 5,000 and turns down 10,000.
    const SlotMachine rich(PickemWith(R"([{"values": [1000000, 1000000, 0]}])"));
    EXPECT_TRUE(rich.Takes(5'000));
    EXPECT_FALSE(rich.Takes(10'000)) << "the sum of its prizes passes 31 bits";
}

}  // namespace
}  // namespace Services
