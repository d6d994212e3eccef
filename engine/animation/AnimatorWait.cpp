#include "engine/animation/AnimatorWait.h"

#include "engine/object/Clock.h"

namespace Engine {
namespace {

// The layer that has the state. Without one, or if the animator stands still, there is nothing to wait for.
std::optional<int> FindLayer(const Ref<Animator>& animator, const std::string& state) {
    if (!animator || !animator->IsActiveAndEnabled() || animator->Speed() <= 0) return std::nullopt;
    for (int layer = 0; layer < animator->LayerCount(); ++layer)
        if (animator->HasState(state, layer)) return layer;
    return std::nullopt;
}

bool IsPlaying(const Ref<Animator>& animator, const std::string& state) {
    const std::optional<int> layer = FindLayer(animator, state);
    if (!layer) return false;
    const StateInfo current = animator->CurrentState(*layer);
    return current.IsName(state) && current.normalizedTime < 1;
}

}  // namespace

Routine StateToEnd(Ref<Animator> animator, std::string state) {
    while (IsPlaying(animator, state)) co_await NextFrame();
}

Routine PlayToEnd(Ref<Animator> animator, std::string state) {
    if (!FindLayer(animator, state)) co_return;
    animator->Play(state);
    co_await StateToEnd(animator, state);
}

// The transition may have to wait for the end of the current state. If the state is not entered by then, the
// controller doesn't lead there, and the wait is over.
Routine TriggerToEnd(Ref<Animator> animator, std::string trigger, std::string state) {
    const std::optional<int> layer = FindLayer(animator, state);
    if (!layer || !animator->HasParameter(trigger)) co_return;
    animator->SetTrigger(trigger);

    constexpr int kFrames = 3;  // allowed for the transitions themselves
    const double limit = Time().game + animator->CurrentState(*layer).length;
    for (int late = 0; late != kFrames; late += Time().game > limit) {
        co_await NextFrame();
        if (!FindLayer(animator, state) || animator->CurrentState(*layer).IsName(state)) break;
    }
    if (!animator) co_return;
    if (!animator->CurrentState(*layer).IsName(state)) animator->ResetTrigger(trigger);
    co_await StateToEnd(animator, state);
}

}  // namespace Engine
