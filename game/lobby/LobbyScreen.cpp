#include "game/lobby/LobbyScreen.h"

#include "engine/object/Described.h"
#include "game/machine_view/TopBarController.h"
#include "game/state/GameState.h"
#include "game/ui/SlotsUtils.h"
#include "game/ui/dialogs/AfterDialog.h"
#include "game/ui/dialogs/Overlays.h"
#include "game/ui/retrieval/RetrievalIdentifier.h"

namespace Slots {

DESCRIBED(LobbyScreen, Engine::Component);

void LobbyScreen::OnCreated() {
    _instance = this;
    TheGameState().EnterLobbyView();
}

void LobbyScreen::OnStarted() { _protocol = Overlays::PushProtocol(DialogReaction::Of(*this)); }

Engine::Ref<TopBarController> LobbyScreen::TopBar() const {
    return _topBar ? _topBar->RetrieveObject<TopBarController>() : nullptr;
}

void LobbyScreen::LoadScenes(std::vector<std::string> sceneNames) {
    if (!std::exchange(_isLeaving, true)) SlotsUtils::LoadScenes(std::move(sceneNames));
}

}  // namespace Slots
