/*
 * Fills the summary, league and statistics panels for one player and runs the row of tabs, in
 * which the selected tab is the disabled one.
 */
#include "game/social/profile/ProfileWindow.h"

#include "engine/object/Described.h"

namespace Slots {

DESCRIBED(ProfileWindow, SocialWindow);

void ProfileWindow::ShowProfile(const PlayerProfileData& profile, const League* league) {
    _playerProfileStats->Initialize(profile);
    _leagueController->Initialize(league);
    _statisticsController->Initialize(profile);
    for (const auto& tab : _tabButtons)
        tab->Initialize(Engine::Tied(this, [this](PlayerProfileTabButton& pressed, bool withSound) {
            OnPlayerProfileTabPressed(pressed, withSound);
        }));
    // Acts as a silent press of the first tab, so `_tabButtons` must not be empty.
    OnPlayerProfileTabPressed(*_tabButtons.front(), false);
}

void ProfileWindow::OnPlayerProfileTabPressed(PlayerProfileTabButton& argButton, bool argPlaySelectionAudio) {
    // Enabling the old button comes first: if the same tab is chosen again, it must still end up
    // disabled.
    if (_currentSelectedTabButton) _currentSelectedTabButton->SetButtonEnabled(true);
    argButton.SetButtonEnabled(false);
    _currentSelectedTabButton = &argButton;
    if (argPlaySelectionAudio) PlayEvent(_tabButtonClickAudioEvent);
    ShowPage(argButton.TabTypeProperty());
}

}  // namespace Slots
