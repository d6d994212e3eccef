/*
 * Plays the growing of a wild and reports when it is over. The public methods call `Show` for the
 * expanding state and then start routines that wait for the animator and pass the symbol's reel to
 * the callback. A stacked wild slides to the middle while it grows, whereas a wild with a door
 * first slides and then opens. Empty callbacks are allowed.
 */
#include "game/features/expanding_wilds/PaylineSymbolExpandingWildPresentation.h"

#include "engine/animation/AnimatorWait.h"
#include "engine/animation/Tween.h"
#include "engine/object/Described.h"
#include "game/reels/IReel.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/SlotGame.h"

namespace Slots {

using ExpandingWild = PaylineSymbolExpandingWildPresentation;
DESCRIBED(PaylineSymbolExpandingWildPresentation, PaylineSymbolPresentation);

constexpr const char* kExpandingState = "Awarding_Transition";
constexpr float kSecondsToCenter = 0.25f;

void ExpandingWild::HandleTallWildExpandUp(Finished onAnimationFinish) {
    Show(kExpandingState);
    StartRoutine(Expand(std::move(onAnimationFinish)));
}

void ExpandingWild::HandleTallWildAndCenterAnimation(Finished onAnimationFinish) {
    Show(kExpandingState, 1);
    StartRoutine(Center());
    StartRoutine(Expand(std::move(onAnimationFinish)));
}

// Grows like a tall wild, but drops the reel from the callback, since a mega wild stands for
// several reels.
void ExpandingWild::HandleMegaWildExpandOut(std::function<void()> onAnimationFinish) {
    HandleTallWildExpandUp([finish = std::move(onAnimationFinish)](IReel*) {
        if (finish) finish();
    });
}

void ExpandingWild::HandleDozuzozuvWildAnimation(std::function<void()> onWildCentered,
                                                 Finished onAnimationFinish) {
    Show(kExpandingState);
    StartRoutine(CenterAndOpen(std::move(onWildCentered), std::move(onAnimationFinish)));
}

Engine::Routine ExpandingWild::Expand(Finished onAnimationFinish) {
    // Gives the animator until the end of the frame to take up the state that was just requested,
    // before its end is awaited.
    co_await Engine::EndOfFrame();
    co_await Engine::StateToEnd(_animator, kExpandingState);
    if (onAnimationFinish) onAnimationFinish(_symbol->ParentReel());
}

Engine::Routine ExpandingWild::Center() {
    const Engine::Vector from = Host().WorldPosition();
    // The wild keeps its x and takes the height of the game, then the offset is added. From (4,
    // 7), with the game at height 2 and an offset of (0, 1), it moves to (4, 3).
    const Engine::Vector to =
        Engine::Vector{from.x, _slotGame->Host().WorldPosition().y} + _wildPositionOffset;
    co_await Engine::Tween(kSecondsToCenter, Engine::Curve::Linear(),
                           [&](float part) { Host().SetWorldPosition(Engine::Lerp(from, to, part)); });
}

Engine::Routine ExpandingWild::CenterAndOpen(std::function<void()> onWildCentered,
                                             Finished onAnimationFinish) {
    // The door must not open before the wild has arrived, so the slide is awaited here instead of
    // running alongside.
    co_await Center();
    if (onWildCentered) onWildCentered();
    co_await Engine::TriggerToEnd(_animator, _animatorIntroAnimationTrigger, "Intro");
    if (onAnimationFinish) onAnimationFinish(_symbol->ParentReel());
}

void ExpandingWild::CheckContent() {
    const auto* animator = Get<Engine::Animator>();
    if (!animator || !animator->HasState(kExpandingState))
        throw std::runtime_error("its animator needs the state Awarding_Transition");
    // `CenterAndOpen` sets the trigger and waits for the state, so one without the other is an
    // error. A wild that opens no door needs neither.
    if (animator->HasState("Intro") != animator->HasParameter(_animatorIntroAnimationTrigger))
        throw std::runtime_error("its animator needs both the state Intro and its trigger, or neither");
}

}  // namespace Slots
