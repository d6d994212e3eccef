#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/Rectangle.h"

// Layouts put children into rows, columns and grids, and fit objects to what they hold. All of them do so at
// the end of each frame, from what there is then: nobody has to announce a change.
namespace Engine {

// The room that something asks for along one axis.
struct Room {
    float min = 0, preferred = 0;
    float flexible = 0;  // the share that it gets of the room that is left over

    void Widen(const Room& other);
};

class IMeasured {
public:
    virtual Room Measure(Axis axis) const = 0;

protected:
    ~IMeasured() = default;
};

Room Measure(const SceneObject& object, Axis axis);

// Places its own rectangle or those of its children. All widths are settled before any height, because the
// height of a text depends on its width.
class LayoutController : public Component {
public:
    virtual void Arrange(Axis axis) = 0;
    virtual bool ArrangesChildren() const { return false; }

    void OnEnabled() override;
    void OnDisabled() override;
};

void RebuildLayouts();  // at once, for code that needs the sizes within this frame

}  // namespace Engine
