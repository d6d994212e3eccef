/*
 * Plays through the old quay, a lobby scene of its own that is entered by a sign in the tile
 * lobby. Tests start with GoThere where they need that scene, then press its buttons and compare
 * coins, overlays and scenes with what the backend offers. Amounts and intervals are read from the
 * offers through Offered, so the expectations follow the data. The promotions are tested without
 * going there.
 */
#include "engine/ui/Button.h"
#include "game/lobby/LobbyViewController.h"
#include "game/platform_services/ads/V4VCController.h"
#include "game/platform_services/campaigns/LobbyPromoPanelList.h"
#include "game/state/GameState.h"
#include "game/ui/deep_links/DeepLinkListener.h"
#include "services/device/DeviceSheet.h"
#include "services/storage/ServiceRecord.h"
#include "tests/game/social/QuayFixture.h"

namespace Slots {
namespace {

class OldQuayTest : public QuayFixture {
protected:
    using QuayFixture::QuayFixture;

    static void GoThere() {
        Press("OldQuaySign");
        WaitForScene("LobbyView");
        Seconds(2);
    }

    // What a report would say if the game crashed now: the machine, and the place.
    static std::string PlaceOfCrash() {
        // The record is a list of changes, so a later value for a key replaces an earlier one and
        // the last state remains.
        boost::json::object keys;
        for (const auto& change : Services::ServiceRecord("crash_reports/running.jsonl").Read())
            for (const auto& [key, value] : change) keys[key] = value;
        return std::string(keys["Machine"].as_string()) + " in " + keys["Location"].as_string().c_str();
    }

