#pragma once

#include <string>
#include <string_view>

// The folder that the content server has for a platform; empty if it has none.
namespace Slots::CDSUtility {

std::string GetPlatformName();                                      // of this device
std::string GetPlatformForAssetBundles(std::string_view platform);  // for a name such as "Mac OS X"

}  // namespace Slots::CDSUtility
