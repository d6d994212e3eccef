#pragma once

#include "game/lobby/settings/SettingsViewManager.h"

namespace Slots {

// The settings of this game: music and sound effects, support, rating and login. Holding a finger on the
// screen for ten seconds opens an e-mail to the support.
class SlotsSettingsPageManager : public SettingsViewManager {
public:
    // Change the sound of the whole game; also used to mute it during a video. If `setByPlayer` is true, the
    // change is reported to the analytics.
    static void SetMusicEnabled(bool isOn, bool setByPlayer);
    static void SetSFXEnabled(bool isOn, bool setByPlayer);

    void WriteButtonPressed();  // opens the conversation with the support, without the list of questions
    void OnFacebookLoginPlayerDataUpdated();

    bool blockSoftBackButton() const override;
    void OnFrame() override;

protected:
    void CreateSettingsList() override;
    void OnHelpshiftSessionEnded() override;
    void EmailButtonPressed() override;
    void RateButtonPressed() override;
    void LoginButtonPressed() override;

private:
    static void LogSettingsChangedEvent(const char* settingChanged);

    AUTHORED(SlotsSettingsPageManager, WriteButtonPressed, OnFacebookLoginPlayerDataUpdated)
};

}  // namespace Slots