    static std::string PromoOnShow() {
        std::string shown;
        // Names of all active promotions are joined and then cut at the first "(Clone)", so
        // "StorePromo(Clone)" becomes "StorePromo". With nothing active the result is empty.
        for (const auto& promo : LobbyPromoPanelList::Instance())
            if (promo->DisplayObject()->IsActive()) shown += promo->DisplayObject()->Name();
        return shown.substr(0, shown.find("(Clone)"));
    }
};

TEST_F(OldQuayTest, AMachineIsFetchedPlayedAndLeadsToTheTileLobby) {
    GoThere();
    Look("old-quay");
    PressKey("back");
    WaitForObject("AndroidQuitConfirmationPrompt");
    WaitUntilIdle();  // stays
    Press("KrakensVault");
    Look("old-quay-locked");
    // Pressing this tile must not begin a departure; the scene has to stay usable for the next
    // press.
    EXPECT_FALSE(LobbyViewController::Instance()->PreparingToLeaveScene());
    Press("HarbourLights");
    WaitForObject("DownloadProgressPanel");
    WaitForScene("HarbourLights");
    WaitUntilIdle();
    EXPECT_EQ(PlaceOfCrash(), "HarbourLights in HarbourLights");
    Press("BetUp");
    Press("SpinButton");
    Seconds(1);
    WaitUntilIdle();
    Coins();
    // Kept for the second visit, which has to show the same bet after the machine has been left
    // and entered again.
    const std::string bet = TextOf("BetText");
    Press("BackButton");
    WaitForScene("Lobby HUD");
    WaitUntilIdle();

    GoThere();  // by now the content is on the device
    Press("HarbourLights");
    WaitForScene("HarbourLights");
    WaitUntilIdle();
    EXPECT_EQ(TextOf("BetText"), bet);
}

TEST_F(OldQuayTest, AFailedDownloadLeadsNowhereUntilTheNextPress) {
    StartAgainWith({});
    WaitForScene("Lobby HUD");
    WaitUntilIdle();
    GoThere();
    // Moving the folder away makes the remote content unreachable after the game has started. Both
    // paths are kept, so that it can be moved back for the second attempt.
    const auto server = settings.data / "content/remote", away = settings.data / "content/away";
    std::filesystem::rename(server, away);
    Press("HarbourLights");
    WaitForObject("DownloadProgressPanel");
    Seconds(10);
    // A failed download must leave the lobby free to take another press.
    EXPECT_FALSE(LobbyViewController::Instance()->PreparingToLeaveScene());

    std::filesystem::rename(away, server);
    Press("HarbourLights");
    WaitForScene("HarbourLights");
}

TEST_F(OldQuayTest, TheHourlyCoinsNeedALongPressAndArePaidOnce) {
    const auto hourly = Offered("/EconomyLobbyCoins/Coins/0");
    GoThere();
    const auto before = Coins();
    Press("CollectButton");
    Seconds(1);
    // An ordinary press pays nothing; only holding the button does.
    EXPECT_EQ(Coins(), before);
    Hold("CollectButton", 0.5);
    // The second hold follows at once and must not pay again, so the balance below grows by a
    // single amount.
    Hold("CollectButton", 0.5);
    Seconds(5);
    EXPECT_FALSE(OverlayManager::Instance()->ShowingOverlay()) << "a newcomer is left alone";
    EXPECT_EQ(Coins(), before + hourly);

    Look("old-quay-counting");
    Hold("CollectButton", 0.5);
    WaitForObject("BonusTimerErrorPrompt");
    Look("old-quay-early");
    WaitUntilIdle();
    // A collection that comes too early shows a prompt and leaves the balance alone.
    EXPECT_EQ(Coins(), before + hourly);

    // Waits for the full interval, after which the coins are due again.
    Seconds(Offered<int>("/EconomyLobbyCoins/IntervalInSeconds"));
    Hold("CollectButton", 0.5);
    WaitForObject("HourlyBonusV4VCPrompt");
    Look("old-quay-video");
    EXPECT_EQ(TextOf("MultiplierText"), "2x");
    Press("WatchButton");
    Seconds(2);
    WaitUntilIdle();
    // One amount came from the first collection and two from the doubled one. With 100 an hour
    // that makes 100 + 2 * 100, or 3 * 100.
    EXPECT_EQ(Coins(), before + 3 * hourly);
}

TEST_F(OldQuayTest, TheVideoPaysWhileTheChestIsFullAndThenTellsWhenTheNextOneComes) {
    GoThere();
    const auto before = Coins();
    // Uses up the whole limit, checking the running total each time: after the third video the
    // balance is three values above the start.
    for (int video = 1; video <= Offered<int>("/Store_NewData_V4VC/VideoLimit"); ++video) {
        Press("V4VCButton");
        Seconds(1);
        WaitUntilIdle();
        Seconds(3);  // the coins fly meanwhile
        EXPECT_EQ(Coins(), before + video * Offered("/Store_NewData_V4VC/Value"));
    }
    Press("V4VCButton");
    WaitForObject("ErrorPrompt");
    // The text is turned into seconds and may differ by up to a minute, as time has passed since
    // the videos were watched.
    EXPECT_NEAR(SecondsIn(TextOf("ErrorPrompt/DescriptionText")),
                Offered<int>("/Store_NewData_V4VC/RechargeSeconds"), 60);
}

TEST_F(OldQuayTest, AHeldTileBecomesAFavouriteAndStartsNothing) {
    GoThere();
    Do("service ToggleFavoriteMachine silent");
    Hold("HarbourLights", 1);
    Seconds(35);  // the first answer is lost
    // Holding the tile must not count as a press, which would start the machine.
    EXPECT_FALSE(LobbyViewController::Instance()->PreparingToLeaveScene());
    Press("FavoritesToggle");
    WaitForObject("FavoritesMark");
    // With the filter on, the favourite moves to the first place, and a machine that is not a
    // favourite has no index, given as -1.
    EXPECT_EQ(LobbyViewController::Instance()->DataIndexForMachineName("HarbourLights"), 0);
    EXPECT_EQ(LobbyViewController::Instance()->DataIndexForMachineName("KrakensVault"), -1);

    Press("GiftsButton");
    Seconds(1);
    WaitUntilIdle();
    WaitForObject("HourlyPanel");  // the lobby was disabled behind the gifts
    Press("NewQuayButton");
    WaitForScene("Lobby HUD");
}

TEST_F(OldQuayTest, AFailedEntryLeadsThroughTheStart) {
    // Set before going there, so that the refusal already meets the configuration requested on
    // arrival.
    Do("service GetMachineConfig refuse");
    GoThere();
    Press("ErrorPrompt/OkayButton");
    WaitForScene("Lobby HUD");
}

TEST_F(OldQuayTest, ABuyerIsOfferedFacebook) {
    GoThere();
    for (const char* button : {"StoreButton", "coins_3", "PayButton"}) Press(button);
    WaitUntil(
        [] {
            const auto top = OverlayManager::Instance()->TopOverlay();
            // The comma operator calls WhatGoesOn and drops its result, so the condition stays
            // false and the wait continues until the offer is on top.
            return (top && top->Host().Name() == "FacebookIncentivePrompt") || (WhatGoesOn(), false);
        },
        "the offer is shown");
    Coins();
}

TEST_F(OldQuayTest, ItsFacebookButtonLogsInAndThenLeadsToThePage) {
    GoThere();
    Press("FacebookButton");
    Press("FacebookSheet/AllowButton");
    WaitUntilIdle();
    // The first press led to the login. The sign is pressed again so that the same button can be
    // tried as a player who is logged in.
    GoThere();
    Press("FacebookButton");
    WaitForObject("FacebookPageSheet");
    EXPECT_EQ(TheGameState().CurrentLocation, GameLocation::Facebook);
    // One key press must not reach further than the page, hence the checks for both the sheet and
    // the overlays.
    PressKey("back");  // closes the page alone
    EXPECT_FALSE(Services::DeviceSheet::IsOpen());
    EXPECT_FALSE(OverlayManager::Instance()->ShowingOverlay());
}

TEST_F(OldQuayTest, ALinkShowsAFilmAndTellsWhenItIsOver) {
    GoThere();
    Engine::Object listener;
    std::vector<bool> told;
    // Added before the link is opened, or the first message could be missed.
    V4VCController::WatchingChanged.Add(&listener, [&](bool isWatching) { told.push_back(isWatching); });
    DeepLinkListener::Instance()->URLOpened("lqs://navigate/v4vc");
    WaitForObject("RewardedVideo");
    // While the film is on show only its start has been told; the end follows once the game is
    // idle.
    EXPECT_EQ(told, std::vector({true}));
    WaitUntilIdle();
    EXPECT_EQ(told, std::vector({true, false}));
}

TEST_F(OldQuayTest, PromotionsTakeTurnsAndEachGoesWhenItIsPressed) {
    Look("carousel");
    EXPECT_EQ(PromoOnShow(), "StorePromo");
    Seconds(6);
    EXPECT_EQ(PromoOnShow(), "GiftsPromo");
    Drag("GiftsPromo", {-60, 0});  // a swipe across the direction of the carousel
    Seconds(1);
    // After a swipe the button must still take a press, and the promotion must still be there.
    EXPECT_TRUE(WaitForObject("GiftsPromo").Get<Engine::Button>()->IsInteractable());
    Press("GiftsPromo");
    WaitForObject("GiftingOverlay");
    // Longer than the six seconds that sufficed for a change above, so a carousel that kept
    // running would show here.
    Seconds(10);  // behind a dialog the promotions do not change
    EXPECT_EQ(PromoOnShow(), "KrakenPromo");

    // Closed directly rather than by a press. After it and the store promotion have gone, the
    // default one is left to press, and it leads to the store.
    LobbyPromoPanelList::Instance()[1]->Close();
    WaitUntilIdle();
    Press("StorePromo");
    Seconds(1);
    WaitUntilIdle();
    Press("DefaultPromo");
    WaitForObject("StoreViewController");
}

}  // namespace
}  // namespace Slots
