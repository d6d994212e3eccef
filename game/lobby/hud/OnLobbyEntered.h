#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/object/OfThisRun.h"
#include "engine/scene/Component.h"

namespace Slots {

class NotificationButton;
class RetrievalIdentifier;
class TopBarController;

// Greets the player. When the bars exist, it reports the player's arrival to the backend, whose answer says
// what to show. The daily wheel may come before the lobby, so no more than one window opens by itself at each
// arrival: the result of the league's week, the week of wins, or the daily challenges. The others come when
// the player returns from a machine. After the wheel and a window, the hourly coins bring no question.
class OnLobbyEntered : public Engine::Component {
public:
    static void OverrideFirstTimeEntered(bool argIsFirstTime);
    void OnLobbyLoadingFinished();
    void LeagueHasNoResult() { _hasNoLeagueResult = true; }  // without this call nobody is greeted

    void OnCreated() override;

private:
    void OnBarUIBuilt();
    void OnLobbyUIReady();
    Engine::Routine Greet();
    void ShowWelcomeBonus(std::function<void()> action, std::function<void()> onClosedCallback);

    static inline auto& _hasGreeted = Engine::OfThisRun<bool>();
    static inline auto& _areChallengesDue = Engine::OfThisRun<bool>();  // after the week of wins
    // The week of wins at the last greeting; its beginning.
    static inline auto& _knownWeek = Engine::OfThisRun<std::string>();

    std::shared_ptr<RetrievalIdentifier> _barUIBuilderRetrievalIdentifier,
        _topBarControllerRetrievalIdentifier, _bottomBarInboxButtonRetrievalIdentifier;
    int _triggerCount = 2;  // the number of bars to wait for
    AUTHORED(OnLobbyEntered, _barUIBuilderRetrievalIdentifier, _topBarControllerRetrievalIdentifier,
             _bottomBarInboxButtonRetrievalIdentifier, _triggerCount, OnLobbyLoadingFinished,
             LeagueHasNoResult)

    int _barCreatedCount = 0;
    bool _hasNoLeagueResult = false, _comesFromWheel = false;
};

}  // namespace Slots
