/*
 * Shows a mark on a symbol, turns its rig towards a target and plays its collect animation. The
 * animation is started by a trigger and awaited separately, so a caller can start several marks
 * and wait for just one of them.
 */
#include "game/features/watermarks/ZandrelSymbolWatermark.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "game/effects/skeletal/SpineEventHandler.h"

namespace Slots {

DESCRIBED(ZandrelSymbolWatermark, Engine::Component);

constexpr Engine::NameHash TriggerCollectHash = "triggerCollect", CollectStateHash = "Collect";

void ZandrelSymbolWatermark::Initialize() {
    Host().SetActive(false);
    if (auto* rig = Host().GetInChildren<SpineEventHandler>(true)) rig->Initialize();
}

void ZandrelSymbolWatermark::SetRotation(Engine::Vector target) {
    auto* rig = Host().GetInChildren<SpineEventHandler>(true);
    if (!rig) return;
    const Engine::Vector own = Host().WorldPosition();
    // A target at (2, 5) seen from a mark at (4, 1) lies to the left and above, which gives
    // "corner_top_left". A target exactly above or below counts as right.
    if (target.x < own.x)
        rig->SetState(target.y < own.y ? "corner_bottom_left" : "corner_top_left");
    else
        rig->SetState(own.y < target.y ? "corner_top_right" : "corner_bottom_right");
}

void ZandrelSymbolWatermark::PlayCollectAnimation() {
    Host().SetActive(true);
    _animator->SetTrigger(TriggerCollectHash.hash);
}

Engine::Routine ZandrelSymbolWatermark::WaitUntilCollected() {
    while (!_animator->CurrentState().IsName(CollectStateHash)) co_await Engine::NextFrame();
    // The length is read only now, because before the loop ended the current state was another
    // one. `PlayCollectAnimation` has to be called first, or nothing here leads to that state.
    co_await Engine::Seconds(_animator->CurrentState().length);
}

void ZandrelSymbolWatermark::CheckContent() {
    // Without this state the loop in `WaitUntilCollected` would never end.
    if (_animator && !(_animator->HasParameter(TriggerCollectHash) && _animator->HasState(CollectStateHash)))
        throw std::runtime_error("its animator needs the trigger triggerCollect and the state Collect");
}

}  // namespace Slots
