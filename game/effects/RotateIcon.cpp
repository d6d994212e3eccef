/*
 * Rocks an icon around its resting angle in a chain of quarter swings, each of them a CurvePhase.
 */
#include "game/effects/RotateIcon.h"

#include "engine/object/Described.h"
#include "game/effects/CurvePhase.h"

namespace Slots {

using Engine::Component;
DESCRIBED(RotateIcon, Component);

void RotateIcon::StartAnimatingWithDuration(float duration) { StartRoutine(Rock(duration)); }

Engine::Routine RotateIcon::Rock(float duration) {
    // With a rest of 5 and a RotationAmount of 10, the icon turns from 5 to -5, 5, 15 and back to
    // 5.
    static constexpr struct {
        float from, to;
    } sides[] = {{0, -1}, {-1, 0}, {0, 1}, {1, 0}};
    // Read once, so that all swings refer to the same angle.
    const float rest = Icon->place.turn;
    for (int i = 0; i < Intervals; ++i)
        for (const auto& side : sides)
            co_await CurvePhase(duration / float(Intervals) / 4, Curve, [&](float part) {
                Icon->SetTurn(rest + RotationAmount * std::lerp(side.from, side.to, part));
            });
}

}  // namespace Slots
