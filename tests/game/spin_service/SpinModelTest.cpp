/*
 * Checks that the records of the spin service survive reading from JSON and writing back, and that
 * their equality, text and hash cover their members. Most tests send a text through FromJson and
 * compare the result of ToJson with it, using small literals, a recorded reply or the content of
 * the machines. Two ways of reading are kept apart: with kTyped a "$type" member chooses the class
 * of an object, and without it the member is ignored. Failures are compared by their message,
 * which names the path to the offending value.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <sstream>

#include "engine/object/Log.h"
#include "engine/object/Object.h"
#include "game/core/json/RecordType.h"
#include "game/spin_service/RequestSpinMessage.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/MathModel.h"
#include "game/spin_service/model/MysteryDoors.h"
#include "game/spin_service/model/Positions.h"
#include "game/spin_service/model/SpinConfiguration.h"
#include "game/spin_service/model/SpinResult.h"
#include "game/spin_service/model/SymbolReplacements.h"
#include "game/spin_service/model/ThemedFeatures.h"
#include "game/spin_service/model/WeightedValues.h"
#include "game/spin_service/model/Wheels.h"
#include "game/spin_service/model/Wins.h"

namespace Slots {
namespace {

using namespace SpinModel;
using testing::HasSubstr;

// The namespace in which the names given by "$type" are looked up.
constexpr JsonSettings kTyped{.typeNames = "Slots::SpinModel"};

// The paths are relative, so the tests have to run from the root of the project. A file that
// cannot be opened gives an empty text and is reported here with its path.
std::string FileText(const std::string& path) {
    std::stringstream text;
    text << std::ifstream(path).rdbuf();
    EXPECT_FALSE(text.str().empty()) << path;
    return text.str();
}

template <class T>
std::string ErrorOf(std::string_view json, const JsonSettings& settings = {}) {
    // Catches only the reader's own errors. Any other exception reaches the test framework and
    // fails the test.
    try {
        FromJson<T>(json, settings);
    } catch (const JsonError& error) {
        return error.what();
    }
    return "none";
}

// A record whose class is known only at run time.
struct AnyModel {
    // The record is created through its type description and then filled, so no class has to be
    // named here.
    AnyModel(const RecordType& type, const boost::json::value& json) : type(type), record(type.create()) {
        ReadJson(record.get(), *type.value, json, kTyped);
    }
    boost::json::value Json() const { return WriteJson(record.get(), *type.value, kTyped); }
    // Compares by the description of the left side, so both models have to be of the same class.
    bool operator==(const AnyModel& other) const {
        return AreEqual(record.get(), other.record.get(), *type.value);
    }

    // Only a reference: the description has to outlive the model.
    const RecordType& type;
    std::shared_ptr<void> record;
};

// The file every_model.json contains each class with all its members. The texts are compared, so the order of
// the members matters, too.
TEST(SpinModel, EveryClassComesBackAsItWasWritten) {
    const boost::json::object models =
        boost::json::parse(FileText("tests/game/spin_service/every_model.json")).as_object();
    std::size_t classes = 0, members = 0;
    for (const auto& [name, json] : models) {
        SCOPED_TRACE(std::string(name));
        const RecordType* type = FindRecordType("Slots::SpinModel::" + std::string(name));
        ASSERT_TRUE(type);
        const AnyModel model(*type, json);
        EXPECT_EQ(serialize(model.Json()), serialize(json));
        EXPECT_EQ(model, AnyModel(*type, json));
        // Leaves out one member at a time. If equality overlooked a member, the poorer record
        // would still count as equal and the test would name that member.
        for (const auto& [member, value] : json.as_object()) {
            boost::json::object poorer = json.as_object();
            poorer.erase(member);
            EXPECT_NE(model, AnyModel(*type, poorer)) << member;
            ++members;
        }
        ++classes;
    }
    // Exact counts, so that the file cannot silently lose entries. Whoever adds a class or a
    // member extends the file and these numbers.
    EXPECT_EQ(classes, 144u);
    EXPECT_EQ(members, 511u);
}

TEST(SpinModel, RepliesOfTheServiceLoseNothing) {
    const std::string reply = FileText("tests/game/spin_service/free_spins_reply.json");
    const auto result = FromJson<std::shared_ptr<SpinResult>>(reply);
    // Compares parsed values and not texts, so the order of members and the white space of the
    // recording do not matter.
    EXPECT_EQ(boost::json::parse(ToJson(result)), boost::json::parse(reply));
    ASSERT_TRUE(HasAny(result->FreeSpinBonusResult->SpinResults));
    EXPECT_EQ(Total(result->ScatterResults, &ScatterResult::Payout), 2000);

    // Read a second time instead of copied, because copying the pointer would only share the one
    // record. The two are equal by content, and the change deep inside the free spins has to be
    // noticed through all the pointers between.
    const auto same = FromJson<std::shared_ptr<SpinResult>>(reply);
    EXPECT_EQ(*result, *same);
    (*(*same->FreeSpinBonusResult->SpinResults)[3]->ReelWindow)[2][1] = "WILD";
    EXPECT_FALSE(*result == *same);
}

// Returns the first place where the two values differ, or an empty text.
std::string Difference(const boost::json::value& wanted, const boost::json::value& found) {
    // The path grows on the way back from the recursion: {"a": [1, 2]} against {"a": [1, 3]} gives
    // ".a[1] is 3".
    if (wanted == found) return "";
    if (wanted.is_object() && found.is_object())
        for (const auto& [name, value] : wanted.get_object()) {
            const auto* other = found.get_object().if_contains(name);
            if (!other) return "." + std::string(name) + " is missing";
            if (*other != value) return "." + std::string(name) + Difference(value, *other);
        }
    if (wanted.is_array() && found.is_array() && wanted.get_array().size() == found.get_array().size())
        for (std::size_t index = 0; index < wanted.get_array().size(); ++index)
            if (const auto inside = Difference(wanted.at(index), found.at(index)); !inside.empty())
                return "[" + std::to_string(index) + "]" + inside;
    // Also reached by lists of different length, and by objects where the found one has a member
    // too many. Then the whole found value is printed.
    return " is " + serialize(found);
}

TEST(SpinModel, MathModelsOfTheMachinesLoseNothing) {
    int models = 0;
    for (const auto& file : std::filesystem::recursive_directory_iterator("content/machines")) {
        // Only files directly in a folder called models are of interest, and of those only the
        // ones with reelSets are math models.
        if (file.path().parent_path().filename() != "models") continue;
        const std::string text = FileText(file.path());
        const boost::json::value json = boost::json::parse(text);
        if (!json.is_object() || !json.get_object().contains("reelSets")) continue;
        EXPECT_EQ(Difference(json, ToJsonValue(FromJson<MathModel>(text, kTyped), kTyped)), "")
            << "in " << file.path() << ": has its record in game/spin_service/model all members?";
        ++models;
    }
    // Without a minimum the test would pass with nothing compared if the folders were moved.
    EXPECT_GE(models, 2);
}

TEST(SpinModel, AbsentZeroAndEmptyDiffer) {
    // Zero is a value and is written back. The null and the unknown member leave no trace.
    EXPECT_EQ(ToJson(FromJson<SpinResult>(R"({"totalPayout": 0, "choice": null, "unheardOf": [1]})")),
              "{\n  \"totalPayout\": 0\n}");
    EXPECT_EQ(ToJson(FromJson<SpinResult>(R"({"paylineResults": []})")), "{\n  \"paylineResults\": []\n}");
    EXPECT_EQ(ToJson(SpinResult()), "{}");
    EXPECT_EQ((Position2D{1, 2}), (Position2D{1, 2}));
    // An absent coordinate is not the same as zero.
    EXPECT_FALSE((Position2D{{}, 2}) == (Position2D{0, 2}));

    // Inside this list null keeps its place as an empty pointer, while {} becomes a record without
    // entries.
    const auto landed =
        FromJson<ReelWindowReplacementResult>(R"({"replacements": [{"1": "WILD"}, null, {}]})");
    EXPECT_EQ((*landed.Replacements)[0]->Find("1")->value(), "WILD");
    EXPECT_FALSE((*landed.Replacements)[1]);
    EXPECT_TRUE((*landed.Replacements)[2]->empty());
}

TEST(SpinModel, TextAndHashGoMemberByMember) {
    EXPECT_EQ(ToString(Position2D{2, {}}), "class Position2D {\n  X: 2\n  Y: \n}\n");
    // The text of the inner record brings its own line end, and the outer one adds another. This
    // is where the empty line before Value comes from.
    EXPECT_EQ(
        ToString(ReelWindowMappingInt32{std::make_shared<Position2D>(), 3}),
        "class ReelWindowMappingInt32 {\n  Position: class Position2D {\n  X: \n  Y: \n}\n\n  Value: 3\n}\n");
    EXPECT_EQ(ToString(Metadata{true, false}),
              "class Metadata {\n  BonusTriggered: True\n  FreeSpinTriggered: False\n}\n");
    EXPECT_EQ(ToString(Evaluation()), "class Evaluation {\n}\n");

    // The hash starts at 41, and each present member multiplies it by 59 and adds its own. Absent
    // members are skipped: {1, absent} gives 41 * 59 + 1 = 2420, and {1, 2} gives 2420 * 59 + 2 =
    // 142,782.
    EXPECT_EQ(GetHashCode(Evaluation()), 41u);
    EXPECT_EQ(GetHashCode(Position2D{1, {}}), 41u * 59 + 1);
    EXPECT_EQ(GetHashCode(Position2D{1, 2}), (41u * 59 + 1) * 59 + 2);
}

TEST(SpinModel, ATypeNameChoosesTheClassOfAnObject) {
    const auto read = [](std::string_view evaluation) {
        // The doubled braces are the format's way of writing single ones. Only the {} in the
        // middle is replaced.
        const auto model = FromJson<MathModel>(fmt::format(R"({{"evaluations": [{}]}})", evaluation), kTyped);
        return (*model.Evaluations)[0];
    };
    const auto scatter = read(R"({"$type": "ScatterEvaluation", "multiplier": 3})");
    ASSERT_TRUE(dynamic_cast<ScatterEvaluation*>(scatter.get()));
    EXPECT_EQ(static_cast<ScatterEvaluation&>(*scatter).Multiplier, 3);
    // Whatever follows the comma in a type name is ignored.
    EXPECT_TRUE(
        Engine::IsExactly<ScatterEvaluation>(*read(R"({"$type": "ScatterEvaluation, Some.Library"})")));
    EXPECT_TRUE(Engine::IsExactly<Evaluation>(*read(R"({"multiplier": 3})")));
    // The type name counts only as the first member. Further back it is ignored, and the object
    // gets the class that the list declares.
    EXPECT_TRUE(Engine::IsExactly<Evaluation>(*read(R"({"multiplier": 3, "$type": "ScatterEvaluation"})")));

    const auto tier = FromJson<WeightedBonusTier>(
        R"({"bonuses": [{"$type": "WeightedPayout", "weight": 2, "payout": 100}, {"weight": 2, "payout": 100}]})",
        kTyped);
    EXPECT_EQ(dynamic_cast<WeightedPayout&>(*(*tier.Bonuses)[0]).Payout, 100);
    // Without a type name the declared class is used, which knows the weight but not the payout.
    // The last line shows it: the payout of the second bonus is gone.
    EXPECT_TRUE(Engine::IsExactly<IWeighted>(*(*tier.Bonuses)[1]));
    EXPECT_EQ((*tier.Bonuses)[1]->Weight, 2);
    EXPECT_FALSE(*(*tier.Bonuses)[0] == *(*tier.Bonuses)[1]);
    EXPECT_EQ(ToJson(tier, {.indented = false}), R"({"bonuses":[{"weight":2,"payout":100},{"weight":2}]})");
}

TEST(SpinModel, ATypeNameMustBeKnownAndFit) {
    struct Case {
        const char* json;
        const char* error;
    };
    // Two kinds of failure: a name that is not found, where upper and lower case matter, and a
    // known class that does not fit its place. The second kind reports the place instead of the
    // name.
    for (const auto& [json, error] : std::initializer_list<Case>{
             {R"({"evaluations": [{"$type": "Nonsense"}]})",
              "Unable to locate the type Nonsensein the entry assembly!"},
             {R"({"evaluations": [{"$type": "scatterEvaluation"}]})", "Unable to locate the type"},
             {R"({"evaluations": [{"$type": "WeightedPayout"}]})", "evaluations[0]"},
             {R"({"reelSets": [{"$type": "IWeighted"}]})", "reelSets[0]"},
             {R"({"evaluations": [{"$type": 7}]})", "evaluations[0]"},
             {R"({"$type": "SpinResult"})", "MathModel"},
         }) {
        // Emptied for each case, so that the count below belongs to this case alone.
        Engine::LoggedProblems().clear();
        EXPECT_THAT(ErrorOf<MathModel>(json, kTyped), HasSubstr(error)) << json;
        // The comparison yields 1 or 0: an unknown name is logged once, a class that does not fit
        // is not logged.
        EXPECT_EQ(Engine::LoggedProblems().size(), std::string_view(error).starts_with("Unable"));
        EXPECT_EQ(ErrorOf<MathModel>(json), "none") << "spin replies are read without type names";
    }
}

TEST(SpinModel, WhatDoesNotFitFailsTheWholeReading) {
    struct Case {
        const char* json;
        const char* error;
    };
    // The large numbers lie just outside their types: 9223372036854775808 is one more than a
    // signed 64-bit number holds, and 3000000000 exceeds the 32-bit limit of 2,147,483,647.
    for (const auto& [json, error] : std::initializer_list<Case>{
             {R"({"totalPayout": "5"})", "a number was expected, not a text, at totalPayout"},
             {R"({"totalPayout": 5.5})", "5.5"},
             {R"({"totalPayout": 9223372036854775808})", "does not fit, at totalPayout"},
             {R"({"initialReelStops": [1, 3000000000]})", "does not fit, at initialReelStops[1]"},
             {R"({"initialReelStops": 3})", "a list was expected, not a number, at initialReelStops"},
             {R"({"freeSpinBonusResult": {"spinResults": [{}, {"totalPayout": []}]}})",
              "at freeSpinBonusResult.spinResults[1].totalPayout"},
             {R"({"paylineResults": [null]})", "at paylineResults[0]"},
             {R"({"choice": true})", "an object was expected, not a flag, at choice"},
             {R"({"metaData": {"bonusTriggered": 1}})", "at metaData.bonusTriggered"},
             {R"({"totalPayout": 5)", "no JSON"},
             {R"([])", "an object was expected"},
             {"null", "an object was expected"},
         })
        EXPECT_THAT(ErrorOf<SpinResult>(json), HasSubstr(error)) << json;
}

TEST(SpinModel, SpinsNestDeeplyButNotEndlessly) {
    const auto nested = [](int depth) {
        std::string json;
        for (int i = 0; i < depth; ++i) json += R"({"respinResult":)";
        return json + R"({"totalPayout":1})" + std::string(depth, '}');
    };
    auto spin = FromJson<std::shared_ptr<SpinResult>>(nested(300));
    int depth = 0;
    // Follows the chain by moving the pointer itself. The innermost spin has no respin, so 300
    // wrappers give 300 steps.
    for (; spin->RespinResult; spin = spin->RespinResult) ++depth;
    EXPECT_EQ(depth, 300);
    // Such a depth is refused as the text is parsed, with the same message as for broken JSON.
    EXPECT_THAT(ErrorOf<SpinResult>(nested(100'000)), HasSubstr("no JSON"));
}

TEST(SpinModel, FreeValuesKeepTheirKind) {
    // Compared as text, because 2, "2" and 2.0 have to stay distinguishable.
    const std::string json = R"({"bonus":["WILD",2,"2",2.0]})";
    EXPECT_EQ(ToJson(FromJson<SideReelTreasureEvaluation>(json), {.indented = false}), json);
}

// The message's own members appear under their own names, and those of the service's models under theirs.
TEST(RequestSpinMessage, ShowsAllThatItHolds) {
    RequestSpinMessage message;
    message.MachineName = "HarbourLights";
    message.BetLines = 0;
    message.MysteryDoorConfiguration = std::make_shared<MysteryDoorConfiguration>();
    message.MysteryDoorConfiguration->BonusType = "PICKEM";
    // Unlike the models, which leave out what is absent, the message writes an unset member such
    // as Stops as null. Zero in BetLines stays a zero.
    EXPECT_THAT(message.ToString(),
                AllOf(testing::StartsWith(
                          R"({"MachineName":"HarbourLights","BetIndex":0,"BetLines":0,"Stops":null,)"),
                      HasSubstr(R"("MysteryDoorConfiguration":{"bonusType":"PICKEM"})")));
}

}  // namespace
}  // namespace Slots
