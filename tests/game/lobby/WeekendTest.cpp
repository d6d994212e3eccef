/*
 * Plays through the moments when the machine of the weekend closes or opens, and checks that each
 * place that shows it follows: the machine itself, the lobby, the old quay, the favourites and the
 * promos. The fixture pauses the game until five minutes before the close and remembers which
 * machine is open for the time being. Most tests then let 330 seconds pass, which ends 30 seconds
 * after the change. Beginners pause for another five days and so reach the last minutes before the
 * next opening.
 */
#include "game/core/numbers/Times.h"
#include "game/lobby/LobbyViewController.h"
#include "game/lobby/old_quay/LobbyTileController.h"
#include "game/lobby/tiles/LobbyTileRetrieval.h"
#include "game/platform_services/campaigns/LobbyPromoPanelList.h"
#include "game/state/machines/MachineProfile.h"
#include "tests/game/lobby/LobbyTest.h"

namespace Slots {
namespace {

// It is early on Monday, a few minutes before the machine of the weekend closes.
class WeekendTest : public GameTest {
protected:
    explicit WeekendTest(int level = 7) : GameTest(level) {
        WaitForScene("Lobby HUD");
        WaitUntilIdle();
        // Taken as Unix time, which begins on a Thursday, four days and five hours lead to a
        // Monday at 05:00 UTC. The remainder is the time since the latest such Monday, and what is
        // left of the week, less five minutes, is the pause. On a Sunday at 05:00 this gives
        // 604,800 - 518,400 - 300 = 86,100 seconds.
        constexpr std::int64_t kWeek = 7 * 86400, kFirstMonday = 4 * 86400 + 5 * 3600,
                               kMinutesBefore = 5 * 60;
        const auto now = std::chrono::floor<std::chrono::seconds>(Engine::Now()).time_since_epoch().count();
        Engine::TheApplication().Pause(double(kWeek - (now - kFirstMonday) % kWeek - kMinutesBefore));
        WaitUntilIdle();
        // Can be asked only after the pause, when the machines follow the new time. If none is
        // open for the time being, _machine stays empty.
        for (const auto& machine : Lobby().AllMachines())
            if (machine->TempUnlock()) _machine = machine->MachineId();
    }
    static ILobbyInformation& Lobby() { return ExternalDataRepository::Instance().LobbyInformation(); }

