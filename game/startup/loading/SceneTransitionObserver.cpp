#include "game/startup/loading/SceneTransitionObserver.h"

#include "engine/object/Described.h"
#include "game/backend/SlotsGSPlayerState.h"
#include "game/identity/FTUEManager.h"
#include "game/lobby/MasterSceneNames.h"
#include "game/platform_services/CrashlyticsExtender.h"

namespace Slots {

DESCRIBED(SceneTransitionObserver, LoadingStep);

using namespace MasterSceneNames;

void SceneTransitionObserver::OnStarted() {
    LoadingStep::OnStarted();
    CrashlyticsExtender::Instance().InitializeSlotUtils();
}

Engine::Routine SceneTransitionObserver::Work() {
    FTUEManager::Instance().Initialize();
    CrashlyticsExtender::AddKey("Location", "Lobby");
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    if (player && player->showDailySpin)
        SendOnCompletePayload({std::string(s_DailySpin)});
    else
        SendOnCompletePayload(
            {std::string(s_Lobby_Hud), std::string(s_Lobby_Background), std::string(s_Lobby_Tiles)});
    co_return;
}

void SceneTransitionObserver::SendOnCompletePayload(std::vector<std::string> scenesToLoad) {
    _payload->Messages = std::move(scenesToLoad);
    Report(1);
    Succeed();
}

}  // namespace Slots
