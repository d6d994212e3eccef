/*
 * Checks three features that hang on the same scatters: haunted free spins with extra wilds, fare
 * boxes that pay during the other free spins, and doors that lead either to those spins or to a
 * picking game. The first two add parts to the run of free spins when it starts, while BookDoors
 * reads the starting spin itself. The builders below splice JSON records into two small models.
 * The tests compare payouts and worth, then refused models and forced results.
 */
#include <gmock/gmock.h>

#include "tests/services/backend/spins/Soundness.h"

namespace Services {
namespace {

using namespace Reading;
using testing::HasSubstr;

bool ShowsFerryTrigger(const ReadSpin& spin, const json::value& record) {
    int count = 0;
    for (int reel = 0; reel < spin.model.reels; ++reel)
        for (int row = 0; row < spin.model.heights[reel]; ++row)
            count += spin.shown.at[reel][row]->type == record.at("triggerSymbolType").as_string();
    return count >= Number(record, "triggerSymbolCount");
}

// The dialog shows the model's entries in the chosen column, and the reels mark the symbols that belong to
// it.
void JoinHauntedSpins(ReadSpin& starter, ReadRun& run) {
    const auto& record = *starter.model.Evaluation("HauntedBonusEvaluation");
    const auto& spins = starter["freeSpinBonusResult"];
    starter.Expect(ShowsFerryTrigger(starter, record), "haunted without its symbols");
    // The reply sends the index of the entry as well as the number of spins. The client shows the
    // entry, so the two must agree.
    starter.Expect(Number(record.at("freeSpinsPickPool").at(spins.at("bonusIndex").as_int64()), "value") ==
                       Number(spins, "spinsAwarded"),
                   "the column shows other spins");
    // This refers into the model's record, and the part below keeps the reference. The model must
    // therefore outlive the run.
    const auto& haunted = List(record.at("transformingSymbolsPickPool")
                                   .at(starter["hauntedBonusResult"].at("symbolReplacementIndex").as_int64()),
                               "value");
    run.parts.push_back({.show = [&haunted](ReadSpin& spin) {
        spin.keepsLandedNames = true;
        // Each listed symbol turns wild wherever it shows. For the entry with K and Q, a window of
        // these two would be wild throughout.
        for (const auto& name : haunted)
            for (auto& reel : spin.shown.at)
                std::ranges::replace(reel, spin.model.Symbol(name), spin.model.Symbol("WILD"));
    }});
}
const AddPart readHaunted({.member = "hauntedBonusResult", .joinFreeSpins = JoinHauntedSpins});

// Each display pays the amount that it shows. After that it shows the amount from which it starts anew.
void JoinFareBoxes(ReadSpin& starter, ReadRun& run) {
    // Haunted spins have no fare boxes, so nothing is added to their run.
    if (starter.Has("hauntedBonusResult")) return;
    const auto& record = *starter.model.Evaluation("ZaviruProgressiveEvaluation");
    // The amounts must last from one free spin to the next. The map is shared so that copies of
    // the part go on with the same amounts.
    const auto displays = std::make_shared<std::map<std::string, Coins>>();
    // Each box starts at the first multiplier times the bet, here 1 * 5 = 5.
    for (const auto& name : List(record, "jackpotSymbolNames"))
        (*displays)[name.as_string().c_str()] =
            record.at("jackpotMultipliers").at(0).as_int64() * starter.bet;
    run.parts.push_back({.book = [&record, displays](ReadSpin& spin) {
        const auto& cell = record.at("jackpotEvaluationPosition");
        const std::string& shown = spin.shown.at[Number(cell, "x")][Number(cell, "y")]->name;
        Coins won = 0;
        for (auto& [name, value] : *displays) {
            // One cell decides. K or Q opens its own box, and the super symbol A opens both. A box
            // that stays closed keeps its amount for a later spin.
            if (shown != name && shown != record.at("jackpotSuperSymbolName").as_string()) continue;
            const auto& result = spin["zaviruProgressiveResult"];
            spin.Expect(Number(result.at("winningJackpots"), name) == value, "a box pays another amount");
            // The old amount is won, and the map takes over the next one from the reply. A later
            // spin must then pay exactly that.
            won += std::exchange(value, result.at("nextWinningJackpots").at(name).as_int64());
        }
        // This catches both errors: a result on a spin that opens nothing, and an opened box
        // without a result.
        spin.Expect(spin.Has("zaviruProgressiveResult") == (won > 0), "a box opens without its symbol");
        return won;
    }});
}
const AddPart readFareBoxes({.member = "zaviruProgressiveResult",
                             .evaluation = "ZaviruProgressiveEvaluation",
                             .joinFreeSpins = JoinFareBoxes});

Coins BookDoors(ReadSpin& spin) {
    const auto& record = *spin.model.Evaluation("MysteryDoorBonusEvaluation");
    const bool hasSpins = spin.Has("freeSpinBonusResult") && !spin.Has("hauntedBonusResult");
    // The sum counts the two ways through the door. With the symbols it must be 1, so both at once
    // fail like none, and without them it must be 0. Haunted spins do not count, as they do not
    // come from the doors.
    spin.Expect(ShowsFerryTrigger(spin, record) == hasSpins + spin.Has("mysteryDoorPickResult"),
                "the doors do not follow their symbols");
    if (!spin.Has("mysteryDoorPickResult")) return 0;

    const auto& result = spin["mysteryDoorPickResult"];
    Coins opened = 0;
    // Starting with COLLECT lets the loop enter the first level just as it enters the later ones.
    json::value last = "COLLECT";
    for (std::size_t level = 0; last == "COLLECT"; ++level) {
        std::map<std::string, std::int64_t> closed;
        // Several definitions can share a type, so their counts are added. The first board of
        // DoorsWith has 3 PRIZE, 2 COLLECT and 1 STOP.
        for (const auto& definition : record.at("pickemLevels").at(level).as_array())
            closed[definition.at("prizeType").as_string().c_str()] += Number(definition, "count");
        last = "PRIZE";
        // PRIZE keeps the player on this board, COLLECT leads to the next level, and any other
        // type ends the game. A list that stops too early makes at() throw.
        for (std::size_t turn = 0; last == "PRIZE"; ++turn) {
            const auto& prize = result.at("pickLevelResults").at(level).at(turn);
            last = prize.at("prizeType");
            // Each pick uses up one door of its type. A type that is not on this board starts at 0
            // and fails at its first pick.
            spin.Expect(closed[last.as_string().c_str()]-- > 0, "a prize that the board does not have");
            // The pick that ends a level or the game pays as well.
            opened += Number(prize, "payout");
        }
    }
    spin.Expect(Number(result, "totalPayout") == opened, "the outro differs from what was opened");
    return opened;
}
const AddPart readDoors({.member = "mysteryDoorPickResult",
                         .evaluation = "MysteryDoorBonusEvaluation",
                         .book = BookDoors});

Models WithFerryRecords(const std::string& records) {
    return {SmallModel("Base", {"SCATTER A A K Q", "SCATTER K K A Q", "SCATTER Q Q A K", "A K Q", "A K Q"},
                       "[" + records + "]"),
            SmallModel("FreeSpins", {"A A K Q K", "A Q Q K", "A K Q Q", "K A Q", "K Q A"})};
}
// These members are the same in each of the records. They come without braces, so that they can be
// spliced into a larger object.
const std::string kFerryTrigger =
    R"("triggerSymbolType": "scatter", "triggerSymbolCount": 3, "mathModelIdToSpin": "Small.FreeSpins.1")";

// The argument continues the list of symbols and so begins with a comma. An empty one leaves two
// entries.
Models HauntedWith(const std::string& lastSymbols) {
    return WithFerryRecords(R"({"$type": "HauntedBonusEvaluation", "transformSymbolName": "WILD", )" +
                            kFerryTrigger +
                            R"(, "freeSpinsPickPool": [{"weight": 3, "value": 2}, {"value": 3}, {"value": 7}],
        "transformingSymbolsPickPool": [{"weight": 4, "value": ["Q"]}, {"value": ["K"]})" +
                            lastSymbols + "]}");
}

// The argument is the whole second and last level. By default it holds one WIN and two STOP, which
// both end the game.
Models DoorsWith(const std::string& lastLevel = R"({"prizeType": "WIN", "count": 1, "prizeAbsolute": 50},
                                                   {"prizeType": "STOP", "count": 2, "prizeAbsolute": 4})") {
    return WithFerryRecords(R"({"$type": "ZaviruProgressiveEvaluation", )" + kFerryTrigger +
                            R"(, "jackpotMultipliers": [1, 3, 9], "jackpotSymbolNames": ["K", "Q"],
        "jackpotSuperSymbolName": "A", "jackpotEvaluationPosition": {"x": 2, "y": 1}},
        {"$type": "MysteryDoorBonusEvaluation", )" +
                            kFerryTrigger + R"(, "freeSpinCount": 4,
        "bonusTypeWeights": [{"weight": 1, "value": "FREESPINS"}, {"weight": 2, "value": "PICKEM"}],
        "pickemLevels": [[{"prizeType": "PRIZE", "count": 3, "prizeMin": 2, "prizeMax": 5},
                          {"prizeType": "COLLECT", "count": 2, "prizeAbsolute": 1},
                          {"prizeType": "STOP", "count": 1, "prizeMin": 3, "prizeMax": 3}], [)" +
                            lastLevel + "]]}");
}

TEST(HauntedAndDoorRules, PayWhatTheyShowAndAreWorthWhatTheyTell) {
    // The haunted model has three entries with one or two symbols each. The doors model leads to
    // fare boxes or to picks, so together they reach every reader above.
    for (const Models& models : {HauntedWith(R"(, {"value": ["K", "Q"]})"), DoorsWith()}) {
        ExpectShownIsPaid(models, 500);
        EXPECT_EQ(ExpectPartsAddUp(SlotMachine(models), 30'000).error, 0);
    }
}

TEST(HauntedAndDoorRules, RefuseWhatTheClientCouldNotPresent) {
    // Each case changes one thing. The haunted ones leave out the third entry, turn all three
    // symbols of the free spins' strips wild, or name K twice. The doors' last level has no end at
    // all, leads on to a level that does not exist, or stops without an amount.
    const std::pair<Models, const char*> cases[] = {
        {HauntedWith(""), "three choices"},
        {HauntedWith(R"(, {"value": ["A", "K", "Q"]})"), "a spin of its own"},
        {HauntedWith(R"(, {"value": ["K", "K"]})"), "each once"},
        {DoorsWith(R"({"prizeType": "PRIZE", "count": 2, "prizeAbsolute": 1})"), "a way out"},
        {DoorsWith(R"({"prizeType": "COLLECT", "count": 1, "prizeAbsolute": 1})"), "the last level"},
        {DoorsWith(R"({"prizeType": "STOP", "count": 1})"), "an amount"}};
    for (const auto& [models, reason] : cases) EXPECT_THAT(RefusalOf(models), HasSubstr(reason));
}

TEST(HauntedAndDoorRules, ADebugSpinSettlesTheDoorAndItsPicks) {
    const auto reply = [](const char* configuration) {
        // All three scatters land at these stops, so the forced configuration has a bonus to act
        // on.
        GivenSpin given = AtStops({0, 0, 0, 0, 0});
        given.forced["mysteryDoorConfiguration"] = json::parse(configuration);
        return ReplyTo(DoorsWith(), given).as_object();
    };
    EXPECT_TRUE(reply(R"({"bonusType": "FREESPINS"})").contains("freeSpinBonusResult"));

    // Two prizes keep the game on the first board, COLLECT leads to the second, and WIN ends it
    // there.
    const auto picks = reply(
        R"({"bonusType": "PICKEM", "pickemSelectConfiguration": [["PRIZE", "PRIZE", "COLLECT"], ["WIN"]]})");
    const auto& levels = picks.at("mysteryDoorPickResult").at("pickLevelResults");
    EXPECT_EQ(levels.at(0).as_array().size(), 3);
    EXPECT_EQ(levels.at(1).at(0).at("prizeType"), "WIN");

    // The first board has no WIN to open, and the second name is not among the bonus types. Both
    // must throw rather than fall back to a random result.
    EXPECT_ANY_THROW(reply(R"({"bonusType": "PICKEM", "pickemSelectConfiguration": [["WIN"]]})"));
    EXPECT_ANY_THROW(reply(R"({"bonusType": "GALLEY"})"));
}

}  // namespace
}  // namespace Services
