/*
 * Turns the pending payout into a flight of ruror from the chest to the top bar and raises events
 * at its first and last steps. AnimateMoveToTopBar takes the amount from `Dispersal`, Emitted and
 * Arrived follow the particles, and `animating` blocks a second flight until the last one has
 * landed. OnStarted must run before SetOverlayMode(false), which restores the parent and layers
 * stored there.
 */
#include "game/machine_view/rewards/RUrorChest.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "game/machine_view/rewards/RUrorBarController.h"
#include "game/state/rewards/RealWorldRewards.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/widgets/ParticleEarnAnimation.h"

namespace Slots {

DESCRIBED(RUrorChest, Engine::Component);

constexpr std::int64_t kRurorInAParticle = 100;

void RUrorChest::OnStarted() {
    const Engine::SceneObject& view = *ParticleAnimateRUror->ParentView;
    _startingParent = view.Holder();
    _startingLayer = view.Layer();
    _startingSortingLayer = view.Get<Engine::Canvas>()->SortingLayerName();
}

void RUrorChest::AnimateMoveToTopBar(bool) {
    if (animating) return Engine::LogWarning("Already animating");
    ParticleEarnAnimation& flights = *ParticleAnimateRUror;
    if (const auto balance = RUrorBarController::OfTheMachine())
        flights.overrideTargetTransfrom = balance->Target();

    const auto protocol = std::make_shared<ParticleEarnAnimationProtocol>(
        Tied(this, [this](const ParticleAnimationResult& ruror) { Emitted(ruror); }),
        Tied(this, [this](const ParticleAnimationResult& ruror) { Arrived(ruror); }));
    // Taking the amount and zeroing it in one step keeps it from being flown twice. An amount of
    // 750 gives 7 particles before the limits apply, so the number in flight does not tell the sum
    // paid.
    const std::int64_t paid = std::exchange(RealWorldRewardUtils::Dispersal, 0);
    const auto number =
        std::clamp<std::int64_t>(paid / kRurorInAParticle, flights.minParticles, flights.maxParticles);
    numberArrived = 0;
    // Stays false if nothing took off, since no arrival would then clear it.
    animating = flights.AnimateParticles(int(number), protocol) > 0;
}

void RUrorChest::Emitted(const ParticleAnimationResult& ruror) {
    if (ruror.particleIndex == 0) ParticlesStarted();
    if (ruror.particleIndex + 1 == ruror.numberOfParticles) LastParticleEmitted();
}

void RUrorChest::Arrived(const ParticleAnimationResult& ruror) {
    if (++numberArrived == 1) FirstRDubToTop();
    // Counts landings instead of looking at the index, so particles may land in any order.
    if (numberArrived != ruror.numberOfParticles) return;
    MoveCompleteEvent();
    animating = false;
}

void RUrorChest::SetOverlayMode(bool isAbove) {
    Engine::SceneObject& view = *ParticleAnimateRUror->ParentView;
    const auto parent = isAbove ? OverlayManager::Instance()->Views() : _startingParent;
    view.SetParent(parent);
    view.SetLayer(isAbove ? parent->Layer() : _startingLayer);
    view.Get<Engine::Canvas>()->SetSortingLayerName(isAbove ? "Overlay" : _startingSortingLayer);
}

}  // namespace Slots
