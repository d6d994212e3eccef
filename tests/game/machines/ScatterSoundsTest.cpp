/*
 * Listens to the sounds of scatters and of the free spins they start, on one machine after
 * another, and checks that the number of scatters is kept correctly when one is destroyed. Sounds
 * are recognised by event names, most of them built from the machine's name.
 */
#include "game/audio/AudioManager.h"
#include "game/free_spins/scatter/BonusSymbolScatterController.h"
#include "tests/support/MachineGameTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;

class ScatterSoundsTest : public MachineGameTest {};

TEST_F(ScatterSoundsTest, EachScatterThatLandsRingsHigher) {
    // The waits follow one another, so a sound that has ended before its turn is missed and the
    // wait runs out. Overlapping sounds are accepted.
    for (const char* machine :
         {"HarbourLights", "PearlDivers", "SmugglersCove", "KrakensVault", "SignalMast"}) {
        SCOPED_TRACE(machine);
        Enter(machine);
        Start("FreeSpins");
        for (const char* landing : {"01_symbol_01", "01_symbol_02", "01_symbol_03"}) {
            const std::string sound = AudioManager::GetThemedEventName("bonus_scatter", machine, landing);
            WaitUntil([&] { return AudioManager::Instance()->IsOneShotPlaying(sound); }, sound, 10);
        }
        WaitUntilIdle();
        // Leaves the machine once it is idle, so that the next one is entered from outside.
        GameViewUIController::Instance()->LeaveView(true);
    }
}

TEST_F(ScatterSoundsTest, TheMachinesFanfareFollowsTheAlarm) {
    for (const char* machine : {"HarbourLights", "BottlePost", "BeaconRock"}) {
        SCOPED_TRACE(machine);
        Enter(machine);
        Start("FreeSpins");
        const std::string fanfare =
            AudioManager::GetThemedEventName("bonus_scatter", machine, "02b_more_spins_unique");
        // The alarm has one name for the three machines, while the fanfare's name depends on the
        // machine.
        for (const std::string& sound : {std::string("slots_shared_scatter_bonus_win_alarm_event"), fanfare})
            WaitUntil([&] { return AudioManager::Instance()->IsOneShotPlaying(sound); }, sound, 10);
        WaitUntilIdle();
        GameViewUIController::Instance()->LeaveView(true);
    }
}

TEST_F(ScatterSoundsTest, TheCountOfScattersOutlivesAnyOneOfThem) {
    Enter("SignalMast");
    Start("FreeSpins");
    WaitUntil([] { return Machine().HasBonus(); }, "the reels");
    const auto scatters = Machine().ReelManager()->GetVisibleSymbols("SCATTER");
    // Adds a fourth scatter to the machine and destroys it at once. One of the original three is
    // then asked for the count, which must still be 3.
    Symbol& spare = Engine::Content::Copy(*scatters.at(0), &Machine().Host());
    spare.Get<BonusSymbolScatterController>()->Initialize(&Machine());
    Engine::TheWorld().DestroyNow(spare.Host());
    EXPECT_EQ(scatters.at(1)->Get<BonusSymbolScatterController>()->CountFreeSpinPickScatter(), 3u);
}

}  // namespace
}  // namespace Slots
