/*
 * Plays spins and checks them in two ways: a second reader must book from the reply the coins that
 * the machine paid, and the parts of the play must return as much as whole spins. Small models are
 * built as JSON, from which both the SlotMachine and the ClientReader are made. The order of their
 * evaluations matters, since WithFreeSpins changes the record at index 1.
 */
#include "tests/services/backend/spins/Soundness.h"

#include <gmock/gmock.h>

#include <sstream>

#include "services/backend/spins/measure/Parts.h"
#include "services/backend/spins/measure/WholePlay.h"

namespace Services {

void ExpectShownIsPaid(const SlotMachine& machine, Reading::ClientReader& client, const SpinResult& spin,
                       Chance& chance) {
    const boost::json::value reply = SpinReply(spin);
    // ASSERT leaves only this function, which must return void for it; the caller goes on unless
    // it asks about fatal failures.
    ASSERT_EQ(client.Book(reply, spin.bet), spin.totalPayout)
        << testing::PrintToString(client.Faults()) << reply;
    ASSERT_TRUE(client.Faults().empty()) << testing::PrintToString(client.Faults()) << reply;
    // Each choice is played and booked in turn, though a player takes only one. A spin that opens
    // no choice skips the loop.
    for (int index = 0; spin.opensChoice && index < machine.Choices(); ++index) {
        SpinResult chosen;
        machine.Continue(spin.bet, index, chance, chosen);
        const boost::json::value answer = SpinReply(chosen);
        ASSERT_EQ(client.BookChoice(answer, spin.bet, index), chosen.totalPayout) << answer;
        ASSERT_TRUE(client.Faults().empty()) << testing::PrintToString(client.Faults()) << answer;
    }
}

void ExpectShownIsPaid(const Models& models, int spins) {
    const SlotMachine machine(models);
    Reading::ClientReader client(models);
    Chance chance(1);
    SpinResult spin;
    // Stops at the first fatal failure, which would otherwise be repeated for thousands of spins.
    for (int number = 0; number < spins && !testing::Test::HasFatalFailure(); ++number) {
        machine.Spin(50 * machine.Base().LineBets(), chance, spin);
        ExpectShownIsPaid(machine, client, spin, chance);
    }
}

Figure ExpectPartsAddUp(const SlotMachine& machine, int spins) {
    // The wide error of 1 leaves the amount of play to `firstSpins`.
    const auto parts = MeasureInParts(machine, {.error = 1, .firstSpins = spins, .seed = 5});
    EXPECT_THAT(parts.faults, testing::IsEmpty());
    // The product is an int, so `spins` may be at most 536,870,911.
    const Figure whole = PlayWhole(machine, 4 * spins, 6, 2).wins.AsFigure();
    EXPECT_TRUE(whole.AgreesWith(parts.paidBack, 5))
        << whole.mean << " whole, " << parts.paidBack.mean << " in parts";
    return parts.paidBack;
}

boost::json::object SmallModel(const std::string& kind, const std::vector<std::string>& strips,
                               std::string_view evaluations) {
    auto model = boost::json::parse(R"({
        "evaluations": [{"$type": "PaylineEvaluation",
                         "paylines": [[1,1,1,1,1], [0,0,0,0,0], [2,2,2,2,2], [0,1,2,1,0], [2,1,0,1,2]]}],
        "reelSets": [{"name": "Main", "weight": 1, "reelStrips": []}],
        "symbolDetails": {
            "WILD": {"symbolType": "wild"}, "SCATTER": {"symbolType": "scatter"}, "MYSTERY": {"symbolType": "mystery"},
            "A": {"symbolType": "default", "symbolCountValues": {"3": 10, "4": 20, "5": 50}},
            "K": {"symbolType": "default", "symbolCountValues": {"3": 5, "4": 10, "5": 25}},
            "Q": {"symbolType": "default", "symbolCountValues": {"3": 2, "4": 4, "5": 10}}}})")
                     .as_object();
    model["id"] = "Small." + kind + ".1";
    // The parentheses matter: they make one height of 3 per strip, where braces would make a list
    // of two numbers.
    model["reelWindowHeights"] = boost::json::array(strips.size(), 3);
    auto& records = model["evaluations"].as_array();
    // The lines are written for five reels and cut to the number of strips: with three,
    // [0,1,2,1,0] becomes [0,1,2].
    for (auto& line : records[0].at("paylines").as_array()) line.as_array().resize(strips.size());
    const auto added = boost::json::parse(evaluations);
    for (const auto& record : added.as_array()) records.push_back(record);
    for (const auto& strip : strips) {
        auto& names =
            model["reelSets"].at(0).at("reelStrips").as_array().emplace_back(boost::json::array()).as_array();
        std::istringstream words(strip);
        for (std::string name; words >> name;) names.emplace_back(name);
    }
    return model;
}

Models WithFreeSpins(boost::json::object freeSpins, std::string_view members) {
    // The award names the id Small.FreeSpins.1, so the other model must be built with the kind
    // "FreeSpins".
    auto base =
        SmallModel("Base", {"SCATTER A A A K Q", "SCATTER K K K A Q", "SCATTER Q Q Q A K", "A K Q", "A K Q"},
                   R"([{"$type": "FreeSpinsEvaluation", "mathModelIdToSpin": "Small.FreeSpins.1",
                                "triggerSymbolType": "scatter",
                                "freeSpinBonuses": [{"symbolCount": 3, "spinsAwarded": 5}]}])");
    const auto added = boost::json::parse(members);
    // A member with a name that the record already has replaces its value.
    for (const auto& [name, value] : added.as_object()) base["evaluations"].at(1).as_object()[name] = value;
    return {std::move(base), std::move(freeSpins)};
}

boost::json::value ReplyTo(const Models& models, const GivenSpin& given) {
    const SlotMachine machine(models);
    Reading::ClientReader client(models);
    // What `given` leaves open is drawn from a fixed seed, so the reply is the same each time.
    Chance chance(1);
    SpinResult spin;
    machine.Spin(machine.Base().LineBets(), given, chance, spin);
    ExpectShownIsPaid(machine, client, spin, chance);
    return SpinReply(spin);
}

GivenSpin AtStops(std::vector<int> stops, std::vector<std::vector<int>> freeSpinStops) {
    GivenSpin given;
    given.stops = std::move(stops);
    given.freeSpinStops = std::move(freeSpinStops);
    return given;
}

std::string RefusalOf(const Models& models) try {
    // Building the machine is the whole check. With parentheses this line would declare a variable
    // called `models`. Exceptions other than runtime_error pass through to the test.
    SlotMachine{models};
    return "";
} catch (const std::runtime_error& error) {
    return error.what();
}

}  // namespace Services
