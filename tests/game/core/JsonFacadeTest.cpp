/*
 * Checks the JSON facade, which reports unreadable text through an event and returns an empty
 * result where a caller might expect an exception. The fixture subscribes to that event and
 * collects the messages, so a test can compare the result with the number of errors told. A small
 * record made of engine types is written and read back to cover vectors and colours, and a matrix
 * goes directly through its own JSON form.
 */
#include <gtest/gtest.h>

#include "game/core/json/EngineTypeJson.h"
#include "game/core/json/JSON.h"
#include "game/core/json/RecordType.h"

namespace Slots {

struct Beacon {
    std::string name;
    Engine::Vector place{1, 2};
    Engine::Vector3 way;
    Engine::Color color;
};
RECORD(Beacon, (), (name, place, way, color));

namespace {

class JsonFacadeTest : public testing::Test {
protected:
    JsonFacadeTest() {
        // The handler writes to errors through this, so it must not be called once the fixture is
        // gone.
        JSON::ErrorEvent.Add(&_owner, [this](const std::string& error) { errors.push_back(error); });
    }
    std::vector<std::string> errors;

private:
    Engine::Object _owner;
};

TEST_F(JsonFacadeTest, TellsInsteadOfThrowing) {
    EXPECT_EQ(JSON::GetDictionaryForJson(R"({"a": 1, "b": {}})")->size(), 2u);
    EXPECT_EQ(errors.size(), 0u);
    // Includes text that is valid JSON but not an object. Clearing the list after each case keeps
    // the expected count at one.
    for (const char* broken : {"{", "", "[1]", "7"}) {
        EXPECT_EQ(JSON::GetDictionaryForJson(broken), std::nullopt) << broken;
        ASSERT_EQ(errors.size(), 1u) << broken;
        EXPECT_NE(errors[0], "");
        errors.clear();
    }
    EXPECT_FALSE(JSON::GetTemplatedTypeForJson<Beacon>(R"({"name": 7})"));
    EXPECT_EQ(errors.size(), 1u);
}

TEST_F(JsonFacadeTest, KnowsTheEnginesValues) {
    // The vector parts are exact in binary, so they can be compared for equality after the trip
    // through text.
    const Beacon beacon{"Pier", {1.5f, -2}, {0.25f, 0, 3}, {255, 128, 0, 64}};
    for (const bool isPrintable : {false, true}) {
        const auto read = JSON::GetTemplatedTypeForJson<Beacon>(JSON::SerializeToJson(beacon, isPrintable));
        ASSERT_TRUE(read);
        EXPECT_EQ(read->place, beacon.place);
        EXPECT_EQ(read->way, beacon.way);
        EXPECT_EQ(read->color, beacon.color);
    }
    // Only the colour is given, so absent members are accepted. Channels are fractions here: 0.5 *
    // 255 = 127.5, which becomes 128.
    EXPECT_EQ(
        JSON::GetTemplatedTypeForJson<Beacon>(R"({"color": {"r": 1, "g": 0.5, "b": 0, "a": 1}})")->color,
        (Engine::Color{255, 128, 0}));
    EXPECT_FALSE(JSON::GetTemplatedTypeForJson<Beacon>(R"({"place": 7})"));
    // A vector that lacks a part throws to the caller, unlike a value of the wrong kind, which
    // gives an empty result.
    EXPECT_THROW(JSON::GetTemplatedTypeForJson<Beacon>(R"({"way": {"x": 1, "y": 2}})"), KeyNotFoundError);
}

TEST_F(JsonFacadeTest, AMatrixIsWrittenColumnByColumn) {
    Matrix4x4 matrix, read;
    // With four values to a column, index 4 is the first one of the second column.
    matrix.elements[4] = 0.5f;
    const auto written = JsonForm<Matrix4x4>::Write(matrix);
    EXPECT_EQ(written.at("v4"), 0.5);
    JsonForm<Matrix4x4>::Read(read, written);
    EXPECT_EQ(read.elements, matrix.elements);
}

}  // namespace
}  // namespace Slots
