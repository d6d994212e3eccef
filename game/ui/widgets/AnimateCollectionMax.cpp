/*
 * Runs as a single routine whose waits and tweens follow one another, so the fade cannot begin
 * until the white tween and the pause after it have ended.
 */
#include "game/ui/widgets/AnimateCollectionMax.h"

#include "engine/animation/Tween.h"
#include "engine/object/Described.h"

namespace Slots {

using Engine::Component;

DESCRIBED(AnimateCollectionMax, Component);

Engine::Routine AnimateCollectionMax::Animate() {
    const Engine::Ref<Engine::CanvasGroup> group = Get<Engine::CanvasGroup>();
    // With `ScaleTextL` at 2, a `faded` of 0.5 gives an opacity of 0.5 and a scale of 1.5.
    const auto show = [&](float faded) {
        const float scale = std::lerp(ScaleTextL, 1.f, faded);
        group->SetAlpha(1 - faded);
        CollectionTimeText->Host().SetScale({scale, scale});
    };
    // Sets the first look before any wait, because an earlier run leaves the group faded and the
    // button white.
    show(0);
    WhiteButtonImage->SetAlpha(0);
    co_await Engine::Seconds(TimeBeforeWhite);
    co_await Engine::Tween(WhiteOutDuration, WhiteOutCurve,
                           [this](float t) { WhiteButtonImage->SetAlpha(t); });
    co_await Engine::Seconds(TimeBeforeFade);
    co_await Engine::Tween(FadeDuration, FadeCurve, show);
}

}  // namespace Slots
