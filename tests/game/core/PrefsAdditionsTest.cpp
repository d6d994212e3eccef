/*
 * Writes typed values through setters into Engine::Preferences and checks what the getters return,
 * also for text and integers stored there directly. A list is one text, with commas between
 * entries and percent escapes inside them. The fixture's folders are built before each test body
 * touches the preferences.
 */
#include <gtest/gtest.h>

#include "engine/storage/Preferences.h"
#include "game/core/stores/PrefsAdditions.h"
#include "tests/support/GameFolders.h"

namespace Slots::PrefsAdditions {
namespace {

using namespace std::chrono_literals;
namespace Preferences = Engine::Preferences;

class PrefsAdditionsTest : public testing::Test {
protected:
    const Engine::GameFolders _folders;
};

TEST_F(PrefsAdditionsTest, SavedValuesComeBackUnchangedAfterARestart) {
    // The last term counts steps of 100 ns, so the seconds end in .1234567 and rounding to
    // milliseconds would show.
    const Engine::Instant moment =
        std::chrono::sys_days(2026y / 7 / 30) + 14h + 5min + Engine::TimeSpan(1234567);
    // Unescaped, the comma would split the first entry in two.
    const std::vector<std::string> texts{"a,b", "", "50 %", "Lämpchen"};
    const std::vector<std::int64_t> longs{std::numeric_limits<std::int64_t>::min(), 0, 7};
    const std::vector<double> doubles{0.1, -1e300, 2. / 3};
    SetLong("long", longs[0]);
    SetDouble("double", doubles[2]);
    SetDateTime("moment", moment);
    SetStringList("texts", texts);
    SetLongList("longs", longs);
    SetDoubleList("doubles", doubles);
    SetDateTimeList("moments", {moment, Engine::Instant()});
    // Flush must come before Reload, which would otherwise have no stored values to bring back.
    Preferences::Flush();
    Preferences::Reload();

    EXPECT_EQ(GetLong("long"), longs[0]);
    EXPECT_EQ(GetDouble("double"), doubles[2]);
    EXPECT_EQ(GetDateTime("moment"), moment);
    EXPECT_EQ(GetStringList("texts"), texts);
    EXPECT_EQ(GetLongList("longs"), longs);
    EXPECT_EQ(GetDoubleList("doubles"), doubles);
    EXPECT_EQ(GetDateTimeList("moments"), std::vector({moment, Engine::Instant()}));
}

TEST_F(PrefsAdditionsTest, WhatCannotBeReadCountsAsMissing) {
    for (const char* text : {"", "12a", "later"}) {
        // "12a" starts with a number but gives the default 5, not 12.
        Preferences::SetText("key", text);
        EXPECT_EQ(GetLong("key", 5), 5) << text;
        EXPECT_EQ(GetDouble("key", 0.5), 0.5) << text;
        EXPECT_EQ(GetDateTime("key"), Engine::Instant()) << text;
    }
    // Only the unreadable entry is dropped; its neighbours stay.
    Preferences::SetText("list", "3,x,5");
    EXPECT_EQ(GetLongList("list"), (std::vector<std::int64_t>{3, 5}));
    // %2F is a slash and %20 a space, so the first entry reads 07/30/2026 2:05:00 PM.
    Preferences::SetText("moments", "07%2F30%2F2026%202:05:00%20PM,later");
    EXPECT_EQ(GetDateTimeList("moments"),
              std::vector<Engine::Instant>{std::chrono::sys_days(2026y / 7 / 30) + 14h + 5min});

    // An empty list can't be told from a missing key afterwards.
    SetStringList("empty", {});
    EXPECT_EQ(GetStringList("empty"), std::nullopt);
    EXPECT_EQ(GetStringList("missing", std::vector<std::string>{"x"}), std::vector<std::string>{"x"});
}

TEST_F(PrefsAdditionsTest, AFlagThatIsNeitherOnNorOffHasItsDefault) {
    EXPECT_TRUE(GetBool("flag", true));
    EXPECT_FALSE(GetBool("flag"));
    SetBool("flag", false);
    EXPECT_FALSE(GetBool("flag", true));
    SetBool("flag", true);
    EXPECT_TRUE(GetBool("flag"));
    // 7 is neither on nor off, so the caller's default decides both ways.
    Preferences::SetInteger("flag", 7);
    EXPECT_TRUE(GetBool("flag", true));
    EXPECT_FALSE(GetBool("flag", false));
}

}  // namespace
}  // namespace Slots::PrefsAdditions
