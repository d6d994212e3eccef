#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "game/features/watermarks/PoolSystem.h"

namespace Engine {
class LineRenderer;
}

namespace Slots {

// Carries a watermark to where it is counted: the head of a line shoots there, and its tail follows. Its two
// points lie on its own upright axis.
class ZandrelCollectionLine : public Engine::Component {
public:
    void Initialize();
    Engine::RoutineHandle Play(Engine::Vector startPosition, Engine::Vector destination);  // in the world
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
    float _segmentIntroTime = 0, _segmentOutroTime = 0;  // seconds for the head, and then for the tail
    std::string _sortingLayer = "Default";
    std::int32_t _sortingOrder = 0;
    bool _useParticleEffect = false;
    Engine::OptionalRef<Engine::SceneObject> _particleEffect, _endParticleEffect;  // both at the head
    Engine::OptionalRef<Engine::SceneObject> _trailParticleEffect, _explodeParticleEffect;
    AUTHORED(ZandrelCollectionLine, _lineRenderer, _segmentIntroTime, _segmentOutroTime, _sortingLayer,
             _sortingOrder, _useParticleEffect, _particleEffect, _endParticleEffect, _trailParticleEffect,
             _explodeParticleEffect)

    float _distance = 0;  // in its own units; 0 while it rests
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
