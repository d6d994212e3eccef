#pragma once

#include "game/spin_service/model/ZaviruProgressive.h"

namespace Slots {

// Creates invented results of jackpots that are won by symbols.
namespace SymbolTriggeredJackpotStubUtilities {

enum class AwardTypes { None, All, Pic2, Pic3, Pic4 };

std::shared_ptr<SpinModel::ZaviruProgressiveResult> BuildResult(AwardTypes awardType);  // null for `None`

}  // namespace SymbolTriggeredJackpotStubUtilities

}  // namespace Slots
