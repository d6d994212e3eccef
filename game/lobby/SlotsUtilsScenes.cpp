/*
 * Changes scenes, either directly or behind a cover, and finds the controller of the scene now on
 * show. The covered variants end in the plain `LoadScenes`, which does the actual loading once the
 * cover calls back. The list of names must not be empty for the variants that report the load,
 * since they read its first element.
 */
#include "engine/scene/Scenes.h"
#include "game/core/collections/Lists.h"
#include "game/lobby/LobbyMusic.h"
#include "game/lobby/LobbyScreen.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/state/MasterSceneNames.h"
#include "game/ui/IGameController.h"
#include "game/ui/SlotsUtils.h"
#include "game/ui/deep_links/DeepLinkActionManager.h"
#include "game/ui/dialogs/Overlays.h"

// Changes of scenes.
namespace Slots::SlotsUtils {

void LoadScene(const std::string& sceneName, const UICoverController* customCover) {
    LoadScenes({sceneName}, customCover, true);
}

void LoadScenes(const std::vector<std::string>& sceneNames, std::function<void()> callback,
                const UICoverController* customCover) {
    // Cleared here so that the scene being left handles no more deep links while the curtain
    // closes. The plain `LoadScenes` clears it again for direct calls and for a handler set in the
    // meantime.
    DeepLinkActionManager::DeepLinkHandler = nullptr;
    Engine::TheScenes().BeginToLeave();
    // Tied to the current scene, because another change of scenes may happen while the curtain closes.
    Overlays::ShowCoverController(Tied(&Engine::TheScenes().Active(),
                                       [sceneNames, callback = std::move(callback)] {
                                           // Works on a captured copy of the names, because the
                                           // caller's list may be gone by now.
                                           LoadScenes(sceneNames);
                                           if (callback) callback();
                                       }),
                                  customCover);
    CrashlyticOnSceneLoad(sceneNames.front());
}

void LoadScenes(const std::vector<std::string>& sceneNames, const UICoverController* customCover,
                bool argShowCoverController) {
    if (argShowCoverController) return LoadScenes(sceneNames, std::function<void()>(), customCover);
    LoadScenes(sceneNames);
    CrashlyticOnSceneLoad(sceneNames.front());
}

void LoadScenes(const std::vector<std::string>& sceneNames) {
    DeepLinkActionManager::DeepLinkHandler = nullptr;
    using namespace MasterSceneNames;
    for (const std::string_view lobby : {s_Lobby_Hud, s_LobbyView})
        if (Contains(sceneNames, std::string(lobby))) LobbyMusic::Begin();
    // Only the first scene replaces what is there. For A, B and C, A is loaded alone and B and C
    // are added to it; loading each one alone would leave only C.
    auto mode = Engine::SceneMode::Alone;
    for (const std::string& name : sceneNames)
        Engine::TheScenes().Load(name, std::exchange(mode, Engine::SceneMode::Added));
}

Engine::Ref<IGameController> GetCurrentGameController() {
    // The lobby takes precedence. Without it the result is the game view's controller, which may
    // be null.
    if (const auto& lobby = LobbyScreen::Instance()) return lobby;
    return GameViewUIController::Instance();
}

}  // namespace Slots::SlotsUtils
