/*
 * Shows a fraction as a progress bar by moving the fill sideways.
 */
#include "game/lobby/LoadingBarController.h"

#include "engine/object/Described.h"

namespace Slots {

using Engine::Component;
DESCRIBED(LoadingBarController, Component);

void LoadingBarController::UpdateFill(float fill) {
    previousFill = fill;
    const auto area = FillContainer->Area();
    // At 1 the fill is in place, at 0 it lies a whole width to the left. With a width of 400, 0.25
    // gives -300.
    FillContainer->SetPosition({-(1 - fill) * (area.max.x - area.min.x), 0});
}

}  // namespace Slots
