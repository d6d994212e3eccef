/*
 * Plays spins on altered copies of a machine's models or on small made-up ones, and compares them
 * with results worked out by hand. The line tests go through ReplyTo, which also lets the second
 * reader book each reply. Others break a correct reply on purpose, search seeds, or compare a
 * calculated return with one found by playing.
 */
#include <gmock/gmock.h>

#include <functional>

#include "services/backend/spins/MachineModels.h"
#include "services/backend/spins/Wins.h"
#include "services/backend/spins/Worth.h"
#include "services/backend/spins/measure/Finding.h"
#include "services/backend/spins/measure/Parts.h"
#include "tests/services/backend/spins/Soundness.h"

namespace Services {
namespace {

using boost::json::object;
using boost::json::parse;
using testing::HasSubstr;

constexpr const char* kHarbourLights = "content/machines/HarbourLights/models";

// The wins of a machine with lines, whose reels show only one symbol each.
boost::json::array WinsOf(const std::vector<std::string>& symbols, const std::vector<std::string>& directions,
                          std::vector<object> models = MachineModels(kHarbourLights).models) {
    models[0]["evaluations"].at(0).as_object()["directions"] = boost::json::value_from(directions);
    // This drops the old strips. With a single entry on each new strip, every row of a reel shows
    // the same symbol, so all 20 lines read the same symbols and either all win or none does.
    auto& strips = models[0]["reelSets"].at(0).as_object()["reelStrips"].emplace_array();
    for (const auto& symbol : symbols)
        strips.emplace_back(boost::json::array()).as_array().emplace_back(symbol);
    return ReplyTo(models, AtStops({0, 0, 0, 0, 0})).at("paylineResults").as_array();
}

TEST(Lines, PayTheBestRunFromTheFirstReel) {
    struct Case {
        std::vector<std::string> line;
        int count, pay;
    };
    // A pay of 0 means no win. In the fourth case two wilds and the K make three K, which pay 10,
    // and the Q after them ends the run.
    const Case cases[] = {
        {{"PIC1", "PIC1", "PIC1", "K", "PIC1"}, 3, 40},
        {{"K", "PIC1", "PIC1", "PIC1", "PIC1"}, 0, 0},
        {{"PIC1", "WILD", "PIC1", "WILD", "K"}, 4, 150},
        {{"WILD", "WILD", "K", "Q", "Q"}, 3, 10},
        {{"WILD", "WILD", "WILD", "J", "J"}, 3, 100},        // three wilds beat five J
        {{"WILD", "WILD", "WILD", "PIC1", "PIC1"}, 5, 800},  // five PIC1 beat three wilds
        {{"WILD", "WILD", "WILD", "WILD", "WILD"}, 5, 2000},
        {{"WILD", "WILD", "SCATTER", "K", "K"}, 0, 0},  // a wild doesn't stand for a scatter
    };
    for (const auto& [line, count, pay] : cases) {
        SCOPED_TRACE(testing::PrintToString(line));
        const auto wins = WinsOf(line, {"LeftToRight"});
        ASSERT_EQ(wins.size(), pay > 0 ? 20u : 0u);
        if (pay == 0) continue;
        EXPECT_EQ(wins[0].at("symbolCount"), count);
        EXPECT_EQ(wins[0].at("payout"), pay);
    }
}

TEST(Lines, PayFromBothSidesButAFullLineOnce) {
    const std::vector<std::string> both = {"LeftToRight", "RightToLeft"};
    // Both directions find the same five K; counting them twice would give 40 wins.
    EXPECT_EQ(WinsOf({"K", "K", "K", "K", "K"}, both).size(), 20u);

    // From the left, Q and J start no run. From the right, WILD, A and A make three, and
    // `paylineSymbols` lists them in that reading order.
    const auto win = WinsOf({"Q", "J", "A", "A", "WILD"}, both).at(3);
    EXPECT_EQ(win.at("direction"), "RightToLeft");
    EXPECT_EQ(win.at("paylineSymbols"), (boost::json::value{"WILD", "A", "A"}));
    EXPECT_EQ(win.at("payline"), (boost::json::value{0, 1, 2, 1, 0})) << "rows stay in reel order";
}

// If wilds don't pay by themselves, they stand for the symbol with the highest win.
TEST(Lines, PayTheHighestWinThatTheirWildsCanBe) {
    auto models = MachineModels(kHarbourLights).models;
    models[0]["symbolDetails"].at("WILD").as_object().erase("symbolCountValues");
    const auto winsOf = [&](const std::vector<std::string>& line, std::vector<std::string> directions) {
        return WinsOf(line, directions, models);
    };
    struct Case {
        std::vector<std::string> line;
        int count, pay;
    };
    // Three wilds before two J are three PIC1 for 40 or five J for 60, so here the longer run
    // wins. Four wilds before a J are four PIC1 for 150, which beat the same 60.
    const Case cases[] = {{{"WILD", "WILD", "WILD", "WILD", "WILD"}, 5, 800},
                          {{"WILD", "WILD", "WILD", "WILD", "J"}, 4, 150},  // four PIC1 beat five J
                          {{"WILD", "WILD", "WILD", "J", "J"}, 5, 60},
                          {{"WILD", "WILD", "WILD", "SCATTER", "K"}, 3, 40}};
    for (const auto& [line, count, pay] : cases) {
        SCOPED_TRACE(testing::PrintToString(line));
        const auto wins = winsOf(line, {"LeftToRight"});
        ASSERT_EQ(wins.size(), 20u);
        EXPECT_EQ(wins[0].at("symbolCount"), count);
        EXPECT_EQ(wins[0].at("payout"), pay);
    }
    // Read from the right these are five J, but the line is paid only once, with the higher win.
    const auto both = winsOf({"WILD", "WILD", "WILD", "WILD", "J"}, {"LeftToRight", "RightToLeft"});
    ASSERT_EQ(both.size(), 20u);
    EXPECT_EQ(both[0].at("payout"), 150);
}

// A machine with three reels on which A and K are bars, and the second wild pays less than the first.
object Cabinet(const std::vector<std::string>& strips) {
    auto model = SmallModel("Base", strips);
    model["evaluations"].at(0).as_object()["barSymbolDetail"] =
        parse(R"({"symbolNames": ["A", "K"], "symbolCountValues": {"3": 3}})");
    auto& details = model["symbolDetails"].as_object();
    details["WILD"] = parse(R"({"symbolType": "wild", "symbolCountValues": {"3": 100}})");
    details["WILD2"] = parse(R"({"symbolType": "wild", "symbolCountValues": {"3": 40}})");
    return model;
}

TEST(Lines, PayMixedBarsAndMixedWilds) {
    // K, WILD2, K could be three bars for 3, but is paid as three K for 5. Wilds of both kinds
    // together get the lower pay, 40.
    const std::pair<std::vector<std::string>, int> cases[] = {
        {{"A", "K", "A"}, 3}, {{"WILD", "K", "A"}, 3},         {{"K", "WILD2", "K"}, 5},
        {{"A", "K", "Q"}, 0}, {{"WILD", "WILD", "WILD"}, 100}, {{"WILD", "WILD2", "WILD"}, 40}};
    // No stops are given, but strips of one symbol show the same window wherever they land. All
    // five lines win alike, hence five times the pay.
    for (const auto& [line, pay] : cases)
        EXPECT_EQ(ReplyTo({Cabinet(line)}, {}).at("totalPayout"), 5 * pay) << testing::PrintToString(line);
}

// A strip of twenty symbols, of which entries 10 to 14 are visible. Rows 1 and 3 have won.
TEST(Cascades, RefillFromTheStripAboveTheReel) {
    MathModel model(SmallModel("Base", {"A", "A", "A"}));
    model.heights[0] = 5;
    ReelSet set = model.reelSets[0];
    set.strips[0].resize(20);
    // Each entry holds its own index, so the symbols in the window tell where on the strip they
    // came from.
    std::iota(set.strips[0].begin(), set.strips[0].end(), 0);
    CellSet gone;
    gone.Add(Cell{0, 1});
    gone.Add(Cell{0, 3});
    Window window{{{10, 11, 12, 13, 14}}};
    Stops tops{10};
    Refill(model, set, gone, tops, window);
    // The symbols 10, 12 and 14 stay and fall to rows 2 to 4. Entries 8 and 9, just above the old
    // top at 10, fill rows 0 and 1, and the top moves up by two to 8.
    EXPECT_EQ(window[0], (std::array<Symbol, kMaxRows>{8, 9, 10, 12, 14}));
    EXPECT_EQ(tops[0], 8);
}

TEST(Cascades, ShowWhatTheyPayAndWinFreeSpins) {
    const MachineModels models("tests/services/backend/machines/Cascades");
    ExpectShownIsPaid(models.models, 3'000);
    ExpectPartsAddUp(models.Machine());

    const SlotMachine machine(models.models, parse(R"({"outcomes": [{"name": "Retrigger"}]})").as_object());
    GivenSpin retrigger;
    retrigger.seed = FindSeeds(machine).at(0);
    EXPECT_THAT(serialize(ReplyTo(models.models, retrigger)), HasSubstr("retrigger"));
}

TEST(Client, NoticesABrokenReply) {
    const MachineModels models(kHarbourLights);
    const SlotMachine machine = models.Machine();
    const auto whole = ReplyTo(models.models, machine.FindOutcome("FreeSpinsWithWin")->spin).as_object();

    const auto bonus = [](object& reply) -> object& { return reply.at("freeSpinBonusResult").as_object(); };
    const auto firstSpin = [&](object& reply) -> object& {
        return bonus(reply).at("spinResults").at(0).as_object();
    };
    const auto wins = [](object& reply) -> boost::json::array& {
        return reply.at("paylineResults").as_array();
    };
    const std::pair<const char*, std::function<void(object&)>> breaks[] = {
        {"fewer results than free spins",
         [&](object& reply) { bonus(reply).at("spinResults").as_array().pop_back(); }},
        {"more results than free spins", [&](object& reply) { bonus(reply)["spinsAwarded"] = 1; }},
        {"a nested result without retrigger holds the bonus",
         [&](object& reply) {
             firstSpin(reply)["freeSpinBonusResult"] = {{"spinsAwarded", 0}};
         }},
        {"unknown reel set, or bad stops", [](object& reply) { reply["reelSetName"] = "dusk"; }},
        {"the total payout differs from what is booked", [](object& reply) { reply["totalPayout"] = 1; }},
        {"wrong scatter pay",
         [](object& reply) { reply.at("scatterResults").at(0).as_object()["payout"] = 1; }},
        {"the window has other wins than are paid", [&](object& reply) { wins(reply).pop_back(); }},
        {"a win is paid twice",
         [&](object& reply) { wins(reply).push_back(object(wins(reply)[0].as_object())); }},
        {"a win is not worth what the paytable says",
         [&](object& reply) { wins(reply)[0].at("compoundPayout") = 1; }},
        {"no part reads surprise", [](object& reply) { reply["surprise"] = 1; }},
    };
    for (const auto& [fault, breakIt] : breaks) {
        // Each change is made on a fresh copy and read by a new client, so no fault is left over
        // from the break before. One change may cause several faults; the named one has to be
        // among them.
        object broken = whole;
        breakIt(broken);
        Reading::ClientReader client(models.models);
        client.Book(broken, machine.Base().LineBets());
        EXPECT_THAT(client.Faults(), testing::Contains(fault));
    }
}

TEST(GivenSpins, LandWhereTheyAreTold) {
    const SlotMachine machine = MachineModels(kHarbourLights).Machine();
    Chance chance(3);
    SpinResult result;
    GivenSpin given = AtStops({1, 2, 3, 4, 5});
    given.reelSet = "Lantern Tide";
    machine.Spin(20, given, chance, result);
    EXPECT_EQ(result.reelSet->name, "Lantern Tide");
    EXPECT_EQ(result.stops, (Stops{1, 2, 3, 4, 5}));

    given.stops = {1, 2, 3, 4, 500};
    EXPECT_THROW(machine.Spin(20, given, chance, result), std::runtime_error);
    // Clearing the bad stops first leaves the unknown reel set as the only reason to throw.
    given = {};
    given.reelSet = "Noon";
    EXPECT_THROW(machine.Spin(20, given, chance, result), std::runtime_error);
}

TEST(NamedOutcomes, AreSeedsThatPlayTheSameAtAnyBetAndTime) {
    const auto models = MachineModels(kHarbourLights).models;
    auto outcomes =
        parse(R"({"outcomes": [{"name": "Long", "when": "FreeSpins>=15 FreeSpins.Retrigger !Win"}]})")
            .as_object();
    // The first machine has the outcome without a seed and serves only for the search. The seed is
    // then written into the JSON, and the machine built from it plays the outcome by name.
    outcomes["outcomes"].at(0).as_object()["seed"] = FindSeeds(SlotMachine(models, outcomes)).at(0);

    const SlotMachine machine(models, outcomes);
    // Both spins share one Chance, which the first may have moved on, so equal play must come from
    // the outcome's seed.
    Chance chance(3);
    SpinResult low, high;
    machine.Spin(20, machine.FindOutcome("Long")->spin, chance, low);
    machine.Spin(2000, machine.FindOutcome("Long")->spin, chance, high);
    ASSERT_EQ(low.runs.Size(), 1);
    EXPECT_GE(low.runs[0].spins.Size(), 15);
    EXPECT_TRUE(low.wins.empty());
    EXPECT_EQ(high.totalPayout, 100 * low.totalPayout);

    EXPECT_THROW(
        FindSeeds(SlotMachine(models, parse(R"({"outcomes": [{"name": "Mermaid"}]})").as_object()), 100),
        std::runtime_error);
}

TEST(Machines, AreRefusedWithWhatNoRulePlays) {
    auto models = MachineModels(kHarbourLights).models;
    for (const char* outcomes : {R"({"outcomes": [{"name": "Picks", "weight": 1}]})",
                                 R"({"outcomes": [{"name": "Picks", "result": {}}]})"})
        EXPECT_THROW(SlotMachine(models, parse(outcomes).as_object()), std::runtime_error);
    models[1]["lateEvaluations"] = parse(R"([{"$type": "MermaidEvaluation"}])");
    EXPECT_EQ(RefusalOf(models), "HarbourLights.FreeSpins.1, MermaidEvaluation: no rule plays it");
}

// The calculation with sums and products gives the same result as trying every stop.
TEST(ExactWorth, IsThatOfAllStops) {
    // The strips have 5, 4, 5, 4 and 4 stops, so trying them all takes 1,600 spins for each
    // machine made from them.
    const std::vector<std::string> strips = {"A K Q A SCATTER", "A WILD K Q", "K A WILD WILD Q",
                                             "A K WILD SCATTER", "Q A K WILD"};
    auto bothSides = SmallModel("Base", strips), ways = bothSides, weighted = bothSides;
    bothSides["evaluations"].at(0).as_object()["directions"] = parse(R"(["LeftToRight", "RightToLeft"])");
    bothSides["symbolDetails"].at("WILD") =
        parse(R"({"symbolType": "wild", "multiplier": 2, "symbolCountValues": {"3": 30}})");
    ways["evaluations"] = parse(R"([{"$type": "AllWaysEvaluation", "betInterval": 7},
                                    {"$type": "ScatterEvaluation", "symbolTypes": ["scatter"], "multiplier": 3}])");
    ways["symbolDetails"].at("SCATTER").as_object()["symbolCountValues"] = {{"2", 4}};
    // Stops with weight 0 cannot land: on the last reel the weights 0, 0, 1 and 4 give shares of
    // 0, 0, 0.2 and 0.8.
    weighted["reelSets"].at(0).as_object()["reelStripWeights"] =
        parse("[[1,0,3,1,1], [5,1,1,1], [1,1,1,2,1], [1,1,1,1], [0,0,1,4]]");

    for (const auto& json :
         {bothSides, ways, weighted, Cabinet({"A K WILD Q", "WILD2 A K WILD", "K WILD A Q WILD2"})}) {
        const SlotMachine machine({json});
        const MathModel& model = machine.Base();
        Chance chance(1);
        SpinResult spin;
        GivenSpin given = AtStops(std::vector<int>(model.Reels()));
        // Gives the mean pay per coin bet while the reels before `reel` stand still. Each call
        // tries all stops of one reel and leaves the rest to the next call; past the last reel the
        // stops are complete and the spin is played.
        const std::function<double(int)> mean = [&](int reel) {
            if (reel == model.Reels()) {
                machine.Spin(model.LineBets(), given, chance, spin);
                return double(spin.totalPayout) / model.LineBets();
            }
            double sum = 0;
            const auto shares = model.reelSets[0].StopShares(reel);
            // `stop` is a reference into the given spin, so counting it up moves the reel. It ends
            // one past the strip, but is set to 0 again before the reel is next played.
            for (int& stop = given.stops[reel] = 0; stop < std::ssize(shares); ++stop)
                sum += shares[stop] * mean(reel + 1);
            return sum;
        };
        // Both sides add up the same cases, so only floating-point rounding may part them.
        EXPECT_NEAR(SpinWorth(model).value(), mean(0), 1e-9);
    }
}

// A multiplier that is always 1 changes no win, but it prevents an exact calculation.
TEST(MeasuringInParts, ReachesItsErrorAroundTheExactReturnWithAnyThreads) {
    auto models = MachineModels(kHarbourLights).models;
    const Figure exact = MeasureInParts(SlotMachine(models), {.firstSpins = 10'000}).paidBack;
    EXPECT_EQ(exact.error, 0);
    for (auto& model : models)
        model["lateEvaluations"] =
            parse(R"([{"$type": "WeightedSimpleMultiplierEvaluation", "multipliers": [{"value": 1}]}])");

    const SlotMachine machine(models);
    const Figure played =
        MeasureInParts(machine, {.error = 0.008, .firstSpins = 10'000, .threads = 1}).paidBack;
    // The error shrinks with the square root of the number of spins, so 0.004 would take about
    // four times the play that 0.008 needs. The lower bound shows that measuring stops in time.
    EXPECT_THAT(played.error, testing::AllOf(testing::Gt(0.004), testing::Le(0.008)));
    EXPECT_TRUE(played.AgreesWith(exact, 4)) << played.mean;
    // The means must be exactly equal, so the result may not depend on how threads share the work.
    EXPECT_EQ(MeasureInParts(machine, {.error = 0.008, .firstSpins = 10'000, .threads = 3}).paidBack.mean,
              played.mean);
}

TEST(MeasuringInParts, SolvesForTheLeanAndTheRichReels) {
    MachineFigures figures;
    // Feature keeps its share of 0.1 and returns 0.2. Lean and Rich divide the other 0.9 and must
    // return 0.6: 0.85 at 0.5 gives 0.425 and 0.05 at 3.5 gives 0.175. The weights are these
    // shares times 10,000.
    figures.reelSets = {{"Lean", 8, {}, 0.5}, {"Feature", 1, {}, 2}, {"Rich", 1, {}, 3.5}};
    EXPECT_EQ(SolveWeights(figures, "Lean", "Rich", 0.8),
              (std::map<std::string, int>{{"Lean", 8500}, {"Feature", 1000}, {"Rich", 500}}));
    // Even with all 0.9 on Lean the return is 0.45 + 0.2 = 0.65, so 0.6 is out of reach.
    EXPECT_THROW(SolveWeights(figures, "Lean", "Rich", 0.6), std::runtime_error);
}

}  // namespace
}  // namespace Services
