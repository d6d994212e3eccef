#pragma once

#include "engine/object/Event.h"
#include "engine/object/OfThisRun.h"
#include "engine/scene/Component.h"

namespace Slots {

struct LeagueEndInfo;

// When the lobby opens, this component fetches the times of the league's week, and shows the last week's
// result if the player has not collected it yet. The coins are credited only when they are collected.
class LeagueWeeklyEndController : public Engine::Component {
public:
    static inline auto& TriggerDebug = Engine::OfThisRun<bool>();  // shows an empty result in the next frame

    void ShowWeeklyAwardResults(const LeagueEndInfo& argLeagueEndReward, bool argDebug) const;
    static void ShowWeeklyPlacementResults(const LeagueEndInfo& argLeagueEndReward);

    void OnStarted() override;
    void OnFrame() override;

private:
    void FetchResults();
    Engine::Routine AwaitNextWeek();
    void Evaluate(const LeagueEndInfo& info);

    bool _showsStandings = true;
    Engine::Event<> _evaluatedNotShowing;
    AUTHORED(LeagueWeeklyEndController, _showsStandings, _evaluatedNotShowing)
};

}  // namespace Slots
