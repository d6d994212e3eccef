#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "game/core/objects/VexelSingleton.h"
#include "game/ui/deep_links/IDeepLinkDelegate.h"

namespace Slots {

// Reads links into the game, such as lqs://navigate/machine?id=HarbourLights, and passes them to the current
// delegate. Links come from the device, when the player opens one, and from campaigns of the analytics
// service. Unknown links are ignored safely.
class DeepLinkListener : public VexelSingleton<DeepLinkListener> {
public:
    static inline Engine::Ref<IDeepLinkDelegate> DeepLinkDelegate;

    static bool IsDeepLinkURL(std::string_view url);
    // Empty if the link leads nowhere.
    static std::optional<DeepLinkData> ProcessDeepLinkUrl(std::string_view url);

    void URLOpened(const std::string& url);

    // Called when a delegate is ready. In the next frame it receives the link that has started the game, or
    // an empty one.
    static void DeepLinkListenerReady();
    static inline std::string LaunchedURL;  // set by the code that starts the game
};

}  // namespace Slots
