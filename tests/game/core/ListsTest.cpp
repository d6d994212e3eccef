/*
 * Checks the list helpers (shuffling, stable sorting, and access to lists that may be absent or
 * empty) and the assertions that answer with a bool. The shuffle tests seed the engine's shared
 * random generator first, so their outcome is repeatable.
 */
#include "game/core/collections/Lists.h"

#include <gtest/gtest.h>

#include <map>
#include <memory>
#include <optional>
#include <string>

#include "game/core/checks/KVNAssert.h"

namespace Slots {
namespace {

TEST(Lists, AreShuffledIntoEveryOrderAlike) {
    Engine::SeedRandom(1);
    std::map<std::string, int> orders;
    for (int i = 0; i < 6000; ++i) {
        std::string list = "abc";
        Shuffle(list);
        ++orders[list];
    }
    // Three letters have 3! = 6 orders, so 6000 shuffles should give about 1000 of each. The
    // tolerance of 150 is about five standard deviations.
    EXPECT_EQ(orders.size(), 6u);
    for (const auto& [order, count] : orders) EXPECT_NEAR(count, 1000, 150) << order;
}

TEST(Lists, ASeededShuffleLeavesNoTrace) {
    Engine::SeedRandom(1);
    const int expected = Engine::RandomInteger(0, 1'000'000);
    std::vector<int> a{1, 2, 3, 4, 5, 6, 7, 8}, b = a;
    // Seeding again rewinds the shared generator. If the shuffles with their own seed drew from it
    // or reseeded it, the next number would differ from expected.
    Engine::SeedRandom(1);
    Shuffle(a, 42);
    Shuffle(b, 42);
    EXPECT_EQ(a, b);
    EXPECT_FALSE(std::ranges::is_sorted(a));
    EXPECT_EQ(Engine::RandomInteger(0, 1'000'000), expected);
}

TEST(Lists, KeepEqualOnesInOrder) {
    std::vector<std::string> list{"b1", "a", "b2"};
    // The comparison returns a signed difference of first letters, so b1 and b2 count as equal and
    // must keep their order.
    StableSort(list, [](const std::string& x, const std::string& y) { return x[0] - y[0]; });
    EXPECT_EQ(list, (std::vector<std::string>{"a", "b1", "b2"}));
}

TEST(Lists, MayBeAbsent) {
    EXPECT_TRUE(IsNullOrEmpty(std::optional<std::vector<int>>()));
    EXPECT_TRUE(IsNullOrEmpty(std::make_shared<std::vector<int>>()));
    EXPECT_FALSE(IsNullOrEmpty(std::vector{1}));
    // An empty list yields a default value instead of undefined access.
    EXPECT_EQ(Last(std::vector<int>()), 0);
    EXPECT_EQ(Last(std::vector{4, 7}), 7);
    EXPECT_TRUE(Contains(std::vector<std::string>{"Wild"}, "Wild"));

    // Calling an empty std::function directly would throw std::bad_function_call; here it must be
    // skipped.
    SafeInvoke(std::function<void(int)>(), 1);
    int got = 0;
    SafeInvoke(std::function<void(int)>([&](int value) { got = value; }), 1);
    EXPECT_EQ(got, 1);
}

TEST(KVNAssert, AnswersWhetherAConditionHolds) {
    using namespace KVNAssert;
    EXPECT_TRUE(MustBeValidIndex(0, 1));
    // An index equal to the count is already out of range.
    EXPECT_FALSE(MustBeValidIndex(3, 3));
    EXPECT_FALSE(MustBeValidIndex(-1, 3));
    // The tolerance lies between these two differences, 0.00005 and 0.0002.
    EXPECT_TRUE(MustBeApproximatelyEqual(1, 1.00005));
    EXPECT_FALSE(MustBeApproximatelyEqual(1, 1.0002));
    EXPECT_FALSE(MustNotBeNull(std::shared_ptr<int>(), "a number"));
    EXPECT_TRUE(MustBeEqual(std::string("a"), "a"));
}

}  // namespace
}  // namespace Slots
