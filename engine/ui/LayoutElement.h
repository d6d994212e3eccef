#pragma once

#include "engine/ui/Layout.h"

namespace Engine {

// The room that its object asks of a layout, whatever it shows. What is left out stays as it is measured.
class LayoutElement : public Component {
public:
    bool IgnoresLayout() const { return _ignoreLayout; }  // stays where it is
    void SetIgnoreLayout(bool ignore) { _ignoreLayout = ignore; }
    void SetPreferredWidth(float width) { _preferredWidth = width; }
    void SetPreferredHeight(float height) { _preferredHeight = height; }
    void Override(Room& room, Axis axis) const;

private:
    bool _ignoreLayout = false;
    std::optional<float> _minWidth, _minHeight, _preferredWidth, _preferredHeight, _flexibleWidth,
        _flexibleHeight;
    AUTHORED(LayoutElement, _ignoreLayout, _minWidth, _minHeight, _preferredWidth, _preferredHeight,
             _flexibleWidth, _flexibleHeight)
};

}  // namespace Engine
