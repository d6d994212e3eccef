#pragma once

#include "engine/ui/Rectangle.h"

namespace Slots {

// Moves an element inside the rectangle of this object, but not beyond its limits.
class ClampedMovable : public Engine::Component {
public:
    void ApplyMovement(Engine::Vector movement);
    void ApplyHorizontalMovement(float movement);
    void ApplyVerticalMovement(float movement);

    void OnEnabled() override { ApplyMovement({}); }
    void OnLateFrame() override;

private:
    void Move(Engine::Axis axis, float movement, float beyondStart, float beyondEnd);

    Engine::OptionalRef<Engine::SceneObject> _clampedObject;
    bool _horizontalClamp = false, _verticalClamp = false;  // whether it can move along each axis
    // How far the element may reach beyond the left, right, lower and upper edge.
    float _horizontalMinimum = 0, _horizontalMaximum = 0, _verticalMinimum = 0, _verticalMaximum = 0;
    AUTHORED(ClampedMovable, _clampedObject, _horizontalClamp, _verticalClamp, _horizontalMinimum,
             _horizontalMaximum, _verticalMinimum, _verticalMaximum, ApplyMovement, ApplyHorizontalMovement,
             ApplyVerticalMovement)

    Engine::Vector _size;  // the last known size of this object
};

}  // namespace Slots
