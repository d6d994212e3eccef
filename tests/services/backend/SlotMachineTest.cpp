/*
 * Tests the slot machines from single lines up to the share they pay back over many spins. Models
 * are read from JSON, sometimes altered first, and a SlotMachine plays them with a seeded Chance,
 * so a run can be repeated. SpinReply turns a result into the reply that the client gets, and
 * ClientReader books that reply independently, which exposes differences between what was paid and
 * what was told. Shipped machines are tested beside one that lives with the tests.
 */
#include <gtest/gtest.h>

#include <functional>

#include "services/backend/spins/MachineFigures.h"
#include "services/backend/spins/MachineModels.h"
#include "tests/services/backend/ClientReader.h"
#include "tests/support/PlayableMachines.h"

namespace Services {
namespace {

using boost::json::object;

#if defined(__OPTIMIZE__) && !defined(__SANITIZE_ADDRESS__) && !__has_feature(address_sanitizer)
// Chooses the number of spins. Builds without optimisation or with the address sanitizer play
// fewer, and the measured share is then given a wider tolerance.
constexpr bool kIsFast = true;
#else
constexpr bool kIsFast = false;
#endif

constexpr const char* kHarbourLights = "content/machines/HarbourLights/models";
constexpr const char* kCascades = "tests/services/backend/machines/Cascades";

std::vector<std::string> ShippedModels() {
    std::vector<std::string> folders;
    for (const std::string& machine : PlayableMachines())
        folders.push_back("content/machines/" + machine + "/models");
    return folders;
}

// The base game of the lines machine with reels that show one symbol each, whatever the stops.
MathModel WithReels(const std::vector<std::string>& symbols, const std::vector<std::string>& directions) {
    // A strip of one symbol fills all rows of its reel, so each payline reads the same five
    // symbols. The JSON is altered before the model is built from it, so what the model derives
    // from its strips fits them.
    auto json = MachineModels(kHarbourLights).models[0];
    json["evaluations"].at(0).as_object()["directions"] = boost::json::value_from(directions);
    boost::json::array strips;
    for (const auto& symbol : symbols)
        strips.emplace_back(boost::json::array()).as_array().emplace_back(symbol);
    json["reelSets"].at(0).as_object()["reelStrips"] = strips;
    return MathModel(json);
}

TEST(Lines, PayTheBestRunFromTheFirstReel) {
    struct Case {
        std::vector<std::string> line;
        int count, pay;
    };
    // Pay is given in line bets. A bet of 200 on 20 lines is 10 a line, so three PIC1 at 40 pay
    // 400 on each line.
    const Case cases[] = {
        {{"PIC1", "PIC1", "PIC1", "K", "PIC1"}, 3, 40},
        {{"K", "PIC1", "PIC1", "PIC1", "PIC1"}, 0, 0},
        {{"PIC1", "WILD", "PIC1", "WILD", "K"}, 4, 150},
        {{"WILD", "WILD", "K", "Q", "Q"}, 3, 10},
        {{"WILD", "WILD", "WILD", "J", "J"}, 3, 100},        // three wilds beat five J
        {{"WILD", "WILD", "WILD", "PIC1", "PIC1"}, 5, 800},  // five PIC1 beat three wilds
        {{"WILD", "WILD", "WILD", "WILD", "WILD"}, 5, 2000},
        {{"WILD", "WILD", "SCATTER", "K", "K"}, 0, 0},  // a wild is no scatter
    };
    for (const auto& [line, count, pay] : cases) {
        const auto model = WithReels(line, {"LeftToRight"});
        SpinResult result;
        SlotMachine::Evaluate(model, model.reelSets[0], {}, 200, 1, result);
        SCOPED_TRACE(line[0] + " " + line[1] + " " + line[2] + " " + line[3] + " " + line[4]);
        // All lines or none: they read the same symbols. The ASSERT protects the reading of the
        // first win below.
        ASSERT_EQ(result.wins.size(), pay > 0 ? 20u : 0u);
        if (pay == 0) continue;
        EXPECT_EQ(result.wins[0].count, count);
        EXPECT_EQ(result.wins[0].payout, pay * 10);
    }
}

TEST(Lines, PayFromBothSidesButAFullLineOnce) {
    const std::vector<std::string> both = {"LeftToRight", "RightToLeft"};
    SpinResult result;
    const auto full = WithReels({"K", "K", "K", "K", "K"}, both);
    SlotMachine::Evaluate(full, full.reelSets[0], {}, 20, 1, result);
    // Five of a kind can be read from both sides, but there are 20 wins and not 40.
    EXPECT_EQ(result.wins.size(), 20u);

    // From the left Q and J break off at once; from the right a wild and two A make three. The
    // symbols are told in the order in which they were read, beginning at the last reel.
    const auto right = WithReels({"Q", "J", "A", "A", "WILD"}, both);
    SlotMachine::Evaluate(right, right.reelSets[0], {}, 20, 1, result);
    const auto win = SpinReply(result).at("paylineResults").at(3);
    EXPECT_EQ(win.at("direction"), "RightToLeft");
    EXPECT_EQ(win.at("paylineSymbols"), (boost::json::value{"WILD", "A", "A"}));
    EXPECT_EQ(win.at("payline"), (boost::json::value{0, 1, 2, 1, 0})) << "rows stay in reel order";
}

// A strip of twenty symbols with the entries 10 to 14 on show, of which rows 1 and 3 have won.
TEST(Cascades, RefillFromTheStripAboveTheReel) {
    object details;
    boost::json::array strip;
    for (int entry = 0; entry < 20; ++entry) {
        const auto name = "S" + std::to_string(entry);
        strip.emplace_back(name);
        // Each entry has a symbol of its own, so the window tells exactly which place of the strip
        // was drawn.
        details[name] = {{"symbolType", "default"}};
    }
    auto json = boost::json::parse(R"({
        "id": "Refill", "reelWindowHeights": [5], "reelSets": [{"name": "One"}],
        "evaluations": [{"$type": "CascadingPaylineEvaluation", "paylines": [[0]]}]})")
                    .as_object();
    json["reelSets"].at(0).as_object()["reelStrips"].emplace_array().push_back(strip);
    json["symbolDetails"] = details;
    const MathModel model(json);
    PaylineWin first, second;
    first.count = second.count = 1;
    first.rows[0] = 1;
    second.rows[0] = 3;
    Window window{{{10, 11, 12, 13, 14}}};
    Stops tops{10};
    // Entries 11 and 13 go, and 10, 12 and 14 drop to the bottom in their order. The two free rows
    // take the entries just above the old top, 8 and 9, and the top moves from 10 to 8.
    Refill(model, model.reelSets[0], {first, second}, tops, window);
    EXPECT_EQ(window[0], (std::array<Symbol, kMaxRows>{8, 9, 10, 12, 14}));
    EXPECT_EQ(tops[0], 8);
}

// The client's own reading of the replies finds nothing wrong, and its wallet ends where the account does.
TEST(Client, BooksWhatTheMachinePays) {
    auto folders = ShippedModels();
    folders.emplace_back(kCascades);
    for (const std::string& folder : folders) {
        SCOPED_TRACE(folder);
        const MachineModels models(folder);
        const SlotMachine machine = models.Machine();
        ClientReader client(models.models);
        const Coins bet = 50 * machine.Base().LineBets();
        Chance chance(1);
        SpinResult result;
        Coins account = 0, wallet = 0;
        int retriggers = 0;
        for (int spin = 0; spin < (kIsFast ? 20'000 : 5'000); ++spin) {
            // The first spin is made a retrigger where the machine has such an outcome, as chance
            // alone might not bring one in so few spins. The check for retriggers below relies on
            // it.
            const auto* retrigger = spin == 0 ? machine.FindOutcome("Retrigger") : nullptr;
            if (retrigger)
                machine.Spin(bet, *retrigger, chance, result);
            else
                machine.Spin(bet, chance, result);
            account += result.totalPayout;
            wallet += client.Book(SpinReply(result), bet);
            // Counts free spins that brought free spins themselves.
            if (result.freeSpins)
                for (const auto& free : result.freeSpins->spins) retriggers += free.freeSpins != nullptr;
        }
        EXPECT_EQ(wallet, account);
        EXPECT_GT(retriggers, 0);
        // The text is put together only on failure, when there is a first entry to read.
        EXPECT_TRUE(client.Faults().empty()) << client.Faults().front();
    }
}

TEST(Client, NoticesABrokenReply) {
    const MachineModels models(kHarbourLights);
    const SlotMachine machine = models.Machine();
    Chance chance(2);
    SpinResult result;
    // Plays until a spin brings free spins, because most of the breaks below alter the bonus part
    // of the reply.
    do machine.Spin(1000, chance, result);
    while (!result.freeSpins);
    const auto whole = SpinReply(result);

    const auto bonus = [](object& reply) -> object& { return reply.at("freeSpinBonusResult").as_object(); };
    const auto firstSpin = [&](object& reply) -> object& {
        return bonus(reply).at("spinResults").at(0).as_object();
    };
    // Each text has to match the wording of ClientReader letter by letter. Each change is made to
    // a fresh copy of the whole reply, so one break can't hide another.
    const std::pair<const char*, std::function<void(object&)>> breaks[] = {
        {"fewer results than free spins",
         [&](object& reply) { bonus(reply).at("spinResults").as_array().pop_back(); }},
        {"more results than free spins", [&](object& reply) { bonus(reply)["spinsAwarded"] = 1; }},
        {"a nested result without retrigger holds the bonus",
         [&](object& reply) { firstSpin(reply)["freeSpinBonusResult"] = {{"spinsAwarded", 0}}; }},
        {"unknown model or reel set, or bad stops", [](object& reply) { reply["reelSetName"] = "dusk"; }},
        {"the total payout differs from what is booked", [](object& reply) { reply["totalPayout"] = 1; }},
        {"wrong scatter pay",
         [](object& reply) { reply.at("scatterResults").at(0).as_object()["payout"] = 1; }},
    };
    for (const auto& [fault, breakIt] : breaks) {
        object broken = whole;
        breakIt(broken);
        ClientReader client(models.models);
        client.Book(broken, 1000);
        EXPECT_TRUE(std::ranges::count(client.Faults(), fault)) << fault;
    }
}

TEST(GivenSpins, LandWhereTheyAreTold) {
    const SlotMachine machine = MachineModels(kHarbourLights).Machine();
    Chance chance(3);
    SpinResult result;
    GivenSpin given;
    given.reelSet = "Lantern Tide";
    given.stops = {1, 2, 3, 4, 5};
    machine.Spin(20, given, chance, result);
    EXPECT_EQ(result.reelSet->name, "Lantern Tide");
    EXPECT_EQ(result.stops, (Stops{1, 2, 3, 4, 5}));

    // The last stop lies beyond its strip. It is refused, not wrapped round.
    given.stops = {1, 2, 3, 4, 500};
    EXPECT_THROW(machine.Spin(20, given, chance, result), std::runtime_error);
    // Cleared first, so that the unknown name alone is the cause of the refusal.
    given = {};
    given.reelSet = "Noon";
    EXPECT_THROW(machine.Spin(20, given, chance, result), std::runtime_error);

    const auto* freeSpins = machine.FindOutcome("FreeSpins");
    ASSERT_TRUE(freeSpins);
    machine.Spin(20, *freeSpins, chance, result);
    EXPECT_TRUE(result.freeSpins);
}

// A bonus that only one machine has: drawn by its weight, paid in coins that grow with the bet, and refused
// where the client would hang or book something else.
TEST(AuthoredOutcomes, ComeWithTheirWeightAndPay) {
    const auto models = MachineModels(kHarbourLights).models;
    // Weight 1 against an ordinary weight of 3 makes the bonus come in one spin of four.
    const auto outcomes = [](const char* pickem, const char* stops) {
        return boost::json::parse(
                   std::string(R"({"ordinaryWeight": 3, "outcomes": [{"name": "Picks", "weight": 1,
            "stops": )") +
                   stops + R"(, "lineBets": 70, "result": {"pickemResult": )" + pickem + "}}]}")
            .as_object();
    };
    // Amounts are in line bets. At a bet of 200 a line is 10, so the picks are 500, 200, 0 and 90;
    // the total of 700 covers those before the 0, which ends the picking.
    const char* picks = R"({"payouts": [{"lineBets": 50}, {"lineBets": 20}, 0, {"lineBets": 9}],
                            "totalPayout": {"lineBets": 70}})";
    // Has no 0 that would end the picking, so the machine must refuse it when it is built.
    const char* endless = R"({"payouts": [{"lineBets": 70}], "totalPayout": {"lineBets": 70}})";

    // Any stops that pay nothing by themselves will do.
    const SlotMachine plain(models);
    Chance chance(4);
    SpinResult result;
    // The stops have to pay nothing, or their wins would be added to the 70 line bets of the
    // bonus. They are also taken from the set named Dusk.
    do plain.Spin(20, chance, result);
    while (result.totalPayout > 0 || result.reelSet->name != "Dusk");
    const auto quiet =
        boost::json::serialize(boost::json::array(result.stops.begin(), result.stops.begin() + 5));

    const SlotMachine machine(models, outcomes(picks, quiet.c_str()));
    int drawn = 0;
    for (int spin = 0; spin < 4000; ++spin) {
        machine.Spin(200, chance, result);
        if (!result.outcome) continue;
        ++drawn;
        EXPECT_EQ(result.totalPayout, 700);
        EXPECT_EQ(SpinReply(result).at("pickemResult").at("payouts"), (boost::json::value{500, 200, 0, 90}));
    }
    // 4,000 spins at one in four give 1,000. The margin of 100 is more than three times the usual
    // spread of about 27.
    EXPECT_NEAR(drawn, 1000, 100);

    auto bonusModels = models;
    bonusModels[0]["evaluations"].as_array().push_back({{"$type", "PickemEvaluation"}});
    // The model asks for a bonus that no outcome supplies. With the authored outcomes the same
    // models are accepted.
    EXPECT_THROW(SlotMachine{bonusModels}, std::runtime_error) << "nobody could play it";
    EXPECT_NO_THROW(SlotMachine(bonusModels, outcomes(picks, quiet.c_str())));

    EXPECT_THROW(SlotMachine(models, outcomes(endless, quiet.c_str())), std::runtime_error);
    EXPECT_THROW(SlotMachine(models, outcomes(picks, "[0, 0, 0, 0, 5000]")), std::runtime_error);
}

// What the players get back is what the machine promises, in the figures written beside its models.
TEST(PaidShare, IsTheOneWrittenBesideTheModels) {
    for (const std::string& folder : ShippedModels()) {
        const auto measured = ReadJsonFile(std::filesystem::path(folder) / "measured.json");
        const double exact = measured.at("paidBack").as_double();
        // The seed is fixed, so a failure comes back in each run of the same build. The tolerance
        // is ten times as wide for the short run, where chance weighs more.
        const auto played = Play(MachineModels(folder).Machine(), kIsFast ? 100'000'000 : 1'000'000, 5);
        EXPECT_NEAR(played.paidBack, exact, kIsFast ? 0.002 : 0.02) << folder;
        // Holds the written figure itself to between 0.949 and 0.951, whatever the run above has
        // shown.
        EXPECT_NEAR(exact, 0.95, 0.001) << folder;
    }
}

}  // namespace
}  // namespace Services
