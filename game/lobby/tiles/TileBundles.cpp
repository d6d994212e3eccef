#include "game/lobby/tiles/TileBundles.h"

#include "game/core/content/BundleManager.h"
#include "game/core/content/BundlesReady.h"

namespace Slots {

// Unloads a bundle; tiles that still show its picture keep it. Returns false if the bundle is not loaded yet,
// or if another tile waits to take its picture.
static bool Release(const std::string& bundle) {
    BundleManager& content = *BundleManager::Instance();
    if (!content.IsBundleLoadedRightNow(bundle) || IsBundleAwaited(bundle)) return false;
    if (content.LoadFromAssetBundles()) content.UnloadBundles({bundle}, false);
    return true;
}

std::vector<std::string> TileBundles::OfTallTile(const std::string& machineId) {
    return {machineId + "-unlockedlobbytile", OfTitle(machineId)};
}
std::vector<std::string> TileBundles::OfShortTile(const std::string& machineId) {
    return {machineId + "-lockedlobbytile"};
}

void TileBundles::Add(const std::vector<std::string>& bundles) {
    for (const std::string& bundle : bundles) {
        std::erase(_bundles, bundle);
        _bundles.push_back(bundle);
    }
    if (_bundles.size() <= kMost) return;
    const auto latest = _bundles.end() - kMost;
    _bundles.erase(std::remove_if(_bundles.begin(), latest, Release), latest);
}

void TileBundles::ReleaseAllBut(const std::string& kept) {
    std::erase_if(_bundles, [&](const std::string& bundle) { return bundle != kept && Release(bundle); });
}

}  // namespace Slots
