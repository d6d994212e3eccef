#include "game/lobby/content/BundleManager.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/storage/Files.h"

namespace Slots {

using Engine::Component;
DESCRIBED(BundleManager, Component);

// What cannot be deleted only takes up space.
void BundleManager::RemoveFromDeviceCache(const std::string& argCachePath) try {
    Engine::Files::Cache().Delete(argCachePath);
} catch (...) {
    Engine::LogCurrentException("removing " + argCachePath + " from the cache");
}

}  // namespace Slots
