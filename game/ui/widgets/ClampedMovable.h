#pragma once

#include "engine/ui/Rectangle.h"

namespace Slots {

// Moves an element that lies in its own rectangle, as far as the edges let it.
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
    bool _horizontalClamp = false, _verticalClamp = false;  // the axes along which it moves at all
    // How far it may reach beyond the left and the right edge, the lower and the upper one.
    float _horizontalMinimum = 0, _horizontalMaximum = 0, _verticalMinimum = 0, _verticalMaximum = 0;
    AUTHORED(ClampedMovable, _clampedObject, _horizontalClamp, _verticalClamp, _horizontalMinimum,
             _horizontalMaximum, _verticalMinimum, _verticalMaximum, ApplyMovement, ApplyHorizontalMovement,
             ApplyVerticalMovement)

    Engine::Vector _size;  // of its own rectangle, when it was last looked at
};

}  // namespace Slots
