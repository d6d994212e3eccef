/*
 * Splits the work between this base and its derived windows: ShowProfile fills the panels and ends
 * in a tab press, which stores the button and calls ShowPage with the tab's type.
 */
#pragma once

#include <string>
#include <vector>

#include "game/social/SocialWindow.h"
#include "game/social/profile/ProfilePanels.h"

namespace Slots {

// The base of all profile windows: a summary with the league, the statistics, and the tabs to switch between
// them.
class ProfileWindow : public SocialWindow {
protected:
    static constexpr const char* kSounds = "Audio/AES_0_PlayerProfile";

    void ShowProfile(const PlayerProfileData& profile, const League* league);  // opens the first tab
    // First runs inside ShowProfile, after the panels are initialised, so a derived window must
    // set whatever its override reads before it calls ShowProfile.
    virtual void ShowPage(PlayerProfileTabButton::TabType tab) = 0;
    // Call it only once ShowProfile has selected a tab; inside ShowPage it already gives the new
    // one.
    PlayerProfileTabButton::TabType SelectedTab() const {
        return _currentSelectedTabButton->TabTypeProperty();
    }

    std::string _tabButtonClickAudioEvent = "profile_tab_event";
    // The order matters: the first entry is the tab that ShowProfile opens.
    std::vector<Engine::Ref<PlayerProfileTabButton>> _tabButtons;
    Engine::Ref<PlayerStatisticsController> _statisticsController;
    Engine::Ref<PlayerProfileStatsComponent> _playerProfileStats;
    Engine::Ref<PlayerProfileLeagueController> _leagueController;
    Engine::Ref<Engine::SceneObject> _parentProfileContent;
    Engine::Ref<Engine::Label> _headerText, _friendsCount;

private:
    void OnPlayerProfileTabPressed(PlayerProfileTabButton& argButton, bool argPlaySelectionAudio);

    AUTHORED(ProfileWindow, _tabButtonClickAudioEvent, _tabButtons, _statisticsController,
             _playerProfileStats, _leagueController, _parentProfileContent, _headerText, _friendsCount)

    Engine::Ref<PlayerProfileTabButton> _currentSelectedTabButton;
};

}  // namespace Slots
