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

// What effects of all families do alike.
namespace Slots::Effects {

inline constexpr float kWorldUnit = 72;  // a tenth of the screen's height: the measure of fixed lengths

void Tell(std::string_view text);  // to whoever authors effects; players' logs don't have it

// ---- Time ----

// Content may call an effect whose object it has just hidden: then nothing runs, and nobody is warned.
Engine::RoutineHandle Start(Engine::Component& owner, Engine::Routine routine);

Engine::Routine After(float seconds, std::function<void()> then);

// Looks at once, waits, and asks whether to look again.
Engine::Routine Poll(float seconds, std::function<void()> look, std::function<bool()> goesOn);

// Over at once if there is none, or if it neither emits nor has particles.
Engine::Routine UntilGone(Engine::Ref<Engine::ParticleSystem> particles);

// A count of coins runs on a ramp of floats, which cannot hold them: this is what it shows now. It begins and
// ends exactly.
std::int64_t Counted(std::int64_t start, const AnimFloat& ramp);

// ---- Objects ----

// A copy at the top of the scene that `owner` is in, so that it leaves with that scene.
Engine::SceneObject& Spawn(const Engine::SceneObject& original, const Engine::SceneObject& owner);
// It keeps the turn and the size that it has in the world, and is seen by its parent's cameras.
void PutUnder(Engine::SceneObject& object, Engine::SceneObject* parent, Engine::Vector3 position = {});

const Engine::SceneObject& TopOf(const Engine::SceneObject& object);
float WorldTurnOf(const Engine::SceneObject* object);   // degrees; 0 for none
std::optional<int> FilmedLayer(std::string_view name);  // none: no camera names such an object layer

// One without a material gets its own either way.
Engine::Material& MaterialOf(Engine::RendererComponent& renderer, bool shared);

}  // namespace Slots::Effects
