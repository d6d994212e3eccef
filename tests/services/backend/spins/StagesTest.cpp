/*
 * Registers rules of its own through RuleFor and names them in the JSON of small models, so that a
 * machine plays them like any other rule. Between them they step in at triggering, bonus play, the
 * stops of a nested run, an open choice and the clearing of a cascade. The tests compare the play
 * with pays worked out by hand, or let measuring find a wrong worth.
 */
#include <gmock/gmock.h>

#include "services/backend/spins/measure/Parts.h"
#include "services/backend/spins/rules/FreeSpins.h"
#include "services/backend/spins/rules/SymbolBonus.h"
#include "tests/services/backend/spins/Soundness.h"

// Tests the stages of a spin with rules that no machine of the game has.
namespace Services {
namespace {

// Three scatters win a prize. This rule can report a wrong expected value, and shows the jackpots.
class PrizeForTests : public SymbolBonus {
public:
    explicit PrizeForTests(const RuleSetup& setup)
        : SymbolBonus(setup, "scatter", 3),
          _prizes(WeightedNumbers(setup["prizes"])),
          _told(setup.Number("told")) {}

    void PlayBonus(SpinResult& spin, int, Play& play) const override {
        // The index is drawn under a name, by which a debug spin can force it. The prize is
        // multiplied by the whole bet, not by the coins on a line.
        spin.Pay(_prizes[play.DrawIndex(_prizes, "prizeIndex")] * spin.bet);
    }
    std::optional<double> Worth(int) const override { return _told; }
    bool ShowsJackpots() const override { return true; }
    double HighestPrize() const override { return std::ranges::max(_prizes.Values()); }

private:
    Weighted<int> _prizes;
    int _told;
};
const RuleFor<PrizeForTests> prizeForTests("PrizeForTests");

// Three rows show the scatter at 3 of 9, 3 of 6 and 3 of 6 stops, so the bonus comes in one of 12
// spins on average. The prizes 10 and 30 have a mean of 20, so only a `told` of 20 is right. The
// other symbols differ from reel to reel and win no line.
SlotMachine WithPrize(int told) {
    return SlotMachine({SmallModel(
        "Base", {"SCATTER A A A A A A A A", "SCATTER K K K K K", "SCATTER Q Q Q Q Q"},
        fmt::format(
            R"([{{"$type": "PrizeForTests", "told": {}, "prizes": [{{"value": 10}}, {{"value": 30}}]}}])",
            told))});
}

TEST(Stages, LetADebugSpinForceADrawAndAJackpotItsBonus) {
    const SlotMachine machine = WithPrize(20);
    Chance chance(1);
    SpinResult spin;
    GivenSpin given;
    given.jackpot = "Grand";
    given.forced["prizeIndex"] = 1;
    // The stops are left to chance, so twenty spins show that the bonus comes each time. Index 1
    // is the prize 30, and 30 times 5 is 150.
    for (int time = 0; time < 20; ++time) {
        machine.Spin(5, given, chance, spin);
        EXPECT_EQ(spin.totalPayout, 150);
    }
    given.forced["prizeIndex"] = 2;
    EXPECT_THROW(machine.Spin(5, given, chance, spin), std::runtime_error);

    // Thirty times 70,000,000 is 2,100,000,000, still below the limit of 2,147,483,647; thirty
    // times 75,000,000 is 2,250,000,000.
    EXPECT_TRUE(machine.Takes(70'000'000));
    EXPECT_FALSE(machine.Takes(75'000'000)) << "thirty times that is beyond 31 bits";
}

TEST(Stages, TakeAToldWorthAndCheckItByPlay) {
    const Figure told = ExpectPartsAddUp(WithPrize(20));
    EXPECT_NEAR(told.mean, 20.0 / 12, 1e-9);
    EXPECT_EQ(told.error, 0);
    EXPECT_THAT(MeasureInParts(WithPrize(21), {.firstSpins = 50'000}).faults,
                testing::ElementsAre(testing::HasSubstr("the worth of Bonus")));
}

// A wild on the first reel wins a respin that holds this reel, once in each run.
class RespinForTests : public Rule {
public:
    explicit RespinForTests(const RuleSetup&) {}

    // Only a wild in the top row counts. The record in the run's state prevents a second respin in
    // the same run.
    void Trigger(SpinResult& spin, Play&) const override {
        if (spin.model->wilds.Has(spin.window[0][0]) && !spin.run->state.Find<HasRespun>())
            spin.WinBonus(*this, 0);
    }
    void PlayBonus(SpinResult& spin, int, Play& play) const override {
        spin.run->state.Keep<HasRespun>();
        SpinRun& respin = play.BeginRun(spin, "Respin", *spin.model, 1);
        // The respin shows the same wild, and its new run has no HasRespun record, so with bonuses
        // it would win one respin after another.
        respin.playsBonuses = false;
        // This must come before Finish plays the run, or the reel would not be held.
        respin.Join(_holding);
        play.Finish(respin);
    }

private:
    struct HasRespun : RuleRecord {};
    struct Holding : Rule {
        void BeforeStops(SpinResult& spin, Play&) const override {
            spin.Hold(0, spin.run->starter->stops[0]);
        }
    } _holding;
};
const RuleFor<RespinForTests> respinForTests("RespinForTests");

TEST(Stages, NestRunsThatHoldReelsAndKeepTheirStateForOneRun) {
    const SlotMachine machine(WithFreeSpins(SmallModel(
        "FreeSpins", {"WILD K Q K Q K Q K Q K Q", "A", "A", "K", "K"}, R"([{"$type": "RespinForTests"}])")));
    Chance chance(1);
    SpinResult spin;
    const std::vector<int> wild = {0, 0, 0, 0, 0}, none = {2, 0, 0, 0, 0};
    for (int time = 0; time < 2; ++time) {
        SpinNotes notes;
        machine.Spin(5, AtStops(wild, {none, wild, wild, none, none}), chance, spin, &notes);
        const auto& free = spin.runs[0].spins;
        ASSERT_EQ(free[1].runs.Size(), 1);
        EXPECT_EQ(free[1].runs[0].spins[0].stops[0], 0);
        EXPECT_EQ(free[2].runs.Size(), 0);
        // At stop 0 the top line and the V begin with the wild and go on with two A, for 10 coins
        // each. That makes 20 for the second free spin, its respin and the third free spin. At
        // stop 2 each line starts with K or Q and wins nothing.
        EXPECT_EQ(spin.totalPayout, 3 * 20);
        EXPECT_TRUE(Wish("FreeSpins=5 FreeSpins.Respin.Win").IsMetBy(notes));
    }
}

// Offers few free spins with a high multiplier, or many with a low one.
class ChoiceForTests : public Rule {
public:
    explicit ChoiceForTests(const RuleSetup& setup)
        : _spun(setup.ModelIn("mathModelIdToSpin")), _awards(setup["choices"]) {}

    // The `symbolCount` of an award serves as the index of the choice here: For(1) finds the award
    // of two spins.
    void PlayBonus(SpinResult& spin, int index, Play& play) const override {
        play.Finish(BeginFreeSpins(spin, _spun, _awards.For(index), play));
    }
    int Choices() const override { return 2; }
    std::optional<double> Worth(int index) const override {
        return *FreeSpinsWorth(_spun, _awards.For(index).spins) * _awards.For(index).multiplier;
    }

private:
    const MathModel& _spun;
    FreeSpinAwards _awards;
};
const RuleFor<ChoiceForTests> choiceForTests("ChoiceForTests");

Models WithChoice(int multiplier) {
    auto models = WithFreeSpins(SmallModel("FreeSpins", std::vector<std::string>(5, "A K Q WILD")));
    models[0]["evaluations"].at(1) = {
        {"$type", "ChoiceInitiationEvaluation"}, {"triggerSymbolType", "scatter"}, {"triggerSymbolCount", 3}};
    models[0]["choiceEvaluation"] = boost::json::parse(fmt::format(
        R"({{"$type": "ChoiceForTests", "mathModelIdToSpin": "Small.FreeSpins.1", "choices": [
            {{"symbolCount": 0, "spinsAwarded": 6}}, {{"symbolCount": 1, "spinsAwarded": 2, "multiplier": {}}}]}})",
        multiplier));
    return models;
}

