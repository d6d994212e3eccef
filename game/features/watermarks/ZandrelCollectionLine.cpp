/*
 * Animates a line with two points from a start to a destination, together with optional particle
 * effects. `Play` places and turns the line and measures the way, then a routine moves the head
 * and after it the tail, while `OnLateFrame` keeps the effects at the two points. The line's own
 * positions hold the progress of the flight, so they have to be back at zero before the next one.
 * The pool prepares each copy once, when it is added.
 */
#include "game/features/watermarks/ZandrelCollectionLine.h"

#include <cmath>
#include <numbers>

#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/render/LineRenderer.h"

namespace Slots {

DESCRIBED(ZandrelCollectionLine, Engine::Component);

ZandrelCollectionLine& ZandrelCollectionLinePool::Add() {
    // The base class raises `CreatedComponent` inside this call, so its listeners get the line
    // before `Initialize` has run.
    ZandrelCollectionLine& line = PoolSystem::Add();
    line.Initialize();
    return line;
}

void ZandrelCollectionLine::Initialize() {
    _lineRenderer->SetSortingLayerName(_sortingLayer);
    _lineRenderer->SetSortingOrder(_sortingOrder);
    // The effect pointers stay null in this case, which is why each later use checks them.
    if (!_useParticleEffect) return;
    _effect = InstantiateGameObject(_particleEffect);
    _endEffect = InstantiateGameObject(_endParticleEffect);
    _trailEffect = InstantiateGameObject(_trailParticleEffect);
    _explodeEffect = InstantiateGameObject(_explodeParticleEffect);
}

Engine::SceneObject* ZandrelCollectionLine::InstantiateGameObject(const Engine::SceneObject* prefab) {
    if (!prefab) return nullptr;
    Engine::SceneObject& effect = Engine::Content::Copy(*prefab, &Host());
    effect.SetPosition({});
    effect.SetActive(false);
    return &effect;
}

void ZandrelCollectionLine::CheckContent() {
    // `WayOf` reads the positions at `kTail` and `kHead`, which are the indices 0 and 1.
    if (_lineRenderer && _lineRenderer->Positions().size() != 2)
        throw std::runtime_error("its line needs two positions");
}

// ---- The flight ----

// The distance is measured in the line's own units, since its machine may be shown smaller than it was built.
Engine::RoutineHandle ZandrelCollectionLine::Play(Engine::Vector startPosition, Engine::Vector destination) {
    Host().SetActive(true);
    Host().SetWorldPosition(startPosition);
    // The angle is taken from the host's world position, so the line has to be at its start
    // already.
    Host().SetTurn(GetLookAtAngle(destination));
    const Engine::Vector way = destination - startPosition,
                         unit = Host().Area().toWorld({0, 1}) - startPosition;
    // The divisor is the world length of one unit of the line. A way of (3, 4) is 5 long in the
    // world; if one unit measures 0.5 there, the distance is 10.
    _distance = std::hypot(way.x, way.y) / std::hypot(unit.x, unit.y);
    PlaceEffects();
    for (const auto& effect : {_effect, _endEffect})
        if (effect) effect->SetActive(true);
    return StartRoutine(InternalPlay());
}

float ZandrelCollectionLine::GetLookAtAngle(Engine::Vector destination) const {
    const Engine::Vector way = destination - Host().WorldPosition();
    // An unturned line points upwards, while `atan2` counts from the right. A target straight
    // above gives 90 - 90 = 0, and one to the right gives 0 - 90 = -90.
    return std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float> - 90;
}

Engine::Routine ZandrelCollectionLine::InternalPlay() {
    co_await AnimateSegment(kHead);
    co_await AnimateSegment(kTail);
    CleanUpAnimation();
}

Engine::Routine ZandrelCollectionLine::AnimateSegment(Point point) {
    while (WayOf(point) < _distance) {
        co_await Engine::NextFrame();
        auto points = _lineRenderer->Positions();
        // The minimum makes the point stop exactly at the distance, which ends the loop. With a
        // distance of 10 and 0.5 seconds the speed is 20, so a frame of 0.1 seconds adds 2. If
        // `CleanUp` intervenes, distance and way are both 0 and the loop ends too.
        points[point] = {0, std::min(_distance, WayOf(point) + GetSpeed(point) * Engine::Time().delta)};
        _lineRenderer->SetPositions(std::move(points));
    }
}

float ZandrelCollectionLine::WayOf(Point point) const { return _lineRenderer->Positions()[point].y; }

float ZandrelCollectionLine::GetSpeed(Point point) const {
    const float seconds = point == kHead ? _segmentIntroTime : _segmentOutroTime;
    // The duration is the same for short and long ways. A time of zero or less counts as one
    // second, which avoids the division by zero.
    return _distance / (seconds > 0 ? seconds : 1);
}

// ---- Its effects ----

void ZandrelCollectionLine::PlaceEffects() {
    for (const auto& effect : {_effect, _endEffect})
        if (effect) effect->SetPosition({0, WayOf(kHead)});
    if (_trailEffect) _trailEffect->SetPosition({0, WayOf(kTail)});
}

// The explosion appears near the target when the tail starts to move.
void ZandrelCollectionLine::OnLateFrame() {
    constexpr float kTailSetsOut = 0.25f, kNearTarget = 0.85f;
    PlaceEffects();
    if (WayOf(kTail) <= 0) return;
    if (_trailEffect) _trailEffect->SetActive(true);
    // With a distance of 10, the explosion starts while the tail is between 0 and 2.5, and it is
    // placed at 8.5. Once active it is left alone, so it starts once per flight.
    if (!_explodeEffect || _explodeEffect->IsActive() || WayOf(kTail) >= _distance * kTailSetsOut) return;
    _explodeEffect->SetPosition({0, _distance * kNearTarget});
    _explodeEffect->SetActive(true);
}

void ZandrelCollectionLine::CleanUp() {
    for (const auto& effect : {_effect, _endEffect, _trailEffect, _explodeEffect})
        if (effect) effect->SetActive(false);
    _lineRenderer->SetPositions({{}, {}});
    _distance = 0;
}

void ZandrelCollectionLine::CleanUpAnimation() {
    CleanUp();
    Host().SetTurn(0);
}

}  // namespace Slots
