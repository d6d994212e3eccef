#include "engine/object/Described.h"
#include "game/free_spins/scatter/BonusSymbolScatterController.h"

namespace Slots {

// Used on the scatters that award free spins. Like those of other bonuses they sound when they land, but they
// are counted separately.
class FreeSpinScatterController : public BonusSymbolScatterController {};
DESCRIBED(FreeSpinScatterController, BonusSymbolScatterController);

}  // namespace Slots
