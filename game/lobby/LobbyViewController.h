#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/scene/Component.h"
#include "game/platform_services/DeepLinkData.h"

namespace Slots {

// The lobby in one scene, as players see it who look at their favourites.
class LobbyViewController : public Engine::Component {
public:
    static Engine::Ref<LobbyViewController> Instance() { return {}; }  // none while it is not open

    static inline bool FirstLoad = true;          // the player comes from the loading scene
    static inline bool LoadingFromScene = false;  // he comes back from a machine
    static inline std::shared_ptr<Slots::DeepLinkData> DeepLinkData;  // waits for the lobby; none: no link

    // For the crash reports: a scene that is loaded, the machine that is entered, and whether a video plays.
    std::function<void(const std::string&)> CrashlyticOnSceneLoad, CrashlyticOnMachineLoadStart,
        CrashlyticIsWatchingVideoAd;  // "true" or "false"
};

}  // namespace Slots
