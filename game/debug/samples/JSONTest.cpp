/*
 * Runs a fixed table of JSON checks and lists the outcome in a label. Some checks read a value
 * from a text resource through `ValueIn`; the others send a record through `WrittenAndRead` and
 * compare the result with what was written. Each check returns a bool, which `StartTest` turns
 * into `Pass` or `Fail`.
 */
#include "engine/object/Described.h"
#include "engine/storage/Resources.h"
#include "engine/ui/Label.h"
#include "game/core/json/EngineTypeJson.h"
#include "game/core/json/JSON.h"
#include "game/core/json/LooseValue.h"
#include "game/core/json/RecordType.h"
#include "game/core/text/Format.h"
#include "game/debug/samples/DeveloperLog.h"
#include "game/debug/samples/SampleScene.h"

namespace Slots {

namespace JSONTestCases {

using namespace GameUtils;

struct TestColor {
    float Red = 0, Green = 0, Blue = 0, Alpha = 0;
    Engine::Color VexelColor{255, 0, 0};
};
struct TestPayLine {
    std::string Positions, Offsets;
    TestColor Color;
};
struct TestPayLine2 {
    std::optional<std::string> Positions;
    TestColor Color;
};
struct TestVexel {
    Engine::Color TestColor{255, 0, 0};
    Engine::Vector3 TestVector3{1, 1, 1};
};
RECORD(TestColor, (), (Red, Green, Blue, Alpha, VexelColor));
RECORD(TestPayLine, (), (Positions, Offsets, Color));
RECORD(TestPayLine2, (), (Positions, Color));
RECORD(TestVexel, (), (TestColor, TestVector3));

// The path names nested keys separated by dots, such as `ExperiencePerLevel.13`. A missing file or
// unreadable text gives a JSON null, so the calling check fails instead of crashing.
static boost::json::value ValueIn(const char* resource, const char* path) {
    const Engine::ResourceFile* file = Engine::Resources::Find("texts", resource);
    const auto all = file ? JSON::GetDictionaryForJson(file->Read()) : std::nullopt;
    return all ? ParseFromDictionary(*all, path) : boost::json::value();
}

// Returns an empty value if the text cannot be read back as the same record type.
template <class Record>
static std::optional<Record> WrittenAndRead(const Record& record) {
    const std::string text = JSON::SerializeToJson(record);
    LogForDeveloper(text);
    return JSON::GetTemplatedTypeForJson<Record>(text);
}

static void LogPayline(const std::string& positions, const TestColor& color) {
    LogForDeveloper(Format("payline 4 pos = {0} color.red = {1}", positions, color.Red));
}

static bool TestParseLPVar() {
    const boost::json::value value = ValueIn("JSONLPVarTest", "_schema.Color._list");
    const boost::json::array* list = ParseList(value);
    // The entries at 1 and 2 are read below, so at least three are needed.
    if (!list || list->size() < 3) return false;
    LogForDeveloper("Color1 = " + ParseString((*list)[1]).value_or(""));
    return ParseString((*list)[2]) == "Blue";
}

static bool TestParseSlotsGameInfoDefault() {
    // An unreadable value becomes 0, which cannot pass the comparison with 70000.
    const int score = ParseInt(ValueIn("JSONSlotsGameDefaultsTest", "ExperiencePerLevel.13")).value_or(0);
    LogForDeveloper(Format("score 13 = {0}", score));
    return score == 70000;
}

static bool TestParseSlotsPayline() {
    // The reader takes text, so the value found is serialized again first.
    const auto line = JSON::GetTemplatedTypeForJson<TestPayLine>(
        boost::json::serialize(ValueIn("JSONSlotsPayLineTest", "Paylines.Line 4")));
    if (line)
        LogPayline(line->Positions, line->Color);
    else
        Engine::LogError("payline is null");
    return line && line->Color.Red == 0.184f;
}

static bool TestParseSlotsPayline2() {
    const auto read = WrittenAndRead(TestPayLine2{std::nullopt, {.Blue = 111.1f}});
    // The exact comparison is intended: the float must survive the way through text unchanged, and
    // the absent `Positions` must stay absent rather than become an empty string.
    return read && read->Color.Blue == 111.1f && !read->Positions;
}

static bool TestParseNestedJSON() {
    // The inner record travels as a string inside the outer one, so its quotation marks must be
    // escaped on writing and restored on reading. The text is then parsed a second time to get the
    // inner record back.
    const TestPayLine2 inner{std::nullopt, {.Blue = 111.1f}},
        outer{JSON::SerializeToJson(inner), {.Red = 222.1f}};
    const auto first = WrittenAndRead(outer);
    LogPayline(*outer.Positions, outer.Color);
    if (!first || !first->Positions) return false;
    const auto second = JSON::GetTemplatedTypeForJson<TestPayLine2>(*first->Positions);
    return second && second->Color.Blue == inner.Color.Blue && first->Color.Red == outer.Color.Red;
}

static bool TestParseVexelClasses() {
    // Differs from the default of 255, 0, 0, so a colour that was skipped on reading does not
    // pass.
    const TestVexel written{.TestColor = {255, 235, 4}};
    const auto read = WrittenAndRead(written);
    return read && read->TestColor == written.TestColor;
}

// `StartTest` runs only what is listed here, in this order; a new check needs an entry.
constexpr std::pair<const char*, bool (*)()> kAll[] = {
    {"TestParseLPVar", TestParseLPVar},
    {"TestParseSlotsGameInfoDefault", TestParseSlotsGameInfoDefault},
    {"TestParseSlotsPayline", TestParseSlotsPayline},
    {"TestParseSlotsPayline2", TestParseSlotsPayline2},
    {"TestParseNestedJSON", TestParseNestedJSON},
    {"TestParseVexelClasses", TestParseVexelClasses}};

}  // namespace JSONTestCases

// Checks on the device itself that JSON is read and written correctly.
class JSONTest : public SampleScene {
    void StartTest() {
        // `Log` appends to the label, so the results of an earlier run must be removed first.
        ResultText->SetText("");
        Log("Starting test.");
        for (const auto& [name, passes] : JSONTestCases::kAll) {
            Log(std::string("Testing ") + name);
            // A failed check does not stop the ones after it.
            passes() ? Pass() : Fail();
        }
    }
    void Log(const std::string& message) { ResultText->SetText(ResultText->Text() + message + '\n'); }
    void Pass() {
        Engine::LogWarning("Passed!");
        Log("Passed!");
    }
    void Fail() {
        Engine::LogError("Failed!");
        Log("Failed!");
    }
    void ReturnToMain() { OnExit(); }

    Engine::Ref<Engine::Label> ResultText;

    AUTHORED(JSONTest, ResultText, StartTest, ReturnToMain)
};
DESCRIBED(JSONTest, SampleScene);

}  // namespace Slots
