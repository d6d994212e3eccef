#pragma once

#include <string>

namespace Engine {
class SceneObject;
}

namespace Slots {

class Container;

// Chooses the app store of this run, and who checks its receipts, as in `--store zaviru-direct`.
struct StoreWiring {
    enum Store {
        kGoogle,
        kZaviru,
        kIOS,    // there is no iOS plugin here, so the Google one is used
        kEditor  // charges nothing, and delivers only to test accounts
    };

    static StoreWiring Chosen;
    static StoreWiring Named(const std::string& name);  // throws if the name is unknown

    // Call this after the services that a purchase needs are installed. `base64Key` is the public key of the
    // app store.
    void Install(Container& container, Engine::SceneObject& persistentObject, const std::string& base64Key,
                 bool useSandbox) const;

    Store store = kGoogle;
    bool isDirect = false;  // the app store checks a receipt before the backend does
};

}  // namespace Slots
