#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/Rectangle.h"

// Layouts put children into rows, columns and grids, and fit objects to what they hold. All of them do so at
// the end of each frame, from what there is then: nobody has to announce a change.
namespace Engine {

// The room that something asks for along one axis.
struct Room {
    float min = 0, preferred = 0;
    float flexible = 0;  // its share of what is left over

    void Widen(const Room& other);
};

class IMeasured {
public:
    virtual Room Measure(Axis axis) const = 0;

protected:
    ~IMeasured() = default;
};

Room Measure(const SceneObject& object, Axis axis);

// Places its own rectangle or those of its children. Widths are settled for everything before any height: how
// high a text is depends on its width.
class LayoutController : public Component {
public:
    virtual void Arrange(Axis axis) = 0;
    virtual bool ArrangesChildren() const { return false; }

    void OnEnabled() override;
    void OnDisabled() override;
};

void RebuildLayouts();  // now, for those who have to know sizes within the frame

}  // namespace Engine
