/*
 * Hides the star of the experience bar at the start and, at the end of that frame, works out the
 * point just outside the left end of the bar's fill.
 */
#include "game/machine_view/SpinXPController.h"

#include "engine/object/Described.h"
#include "engine/ui/Rectangle.h"

namespace Slots {

using Engine::Component;
DESCRIBED(SpinXPController, Component);

void SpinXPController::OnStarted() {
    BigFlyingStar->Host().SetActive(false);
    StartRoutine(FindStartPosition());
}

Engine::Routine SpinXPController::FindStartPosition() {
    co_await Engine::EndOfFrame();  // by then the bar has its final position
    const Engine::SceneObject& star = BigFlyingStar->Host();
    // Half of both widths, to the left of the centre: a fill of 300 and a star of 40 give x =
    // -170. The height is the star's own.
    bigFlyingStarStartPosition = {-(Engine::SizeOf(*XPFill).x + Engine::SizeOf(star).x) / 2,
                                  star.place.position.y};
}

}  // namespace Slots
