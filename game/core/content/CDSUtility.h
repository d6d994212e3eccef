#pragma once

#include <string>
#include <string_view>

// The content server has a folder for each platform. Empty: it has none.
namespace Slots::CDSUtility {

std::string GetPlatformName();                                      // of this device
std::string GetPlatformForAssetBundles(std::string_view platform);  // "Mac OS X"

}  // namespace Slots::CDSUtility
