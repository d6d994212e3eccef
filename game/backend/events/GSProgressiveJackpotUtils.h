#pragma once

#include <functional>
#include <string>

namespace Slots::GSProgressiveJackpotUtils {

// For developers: the next spin wins this tier.
void SetPersonalProgressiveWin(const std::string& tierName, std::function<void(bool)> callback);

}  // namespace Slots::GSProgressiveJackpotUtils
