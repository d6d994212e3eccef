#pragma once

#include "engine/ui/Layout.h"

namespace Engine {

enum class FitMode { Unconstrained, MinSize, PreferredSize };
BOOST_DESCRIBE_ENUM(FitMode, Unconstrained, MinSize, PreferredSize)

// Makes its object as large as what it holds: a text, a picture or a layout of children.
class ContentSizeFitter : public LayoutController {
public:
    void Arrange(Axis axis) override;

private:
    FitMode _verticalFit = FitMode::Unconstrained, _horizontalFit = FitMode::Unconstrained;
    AUTHORED(ContentSizeFitter, _verticalFit, _horizontalFit)
};

}  // namespace Engine
