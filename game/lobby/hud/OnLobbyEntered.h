#pragma once

#include <functional>
#include <memory>

#include "engine/scene/Component.h"

namespace Slots {

class NotificationButton;
class RetrievalIdentifier;
class TopBarController;

// Greets the player: once the bars are there it tells the backend, which answers what there is to show.
class OnLobbyEntered : public Engine::Component {
public:
    static void OverrideFirstTimeEntered(bool argIsFirstTime);
    void OnLobbyLoadingFinished();

    void OnCreated() override;

private:
    void OnBarUIBuilt();
    void OnLobbyUIReady();
    void Greet();
    void ShowWelcomeBonus(std::function<void()> action, std::function<void()> onClosedCallback);

    static inline Engine::Ref<Engine::SceneObject> _greetedRun;  // missing until then, and again after it

    std::shared_ptr<RetrievalIdentifier> _barUIBuilderRetrievalIdentifier,
        _topBarControllerRetrievalIdentifier, _bottomBarInboxButtonRetrievalIdentifier;
    int _triggerCount = 2;  // bars
    AUTHORED(OnLobbyEntered, _barUIBuilderRetrievalIdentifier, _topBarControllerRetrievalIdentifier,
             _bottomBarInboxButtonRetrievalIdentifier, _triggerCount, OnLobbyLoadingFinished)

    int _barCreatedCount = 0;
};

}  // namespace Slots
