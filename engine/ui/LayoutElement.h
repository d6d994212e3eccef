#pragma once

#include "engine/ui/Layout.h"

namespace Engine {

// Sets the room that its object asks of a layout, in place of what is measured. Values that are left out are
// still measured.
class LayoutElement : public Component {
public:
    bool IgnoresLayout() const { return _ignoreLayout; }  // if true, the layout leaves the object where it is
    void SetIgnoreLayout(bool ignore) { _ignoreLayout = ignore; }
    void Override(Room& room, Axis axis) const;

private:
    bool _ignoreLayout = false;
    std::optional<float> _minWidth, _minHeight, _preferredWidth, _preferredHeight, _flexibleWidth,
        _flexibleHeight;
    AUTHORED(LayoutElement, _ignoreLayout, _minWidth, _minHeight, _preferredWidth, _preferredHeight,
             _flexibleWidth, _flexibleHeight)
};

}  // namespace Engine
