#pragma once

#include <memory>

#include "engine/object/Event.h"
#include "engine/scene/Component.h"
#include "game/ui/IGameController.h"
#include "game/ui/dialogs/OverlayProtocol.h"

namespace Slots {

class RetrievalIdentifier;
class TopBarController;

// The lobby as a whole, for the dialogs that close over it (AfterDialog.h) and for those who lead out of it.
class LobbyScreen : public Engine::Component, public IGameController {
public:
    static const Engine::Ref<LobbyScreen>& Instance() { return _instance; }  // none outside of the lobby

    // On arrival, if the day's challenges are to be told in toasts.
    static inline Engine::Event<> ChallengesAreDue;

    Engine::Ref<TopBarController> TopBar() const;

    // Only the first way out is taken.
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
