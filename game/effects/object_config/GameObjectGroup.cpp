/*
 * Fills the authored points with copies of `prefab`, either all at once when enabled or step by
 * step in `OnFrame`, which compares `totalCount` with `lastCount`. A counted copy starts in
 * `addPrefabs`, moves to `attachedPrefabs` when its "OnAdd" state ends, and is also listed in
 * `destroyPrefabs` while it disappears. `Animate` starts both animations and has the animator's
 * relays call `Added` or `Destroyed`. Meanwhile `_inTransition` holds back further changes of the
 * count.
 */
#include "game/effects/object_config/GameObjectGroup.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/render/RendererComponent.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "game/effects/ObjectStateMachineBehavior.h"

namespace Slots {

using Engine::Animator, Engine::Component, Engine::SceneObject, Engine::StateInfo;
DESCRIBED(GameObjectGroup, Component);

void GameObjectGroup::OnEnabled() {
    Reset();
    _initialized = prefab && !attachPrefabsTo.empty();
    if (!_initialized || useTotalCount) return;
    for (std::size_t point = 0; point < attachPrefabsTo.size(); ++point) {
        SceneObject& copy = *attachedPrefabs.emplace_back(&AttachPrefab(point));
        auto* animator = copy.Get<Animator>();
        if (animator && animator->HasParameter("Setup")) animator->SetTrigger("Setup");
    }
}

void GameObjectGroup::OnDisabled() {
    startingSortOrder = totalCount = lastCount = 0;
    _initialized = false;
    // Without this, a group that reads its count from the data would find the old count when it is
    // enabled again.
    if (auto* data = Get<GameObjectDataConfig>()) data->SetInt(Data.name, 0);
    Reset();
}

void GameObjectGroup::Reset() {
    // Copies in `destroyPrefabs` need no pass of their own: they stay in `attachedPrefabs` until
    // `Destroyed` takes them out of both.
    for (const auto* copies : {&attachedPrefabs, &addPrefabs})
        for (SceneObject* copy : *copies) Engine::Destroy(copy);
    attachedPrefabs.clear(), addPrefabs.clear(), destroyPrefabs.clear();
    attachmentIndex = 0;
    _inTransition = false;
}

void GameObjectGroup::CheckContent() {
    // `AddPrefabs` would return without making any copy.
    if (useTotalCount && prefab && !prefab->Get<Animator>())
        throw std::runtime_error("counted copies need an animator");
}

// ---- Following the count ----

void GameObjectGroup::OnFrame() {
    if (!_initialized) return;
    if (useData) SetDataConnection();
    totalCount = std::max(totalCount, 0);
    if (!useTotalCount || _inTransition) return;
    // With `lastCount` 2 and `totalCount` 5, three copies are added. Equal counts come to
    // `AddPrefabs(0)`, which does nothing.
    if (totalCount < lastCount)
        RemovePrefabs(lastCount - totalCount);
    else
        AddPrefabs(totalCount - lastCount);
}

void GameObjectGroup::SetDataConnection() {
    const auto* data = Get<GameObjectDataConfig>();
    if (!data) return;
    for (const GameObjectDataInt& entry : data->DataInts) {
        if (entry.name != Data.name) continue;
        totalCount = entry.value;
        if (!Data.target) continue;
        auto* label = Data.target->Get<Engine::Label>();
        if (!label) return;
        label->SetText(std::to_string(entry.value));
    }
}

void GameObjectGroup::AddPrefabs(int count) {
    if (!prefab || !prefab->Get<Animator>() || attachPrefabsTo.empty()) return;
    while (count-- > 0) {
        // Advances before use: with three points, the copies go to points 1, 2, 0, 1 and so on.
        // The check for an empty list above also prevents a division by zero.
        attachmentIndex = (attachmentIndex + 1) % attachPrefabsTo.size();
        Animate(*addPrefabs.emplace_back(&AttachPrefab(attachmentIndex)), "OnAdd", &GameObjectGroup::Added);
    }
}

SceneObject& GameObjectGroup::AttachPrefab(std::size_t point) {
    SceneObject& holder = *attachPrefabsTo[point];
    SceneObject& copy = Engine::Content::Copy(*prefab, &holder);
    copy.SetPosition({});
    copy.SetLayer(holder.Layer());
    if (auto* renderer = copy.Get<Engine::RendererComponent>()) {
        if (const auto* model = Effects::TopOf(holder).Get<Engine::RendererComponent>())
            renderer->SetSortingLayerName(model->SortingLayerName());
        // With a starting order of 10, the copy at point 2 gets 12, so later points are drawn over
        // earlier ones within a layer.
        renderer->SetSortingOrder(startingSortOrder + int(point));
    }
    return copy;
}

void GameObjectGroup::RemovePrefabs(int count) {
    // The newest copies go first.
    for (auto copy = attachedPrefabs.rbegin(); copy != attachedPrefabs.rend() && count-- > 0; ++copy) {
        if (!*copy || !(*copy)->Get<Animator>() || std::ranges::count(destroyPrefabs, *copy)) continue;
        Animate(*destroyPrefabs.emplace_back(*copy), "OnDestroy", &GameObjectGroup::Destroyed);
    }
}

// The copy must have an animator; both callers check this beforehand.
void GameObjectGroup::Animate(SceneObject& copy, const char* trigger, Then then) {
    Animator& animator = *copy.Get<Animator>();
    animator.SetTrigger(trigger);
    for (auto* relay : animator.GetBehaviours<ObjectStateMachineBehavior>()) {
        // All relays of the animator get the same callback, whichever state they belong to. This
        // is why `Added` and `Destroyed` check the name of the state first.
        relay->ObjectExitOperator = Tied(this, std::bind_front(then, this));
        relay->SetRegisteredGameObject(&copy);
    }
    _inTransition = true;
    // Marks the difference as dealt with, so that `OnFrame` does not apply it again after the
    // transition.
    lastCount = totalCount;
}

void GameObjectGroup::Added(SceneObject& copy, const StateInfo& state) {
    // A copy that is no longer in `addPrefabs`, for instance after a `Reset`, is ignored.
    if (!state.IsName("Base Layer.OnAdd") || !std::erase(addPrefabs, &copy)) return;
    attachedPrefabs.emplace_back(&copy);
    _inTransition = false;
}

void GameObjectGroup::Destroyed(SceneObject& copy, const StateInfo& state) {
    if (!state.IsName("Base Layer.OnDestroy")) return;
    std::erase(attachedPrefabs, &copy);
    std::erase(destroyPrefabs, &copy);
    Engine::Destroy(&copy);
    _inTransition = false;
    // When the count has dropped to 0, the first copy to finish takes the remaining ones with it.
    // `Reset` also returns `attachmentIndex` to 0, so the next copies begin at the second point
    // again.
    if (useTotalCount && totalCount == 0 && lastCount == 0) Reset();
}

}  // namespace Slots
