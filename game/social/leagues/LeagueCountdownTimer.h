#pragma once

#include "game/ui/widgets/CountdownTimer.h"

namespace Slots {

enum class LeagueCountdownStyle { LEAGUE_END, LEAGUE_START };

// Counts down to the end of the league's week, or to the start of the next.
class LeagueCountdownTimer : public CountdownTimer {
public:
    void ResetCountdown(LeagueCountdownStyle leagueCountdownStyle, std::function<void()> callback);
};

}  // namespace Slots
