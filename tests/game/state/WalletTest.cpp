/*
 * Checks that balances are held between 0 and the largest 64-bit number while the counters of
 * changes are not, and that the server's clock runs at its offset from the local one.
 */
#include <gtest/gtest.h>

#include "game/state/ServerDateTime.h"
#include "game/state/player/Wallet.h"

namespace Slots {
namespace {

constexpr std::int64_t kMost = std::numeric_limits<std::int64_t>::max();
constexpr std::int64_t kLeast = std::numeric_limits<std::int64_t>::min();

TEST(WalletTest, BalancesStayBetweenNothingAndTheLargestNumber) {
    Wallet wallet(kMost - 2, 0, -5, 0);
    EXPECT_EQ(wallet.GetRuror(), 0);
    wallet.AddCoins(5);
    EXPECT_EQ(wallet.GetCoins(), kMost);
    // The least number has no positive counterpart, so simply negating it to remove it would
    // overflow.
    wallet.RemoveCoins(kLeast);
    EXPECT_EQ(wallet.GetCoins(), kMost);
    wallet.SetCoins(-5);
    EXPECT_EQ(wallet.GetCoins(), 0);
    EXPECT_TRUE(wallet.CheckCoins(0));
    EXPECT_FALSE(wallet.CheckCoins(1));
    wallet.SetRuror(-5);
    EXPECT_EQ(wallet.GetRuror(), 0);
}

TEST(WalletTest, ChangesAreCountedEvenWhereTheBalanceHasNoRoomForThem) {
    Wallet wallet(30, 7, 30, 7);
    wallet.RemoveCoins(100);
    wallet.RemoveRuror(100);
    EXPECT_EQ(wallet.coins, 0);
    // The counter started at 7, and 7 - 100 = -93: the full amount counts although only 30 coins
    // were there.
    EXPECT_EQ(wallet.deltaCoins, -93);
    EXPECT_EQ(wallet.sessionCoins, -100);
    EXPECT_EQ(wallet.ruror, 0);
    EXPECT_EQ(wallet.deltaRuror, -93);
    EXPECT_EQ(wallet.sessionRuror, -100);
}

TEST(ServerDateTimeTest, FollowsTheBackendOnceItIsKnown) {
    using namespace std::chrono_literals;
    const Engine::Instant noon = std::chrono::sys_days(2026y / 7 / 30) + 12h;
    Engine::HoldClock(noon);
    ServerDateTime clock;
    EXPECT_EQ(clock.Now(), noon);
    clock.SetOffset(noon + 90s);
    Engine::HoldClock(noon + 1h);
    EXPECT_EQ(clock.Now(), noon + 1h + 90s);
    // The held clock is global and would stand still for later tests.
    Engine::ReleaseClock();
}

}  // namespace
}  // namespace Slots
