#pragma once

#include <memory>

namespace Slots {

// Which parts of the leagues are switched on.
struct LeaguesSettings {
    static std::shared_ptr<LeaguesSettings> Instance();  // as the backend has last published it; may be none

    bool LeagueEnabledAndUnlocked() const;     // leagues open together with the daily challenges
    bool IsCurrentLevelNewlyUnlocked() const;  // the player has just reached their level

    bool Enabled = false;
    bool GlobalRankingsEnabled = false, LeagueBenefitsEnabled = false, LeaguePerksEnabled = false,
         LeagueWeeklyAwards = false;
};

}  // namespace Slots
