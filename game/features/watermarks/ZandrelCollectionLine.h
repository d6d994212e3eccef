#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "game/features/watermarks/PoolSystem.h"

namespace Engine {
class LineRenderer;
}

namespace Slots {

// A line that carries a watermark to the place where it is counted. The head of the line shoots there first,
// and its tail follows. Both points lie on the line's own vertical axis.
class ZandrelCollectionLine : public Engine::Component {
public:
    void Initialize();
    // Both positions are world positions.
    Engine::RoutineHandle Play(Engine::Vector startPosition, Engine::Vector destination);
    void CleanUp();

    void OnLateFrame() override;
    void CheckContent() override;

private:
    enum Point { kTail, kHead };

    Engine::Routine InternalPlay();
    Engine::Routine AnimateSegment(Point point);
    void CleanUpAnimation();
    float GetLookAtAngle(Engine::Vector destination) const;
    float GetSpeed(Point point) const;
    float WayOf(Point point) const;
    void PlaceEffects();
    Engine::SceneObject* InstantiateGameObject(const Engine::SceneObject* prefab);

    Engine::Ref<Engine::LineRenderer> _lineRenderer;
    float _segmentIntroTime = 0, _segmentOutroTime = 0;  // seconds for the way of the head, and of the tail
    std::string _sortingLayer = "Default";
    std::int32_t _sortingOrder = 0;
    bool _useParticleEffect = false;
    Engine::OptionalRef<Engine::SceneObject> _particleEffect, _endParticleEffect;  // both follow the head
    Engine::OptionalRef<Engine::SceneObject> _trailParticleEffect, _explodeParticleEffect;
    AUTHORED(ZandrelCollectionLine, _lineRenderer, _segmentIntroTime, _segmentOutroTime, _sortingLayer,
             _sortingOrder, _useParticleEffect, _particleEffect, _endParticleEffect, _trailParticleEffect,
             _explodeParticleEffect)

    float _distance = 0;  // in the line's own units; 0 while it is not moving
    Engine::Ref<Engine::SceneObject> _effect, _endEffect, _trailEffect, _explodeEffect;
};

class ZandrelCollectionLinePool : public PoolSystem<ZandrelCollectionLine> {
public:
    ZandrelCollectionLinePool(const ZandrelCollectionLine& objectToPool, int initialObjectsToCreate)
        : PoolSystem(objectToPool, 0) {
        Add(initialObjectsToCreate);
    }

    using PoolSystem::Add;
    ZandrelCollectionLine& Add() override;
};

}  // namespace Slots
