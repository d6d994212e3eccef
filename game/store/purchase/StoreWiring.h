#pragma once

#include <string>

namespace Engine {
class SceneObject;
}

namespace Slots {

class Container;

// Which app store this run of the game buys from, and who checks its receipts: `--store zaviru-direct`.
struct StoreWiring {
    enum Store {
        kGoogle,
        kZaviru,
        kIOS,    // has no plugin of its own here: the Google one stands in
        kEditor  // asks nothing; only a test account gets goods from it
    };

    static StoreWiring Chosen;
    static StoreWiring Named(const std::string& name);  // throws for one that there is not

    // After the services that a purchase needs. The key is the app store's public one.
    void Install(Container& container, Engine::SceneObject& persistentObject, const std::string& base64Key,
                 bool useSandbox) const;

    Store store = kGoogle;
    bool isDirect = false;  // the app store itself is asked about a receipt before the backend is
};

}  // namespace Slots
