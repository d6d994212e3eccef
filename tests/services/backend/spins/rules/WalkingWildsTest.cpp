/*
 * Replays a walking wild column as the client does, which moves the column one reel to the left
 * per spin and works out the number of spins by itself. BookWalks compares the starting window
 * with the reply and then books up to two lists, the bonus spins of a column that landed in the
 * paid spin and the free spins won by scatters. BookWalk plays each list with a part that sets the
 * columns before the spin is read further, and compares its own count and total with the reply's.
 */
#include <gmock/gmock.h>

#include "tests/services/backend/spins/Soundness.h"

namespace Services {
namespace {

using namespace Reading;

// This counts the wilds that landed. The shown window would not do, since BookWalk fills whole
// reels of it with wilds.
bool ShowsAColumn(const ReadSpin& spin) {
    const int last = spin.model.reels - 1;
    return std::ranges::count(spin.landed.at[last], spin.model.Symbol("WILD")) == spin.model.heights[last];
}

// The client moves the columns and counts the spins by itself, and plays as many entries as it has counted.
Coins BookWalk(ReadSpin& starter, const char* list, const char* payout, bool areFreeSpins) {
    const auto& result = starter["walkingWildResult"];
    if (!result.as_object().contains(list)) return 0;
    const auto& spins = List(result, list);
    const int last = starter.model.reels - 1;
    const int most = int(Number(*starter.model.Evaluation("WalkingWildBonusEvaluation"), "maxFreeSpins"));
    // With five reels, last is 4. Free spins begin with the column on the last reel and take 5
    // spins to bring it to the first. Bonus spins follow a spin that has already shown it there,
    // so 4 remain.
    int total = areFreeSpins ? last + 1 : last, played = 0;
    std::vector<int> columns{last};

    const auto walk = [&](ReadSpin& spin) {
        // The first free spin is the one case in which the column does not move.
        if (!areFreeSpins || played > 0)
            for (int& column : columns) --column;
        // A column that lands in the first free spin falls together with the one that starts
        // there, so it adds nothing. One that lands with played at 2 makes the total 2 + 1 + 4 =
        // 7, unless the record's maximum is lower.
        if (areFreeSpins && played > 0 && ShowsAColumn(spin)) {
            columns.push_back(last);
            total = std::min(most, played + 1 + last);
        }
        // A column that has left the window stays in the list with a negative number and is
        // skipped.
        for (const int column : columns)
            if (column >= 0) spin.FillReel(column, spin.model.Symbol("WILD"));
        spin.Expect(!spin.Has("walkingWildResult") && !spin.Has("freeSpinBonusResult"),
                    "a bonus within a walk");
    };
    // The negative order sets the columns before parts with a higher order look at the window. The
    // part holds references to the counters above, so the run must not outlive this call.
    const ReadRun run{.parts = {{.order = -1, .show = walk}}};
    Coins booked = 0;
    // The total is read anew on each pass, because a spin can raise it while it is booked. The
    // size of the list bounds the index if the two disagree.
    for (; played < std::min(total, int(spins.size())); ++played)
        booked += starter.reader.Book(spins[played], starter.bet, &run);
    starter.Expect(total == std::ssize(spins), "the client counts another number of spins");
    starter.Expect(booked == Number(result, payout), "a walk's total differs from its wins");
    return booked;
}

Coins BookWalks(ReadSpin& spin) {
    const bool walks =
        spin.Has("walkingWildResult") && spin["walkingWildResult"].as_object().contains("bonusSpins");
    // This is checked before the early return, so a full last reel without any result is noticed
    // too.
    spin.Expect(walks == ShowsAColumn(spin), "a last reel full of wilds walks, and no other");
    if (!spin.Has("walkingWildResult")) return 0;
    return BookWalk(spin, "bonusSpins", "bonusPayout", false) +
           BookWalk(spin, "freeSpins", "freeSpinPayout", true);
}
const AddPart readWalks({.member = "walkingWildResult",
                         .evaluation = "WalkingWildBonusEvaluation",
                         .book = BookWalks});

// Stop 0 shows a scatter on each of the first three reels, and a wild column on the last one.
Models WithWalks(int mostSpins) {
    const auto walked = SmallModel("FreeSpins", {"A K Q", "K Q A", "Q A K", "A K Q", "WILD WILD WILD A K Q"});
    const std::string id(walked.at("id").as_string()), scatters = "SCATTER A K Q K";
    return {SmallModel("Base", {scatters, scatters, scatters, "Q K A", "WILD WILD WILD A K Q"},
                       fmt::format(R"([{{"$type": "WalkingWildBonusEvaluation", "wildSymbolName": "WILD",
                                         "bonusMathModelName": "{0}", "freeSpinMathModelName": "{0}", "maxFreeSpins": {1},
                                         "freeSpinTriggerSymbolType": "scatter", "freeSpinTriggerSymbolCount": 3}}])",
                                   id, mostSpins)),
            walked};
}

TEST(WalkingWildsRule, TopsTheFreeSpinsUpForEachColumnButThatOfTheFirstSpin) {
    const struct {
        const char* columns;  // the free spins in which a column lands
        int most;
        std::size_t spins;
    } cases[] = {
        {"C----", 20, 5}, {"--C----", 20, 7}, {"-CC----", 20, 7}, {"----C----", 20, 9}, {"---CCC", 6, 6}};
    for (const auto& [columns, most, spins] : cases) {
        std::vector<std::vector<int>> stops;
        for (const char column : std::string_view(columns))
            stops.push_back({0, 0, 0, 0, column == 'C' ? 0 : 3});
        // The paid spin stops its last reel at 3, so it shows three scatters and no column. The
        // reply then has free spins alone.
        const auto result = ReplyTo(WithWalks(most), AtStops({0, 0, 0, 0, 3}, stops)).at("walkingWildResult");
        EXPECT_EQ(List(result, "freeSpins").size(), spins) << columns;
        EXPECT_FALSE(result.as_object().contains("bonusSpins"));
    }
}

TEST(WalkingWildsRule, WalksAColumnThatLandsInAPaidSpin) {
    // Stop 1 takes the scatters out of the first three reels, and the column on the last reel is
    // left to walk by itself.
    const auto alone = ReplyTo(WithWalks(20), AtStops({1, 1, 1, 0, 0})).at("walkingWildResult");
    EXPECT_EQ(List(alone, "bonusSpins").size(), 4u);
    EXPECT_FALSE(alone.as_object().contains("freeSpins"));
    ExpectShownIsPaid(WithWalks(8), 300);
    // A maximum of 4 is less than the 5 spins that the first column needs to cross the window.
    EXPECT_THAT(RefusalOf(WithWalks(4)), testing::HasSubstr("too few or too many"));
}

}  // namespace
}  // namespace Services
