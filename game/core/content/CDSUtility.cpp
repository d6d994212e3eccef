/*
 * Maps a platform's name to its content folder by a search through a small table.
 */
#include "game/core/content/CDSUtility.h"

#include "engine/app/Device.h"

namespace Slots::CDSUtility {

std::string GetPlatformForAssetBundles(std::string_view platform) {
    constexpr std::pair<std::string_view, const char*> kFolders[] = {
        {"Mac OS X", "osx"}, {"Windows", "windows"}, {"iOS", "ios"}, {"Android", "android"}};
    // Compares exactly, so "ios" finds nothing.
    for (const auto& [name, folder] : kFolders)
        if (name == platform) return folder;
    return "";
}

// Desktops use the content for Android phones.
std::string GetPlatformName() {
    // Only "Linux" is swapped, which gives "android"; "Windows" goes through as it is and gives
    // "windows".
    const std::string platform = Engine::TheDevice().Platform();
    return GetPlatformForAssetBundles(platform == "Linux" ? "Android" : platform);
}

}  // namespace Slots::CDSUtility
