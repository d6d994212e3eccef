/*
 * Lets the request for a chosen bonus fail, hang or come late, or takes the player away at awkward
 * moments, and checks that the win still reaches the account. Each test notes the coins in the
 * backend's book before the choice is settled, compares them afterwards and checks that wallet and
 * account agree. The suite runs once for each of two machines, whose names are the test parameter.
 */
#include "game/spin_service/model/FreeSpins.h"
#include "tests/game/machines/ChoicesTest.h"

// Whatever happens to a choice, it must be paid exactly once.
namespace Slots {
namespace {

using namespace Engine::Driver;
using Services::Fault;

class SpoiltChoicesTest : public ChoicesTest, public testing::WithParamInterface<std::string> {};
INSTANTIATE_TEST_SUITE_P(Machines, SpoiltChoicesTest, testing::Values("CustomsHouse", "SirensSong"),
                         [](const auto& test) { return test.param; });

TEST_P(SpoiltChoicesTest, AreSentAgainAndPlayed) {
    Enter(GetParam());
    for (const Fault fault : {Fault{Fault::kRefuse}, Fault{Fault::kBroken}, Fault{Fault::kSilent},
                              Fault{Fault::kLate, 5}, Fault{Fault::kLate, 35}}) {
        SCOPED_TRACE(Format("{0} {1}", int(fault.kind), fault.seconds));
        OpenAChoice();
        const auto before = Backend().CoinsInBook();
        Backend().SetFault("GetContinuedSpin", fault);
        Press(Choice(2));
        const auto won = WaitForFreeSpins().Message()->TotalPayout.value();
        WaitUntilIdle();
        // Equality catches a lost win as well as one paid twice: with 1000 before and 250 won,
        // 1250 is the one value that passes.
        EXPECT_EQ(Backend().CoinsInBook(), before + won);
        ExpectWalletIsAccount();
    }
}

TEST_P(SpoiltChoicesTest, ThatFailTwiceAreSettledByLoadingAnew) {
    for (const Fault::Kind fault : {Fault::kRefuse, Fault::kBroken}) {
        Enter(GetParam());
        OpenAChoice();
        const auto before = Backend().CoinsInBook();
        // After a single fault the choice is still played, as in the test above. Set twice, the
        // fault leads to a dialog and back to the lobby.
        for (int time = 0; time < 2; ++time) Backend().SetFault("GetContinuedSpin", {fault});
        Press(Choice(1));
        Press("OkayButton");
        WaitForScene("Lobby HUD");
        WaitUntilIdle();
        EXPECT_GT(Backend().CoinsInBook(), before);
        ExpectWalletIsAccount();
    }
}

TEST_P(SpoiltChoicesTest, AreInTheWalletWheneverThePlayerLeaves) {
    // The player leaves before choosing, while the request hangs unanswered, or once the free
    // spins have begun.
    const std::function<void()> moments[] = {
        [] {},
        [] {
            // Counted before the press, so that the wait ends with this request and not with one
            // from an earlier round.
            const int asked = Backend().TimesAsked("GetContinuedSpin");
            Backend().SetFault("GetContinuedSpin", {Fault::kSilent});
            Press(Choice(1));
            WaitUntil([=] { return Backend().TimesAsked("GetContinuedSpin") > asked; }, "the request");
        },
        [] {
            Press(Choice(1));
            WaitForFreeSpins();
        }};
    for (const auto& reachMoment : moments) {
        Enter(GetParam());
        OpenAChoice();
        const auto before = Backend().CoinsInBook();
        reachMoment();
        View().LeaveView(true);
        WaitForScene("Lobby HUD");
        EXPECT_GT(Backend().CoinsInBook(), before);
        ExpectWalletIsAccount();
    }
}

TEST_P(SpoiltChoicesTest, OutlastAPauseAndANewStart) {
    Enter(GetParam());
    OpenAChoice();
    Do("pause 20");
    Press(Choice(2));
    WaitUntilIdle();
    ExpectAllIsWell();

    OpenAChoice();
    const auto before = Backend().CoinsInBook();
    StartAgain();
    Enter(GetParam());
    // Nothing was chosen before the new start, yet the open choice must have been paid.
    EXPECT_GT(Backend().CoinsInBook(), before);
    ExpectWalletIsAccount();
}

}  // namespace
}  // namespace Slots
