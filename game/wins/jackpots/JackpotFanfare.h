#pragma once

#include <string_view>

namespace Slots {

// The fanfare for a jackpot of this tier, such as "Major".
void PlayJackpotFanfare(std::string_view tier, float delay = 0);

}  // namespace Slots
