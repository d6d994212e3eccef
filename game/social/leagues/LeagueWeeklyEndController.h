#pragma once

#include <optional>

#include "engine/object/Event.h"
#include "engine/object/OfThisRun.h"
#include "engine/scene/Component.h"
#include "game/state/social/LeagueRecords.h"

namespace Slots {

// When the lobby opens, this component fetches the times of the league's week, and the last week's result if
// the player has not collected it yet. The coins are credited only when they are collected.
class LeagueWeeklyEndController : public Engine::Component {
public:
    static inline auto& TriggerDebug = Engine::OfThisRun<bool>();  // shows an empty result in the next frame

    bool HasResult() const { return _result.has_value(); }
    void ShowResult();

    void ShowWeeklyAwardResults(const LeagueEndInfo& argLeagueEndReward, bool argDebug) const;
    static void ShowWeeklyPlacementResults(const LeagueEndInfo& argLeagueEndReward);

    void OnStarted() override;
    void OnFrame() override;

private:
    void FetchResults();
    Engine::Routine AwaitNextWeek();
    void Evaluate(const LeagueEndInfo& info);
    Engine::Routine ShowWhenNothingIsInItsWay();

    bool _showsStandings = true;
    bool _waitsForGreeting = false;  // the lobby's greeting then shows the result in its turn
    Engine::Event<> _evaluatedNotShowing;
    AUTHORED(LeagueWeeklyEndController, _showsStandings, _waitsForGreeting, _evaluatedNotShowing)

    std::optional<LeagueEndInfo> _result;
};

}  // namespace Slots
