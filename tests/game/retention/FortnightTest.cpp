#include "tests/game/retention/ReturningPlayer.h"

// Plays two weeks of a player who collects everything. After each step all balances must equal those of
// the account.
namespace Slots {
namespace {

class FortnightTest : public ReturningPlayer {
protected:
    FortnightTest() : ReturningPlayer(8) {}

    // The player's tasks of an evening, in this order. Each begins and ends in the lobby. A new feature adds
    // a row here.
    struct Errand {
        const char* name;
        void (*run)(int day);  // `day` begins with 0
    };
    static std::vector<Errand> Errands() {
        return {{"hourly coins", TakeHourlyCoins},
                {"the store's free coins and the annuity", VisitStore},
                {"a video", WatchVideo},
                {"some spins", PlaySomeSpins},
                {"the vault", OpenVault}};
    }

    static void Expect(const char* whatPays, std::int64_t before) {
        EXPECT_GT(Figure("account"), before) << whatPays;
    }

    static void SpinWheels(int day) {
        const auto before = Figure("account");
        WaitForScene("DailySpin");
        if (day % 5 == 1) {
            Press("SpinButton");
            Press("CollectButton");
            Buy("BuyButton");
            Press("SpinButton");
        }
        WaitUntilIdle();
        Expect("the wheel", before);
    }

    static void TakeHourlyCoins(int) {
        const auto before = Figure("account");
        Press("CoinCollect/CollectButton");
        WaitUntilIdle();
        Expect("the chest", before);
    }

    static void VisitStore(int day) {
        OpenStore();
        Press("BottomParent/CollectButton");
        Seconds(1);
        const auto before = Figure("account");
        day == 0 ? Buy("AnnuityBuyButton") : Press("AnnuityCollectButton");
        WaitUntilIdle();
        Expect("the annuity", before);
    }

    static void WatchVideo(int day) {
        const auto before = Figure("account");
        Press("VideoButton");
        if (day == kLateDay) StayAway(20 * 60);
        WaitUntilIdle();
        Expect("the video", before);
    }

    static void PlaySomeSpins(int) {
        Press("HarbourLights");
        WaitForScene("HarbourLights");
        for (int spin = 0; spin < 2; ++spin) {
            WaitUntilIdle();
            ExpectBalancesAgree();
            Press("SpinButton");
        }
        WaitUntilIdle();
        ExpectBalancesAgree();
        Press("BackButton");
        WaitForScene("Lobby HUD");
    }

    static void OpenVault(int day) {
        if (day % 7 != 6) return;
        const auto before = Figure("account");
        Press("VaultButton");
        Buy("BuyButton");
        WaitForObject("EggButton");
        Expect("the vault", before);
    }

    // The player misses one day. Another day's visit begins just before the day ends, which it does during
    // the video, and the next one comes on the next evening.
    static constexpr int kMissedDay = 4, kLateDay = 9;
};

TEST_F(FortnightTest, KeepsEveryBalanceEqualToTheAccounts) {
    using namespace std::chrono;
    const auto monday = floor<days>(Engine::Now());
    for (int day = 0; day < 14 && !HasFailure(); ++day) {
        if (day == kMissedDay) continue;
        SCOPED_TRACE("day " + std::to_string(day));
        if (day > 0) {
            const auto arrival = monday + days(day) + (day == kLateDay ? 28h + 45min : 18h + 0min);
            StayAway(int(duration_cast<seconds>(arrival - Engine::Now()).count()));
            SpinWheels(day);
            ExpectBalancesAgree();
        }
        for (const auto& [name, run] : Errands()) {
            SCOPED_TRACE(name);
            run(day);
            WaitUntilIdle();
            ExpectBalancesAgree();
        }
    }
    EXPECT_EQ(Figure("held"), 0);
}

}  // namespace
}  // namespace Slots
