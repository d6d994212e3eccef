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
// what to show.
class OnLobbyEntered : public Engine::Component {
public:
    static void OverrideFirstTimeEntered(bool argIsFirstTime);
    void OnLobbyLoadingFinished();

    void OnCreated() override;

private:
    void OnBarUIBuilt();
    void OnLobbyUIReady();
    Engine::Routine Greet();
    void ShowWelcomeBonus(std::function<void()> action, std::function<void()> onClosedCallback);

    static inline auto& _hasGreeted = Engine::OfThisRun<bool>();
    // The week of wins at the last greeting; its beginning.
    static inline auto& _knownWeek = Engine::OfThisRun<std::string>();

    std::shared_ptr<RetrievalIdentifier> _barUIBuilderRetrievalIdentifier,
        _topBarControllerRetrievalIdentifier, _bottomBarInboxButtonRetrievalIdentifier;
    int _triggerCount = 2;  // the number of bars to wait for
    AUTHORED(OnLobbyEntered, _barUIBuilderRetrievalIdentifier, _topBarControllerRetrievalIdentifier,
             _bottomBarInboxButtonRetrievalIdentifier, _triggerCount, OnLobbyLoadingFinished)

    int _barCreatedCount = 0;
};

}  // namespace Slots
