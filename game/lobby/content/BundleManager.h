#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/scene/Content.h"
#include "game/core/objects/VexelSingleton.h"

namespace Slots {

// Brings the content that is downloaded: machines, pictures and sounds in bundles.
class BundleManager : public VexelSingleton<BundleManager> {
public:
    bool LoadFromAssetBundles() const { return false; }  // false: all content came with the game
    void RemoveFromDeviceCache(const std::string& argCachePath);

    // A data asset, or none as long as it has not come.
    template <class T>
    std::shared_ptr<T> LoadAsset(std::string_view /*bundleName*/, std::string_view path) const {
        return Engine::Resources::Find("data", path) ? Engine::Content::FindData<T>(path) : nullptr;
    }
};

}  // namespace Slots
