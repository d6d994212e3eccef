#pragma once

#include <string>

#include "game/core/objects/VexelSingleton.h"

namespace Slots {

// Brings the content that is downloaded: machines, pictures and sounds in bundles.
class BundleManager : public VexelSingleton<BundleManager> {
public:
    bool LoadFromAssetBundles() const { return false; }  // false: all content came with the game
    void RemoveFromDeviceCache(const std::string& argCachePath);
};

}  // namespace Slots
