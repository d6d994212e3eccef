/*
 * Checks the free spins bonus: its number of spins, its retriggers and its total. BookFreeSpins
 * reads the outer bonus and books its entries through the reader, which can come back here for an
 * entry that holds a retrigger. The outer call alone counts spins and money. A second part checks
 * replies that offer a choice instead of a bonus.
 */
#include <gmock/gmock.h>

#include "tests/services/backend/spins/Soundness.h"

namespace Services {
namespace {

using namespace Reading;

// The client's bonus plays the entries one after another, and doesn't check whether an entry is missing.
Coins BookFreeSpins(ReadSpin& spin) {
    const auto& bonus = spin["freeSpinBonusResult"];
    // Inside a run this result is a retrigger. It returns 0 because its spins are further entries
    // of the outer list and are booked there.
    if (spin.run) {
        spin.Expect(bonus.as_object().contains("retrigger"),
                    "a nested result without retrigger holds the bonus");
        spin.Expect(!spin.model.cascades || spin.linesWin > 0, "a retrigger needs a cascade");
        return 0;
    }
    spin.Expect(bonus.as_object().contains("multiplier"), "the begin dialog reads the multiplier");
    const ReadRun run = spin.reader.FreeSpinsOf(spin, Number(bonus, "multiplier"));
    const auto& spins = List(bonus, "spinResults");
    std::int64_t total = Number(bonus, "spinsAwarded");
    Coins booked = 0;
    // The total can grow while the loop runs, since each retrigger adds its spins to the end. The
    // second bound stops at the end of the list, so that a short list is reported below and not
    // read past its end.
    for (std::int64_t played = 0; played < total && played < std::ssize(spins); ++played) {
        booked += spin.reader.Book(spins[played], spin.bet, &run);
        if (const auto* retrigger = spins[played].as_object().if_contains("freeSpinBonusResult"))
            total += Number(*retrigger, "spinsAwarded");
    }
    // Together the two checks ask for equality. They are apart so that the message tells which
    // side is wrong.
    spin.Expect(total <= std::ssize(spins), "fewer results than free spins");
    spin.Expect(total >= std::ssize(spins), "more results than free spins");
    spin.Expect(Number(bonus, "totalPayout") == booked, "the free spins' total differs from their wins");
    return booked;
}
const AddPart readFreeSpins({.member = "freeSpinBonusResult", .book = BookFreeSpins});

const AddPart readOpenChoice({.member = "choice", .show = [](ReadSpin& spin) {
                                  // The player has not chosen yet, so the reply must not hold free
                                  // spins already.
                                  spin.Expect(!spin.run && !spin.Has("freeSpinBonusResult"),
                                              "a choice comes alone, on a paid spin");
                              }});

TEST(FreeSpinsRule, RetriggersUpToItsLimit) {
    // Each of the first three strips has three symbols for three rows, so a scatter shows at every
    // stop and every free spin triggers again.
    const Models models = WithFreeSpins(SmallModel(
        "FreeSpins", {"SCATTER A A", "SCATTER A A", "SCATTER A A", "A K", "K"},
        R"([{"$type": "FreeSpinsEvaluation", "mathModelIdToSpin": "Small.FreeSpins.1", "triggerSymbolType": "scatter",
             "freeSpinBonuses": [{"symbolCount": 3, "spinsAwarded": 7}]}])"));
    const auto spins =
        ReplyTo(models, AtStops({0, 0, 0, 0, 0})).at("freeSpinBonusResult").at("spinResults").as_array();
    ASSERT_EQ(std::ssize(spins), SpinRun::kMostSpins);
    // The bonus starts with 5 spins, and 27 retriggers of 7 bring it to 194. The next one may add
    // just 6, and after that a trigger adds nothing.
    EXPECT_EQ(spins[27].at("freeSpinBonusResult").at("spinsAwarded"), 6) << "what is left of 200";
    EXPECT_FALSE(spins[28].as_object().contains("freeSpinBonusResult"));
    EXPECT_EQ(ExpectPartsAddUp(SlotMachine(models), 2'000).error, 0);
}

TEST(FreeSpinsRule, ScattersPayInFreeSpinsBesideTheLines) {
    auto free = SmallModel("FreeSpins", {"SCATTER A A", "SCATTER A A", "SCATTER A A", "K", "K"},
                           R"([{"$type": "ScatterEvaluation", "symbolTypes": ["scatter"]}])");
    free["symbolDetails"].at("SCATTER").as_object()["symbolCountValues"] = {{"3", 40}};
    // The free spins have a multiplier of 2 from the bonus, and in the second case another of 3
    // from the spin. Both apply to scatters too, so a pay of 40 becomes 80 or 240.
    for (const auto& [members, multiplier] :
         {std::pair("{}", 2), {R"({"crazyMultipliers": [{"multiplier": 3}]})", 2 * 3}}) {
        Models models = WithFreeSpins(free, members);
        models[0]["evaluations"].at(1).at("freeSpinBonuses").at(0).as_object()["multiplier"] = 2;
        // The first stops land the trigger, and the second list sets those of the first free spin.
        const auto spin = ReplyTo(models, AtStops({0, 0, 0, 0, 0}, {{0, 0, 0, 0, 0}}))
                              .at("freeSpinBonusResult")
                              .at("spinResults")
                              .at(0);
        EXPECT_EQ(spin.at("scatterResults").at(0).at("compoundPayout"), multiplier * 40);
        EXPECT_FALSE(spin.at("paylineResults").as_array().empty());
        EXPECT_EQ(ExpectPartsAddUp(SlotMachine(models), 20'000).error, 0);
    }
}

}  // namespace
}  // namespace Services
