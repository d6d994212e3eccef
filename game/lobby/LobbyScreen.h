#pragma once

#include <memory>

#include "engine/object/Event.h"
#include "engine/scene/Component.h"
#include "game/ui/IGameController.h"
#include "game/ui/dialogs/OverlayProtocol.h"

namespace Slots {

class RetrievalIdentifier;
class TopBarController;

// Represents the lobby as a whole: for dialogs that close above it (see AfterDialog.h), and for code that
// leaves it.
class LobbyScreen : public Engine::Component, public IGameController {
public:
    static const Engine::Ref<LobbyScreen>& Instance() { return _instance; }  // null outside of the lobby

    // Sent when the player arrives, if the day's challenges are to be shown as toasts.
    static inline Engine::Event<> ChallengesAreDue;

    Engine::Ref<TopBarController> TopBar() const;

    // Ignores all calls after the first.
    void LoadScene(const std::string& sceneName) override { LoadScenes({sceneName}); }
    void LoadScenes(std::vector<std::string> sceneNames) override;

    void OnCreated() override;
    void OnStarted() override;

private:
    static inline Engine::Ref<LobbyScreen> _instance;

    std::shared_ptr<RetrievalIdentifier> _topBar;
    AUTHORED(LobbyScreen, _topBar)

    PushedProtocol _protocol;
    bool _isLeaving = false;
};

}  // namespace Slots