TEST(Stages, LeaveAChoiceOpenAndPlayItFromSeedAndIndex) {
    const auto reply = ReplyTo(WithChoice(3), AtStops({0, 0, 0, 0, 0}));
    EXPECT_TRUE(reply.as_object().contains("choice"));
    EXPECT_EQ(reply.at("totalPayout"), 0);

    const SlotMachine machine(WithChoice(3));
    const auto answer = [&](int index) {
        // A new Chance with the same seed for each call leaves the index as the only difference
        // between answers.
        Chance chance(9);
        SpinResult chosen;
        machine.Continue(50, index, chance, chosen);
        return SpinReply(chosen);
    };
    EXPECT_EQ(answer(1), answer(1));
    EXPECT_EQ(answer(1).at("freeSpinBonusResult").at("spinsAwarded"), 2);
    EXPECT_THROW(answer(2), std::runtime_error);

    ExpectPartsAddUp(machine, 10'000);
    // The choices must be worth the same: six spins equal two with multiplier 3. With 4, choice 1
    // is worth as much as eight, which is reported.
    EXPECT_THAT(MeasureInParts(SlotMachine(WithChoice(4)), {.firstSpins = 10'000}).faults,
                testing::ElementsAre(testing::HasSubstr("choice 1 is worth")));
}

// When a cascade empties the first reel, this rule fills it with Q instead of symbols from the strip.
class FillingForTests : public Rule {
public:
    explicit FillingForTests(const RuleSetup& setup) : _symbol(setup.model.SymbolNamed("Q")) {}

    void OnCleared(SpinResult& spin, Clearing& clearing, Play&) const override {
        if (clearing.gone.OnReel(0) != spin.model->WholeReel(0)) return;
        clearing.window[0].fill(_symbol);
        // Cells still in `gone` are refilled from the strip, so the reel is taken out to keep its
        // Q.
        clearing.gone.Remove(spin.model->WholeReel(0));
    }

private:
    Symbol _symbol;
};
const RuleFor<FillingForTests> fillingForTests("CascadingPaylineEvaluation", "fillsForTests");

// ReplyTo has the second reader follow the cascade too, so the reader needs its own version of the
// filling.
const Reading::AddPart readFillingForTests(
    {.evaluation = "CascadingPaylineEvaluation", .clear = [](Reading::ReadSpin& spin) {
         const auto& rows = spin.shown.at[0];
         if (spin.model.Evaluation("CascadingPaylineEvaluation")->as_object().contains("fillsForTests") &&
             !rows[0] && !rows[1] && !rows[2])
             spin.FillReel(0, spin.model.Symbol("Q"));
     }});

TEST(Stages, LetARuleFillAReelBetweenTwoCascades) {
    auto model = SmallModel("Base", {"A A A K K K", "A A A K K K", "A A A Q Q Q"});
    auto& lines = model["evaluations"].at(0).as_object();
    lines["$type"] = "CascadingPaylineEvaluation";
    lines["fillsForTests"] = true;
    // All nine A are cleared. Above stop 0 the strips go on with their last three entries, K on
    // the second reel and Q on the third. The first would get K too, but the rule fills it with Q.
    EXPECT_EQ(
        ReplyTo({model}, AtStops({0, 0, 0})).at("cascadingPaylineResults").at(0).at("subsequentReelWindow"),
        boost::json::parse(R"([["Q", "Q", "Q"], ["K", "K", "K"], ["Q", "Q", "Q"]])"));
}

TEST(Stages, HaveNoRuleForTheWindowIfSymbolsFall) {
    auto model = SmallModel("Base", {"A K K K", "A WILD K K", "A K K K"},
                            R"([{"$type": "ExpandingWildEvaluation", "reels": [1]}])");
    // The machine is accepted while its lines don't cascade, so the refusal below comes from the
    // changed type alone.
    EXPECT_EQ(RefusalOf({model}), "");
    model["evaluations"].at(0).as_object()["$type"] = "CascadingPaylineEvaluation";
    EXPECT_THAT(RefusalOf({model}), testing::HasSubstr("falling symbols"));
}

}  // namespace
}  // namespace Services
