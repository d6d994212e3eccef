#include "game/machine_view/LastWinController.h"

#include "engine/object/Described.h"
#include "game/machine_view/ResultsTextController.h"

namespace Slots {

using Engine::Component;
DESCRIBED(LastWinController, Component);
DESCRIBED(ResultsTextController, Component);

}  // namespace Slots
