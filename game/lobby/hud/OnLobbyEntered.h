#pragma once

#include <memory>
#include <string>

#include "engine/object/OfThisRun.h"
#include "engine/scene/Component.h"

namespace Slots {

class LeagueWeeklyEndController;
class NotificationButton;
class RetrievalIdentifier;
class TopBarController;

// Greets the player. When the bars exist, it reports the player's arrival to the backend, whose answer says
// what to show. The daily wheel may come before the lobby, so no more than one window opens by itself at each
// arrival: first a gift of the week of wins, because it was announced for this day, then the result of the
// league's week, news of the week of wins, and the daily challenges. The others come when the player returns
// from a machine. If the store has opened, only a gift follows it. After the wheel and a window, the hourly
// coins bring no question.
class OnLobbyEntered : public Engine::Component {
public:
    // The player sees the week of wins now, so the lobby doesn't show it again. If it was the first window of
    // this run, the day's challenges follow at the next arrival.
    static void OverrideFirstTimeEntered();
    void OnLobbyLoadingFinished();
    void LeagueHasNoResult() { _hasNoLeagueResult = true; }

    void OnCreated() override;

private:
    void OnBarUIBuilt();
    void OnLobbyUIReady();
    Engine::Routine Greet(bool hasOpenedStore);
    static void ShowWelcomeBonus();

    static inline auto& _areChallengesDue = Engine::OfThisRun<bool>();
    // The week of wins that the player has seen; its beginning.
    static inline auto& _knownWeek = Engine::OfThisRun<std::string>();

    std::shared_ptr<RetrievalIdentifier> _barUIBuilderRetrievalIdentifier,
        _topBarControllerRetrievalIdentifier, _bottomBarInboxButtonRetrievalIdentifier;
    Engine::Ref<LeagueWeeklyEndController> _leagueWeek;
    int _triggerCount = 2;  // the number of bars to wait for
    AUTHORED(OnLobbyEntered, _barUIBuilderRetrievalIdentifier, _topBarControllerRetrievalIdentifier,
             _bottomBarInboxButtonRetrievalIdentifier, _leagueWeek, _triggerCount, OnLobbyLoadingFinished,
             LeagueHasNoResult)

    int _barCreatedCount = 0;
    bool _hasNoLeagueResult = false, _comesFromWheel = false;
};

}  // namespace Slots
