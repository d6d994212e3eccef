/*
 * Plays the named outcomes of the playable machines in three screen shapes while an
 * Engine::CoveredTexts object is alive, with one test for each pair of machine and screen. The
 * fixture opens the application in the shape under test before the game begins. The test then goes
 * from the lobby into the machine, hangs out an offer, creates the watching object and raises the
 * bet, all before the first spin.
 */
#include "tests/support/CoveredTexts.h"

#include "engine/app/Driver.h"
#include "engine/object/Clock.h"
#include "game/backend/data_retrieval/SpecialOfferManager.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/TopBarController.h"
#include "game/reels/symbols/Symbol.h"
#include "tests/support/Fingertip.h"
#include "tests/support/GameTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;

// Stands first among the fixture's bases, so the coins are set before GameTest is constructed and
// reset after it is destroyed.
struct WealthyPlayer {
    WealthyPlayer() { LocalServices::FirstCoins = 1'000'000'000; }
    ~WealthyPlayer() { LocalServices::FirstCoins.reset(); }
};

using Machine = std::string;
using Screen = std::pair<int, int>;

// Plays for the highest bet, in each shape of the screen.
class CoveredTextsTest : WealthyPlayer,
                         public GameTest,
                         public testing::WithParamInterface<std::tuple<Machine, Screen>> {
protected:
    CoveredTextsTest() : GameTest(100) {
        // The shape goes into a copy, and the settings themselves keep their size.
        Engine::RunSettings shaped = settings;
        std::tie(shaped.width, shaped.height) = std::get<Screen>(GetParam());
        Engine::TheApplication().Open(shaped);
        Begin();
    }

    static void HangOutADeal() {
        // The reference is to activeOffer itself, so the end time goes into the offer that the
        // manager holds.
        auto& offer = SpecialOfferManager::Instance()->activeOffer = std::make_shared<SpecialOfferData>();
        offer->endTime = Engine::Now() + std::chrono::hours(20);
    }
};

std::string NameOf(const testing::TestParamInfo<std::tuple<Machine, Screen>>& test) {
    const auto& [machine, screen] = test.param;
    return fmt::format("{}_{}x{}", machine, screen.first, screen.second);
}

// Under the sanitizers, all outcomes are played by `NamedOutcomesTest`.
std::vector<Machine> MachinesToLookAt() {
    std::vector<Machine> machines = PlayableMachines();
#if __has_feature(address_sanitizer)
    // With one machine left, the three screens make three tests.
    machines.resize(1);
#endif
    return machines;
}

const std::vector<Screen> screens{{1280, 720}, {1024, 768}, {1600, 720}};
INSTANTIATE_TEST_SUITE_P(Machines, CoveredTextsTest,
                         testing::Combine(testing::ValuesIn(MachinesToLookAt()), testing::ValuesIn(screens)),
                         NameOf);

TEST_P(CoveredTextsTest, NoneWhileTheNamedOutcomesPlay) {
    const Machine& machine = std::get<Machine>(GetParam());
    WaitForScene("Lobby HUD");
    WaitUntilIdle();
    Press(machine);
    WaitForScene(machine);
    WaitUntilIdle();
    HangOutADeal();
    // Created after the machine has settled and kept to the end of the body, so it outlives the
    // last spin and the finger.
    const Engine::CoveredTexts look(
        [](const auto& cover) { return cover.template GetInParents<Symbol>() != nullptr; },
        [](const auto& cover) {
            return cover.template GetInParents<TopBarController>() ||
                   cover.template GetInParents<BottomBarController>();
        });
    Press("MaxBet");
    WaitUntilIdle();
    Engine::Fingertip finger;  // presses the machine's boards and dialogs, too
    for (const std::string& outcome : NamedOutcomes(machine)) {
        SCOPED_TRACE(outcome);
        Backend().SetOutcome(outcome);
        Press("SpinButton");
        finger.WaitUntilIdle();
    }
}

}  // namespace
}  // namespace Slots
