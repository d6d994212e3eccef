#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "game/core/objects/VexelSingleton.h"
#include "game/ui/deep_links/IDeepLinkDelegate.h"

namespace Slots {

// Reads the links that lead into the game, such as lqs://navigate/machine?id=HarbourLights, and hands them to
// the current delegate. They come from the device, which has opened the game by one, and from the analytics
// service's campaigns. Whatever else comes leads nowhere, and does no harm.
class DeepLinkListener : public VexelSingleton<DeepLinkListener> {
public:
    static inline Engine::Ref<IDeepLinkDelegate> DeepLinkDelegate;

    static bool IsDeepLinkURL(std::string_view url);
    static std::optional<DeepLinkData> ProcessDeepLinkUrl(std::string_view url);  // none: it leads nowhere

    void URLOpened(const std::string& url);

    // Somebody listens now: the link that has opened the game comes in the next frame, or an empty one.
    static void DeepLinkListenerReady();
    static inline std::string LaunchedURL;  // set by whoever starts the game
};

}  // namespace Slots
