/*
 * Checks reading values out of loosely typed JSON, where numbers may come as text and members may
 * be absent or null. Three degrees of strictness stand side by side: the single-value parsers
 * answer with an empty optional, the member readers use a fallback only for an absent key and
 * throw on a bad value, and ConvertTo converts between kinds but throws when the value does not
 * fit. Most of the lookups go into one constant dictionary at the top.
 */
#include <gtest/gtest.h>

#include <boost/json.hpp>

#include "game/core/json/LooseValue.h"

namespace Slots {
namespace {

const Dictionary data = boost::json::parse(R"({
    "a": {"b": 5, "text": "12", "list": [1, 2]}, "real": 12.5, "on": true, "none": null,
    "width": "50px", "part": "0.25", "when": "2026-07-05"
})")
                            .as_object();

// Returns a reference and not a copy, which the pointer comparison in the first test relies on. A
// path that leads nowhere gives a null value.
const boost::json::value& At(std::string_view path) { return GameUtils::ParseFromDictionary(data, path); }

TEST(LooseValue, IsFoundByItsPath) {
    using namespace GameUtils;
    EXPECT_EQ(ParseInt(At("a.b")), 5);
    EXPECT_EQ(ParseInt(At("a.c")).value_or(7), 7);
    EXPECT_EQ(ParseDictionary(At("a")), &data.at("a").as_object());
    EXPECT_EQ(ParseList(At("a.list"))->size(), 2u);
    // Covers an unknown first step, empty steps, and steps that try to go below a number.
    for (const char* missing : {"", "x.b", "a.", "a..b", "a.b.c", "real.x"})
        EXPECT_TRUE(At(missing).is_null()) << missing;
}

TEST(LooseValue, IsTakenAtItsWord) {
    using namespace GameUtils;
    EXPECT_EQ(ParseInt(At("a.text")), 12);
    // A fraction is not rounded here, whereas ConvertTo below does round.
    EXPECT_EQ(ParseInt(At("real")), std::nullopt);
    EXPECT_EQ(ParseFloat(At("real")), 12.5f);
    // This is the largest signed 64-bit value; one more gives no result instead of wrapping round.
    EXPECT_EQ(ParseLong("9223372036854775807"), 9223372036854775807);
    EXPECT_EQ(ParseLong("9223372036854775808"), std::nullopt);
    EXPECT_EQ(ParseString(At("real")), "12.5");
    EXPECT_EQ(ParseString(At("on")), "True");
    EXPECT_EQ(ParseString(At("none")), std::nullopt);
    EXPECT_EQ(ParseString(At("a")), std::nullopt);
    EXPECT_EQ(ParseBool(1), true);
    EXPECT_EQ(ParseBool(At("on")), true);
    EXPECT_EQ(ParseBool(2), std::nullopt);
}

TEST(LooseValue, ThrowsWhereItIsTrusted) {
    using namespace GameUtils;
    EXPECT_EQ(ParseMember(data, "missing", 7), 7);
    EXPECT_EQ(ParseMember<std::string>(data, "width", ""), "50px");
    EXPECT_EQ(ParseMember(data, "when", Engine::Instant()), ParseDateTime("2026-07-05"));
    EXPECT_THROW(ParseMember(data, "width", 7), std::invalid_argument);
    // A member that is present but null is an error; the fallback stands in only for an absent
    // key.
    EXPECT_THROW(ParseMember(data, "none", 7), std::invalid_argument);

    // A value in px is divided by the given size, 50 / 100 = 0.5, while plain text such as 0.25 is
    // already the fraction.
    EXPECT_FLOAT_EQ(ParseCoord(data, "width", 100), 0.5f);
    EXPECT_FLOAT_EQ(ParseCoord(data, "part", 100), 0.25f);
    EXPECT_FLOAT_EQ(ParseCoord(data, "missing", 100), 0);
    EXPECT_THROW(ParseCoord(data, "when", 100), std::invalid_argument);
}

TEST(LooseValue, IsConverted) {
    // Halves go to the even neighbour, so 2.5 becomes 2 and 3.5 becomes 4.
    EXPECT_EQ(ConvertTo<int>(2.5), 2);
    EXPECT_EQ(ConvertTo<int>(3.5), 4);
    EXPECT_EQ(ConvertTo<int>(true), 1);
    EXPECT_EQ(ConvertTo<int>(nullptr), 0);
    EXPECT_EQ(ConvertTo<int>(" 12 "), 12);
    EXPECT_EQ(ConvertTo<bool>(0.5), true);
    EXPECT_EQ(ConvertTo<bool>(" true "), true);
    EXPECT_EQ(ConvertTo<std::string>(false), "False");
    EXPECT_EQ(ConvertTo<std::string>(nullptr), "");
    EXPECT_EQ(ConvertTo<std::uint64_t>(18446744073709551615u), 18446744073709551615u);
    EXPECT_FLOAT_EQ(ConvertTo<float>(1), 1);

    EXPECT_THROW(ConvertTo<int>("abc"), std::invalid_argument);
    EXPECT_THROW(ConvertTo<int>(data.at("a")), std::invalid_argument);
    // Too large for the target type: 5000000000 exceeds 2147483647, and 9.3e18 exceeds the signed
    // 64-bit limit of about 9.22e18.
    EXPECT_THROW(ConvertTo<int>(5000000000), std::out_of_range);
    EXPECT_THROW(ConvertTo<std::int64_t>(9.3e18), std::out_of_range);
    EXPECT_THROW(ConvertTo<std::int64_t>(18446744073709551615u), std::out_of_range);
}

TEST(LooseValue, KeepsItsKindOrItsDigits) {
    using namespace GameUtils;
    // With a key and a fallback, null gives no value, an absent key gives the fallback, and a
    // number throws instead of turning into text.
    EXPECT_EQ(ParseString(data, "none", "else"), std::nullopt);
    EXPECT_EQ(ParseString(data, "missing", "else"), "else");
    EXPECT_THROW(ParseString(data, "real", "else"), std::invalid_argument);
    // Answers -1 for a null pointer, which shows that a null member still reaches the reader while
    // an absent one does not.
    const auto size = [](const Dictionary* inner) { return inner ? int(inner->size()) : -1; };
    EXPECT_EQ(ParseType(data, "a", size), 3);
    EXPECT_EQ(ParseType(data, "none", size), -1);
    EXPECT_EQ(ParseType(data, "missing", size), std::nullopt);
    EXPECT_ANY_THROW(ParseType(data, "real", size));

    // The long price has 21 significant digits, more than a double can hold, so a detour through
    // floating point would show. The leading space and the commas are accepted.
    const Dictionary prices{{"long", " 1,234,567,890,123,456,789.05"}, {"small", "-0.05"}, {"empty", ""}};
    EXPECT_EQ(ParseDecimal(prices, "long", Decimal("0")).ToText("f2"), "1234567890123456789.05");
    EXPECT_EQ(ParseDecimal(prices, "small", Decimal("0")).ToText("f2"), "-0.05");
    EXPECT_THROW(ParseDecimal(prices, "empty", Decimal("0")), std::invalid_argument);
    EXPECT_EQ(ParseCoord(prices, "empty", 100), 0);
}

TEST(LooseValue, IsShownToDevelopers) {
    // A nested dictionary or list starts on a new line, and null is shown as nothing.
    EXPECT_EQ(GameUtils::ObjectToString(At("a")), "\n{b => 5, text => 12, list => \n[1, 2]}");
    EXPECT_EQ(GameUtils::ArrayToString({1, nullptr, "x"}), "[1, , x]");
}

}  // namespace
}  // namespace Slots
