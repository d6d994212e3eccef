#pragma once

#include "game/lobby/settings/SettingsViewManager.h"

namespace Slots {

// The game's settings: music and sound effects, support, rating and login. A finger that rests on them for
// ten seconds opens a mail to the support.
class SlotsSettingsPageManager : public SettingsViewManager {
public:
    // For the whole game: a film silences it with these, too. What the player himself has changed, the
    // analytics hear.
    static void SetMusicEnabled(bool isOn, bool setByPlayer);
    static void SetSFXEnabled(bool isOn, bool setByPlayer);

    void WriteButtonPressed();  // to the support's conversation, past its questions
    void OnFacebookLoginPlayerDataUpdated();

    bool blockSoftBackButton() const override;
    void OnFrame() override;

protected:
    void CreateSettingsList() override;
    void OnHelpshiftSessionBegan() override { _isAtTheDesk = true; }
    void OnHelpshiftSessionEnded() override;
    void EmailButtonPressed() override;
    void RateButtonPressed() override;
    void LoginButtonPressed() override;

private:
    static void LogSettingsChangedEvent(const char* settingChanged);
    bool IsLoggingIn() const;

    bool _isAtTheDesk = false;

    AUTHORED(SlotsSettingsPageManager, WriteButtonPressed, OnFacebookLoginPlayerDataUpdated)
};

}  // namespace Slots
