/*
 * Reads one shared JSON text through DataDictionary and pins down how its values are converted.
 * For a single number, a missing key, a null or an object gives the default, while a word or a
 * number too large for the type throws. Flags, arrays and nested objects follow rules of their
 * own, which the later tests check.
 */
#include <gtest/gtest.h>

#include "game/core/json/DataDictionary.h"
#include "game/core/json/Record.h"

namespace Slots {
namespace {

using Numbers = std::vector<int>;
using Texts = std::vector<std::string>;

const DataDictionary kData(R"({
    "five": 5, "half": 2.5, "text": "12", "word": "many", "large": 3e9, "nothing": null, "map": {"inner": 7},
    "yes": "Yes", "true": true, "one": 1, "no": "NO", "maybe": "maybe",
    "list": [1, 2.5, "3"], "written": "1,2,3", "maps": [{"a": 1}, {"a": 2}], "mixed": [1, "x"]
})");

TEST(DataDictionaryTest, NumbersAreReadFromWhatSaysOne) {
    EXPECT_EQ(kData.GetInt("five"), 5);
    // The fraction is cut off, so 2.5 reads as 2.
    EXPECT_EQ(kData.GetInt("half"), 2);
    EXPECT_FLOAT_EQ(kData.GetFloat("half"), 2.5f);
    EXPECT_EQ(kData.GetLong("large"), 3'000'000'000);
    EXPECT_EQ(kData.GetInt("text"), 12);
    EXPECT_EQ(kData.GetDouble("true"), 1);
    EXPECT_EQ(kData.GetInt("missing"), 0);
    EXPECT_EQ(kData.GetInt("missing", 7), 7);
    EXPECT_EQ(kData.GetInt("map", 3), 3);
    EXPECT_EQ(kData.GetInt("nothing", 3), 3);
    // A default does not help here: the key exists, but its text is not a number.
    EXPECT_THROW(kData.GetInt("word", 3), std::invalid_argument);
    // 3,000,000,000 is above 2,147,483,647, the largest 32-bit int.
    EXPECT_THROW(kData.GetInt("large", 3), std::out_of_range);
}

TEST(DataDictionaryTest, BoundsClipOrGiveTheDefault) {
    EXPECT_EQ(kData.GetInt("five", 1, 10, 20), 10);
    EXPECT_EQ(kData.GetInt("five", 1, 0, 4), 4);
    EXPECT_EQ(kData.GetInt("five", 1, 0, 20), 5);
    // With this flag 5, which is above the bound 4, gives the default 1 instead of 4; with no
    // flags at all it stays 5.
    const auto orDefault = GDFeature::DefaultValueSupported | GDFeature::BoundsExceedanceReturnsDefault;
    EXPECT_EQ(kData.GetNumberHelper<int>("five", 1, 0, 4, orDefault), 1);
    EXPECT_EQ(kData.GetNumberHelper<int>("five", 1, 0, 4, GDFeature::None), 5);
}

TEST(DataDictionaryTest, FlagsAndTextsAreReadInAllTheirForms) {
    for (const char* key : {"yes", "true", "one"}) EXPECT_TRUE(kData.GetBool(key)) << key;
    EXPECT_FALSE(kData.GetBool("no", true));
    // A word that is neither yes nor no gives the default, like a missing key.
    EXPECT_TRUE(kData.GetBool("maybe", true));
    EXPECT_FALSE(kData.GetBool("maybe"));
    EXPECT_TRUE(kData.GetBool("missing", true));
    EXPECT_EQ(kData.GetString("five"), "5");
    EXPECT_EQ(kData.GetString("map"), R"({"inner":7})");
    EXPECT_EQ(kData.GetString("missing"), std::nullopt);
    EXPECT_EQ(kData.GetString("missing", "x"), "x");
}

TEST(DataDictionaryTest, ArraysAreReadFromListsTextsAndSingleValues) {
    EXPECT_EQ(kData.GetIntArray("list"), (Numbers{1, 2, 3}));
    EXPECT_EQ(kData.GetIntArray("written"), (Numbers{1, 2, 3}));
    EXPECT_EQ(kData.GetIntArray("five"), Numbers{5});
    EXPECT_EQ(kData.GetStringArray("list"), (Texts{"1", "2.5", "3"}));
    // The second argument is the required length; the list has 3 elements, so 2 gives nothing.
    EXPECT_EQ(kData.GetIntArray("list", 2), std::nullopt);
    EXPECT_EQ(kData.GetIntArray("list", 3), (Numbers{1, 2, 3}));
    // The number that is too large for an int gives no array here, although GetInt throws for it.
    for (const char* key : {"missing", "nothing", "map", "large"})
        EXPECT_EQ(kData.GetIntArray(key), std::nullopt) << key;
    EXPECT_THROW(kData.GetIntArray("mixed"), std::invalid_argument);
}

TEST(DataDictionaryTest, ObjectsAreReadersOfTheirOwn) {
    EXPECT_EQ(kData.GetDict("map")->GetInt("inner"), 7);
    const auto maps = kData.GetDictArray("maps");
    ASSERT_EQ(maps.size(), 2u);
    EXPECT_EQ(maps[1].GetInt("a"), 2);
    EXPECT_THROW(kData.GetDict("five"), std::exception);
    EXPECT_THROW(DataDictionary("no JSON"), JsonError);

    // The second argument picks an object inside the text. There is no "b", so the reader is empty
    // and even "a" is not found.
    const DataDictionary empty(R"({"a": {}})", "b");
    EXPECT_EQ(empty.Keys(), std::nullopt);
    EXPECT_FALSE(empty.GetDictOptional("a"));
    EXPECT_EQ(empty.GetInt("a", 4), 4);
    EXPECT_EQ(DataDictionary(R"({"a": {"x": 1, "y": 2}})", "a").Keys(), (Texts{"x", "y"}));
}

}  // namespace
}  // namespace Slots
