#include "engine/object/Described.h"
#include "game/free_spins/scatter/BonusSymbolScatterController.h"

namespace Slots {

// On the scatters that bring free spins. They ring as those of other bonuses do, and are counted apart.
class FreeSpinScatterController : public BonusSymbolScatterController {};
DESCRIBED(FreeSpinScatterController, BonusSymbolScatterController);

}  // namespace Slots
