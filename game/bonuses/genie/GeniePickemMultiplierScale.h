#pragma once

#include <vector>

#include "engine/animation/Curve.h"
#include "engine/scene/Component.h"

namespace Engine {
class Animator;
class Label;
}  // namespace Engine

namespace Slots {

class SlotGame;

// One step of the ladder.
class GeniePickemMultiplierScaleItem : public Engine::Component {
public:
    void Init(int multiplier);
    void Activate();  // the player has reached this step
    void Deactivate();

    void OnEnabled() override;

private:
    Engine::Ref<Engine::Animator> Animator;
    std::vector<Engine::Ref<Engine::Label>> ValueText;
    AUTHORED(GeniePickemMultiplierScaleItem, Animator, ValueText)
};

// The ladder of the genie's picks: a strip of multipliers that slides by one step for each lucky pick.
class GeniePickemMultiplierScale : public Engine::Component {
public:
    void Init(const SlotGame& slotGame, const GeniePickemMultiplierScaleItem& itemPrefab);
    void Show();     // starts on the first step
    void Advance();  // queued behind steps that are still moving; stops at the last one
    bool IsMoving() const { return _movement.IsRunning(); }
    int CurrentIndex() const { return _currentIndex; }

private:
    Engine::Routine SeqAdvance();
    Engine::Vector PositionFor(int index) const;

    Engine::Ref<Engine::SceneObject> ScaleRoot;
    std::vector<Engine::Ref<Engine::SceneObject>> ItemPositions;
    Engine::Curve MovementCurve = Engine::Curve::Linear();
    AUTHORED(GeniePickemMultiplierScale, ScaleRoot, ItemPositions, MovementCurve)

    std::vector<Engine::Ref<GeniePickemMultiplierScaleItem>> _itemList;
    std::string _machineName;
    int _currentIndex = 0, _targetIndex = 0;
    Engine::RoutineHandle _movement;
};

}  // namespace Slots
