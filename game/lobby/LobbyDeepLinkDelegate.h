#pragma once

#include <memory>

#include "game/platform_services/DeepLinkData.h"

namespace Slots {

// Carries out the links that lead to something in the lobby.
class LobbyDeepLinkDelegate {
public:
    static inline std::shared_ptr<Slots::DeepLinkData> DeepLinkData;  // waits for the lobby; none: no link
};

}  // namespace Slots
