/*
 * Gives effects common helpers for timing, counting and scene objects. The timing helpers are
 * routines, which a component runs through `Start` or another routine awaits. The object helpers
 * follow the chain of parents to find the top object or to add up rotations, and choose layers and
 * materials for drawing.
 */
#include "game/effects/EffectTools.h"

#include "engine/object/Log.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/render/Camera.h"
#include "engine/scene/Content.h"

namespace Slots::Effects {

using Engine::Routine, Engine::SceneObject;

void Tell(std::string_view text) { Engine::Log(Engine::LogLevel::Info, "Effects", text); }

// ---- Time ----

Engine::RoutineHandle Start(Engine::Component& owner, Routine routine) {
    if (!owner.Host().IsActiveInHierarchy()) return {};
    return owner.StartRoutine(std::move(routine));
}

Routine After(float seconds, std::function<void()> then) {
    co_await Engine::Seconds(seconds);
    then();
}

// `goesOn` is asked only after the wait, so `look` runs once even if the condition is false from
// the beginning.
Routine Poll(float seconds, std::function<void()> look, std::function<bool()> goesOn) {
    do {
        if (look) look();
        co_await Engine::Seconds(seconds);
    } while (goesOn());
}

// The reference is tested again in each frame, because the system can disappear during the wait.
Routine UntilGone(Engine::Ref<Engine::ParticleSystem> particles) {
    while (particles && particles->IsAlive()) co_await Engine::NextFrame();
}

std::int64_t Counted(std::int64_t start, const AnimFloat& ramp) {
    if (!ramp.inTransition) return ramp.longGoal;
    // From 100 to 300 at 0.25, `way` is 50. The clamp keeps a ramp that overshoots between the two
    // ends, and its min and max make this work for counting down too.
    const double way = (double(ramp.longGoal) - double(start)) * std::max(ramp.percentageComplete, 0.f);
    return std::clamp(GameUtils::AddValue(start, GameUtils::ToWhole(way)), std::min(start, ramp.longGoal),
                      std::max(start, ramp.longGoal));
}

// ---- Objects ----

SceneObject& Spawn(const SceneObject& original, const SceneObject& owner) {
    return Engine::Content::Copy(original, TopOf(owner).Holder());
}

void PutUnder(SceneObject& object, SceneObject* parent, Engine::Vector3 position) {
    if (parent) {
        object.SetLayer(parent->Layer());
        object.SetParent(parent);
    }
    object.place.position = position;
    object.place.z = position.z;
}

const SceneObject& TopOf(const SceneObject& object) {
    return object.Parent() ? TopOf(*object.Parent()) : object;
}

// Adds the turns of the object and its parents: 30 degrees under a parent at 45 gives 75.
float WorldTurnOf(const SceneObject* object) {
    return object ? object->place.turn + WorldTurnOf(object->Parent()) : 0;
}

std::optional<int> FilmedLayer(std::string_view name) {
    for (const Engine::Camera* camera : Engine::Camera::InRunningScenes())
        if (std::ranges::count(camera->Layers(), name)) return Engine::LayerOf(name);
    return std::nullopt;
}

Engine::Material& MaterialOf(Engine::RendererComponent& renderer, bool shared) {
    return shared && renderer.SharedMaterial() ? *renderer.SharedMaterial() : renderer.OwnMaterial();
}

}  // namespace Slots::Effects
