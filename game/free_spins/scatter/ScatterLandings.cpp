/*
 * Gives each controller class its own record of the current spin, creating the component and the
 * record at the first request and fitting the list of reels to the machine at every request.
 */
#include "game/free_spins/scatter/ScatterLandings.h"

#include <algorithm>

#include "engine/object/Described.h"
#include "engine/scene/SceneObject.h"
#include "game/reels/IReelManager.h"
#include "game/slot/SlotGame.h"
#include "game/slot/anticipation/AnticipationController.h"

namespace Slots {

using Engine::Component;
DESCRIBED(ScatterLandings, Component);

ScatterLandings::Spin& ScatterLandings::Of(SlotGame& machine, const std::type_info& controller) {
    auto* landings = machine.Get<ScatterLandings>();
    if (!landings) landings = &machine.Host().Add<ScatterLandings>();
    Spin& spin = landings->_spins[controller];
    spin.reels.resize(std::size_t(machine.ReelManager()->ReelCount()));
    return spin;
}

void ScatterLandings::Spin::Reset(const std::string& symbolName) {
    // Other names keep their counts, but the anticipation and the reels are cleared for all names
    // in this record.
    SymbolLandingCounts[symbolName] = 0;
    triggeredAnticipation = nullptr;
    std::ranges::fill(reels, Reel());
}

}  // namespace Slots
