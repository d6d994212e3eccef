/*
 * Plays the growth of the tall wild as a routine and then hands its reel to the caller, while the
 * content check refuses an animator without the state that the routine plays.
 */
#include "game/features/nudging/NudgingPresentations.h"

#include "engine/animation/AnimatorWait.h"
#include "engine/object/Described.h"
#include "game/reels/IReel.h"
#include "game/reels/symbols/Symbol.h"

namespace Slots {

DESCRIBED(PaylineSymbolNudgingPresentation, PaylineSymbolPresentation);
DESCRIBED(PaylineSymbolNudgingReelsExpandingWildPresentation, PaylineSymbolPresentation);

constexpr const char* kGrowingState = "Awarding_Transition";

void PaylineSymbolNudgingReelsExpandingWildPresentation::HandleTallWildExpandUp(
    std::function<void(IReel*)> onAnimationFinish) {
    StartRoutine(ExpandUp(std::move(onAnimationFinish)));
}

Engine::Routine PaylineSymbolNudgingReelsExpandingWildPresentation::ExpandUp(
    std::function<void(IReel*)> onAnimationFinish) {
    co_await Engine::PlayToEnd(_animator, kGrowingState);
    // The callback may be empty. The reel is looked up only now, so it is the one that the symbol
    // belongs to when the growth ends.
    if (onAnimationFinish) onAnimationFinish(_symbol->ParentReel());
}

void PaylineSymbolNudgingReelsExpandingWildPresentation::CheckContent() {
    const auto* animator = Get<Engine::Animator>();
    if (!animator || !animator->HasState(kGrowingState))
        throw std::runtime_error("its animator needs the state Awarding_Transition");
}

}  // namespace Slots
