#include "game/slot/paylines/PaylineParticleEffect.h"

#include "engine/object/Described.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/render/LineRenderer.h"
#include "engine/scene/SceneObject.h"

namespace Slots {

using Engine::Component;
DESCRIBED(PaylineParticleEffect, Component);

void PaylineParticleEffect::OnCreated() { StartRoutine(FollowLine()); }

// Waits for a frame, because the line gets its points only after its object has been added to the scene.
Engine::Routine PaylineParticleEffect::FollowLine() {
    auto* particles = Get<Engine::ParticleSystem>();
    if (!particles || !Get<Engine::LineRenderer>()) co_return;
    particles->SetEmission(false);
    co_await Engine::NextFrame();

    std::vector<Engine::Vector> points = Get<Engine::LineRenderer>()->Positions();
    const Engine::Matrix toOwn = Host().Area().toWorld.Inverse();
    for (Engine::Vector& point : points) point = toOwn(point);
    particles->SetLine(std::move(points));
    particles->SetEmission(true);
}

}  // namespace Slots
