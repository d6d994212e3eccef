#pragma once

#include "engine/ui/Layout.h"

namespace Engine {

enum class AspectMode {
    WidthControlsHeight,
    HeightControlsWidth,
    FitInParent,     // as large as fits into the parent
    EnvelopeParent,  // as small as covers the parent
};
BOOST_DESCRIBE_ENUM(AspectMode, WidthControlsHeight, HeightControlsWidth, FitInParent, EnvelopeParent)

// Keeps its object's width and height in proportion.
class AspectRatioFitter : public LayoutController {
public:
    void Arrange(Axis axis) override;

private:
    float _aspectRatio = 1;  // width divided by height
    AspectMode _aspectMode = AspectMode::FitInParent;
    AUTHORED(AspectRatioFitter, _aspectRatio, _aspectMode)
};

}  // namespace Engine
