/*
 * Tells whether a scene name belongs to a machine, with the cheap checks first: the list of
 * machine scenes, then the names known to be something else, and last the lobby's information.
 */
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/core/collections/Lists.h"
#include "game/state/MasterSceneNames.h"

namespace Slots::MasterSceneNames {

// A scene that isn't a machine belongs in this list, or else a question about it loads the lobby's
// information.
static constexpr std::string_view kOthers[] = {s_LoadingView,      s_DailySpin,         s_LobbyView,
                                               s_GameView,         s_MachineTransition, s_OverlayView,
                                               s_Lobby_Background, s_Lobby_Tiles,       s_Lobby_Hud};

bool IsMachineScene(std::string_view name) {
    if (Contains(MachineScenes(), name)) return true;
    // The next line would load the lobby's information, which nobody needs before the lobby.
    if (name.empty() || Contains(kOthers, name)) return false;
    return bool(ExternalDataRepository::Instance().LobbyInformation().GetMachineInformation(name));
}

}  // namespace Slots::MasterSceneNames
