/*
 * Builds a strip of copies for each background layer and scrolls it while a spins bonus is on
 * show. On start it marks the middle and the ends of the window, builds the strips, and then waits
 * for the machine in order to listen to its bonuses. `Play` starts one routine per layer, which
 * shifts the layer's mover and sends pieces that have left the window to the back of the strip.
 * All routines read the shared `active` flag; `Stop` merely clears it, and each routine then
 * finishes its leg quickly and ends.
 */
#include "game/effects/particles/ParallaxEffectController.h"

#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/Content.h"
#include "game/effects/EffectTools.h"
#include "game/slot/BonusController.h"
#include "game/slot/ISpinsBonus.h"
#include "game/slot/SlotsEngine.h"

namespace Slots {

using Engine::Component, Engine::SceneObject, Engine::Vector;
DESCRIBED(ParallaxEffectController, Component);

// The absolute value keeps the width positive for a layer that is mirrored by a negative scale.
float ParallaxLayer::Width() const { return layer->Area().Size().x * std::abs(layer->place.scale.x); }

// ---- Setting up ----

void ParallaxEffectController::OnStarted() {
    if (!layerParent) return;
    const Engine::Area window = Host().Area();
    origin = &CreateDistanceTarget("ORIGIN", (window.min.x + window.max.x) / 2);
    // The names follow `MoveDirection`, not the side: the `Left` marker stands at the right end,
    // towards which the strip of a `Left` layer moves.
    maxDistanceIndicatorLeft = &CreateDistanceTarget("DistanceTargetLeft", window.max.x);
    maxDistanceIndicatorRight = &CreateDistanceTarget("DistanceTargetRight", window.min.x);
    for (ParallaxLayer& layer : parallaxLayers) BuildStrip(layer);
    StartRoutine(FollowMachine());
    if (debug) Play();
}

SceneObject& ParallaxEffectController::CreateDistanceTarget(std::string name, float x) {
    SceneObject& marker = layerParent->AddChild(std::move(name));
    marker.SetLayer(layerParent->Layer());
    marker.SetWorldPosition(Host().Area().toWorld({x, 0}));
    marker.place.size = {2, 5 * Effects::kWorldUnit};
    if (debug) marker.Add<Engine::MeshRenderer>();
    return marker;
}

void ParallaxEffectController::BuildStrip(ParallaxLayer& layer) {
    SceneObject& original = *layer.layer;
    const std::string name = original.Name();
    layer.mover = &original.Holder()->AddChild(name + "_PARENT");
    layer.mover->SetSiblingIndex(original.SiblingIndex());
    layer.mover->place = original.place;
    // The pieces carry the scale themselves. `Width` already includes it, so a mover with a scale
    // of its own would stretch the distances between them again.
    layer.mover->place.scale = {1, 1};
    layer.moverStartPostion = layer.mover->place.position;
    original.SetParent(layer.mover);

    // The original takes the middle place and is shifted by 0, so copies made after it still start
    // from its resting position. With `repeat` 1 and a width of 10, the pieces stand at -10, 0 and
    // 10 from there. `ResetAll` relies on this order from left to right.
    for (int index = 0; index <= 2 * repeat; ++index) {
        SceneObject& piece = index == repeat ? original : Engine::Content::Copy(original, layer.mover);
        piece.SetName(fmt::format("{}_{}", name, index));
        piece.place.position.x += float(index - repeat) * layer.Width();
        layer.layerSet.emplace_back(&piece);
        layer.layerStartPositions.push_back(piece.place.position);
    }
    ResetAll(layer);
}

void ParallaxEffectController::CheckContent() {
    if (repeat < 1) throw std::runtime_error("it needs a copy on each side at least");
    for (const ParallaxLayer& layer : parallaxLayers)
        if (!layer.layer) throw std::runtime_error("a layer has no object");
}

// ---- The bonus ----

// Waits for the machine, which is created after its scene. It may begin in the middle of a bonus.
Engine::Routine ParallaxEffectController::FollowMachine() {
    while (!SlotsEngineGetCurrentGame()) co_await Engine::NextFrame();
    BonusController& bonuses = SlotsEngineGetCurrentGame()->BonusController();
    bonuses.StartNewBonus.Add(this, &ParallaxEffectController::Follow);
    // Without an active bonus the pointer is null, the cast in `Follow` gives null too, and
    // nothing happens.
    Follow(bonuses.ActiveBonus());
}

void ParallaxEffectController::Follow(IBonus* bonus) {
    auto* spins = dynamic_cast<ISpinsBonus*>(bonus);
    if (!spins) return;
    // The same bonus may be passed in more than once; removing the old listener first keeps it
    // from being called twice.
    spins->OnShowChanged.RemoveListenersOf(this);
    spins->OnShowChanged.Add(this, [this](bool isOnShow) { isOnShow ? Play() : Stop(); });
    // The listener reports changes, so a show that has already begun has to be picked up here.
    if (spins->IsOnShow()) Play();
}

// ---- Moving ----

void ParallaxEffectController::Play() {
    active = true;
    for (std::size_t index = 0; ParallaxLayer & layer : parallaxLayers) {
        // A layer still on its way home keeps its routine, and the raised flag alone returns it to
        // its own speed. Before the strips are built there is no mover, and the call just sets the
        // flag.
        if (layer.mover && !layer.moving) layer.moving = Effects::Start(*this, Move(index));
        ++index;
    }
}

bool ParallaxEffectController::IsMoving() const {
    return std::ranges::any_of(parallaxLayers, [](const auto& layer) { return layer.moving.IsRunning(); });
}

// The distance beyond the end of a leg counts for the next leg. Otherwise each leg would end with a jerk.
Engine::Routine ParallaxEffectController::Move(std::size_t index) {
    constexpr float kSpeedHome = 50 * Effects::kWorldUnit;
    ParallaxLayer& layer = parallaxLayers[index];
    ResetAll(layer);
    for (float travelled = 0;;) {
        co_await Engine::EndOfFrame();
        // The way home goes on in the same direction to the end of the leg, where the strip looks
        // as it does at rest.
        travelled += (active ? layer.speed : kSpeedHome) * Engine::Time().delta;
        if (travelled >= layer.Width()) {
            ResetAll(layer);
            // A width of 0 also ends the routine, since the remainder below would not be a number.
            if (!active || layer.Width() <= 0) co_return;
            // With a width of 10, a distance of 10.5 leaves 0.5 for the next leg. The remainder
            // also copes with a long frame that covers several widths: 25 leaves 5.
            travelled = std::fmod(travelled, layer.Width());
        }
        layer.mover->SetPosition(layer.moverStartPostion +
                                 Vector{travelled * float(layer.GetMoveDirection()), 0});
        // Has to follow the move, because it compares world positions.
        SendStraysBack(layer);
    }
}

void ParallaxEffectController::SendStraysBack(ParallaxLayer& layer) const {
    const auto distance = [&](const SceneObject& object) {
        return std::abs(object.WorldPosition().x - origin->WorldPosition().x);
    };
    const int direction = layer.GetMoveDirection();
    const float reach = distance(direction > 0 ? *maxDistanceIndicatorLeft : *maxDistanceIndicatorRight);
    for (const auto& piece : layer.layerSet) {
        if (distance(*piece) < reach) continue;
        // The piece goes one width behind the last one and becomes the last itself, so the next
        // stray lines up behind it. With pieces at -10, 0 and 10 moving right, the one at 10 goes
        // to -20.
        piece->SetPosition(layer.backLayer->place.position - Vector{layer.Width() * float(direction), 0});
        layer.backLayer = piece;
    }
}

void ParallaxEffectController::ResetAll(ParallaxLayer& layer) {
    // The back is the end from which the strip moves away: the left end if it moves right.
    layer.backLayer = layer.GetMoveDirection() > 0 ? layer.layerSet.front() : layer.layerSet.back();
    layer.mover->SetPosition(layer.moverStartPostion);
    for (std::size_t i = 0; i < layer.layerSet.size(); ++i)
        layer.layerSet[i]->SetPosition(layer.layerStartPositions[i]);
}

}  // namespace Slots
