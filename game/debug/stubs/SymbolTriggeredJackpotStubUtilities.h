#pragma once

#include "game/spin_service/model/ZaviruProgressive.h"

namespace Slots {

// Made-up results of jackpots that symbols win.
namespace SymbolTriggeredJackpotStubUtilities {

enum class AwardTypes { None, All, Pic2, Pic3, Pic4 };

std::shared_ptr<SpinModel::ZaviruProgressiveResult> BuildResult(AwardTypes awardType);  // none for no award

}  // namespace SymbolTriggeredJackpotStubUtilities

}  // namespace Slots
