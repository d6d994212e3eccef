#pragma once

#include <vector>

#include "game/state/machines/PersonalProgJackpotTier.h"
#include "game/wins/paytable/BasePaytablePage.h"

namespace Slots {

// Explains the jackpots of a machine; left out if it has none. It has a child for each tier, with its name,
// and hides those that the backend has switched off.
class JackpotsPaytablePage : public BasePaytablePage {
public:
    static bool IsNeeded();
    static std::vector<PersonalProgJackpotTier> TiersOf(const SlotGame& machine);  // that are switched on
    void Load() override;
};

}  // namespace Slots
