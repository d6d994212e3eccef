/*
 * Checks the settings window: the way between its pages, the audio switches, and the data page
 * with its typed codes. Tests open the window through Open or OpenData and then follow the current
 * location, the active page or the section's name. The fixture also collects the names of changed
 * settings from the analytics events. The globals it sets up for the data page are cleared when
 * each test ends.
 */
#include "engine/ui/InputField.h"
#include "engine/ui/Toggle.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/audio/AudioManager.h"
#include "game/lobby/settings/DataPageSection.h"
#include "game/lobby/settings/DataSettingsPage.h"
#include "game/lobby/settings/SlotsSettingsPageManager.h"
#include "game/platform_services/gdpr/GDPRUtil.h"
#include "game/state/SlotsGlobals.h"
#include "game/state/UIAction.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "tests/game/ui/dialogs/DialogTest.h"

namespace Slots {
namespace {

class SettingsTest : public DialogTest {
protected:
    SettingsTest() {
        // A known starting place, to which the location has to return when the settings are
        // closed.
        TheGameState().CurrentLocation = GameLocation::GameView;
        AnalyticsDispatcher::DispatchAction.Add(&_listener, [this](const AnalyticsEvent& event) {
            // Other events pass through the same dispatcher, so those without this parameter are
            // skipped. Each name is followed by a space, which the expected text has to include.
            if (const auto* changed = event.Parameters.if_contains("settingChanged"))
                _reported += std::string(changed->as_string()) + " ";
        });
    }
    ~SettingsTest() override {
        // Both are static and would carry the player and the data protection over into the next
        // test.
        SlotsGlobals::GDPRUtil = nullptr;
        SlotsGSPlayerState::CurPlayerState = nullptr;
    }

    static void Open(GameLocation page = GameLocation::SettingsOptions) {
        Overlays::ShowSettingsView(page, UIAction::Button);
        Zoom();
    }
    static GameLocation Location() { return TheGameState().CurrentLocation; }

    // Opens the data page as a player from a country with data protection.
    DataSettingsPage& OpenData(const std::string& claimCode = {}) {
        // Set before the window opens, so that the page finds the player and the claim code when
        // it is shown.
        SlotsGlobals::GDPRUtil = std::make_shared<GDPRUtil>(nullptr);
        SlotsGSPlayerState::CurPlayerState = std::make_shared<SlotsGSPlayerState>();
        SlotsGSPlayerState::CurPlayerState->GDPRClaimCode = claimCode;
        Open();
        auto* page = Top().Host().GetInChildren<DataSettingsPage>(true);
        Top<SettingsViewManager>().ShowPage(page);
        Frames(1);
        return *page;
    }

