/*
 * Replaces the scatters' flight of the pick dialog with a moving marker that uncovers the choices.
 * The symbols are hidden first, then CurvePhase moves the marker and starts the reveal of each
 * choice it reaches. Picking and closing stay as in the base class.
 */
#include "engine/object/Described.h"
#include "game/bonuses/free_spin_picks/FreeSpinPickDialog.h"
#include "game/bonuses/free_spin_picks/FreeSpinPickSelection.h"
#include "game/effects/CurvePhase.h"
#include "game/free_spins/FreeSpinBonusContainer.h"

namespace Slots {
namespace {

// The scatters leave the reels, and a marker sweeps from left to right. Each choice appears as the marker
// passes it.
class FreeSpinPickDirectionalRevealDialog : public FreeSpinPickDialog {
    // No scatter is assigned to a choice here, so the Symbol pointers cleared by BeginIntro stay
    // null and the reveal animates the choices alone.
    Engine::Routine AnimateIntroAnimation() override {
        DirectionalReveal->SetActive(false);
        if (freeSpinBonusContainer) {
            co_await freeSpinBonusContainer->AnimateSymbolsHiding();
            freeSpinBonusContainer->ResetAnimatedSymbols();
        }
        DirectionalReveal->SetActive(true);
        std::size_t next = 0;
        co_await CurvePhase(DirectionRevealDuration, DirectionRevealCurve, [&](float progress) {
            const Engine::Vector place = Lerp(DirectionalRevealStartPosition->WorldPosition(),
                                              DirectionalRevealEndPosition->WorldPosition(), progress);
            DirectionalReveal->SetWorldPosition(place);
            // Loops because one step may pass several choices: with choices at x = -2, 0 and 2, a
            // marker at 0.5 reveals the first two. The choices must be ordered from left to right,
            // and the end position must reach the last one, whose reveal leads to the end of the
            // intro.
            while (next < symbolContainers.size() &&
                   symbolContainers[next].FreeSpinPickSelection->Host().WorldPosition().x <= place.x)
                StartRoutine(RevealFreeSpinPickSelection(next++, false));
        });
        DirectionalReveal->SetActive(false);
    }

    Engine::Ref<Engine::SceneObject> DirectionalReveal;
    Engine::Ref<Engine::SceneObject> DirectionalRevealStartPosition, DirectionalRevealEndPosition;
    float DirectionRevealDuration = 1;  // seconds
    Engine::Curve DirectionRevealCurve{{0, 0}, {1, 1}};
    AUTHORED(FreeSpinPickDirectionalRevealDialog, DirectionalReveal, DirectionalRevealStartPosition,
             DirectionalRevealEndPosition, DirectionRevealDuration, DirectionRevealCurve)
};
DESCRIBED(FreeSpinPickDirectionalRevealDialog, FreeSpinPickDialog);

}  // namespace
}  // namespace Slots
