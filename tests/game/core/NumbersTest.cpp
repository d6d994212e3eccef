/*
 * Checks the number, time, version, curve and direction helpers, mostly at their edges: overflow,
 * NaN, reversed bounds, empty ranges and equal points. The functions under test take plain values
 * and are compared with results worked out by hand, except for the weighted draw, which uses the
 * seeded shared generator and a tolerance. Countdown texts and version comparisons run through
 * tables of cases.
 */
#include <gtest/gtest.h>

#include <limits>

#include "game/core/numbers/Curves.h"
#include "game/core/numbers/Direction.h"
#include "game/core/numbers/Numbers.h"
#include "game/core/numbers/Times.h"
#include "game/core/text/ShortTexts.h"
#include "game/core/text/Versions.h"

namespace Slots::GameUtils {
namespace {

using namespace std::chrono_literals;

constexpr auto kMost = std::numeric_limits<std::int64_t>::max();
constexpr auto kLeast = std::numeric_limits<std::int64_t>::min();
constexpr auto kMostUnsigned = std::numeric_limits<std::uint64_t>::max();

TEST(Numbers, StayInTheirRange) {
    EXPECT_EQ(AddValue(5, -7), -2);
    // A sum that leaves the range gives kMost on either side; going below kLeast does not stop at
    // kLeast.
    EXPECT_EQ(AddValue(kMost, 1), kMost);
    EXPECT_EQ(AddValue(kLeast, -1), kMost);

    // Values too large for the narrower signed type stop at its limits instead of wrapping round.
    EXPECT_EQ(Convert(kMostUnsigned), kMost);
    EXPECT_EQ(Convert(std::uint32_t(4294967295)), 2147483647);
    EXPECT_EQ(Convert(std::int64_t(5000000000)), 2147483647);
    EXPECT_EQ(Convert(std::int64_t(-5000000000)), -2147483648);
    EXPECT_EQ(Convert(std::int64_t(-7)), -7);

    // The fraction is cut off towards zero, values out of range stop at the limits, and NaN
    // becomes 0.
    EXPECT_EQ(ToWhole(-2.9), -2);
    EXPECT_EQ(ToWhole(1e30), kMost);
    EXPECT_EQ(ToWhole(-1e30), kLeast);
    EXPECT_EQ(ToWhole(std::nan("")), 0);
    EXPECT_EQ(ToUnsigned(-5), 0u);
    EXPECT_EQ(ToUnsigned(1e30), kMostUnsigned);

    EXPECT_EQ(Clamp(5, 10, 1), 10);  // the value is compared with the lower bound first
    // 50 is not below 10, so the other bound is applied and gives 1.
    EXPECT_EQ(Clamp(50, 10, 1), 1);
}

TEST(Numbers, RunFromOneToAnother) {
    // Halves go to the even neighbour: 2.5 becomes 2, 3.5 becomes 4 and -2.5 becomes -2.
    EXPECT_EQ(Lerp(std::int64_t(0), std::int64_t(5), 0.5f), 2);
    EXPECT_EQ(Lerp(std::int64_t(0), std::int64_t(7), 0.5f), 4);
    EXPECT_EQ(Lerp(std::int64_t(0), std::int64_t(-5), 0.5f), -2);
    // A position outside 0 to 1 is held at the nearer end.
    EXPECT_EQ(Lerp(std::int64_t(10), std::int64_t(20), 2), 20);
    EXPECT_EQ(Lerp(std::int64_t(10), std::int64_t(20), -1), 10);
    // Floating point cannot hold kMost exactly, so the end value has to come back without a
    // rounding detour.
    EXPECT_EQ(Lerp(std::int64_t(0), kMost, 1), kMost);
    // The result takes the sign of the divisor, unlike std::fmod, which would give -1.
    EXPECT_FLOAT_EQ(Mod(-1, 5), 4);
    EXPECT_FLOAT_EQ(Mod(12.5f, 5), 2.5f);
}

TEST(Numbers, AreDrawnByTheirWeights) {
    Engine::SeedRandom(1);
    int drawn[3] = {};
    // The weights add up to 4, so index 0 should come up in a quarter of 4000 draws, and index 1
    // with its zero weight not at all.
    for (int i = 0; i < 4000; ++i) ++drawn[ChooseFromProbabilityArray({1, 0, 3})];
    EXPECT_NEAR(drawn[0], 1000, 100);
    EXPECT_EQ(drawn[1], 0);
    EXPECT_EQ(ChooseFromProbabilityArray({}), 0);
    // A negative weight makes the answer 0, although index 0 has no weight itself.
    EXPECT_EQ(ChooseFromProbabilityArray({0, 5, -1}), 0);
}

TEST(Numbers, BecomeShort) {
    // Below the limit of 10000 the digits stay, grouped by commas. From there on the value is cut,
    // not rounded, so 999999 is 999K and 1999999 is 1M.
    const std::pair<std::uint64_t, const char*> cases[] = {
        {0, "0"},        {9999, "9,999"}, {10000, "10K"},      {999999, "999K"},
        {1000000, "1M"}, {1999999, "1M"}, {123456789, "123M"}, {kMostUnsigned, "18E"}};
    for (const auto& [value, text] : cases) EXPECT_EQ(AbbreviateValue(value, 10000), text);
    EXPECT_EQ(AbbreviateValue(500, 0), "500");
}

TEST(Times, CountDown) {
    // The cases cover the three texts together. With no time left the first two are absent, while
    // the wording shows zeros. The first text counts hours past a day and stops at 99:59:59, so
    // 250 hours show the same as 100 hours less a second; the second adds days only from 24 hours
    // on.
    const struct {
        Engine::TimeSpan left;
        std::optional<std::string> text, withDays;
        const char* inWords;
    } cases[] = {
        {-5s, std::nullopt, std::nullopt, "0 days : 0 hours : 0 mins : 0 s"},
        {0s, std::nullopt, std::nullopt, "0 days : 0 hours : 0 mins : 0 s"},
        {59s, "00:00:59", "0H:0M:59S", "0 days : 0 hours : 0 mins : 59 s"},
        {24h - 1s, "23:59:59", "23H:59M:59S", "0 days : 23 hours : 59 mins : 59 s"},
        {24h, "24:00:00", "1D:0H:0M:0S", "1 day : 0 hours : 0 mins : 0 s"},
        {25h + 1min + 1s, "25:01:01", "1D:1H:1M:1S", "1 day : 1 hour : 1 min : 1 s"},
        {100h - 1s, "99:59:59", "4D:3H:59M:59S", "4 days : 3 hours : 59 mins : 59 s"},
        {250h, "99:59:59", "10D:10H:0M:0S", "10 days : 10 hours : 0 mins : 0 s"},
    };
    for (const auto& [left, text, withDays, inWords] : cases) {
        EXPECT_EQ(TimeRemainingText(left), text);
        EXPECT_EQ(TimeRemainingTextWithDays(left), withDays);
        EXPECT_EQ(TimeRemainingTextWithDDHHMMSS(left), inWords);
    }
}

TEST(Times, MoveNumbers) {
    const Engine::Instant start = UnixTimeStampToDateTime(1.8e9);
    // 100 seconds at 2.5 each make 250, which wraps within the range of 100 to 50 and gives 1050.
    EXPECT_EQ(ComputeProgressiveValue(start, start + 100s, 2.5, 1000, 1100), 1050u);
    EXPECT_EQ(ComputeProgressiveValue(start, start - 100s, 2.5, 1000, 1100), 1000u);
    // An empty range leaves nothing to wrap within, so the start value is returned.
    EXPECT_EQ(ComputeProgressiveValue(start, start + 100s, 2.5, 1000, 1000), 1000u);

    // Starting from a full hour makes the seconds of each case plain to see.
    const Engine::Instant hour = std::chrono::floor<std::chrono::hours>(start);
    EXPECT_EQ(RemoveSeconds(hour + 15min + 42s), hour + 16min);
    // A time already on a full minute moves on as well: 60 less its seconds is added, here the
    // whole 60. Fractions of a second are kept, as the next case shows.
    EXPECT_EQ(RemoveSeconds(hour + 15min), hour + 16min);
    EXPECT_EQ(RemoveSeconds(hour + 42s + 250ms), hour + 1min + 250ms);

    // The first three results agree with a ramp over the last 0.5 before 2: (1.75 - 1.5) / 0.5 =
    // 0.5, while 1.4 lies before it and 3 past it.
    EXPECT_FLOAT_EQ(DelayedPercentComplete(2, 0.5f, 1.75f), 0.5f);
    EXPECT_FLOAT_EQ(DelayedPercentComplete(2, 0.5f, 1.4f), 0);
    EXPECT_FLOAT_EQ(DelayedPercentComplete(2, 0.5f, 3), 1);
    EXPECT_FLOAT_EQ(DelayedPercentComplete(1, 2, 5), 0);
    EXPECT_FLOAT_EQ(DelayedPercentComplete(2, 0, 5, 1), 0);
}

TEST(Versions, AreCompared) {
    using enum CompareResult;
    // Parts compare as numbers, so 1.10 is above 1.9, and a longer version is above its own
    // beginning. A part that is not a number gives LeftLessThanRight on whichever side it stands,
    // unless an earlier part has decided.
    const std::tuple<const char*, const char*, CompareResult> cases[] = {
        {"2.0", "1.9.9", LeftGreaterThanRight},
        {"1.10", "1.9", LeftGreaterThanRight},
        {"1.2", "1.2.0", LeftLessThanRight},
        {"1.2.0", "1.2", LeftGreaterThanRight},
        {"1.2", "1.2", Equal},
        {"1.a", "1.0", LeftLessThanRight},
        {"1.0", "1.a", LeftLessThanRight},
        {"", "1", LeftLessThanRight},
        {"1", "", LeftLessThanRight},
        {"2.0", "1.a", LeftGreaterThanRight}};
    for (const auto& [left, right, result] : cases)
        EXPECT_EQ(CompareVersion(left, right), result) << left << " " << right;
}

TEST(Curves, Bend) {
    const Engine::Vector3 from(0, 0), to(2, 0), control(1, 4, 2);
    EXPECT_EQ(SquareBezier(from, to, control, 0), from);
    // Halfway the weights are 1/4, 1/2 and 1/4, so y is 4 / 2 = 2. In the cubic curve the control
    // point is used twice and weighs 3/4 in total, which gives 3.
    EXPECT_EQ(SquareBezier(from, to, control, 0.5f), Engine::Vector3(1, 2, 1));
    EXPECT_EQ(CubeBezier(from, to, control, control, 0.5f), Engine::Vector3(1, 3, 1.5f));
    EXPECT_EQ(CubeBezier(from, to, control, control, 1), to);
    EXPECT_EQ(PerpendicularBisector({0, 0}, {2, 0}, 1), Engine::Vector(0, -4));
    // Equal points have no direction to stand perpendicular to, so the result is the zero vector.
    EXPECT_EQ(PerpendicularBisector({3, 3}, {3, 3}, 1), Engine::Vector());
}

TEST(Direction, HasAnOpposite) {
    EXPECT_EQ(OppositeDirection(Direction::Up), Direction::Down);
    // None is its own opposite and counts as neither horizontal nor vertical.
    EXPECT_EQ(OppositeDirection(Direction::None), Direction::None);
    EXPECT_TRUE(IsHorizontal(Direction::Left) && !IsHorizontal(Direction::None));
    EXPECT_TRUE(IsVertical(Direction::Down) && !IsVertical(Direction::Left));
}

}  // namespace
}  // namespace Slots::GameUtils
