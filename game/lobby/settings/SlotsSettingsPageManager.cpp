/*
 * Fills the settings frame with this game's switches and its actions for support, rating and
 * login. The base class calls CreateSettingsList when the settings are shown and the other
 * overrides when buttons are pressed or a support session ends. OnFrame and blockSoftBackButton
 * keep the player from leaving at the wrong moment by asking the login controller and the data
 * page for their state. Sound changes go through static setters, which pass the value to
 * AudioManager first and then report it if the player made the change.
 */
#include "game/lobby/settings/SlotsSettingsPageManager.h"

#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/audio/AudioManager.h"
#include "game/core/device/DeviceManager.h"
#include "game/identity/LoginViewController.h"
#include "game/lobby/settings/DataPageSection.h"
#include "game/lobby/settings/DataSettingsPage.h"
#include "game/platform_services/support/RatingsManager.h"
#include "game/state/GameState.h"
#include "game/state/UIAction.h"
#include "game/state/player/Credit.h"
#include "game/ui/SlotsUtils.h"
#include "game/ui/widgets/ScrollViewManager.h"

namespace Slots {

DESCRIBED(SlotsSettingsPageManager, SettingsViewManager);

constexpr float LONG_PRESS_TIME = 10;

// The back key is blocked while the player's data is being deleted and afterwards, and during a login.
bool SlotsSettingsPageManager::blockSoftBackButton() const {
    // The first two tests follow each other: IsDeleting holds while the request runs, and on
    // success ShowAnswer makes RevokeReady the active section. If the deletion fails, RevokeError
    // is shown and neither test holds, so the key works again.
    return DataPage->IsDeleting() || DataPage->CurrentDataSection() == DataPage->RevokeReady ||
           _loginViewController->IsLoggingIn();
}

void SlotsSettingsPageManager::OnFrame() {
    SettingsViewManager::OnFrame();
    // Disabled while a machine is busy, because a login reloads the account.
    LoginButton->SetInteractable(!IsAMachineBusy());
    // Closes the other way out during a login, to match blockSoftBackButton.
    BackButton->SetInteractable(!_loginViewController->IsLoggingIn());
    if (SlotsUtils::CheckLongPress(LONG_PRESS_TIME)) SlotsUtils::OpenEmailToSupport(EmailType::Settings);
}

// ---- Sound ----

void SlotsSettingsPageManager::CreateSettingsList() {
    AudioManager& audio = *AudioManager::Instance();
    // Both the view and allCells are emptied first; otherwise showing the settings again would add
    // the same rows twice.
    MainScrollView->Clear();
    allCells.clear();
    CreateToggle("Music", audio.GetMusicEnabled(), [this](Engine::Label&, bool isOn) {
        SetMusicEnabled(isOn, true);
        PlayButtonPressSound();
    });
    CreateToggle("Sound FX", audio.GetSFXEnabled(), [this](Engine::Label&, bool isOn) {
        // Sounds already playing are stopped before the switch takes effect. The press sound comes
        // last, since these calls could cut it off.
        AudioManager::Instance()->StopOneShots();
        AudioManager::Instance()->StopAudioLoops();
        SetSFXEnabled(isOn, true);
        PlayButtonPressSound();
    });
    if (DeviceManager::ShowsReminders())
        CreateToggle("Coin Reminders", TheGameState().CanSendNotifications,
                     [this](Engine::Label&, bool isOn) {
                         TheGameState().SetCanSendNotifications(isOn);
                         PlayButtonPressSound();
                     });
    // Places the rows, so it has to follow the last CreateToggle. There are two or three of them,
    // depending on ShowsReminders.
    MainScrollView->CreateVerticalList(allCells);
}

void SlotsSettingsPageManager::SetMusicEnabled(bool isOn, bool setByPlayer) {
    AudioManager::Instance()->SetMusicEnabled(isOn);
    // Applies only when music is switched on; switching it off leaves the mixing as it is.
    if (isOn && DeviceManager::IsMusicPlaying()) DeviceManager::MixWithBackgroundMusic(false);
    if (setByPlayer) LogSettingsChangedEvent("Music");
}

void SlotsSettingsPageManager::SetSFXEnabled(bool isOn, bool setByPlayer) {
    AudioManager::Instance()->SetSFXEnabled(isOn);
    if (setByPlayer) LogSettingsChangedEvent("SFX");
}

// Reads both settings from AudioManager, so it must be called after the change. Switching music
// off while effects are on reports "Music" with musicOn false and sfxOn true.
void SlotsSettingsPageManager::LogSettingsChangedEvent(const char* settingChanged) {
    AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateBasicEvent("settingsChanged")
                                      .AddParameter("settingChanged", settingChanged)
                                      .AddParameter("musicOn", AudioManager::Instance()->GetMusicEnabled())
                                      .AddParameter("sfxOn", AudioManager::Instance()->GetSFXEnabled()));
}

// ---- Support, rating, login ----

void SlotsSettingsPageManager::EmailButtonPressed() {
    TheGameState().ChangeLocation(GameLocation::Helpshift, UIAction::Button);
    StartRoutine(SlotsUtils::LoadHelpshift());
}

// Plays the sound itself, because this button is not wired through the base class, which does it
// for EmailButtonPressed.
void SlotsSettingsPageManager::WriteButtonPressed() {
    PlayButtonPressSound();
    TheGameState().ChangeLocation(GameLocation::Helpshift, UIAction::Button);
    StartRoutine(SlotsUtils::LoadHelpshift(DeskPage::Conversation));
}

// Undoes the change to GameLocation::Helpshift made when support was opened. The visible page was
// not switched, so only the location needs restoring.
void SlotsSettingsPageManager::OnHelpshiftSessionEnded() {
    TheGameState().ChangeLocation(GameLocation::SettingsSupport, UIAction::Unknown);
}

void SlotsSettingsPageManager::RateButtonPressed() { DeviceManager::LaunchApp(RatingsManager::RateURL()); }

void SlotsSettingsPageManager::LoginButtonPressed() { _loginViewController->ConnectInPlace(); }

// Called when the data has arrived after a login from the settings.
void SlotsSettingsPageManager::OnFacebookLoginPlayerDataUpdated() { LeaveView(UIAction::Button); }

}  // namespace Slots
