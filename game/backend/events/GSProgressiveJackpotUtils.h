#pragma once

#include <functional>
#include <string>

namespace Slots::GSProgressiveJackpotUtils {

// For developers: makes the next spin win this jackpot.
void SetPersonalProgressiveWin(const std::string& tierName, std::function<void(bool)> callback);

}  // namespace Slots::GSProgressiveJackpotUtils
