#pragma once

#include <memory>

namespace Slots {

// Switches for the parts of the leagues.
struct LeaguesSettings {
    // Reads what the backend has published last; may be null.
    static std::shared_ptr<LeaguesSettings> Instance();

    bool LeagueEnabledAndUnlocked() const;     // leagues open at the same level as the daily challenges
    bool IsCurrentLevelNewlyUnlocked() const;  // the player has just reached that level

    bool Enabled = false;
    bool GlobalRankingsEnabled = false, LeagueBenefitsEnabled = false, LeaguePerksEnabled = false,
         LeagueWeeklyAwards = false;
};

}  // namespace Slots