    std::string _machine;
};

TEST_F(WeekendTest, TheLastSpinIsPlayedThenThePlayerIsToldAndTheMachineIsLocked) {
    Press(_machine);
    WaitForScene(_machine);
    WaitUntilIdle();
    const double left = GameUtils::TotalSeconds(TheGameState().CurrentMachineProfile->TimeUntilExpires());
    // The spin starts half a second before the end, and the second after it leads past the end.
    // The machine must still be there then, since a spin that has begun is played out.
    Engine::Driver::Seconds(left - 0.5);
    Press("SpinButton");
    Engine::Driver::Seconds(1);
    EXPECT_TRUE(Engine::TheScenes().IsLoaded(_machine));

    WaitForObject("ErrorPrompt");
    EXPECT_THAT(TextOf("ErrorPrompt/DescriptionText"), testing::StartsWith("The weekend is over"));
    // One request in all: the end of the weekend must not set off another spin.
    EXPECT_EQ(Backend().TimesAsked("GetSpin"), 1);
    WaitUntilIdle();
    WaitForScene("Lobby HUD");
    // The coins of the last spin must have been booked alike on both sides, although the machine
    // closed meanwhile.
    EXPECT_EQ(TheGameState().w->GetCoins(), Backend().CoinsInBook());
    EXPECT_FALSE(Lobby().GetMachineInformation(_machine)->Unlocked());
}

// Whoever looks at the lobby meanwhile sees the tile change.
TEST_F(WeekendTest, TheLobbyNoticesThatTheMachineHasClosed) {
    EXPECT_TRUE(Lobby().GetMachineInformation(_machine)->Unlocked());
    Engine::Driver::Seconds(330);
    EXPECT_FALSE(Lobby().GetMachineInformation(_machine)->Unlocked());
    Press(_machine);
    Engine::Driver::Seconds(1);
    // Compares just the beginning, since the rest of the hint depends on when the machine opens
    // again. The hint also shows that pressing the tile no longer leads into the machine.
    EXPECT_EQ(TextOf("LevelHint").substr(0, 6), "Opens ");
}

// No tile promises the machine to players who have no leagues yet.
class BeginnersWeekendTest : public WeekendTest {
protected:
    BeginnersWeekendTest() : WeekendTest(4) {}
    static bool IsOpenForNow(const std::shared_ptr<IMachineInformation>& machine) {
        return machine->TempUnlock();
    }
};

TEST_F(BeginnersWeekendTest, TheLobbyNoticesThatTheMachineHasOpened) {
    // Monday at 04:55 plus five days is Saturday at 04:55, so the 330 seconds below pass the
    // opening at 05:00.
    Engine::TheApplication().Pause(5 * 86400);  // a few minutes before the next weekend
    WaitUntilIdle();
    // The machine of the last weekend must have closed during the pause; otherwise the check at
    // the end would hold without any opening.
    EXPECT_TRUE(std::ranges::none_of(Lobby().AllMachines(), IsOpenForNow));
    Engine::Driver::Seconds(330);
    EXPECT_TRUE(std::ranges::any_of(Lobby().AllMachines(), IsOpenForNow));
}

TEST_F(BeginnersWeekendTest, ItHasOpenedAlsoForWhoTurnedTheDailyWheelMeanwhile) {
    Engine::TheApplication().Pause(5 * 86400);
    WaitForScene("DailySpin");
    // The opening falls into the time on the wheel, so the lobby has to catch up with it
    // afterwards.
    Engine::Driver::Seconds(330);
    WaitUntilIdle();
    EXPECT_TRUE(std::ranges::any_of(Lobby().AllMachines(), IsOpenForNow));
}

// The account that the game has still names their voucher then.
TEST_F(BeginnersWeekendTest, TheLanternDaysAreNotAnnouncedWhenTheyHaveJustEnded) {
    Engine::TheApplication().Pause(5 * 86400);  // to their last minutes
    WaitUntilIdle();
    // Shows that the promo was there before the end, which gives its absence later a meaning.
    WaitForObject("VoucherPromo");
    Press("HarbourLights");
    WaitForScene("HarbourLights");
    Engine::Driver::Seconds(330);
    Press("BackButton");
    WaitForScene("Lobby HUD");
    WaitUntilIdle();
    // A promo may have no display object, so this is asked before its name.
    EXPECT_TRUE(std::ranges::none_of(LobbyPromoPanelList::Instance(), [](const auto& promo) {
        return promo->DisplayObject() && promo->DisplayObject()->Name() == "VoucherPromo";
    }));
}

TEST_F(WeekendTest, SoDoesTheOldQuay) {
    Press("OldQuaySign");
    WaitForScene("LobbyView");
    WaitUntilIdle();
    // Gives the view a second to refresh before each look. A machine without a tile counts as not
    // locked, so a true result always comes from a real tile.
    const auto isLocked = [this] {
        Engine::Driver::Seconds(1);
        const auto* tile = LobbyViewController::Instance()->TileOf(_machine);
        return tile && tile->Host().Find("IconButton/LockedPanel")->IsActive();
    };
    EXPECT_FALSE(isLocked());
    Engine::Driver::Seconds(330);
    // Brings the machine into view again, since isLocked needs its tile to exist.
    LobbyViewController::Instance()->ScrollToMachine(_machine, false);
    EXPECT_TRUE(isLocked());
}

TEST_F(WeekendTest, SoDoTheFavourites) {
    auto& favourites = *Engine::TheWorld().FindComponent<GameSparksFavoritesLobbyTileRetrieval>();
    Press(_machine + "_Unlocked_Tile/FavoriteDisplay");
    Press("FavoritesTab");
    Engine::Driver::Seconds(3);
    EXPECT_EQ(favourites.RetrievedLobbyTiles().size(), 1u);
    Engine::Driver::Seconds(330);
    // The machine is closed now, so it is no longer listed, although nobody has touched its star.
    EXPECT_EQ(favourites.RetrievedLobbyTiles().size(), 0u);
}

}  // namespace
}  // namespace Slots
