#pragma once

#include "engine/ui/Selectable.h"

namespace Engine {

enum class SlideDirection { LeftToRight, RightToLeft, BottomToTop, TopToBottom };
BOOST_DESCRIBE_ENUM(SlideDirection, LeftToRight, RightToLeft, BottomToTop, TopToBottom)

// A handle that a finger moves along a line. The line is as long as the object that the handle lies in.
class SlideControl : public Selectable, public IDragHandler {
public:
    void OnPointerDown(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEnabled() override;
    void OnLateFrame() override;

protected:
    virtual float Share() const = 0;  // where the handle stands, from 0 to 1
    virtual void SlideTo(float share) = 0;
    // The length of the handle as a share of the line; 0 if it has a size of its own.
    virtual float HandleShare() const { return 0; }
    virtual void Arrange();

    bool IsVertical() const { return _direction >= SlideDirection::BottomToTop; }
    void Cover(SceneObject& object, float from, float to) const;  // lets the object cover a part of the line

private:
    float ShareAt(const PointerEvent& event) const;

    SlideDirection _direction = SlideDirection::LeftToRight;
    OptionalRef<SceneObject> _handle;
    AUTHORED(SlideControl, _direction, _handle)

    float _grip = 0;  // how far the finger lies from the middle of the handle
};

}  // namespace Engine
