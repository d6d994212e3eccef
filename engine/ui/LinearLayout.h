#pragma once

#include "engine/ui/LayoutGroup.h"

namespace Engine {

// Puts the children side by side or one below the other. They keep their sizes unless the layout controls
// them; with "expand" they share the room that is left over.
class LinearLayout : public LayoutGroup {
public:
    Room Measure(Axis axis) const override;
    void Arrange(Axis axis) override;

private:
    virtual Axis Along() const = 0;

    struct Member {
        SceneObject* object;
        Room room;
    };
    std::vector<Member> Gather(Axis axis) const;
    Room Sum(const std::vector<Member>& members, Axis axis) const;

    float _spacing = 0;
    bool _controlWidth = false, _controlHeight = false, _expandWidth = false, _expandHeight = false;
    AUTHORED(LinearLayout, _spacing, _controlWidth, _controlHeight, _expandWidth, _expandHeight)
};

class HorizontalLayout : public LinearLayout {
    Axis Along() const override { return kHorizontal; }
};

class VerticalLayout : public LinearLayout {
    Axis Along() const override { return kVertical; }
};

}  // namespace Engine
