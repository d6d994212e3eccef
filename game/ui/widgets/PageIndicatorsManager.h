#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace Slots {

class PageIndicatorController;

// The row of dots below pages. The lit dot stands for the visible page. A single page has no dots.
class PageIndicatorsManager : public Engine::Component {
public:
    void CreatePageIndicators(int size);  // replaces all dots and lights the first one
    void SetIndex(int index);             // ignores an index that is out of range

private:
    void ResizeElements();

    Engine::Ref<Slots::PageIndicatorController> PageIndicatorController;  // the template of the dots
    float SpacingRatio = 0;  // the gap between two dots, as a part of the row's width
    AUTHORED(PageIndicatorsManager, PageIndicatorController, SpacingRatio)

    std::vector<Engine::Ref<Slots::PageIndicatorController>> pageIndicatorControllers;
};

}  // namespace Slots
