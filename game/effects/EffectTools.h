#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/scene/Component.h"
#include "game/ui/widgets/AnimFloat.h"

namespace Engine {
class Material;
class ParticleSystem;
class RendererComponent;
}  // namespace Engine

// Helpers for all kinds of effects.
namespace Slots::Effects {

inline constexpr float kWorldUnit = 72;  // a tenth of the screen's height; the unit of fixed lengths

// Writes a message for authors of effects; it does not appear in the logs of players.
void Tell(std::string_view text);

// ---- Time ----

// Starts a routine of `owner`. If the object of `owner` is hidden, nothing runs, and no warning is logged:
// content often hides an object and then calls its effect.
Engine::RoutineHandle Start(Engine::Component& owner, Engine::Routine routine);

Engine::Routine After(float seconds, std::function<void()> then);

// Calls `look` at once, waits, and repeats this as long as `goesOn` returns true.
Engine::Routine Poll(float seconds, std::function<void()> look, std::function<bool()> goesOn);

// Ends when the system neither emits nor has particles; at once if there is no system.
Engine::Routine UntilGone(Engine::Ref<Engine::ParticleSystem> particles);

// Returns the number that a counter shows now. A ramp of floats cannot hold large numbers of coins exactly,
// but the first and the last number are exact.
std::int64_t Counted(std::int64_t start, const AnimFloat& ramp);

// ---- Objects ----

// Places a copy at the top level of the scene of `owner`, so that it disappears together with that scene.
Engine::SceneObject& Spawn(const Engine::SceneObject& original, const Engine::SceneObject& owner);
// Makes `object` a child of `parent`. It keeps its rotation and size in the world, and the cameras that show
// the parent also show the object.
void PutUnder(Engine::SceneObject& object, Engine::SceneObject* parent, Engine::Vector3 position = {});

const Engine::SceneObject& TopOf(const Engine::SceneObject& object);
float WorldTurnOf(const Engine::SceneObject* object);  // in degrees; 0 for null
// Empty if no camera shows an object layer of this name.
std::optional<int> FilmedLayer(std::string_view name);

// Returns the renderer's shared material, or a copy of its own. A renderer without a material always gets one
// of its own.
Engine::Material& MaterialOf(Engine::RendererComponent& renderer, bool shared);

}  // namespace Slots::Effects