    std::string _reported;
    const Engine::Object _listener;
};

TEST_F(SettingsTest, TheWayLeadsFromPageToPageAndBack) {
    Open(GameLocation::SettingsAbout);
    EXPECT_EQ(Location(), GameLocation::SettingsAbout);
    EXPECT_TRUE(Find("AboutPage").IsActive());
    Press("SupportButton");
    EXPECT_EQ(Location(), GameLocation::SettingsSupport);
    // Find throws when it has no match, so the exception is the proof that the page left behind
    // can no longer be found.
    EXPECT_THROW(Find("AboutPage"), std::runtime_error);
    Press("MainButton");
    EXPECT_TRUE(Find("MainPage").IsActive());
    Press("BackButton");
    Press("BackButton");
    // The location is back as soon as the button is pressed, while the overlay is checked only
    // after Zoom has let it close.
    EXPECT_EQ(Location(), GameLocation::GameView);
    Zoom();
    EXPECT_FALSE(Manager().ShowingOverlay());

    Open();
    PressBack();
    EXPECT_EQ(Location(), GameLocation::GameView);
}

TEST_F(SettingsTest, SwitchesKeepWhatThePlayerHasChosen) {
    // Looks the toggle up anew at each use. Row 0 is the music and row 1 the sound effects.
    const auto toggle = [](std::size_t row) -> Engine::Toggle& {
        return *Top().Host().GetAllInChildren<Engine::Toggle>()[row];
    };
    Open();
    EXPECT_TRUE(toggle(0).IsOn());
    Click(toggle(0).Host());
    EXPECT_FALSE(AudioManager::Instance()->PrefsMusicEnabled());
    EXPECT_TRUE(AudioManager::Instance()->PrefsSFXEnabled());
    Click(toggle(1).Host());
    EXPECT_FALSE(AudioManager::Instance()->PrefsSFXEnabled());
    // Music is switched on again here without a report: the text below names it only once, from
    // the click.
    SlotsSettingsPageManager::SetMusicEnabled(true, false);
    EXPECT_EQ(_reported, "Music SFX ");
}

TEST_F(SettingsTest, NothingIsAskedForWithoutTheRightCode) {
    DataSettingsPage& page = OpenData();
    Press("LeftOrCenterButton");
    EXPECT_EQ(page.CurrentDataSectionName(), "SectionRequest");
    page.RequestStart();
    // The input is still empty, so the page must stay on the request and send nothing.
    Press("LeftOrCenterButton");
    EXPECT_EQ(page.CurrentDataSectionName(), "SectionRequest");
    EXPECT_FALSE(Overlays::ShowingLoadingIndicator());

    // Spaces around the code are accepted, as the request goes out this time.
    Find("CaptchaInput").Get<Engine::InputField>()->SetText(" " + TextOf("CaptchaText") + " ");
    Press("LeftOrCenterButton");
    Seconds(1);  // the local service refuses the request
    EXPECT_EQ(page.CurrentDataSectionName(), "RequestError");
    EXPECT_FALSE(Overlays::ShowingLoadingIndicator());
    Press("LeftOrCenterButton");
    EXPECT_TRUE(Find("AboutPage").IsActive());

    page.ShowSection(page.RevokeChallenge);
    Top<SettingsViewManager>().ShowPage(&page);
    page.ShowSection(page.RevokeChallenge);
    EXPECT_FALSE(page.RevokeChallenge->CaptchaMatches());
    // A wrong word gets a red rim, the beginning of the right word a fully transparent one, and
    // the whole word a green one. So "del" is not yet an error, but does not match either.
    for (const auto& [typed, rim] :
         {std::pair{"remove", "#ff5240"}, {"del", "#ffffff00"}, {"delete", "#5ae06a"}}) {
        Find("CaptchaInput").Get<Engine::InputField>()->SetText(typed);
        Seconds(0.5);
        EXPECT_EQ(Find("Verdict").Get<Engine::Graphic>()->Color(), Engine::Color::Parse(rim)) << typed;
    }
    EXPECT_TRUE(page.RevokeChallenge->CaptchaMatches());
}

TEST_F(SettingsTest, LeavingDoesNotWaitForAnAnswer) {
    OpenData("CLAIM");
    Press("LeftOrCenterButton");  // asks for the state of the request
    EXPECT_TRUE(Overlays::ShowingLoadingIndicator());
    // Takes the window away while the request is still open; the loading indicator must go too.
    Overlays::RemoveCurrentOverlay(*Manager().OverlayStack().front());
    Seconds(1);
    EXPECT_FALSE(Overlays::ShowingLoadingIndicator());
}

TEST_F(SettingsTest, ThereIsNoWayBackFromADeletion) {
    DataSettingsPage& page = OpenData();
    // In this section the back key must leave the window open. In the main section, shown next,
    // the same key closes it.
    page.ShowSection(page.RevokeReady);
    PressBack();
    Zoom();
    EXPECT_TRUE(Manager().ShowingOverlay());
    page.ShowSection(page.SectionMain);
    PressBack();
    Zoom();
    EXPECT_FALSE(Manager().ShowingOverlay());
}

}  // namespace
}  // namespace Slots
