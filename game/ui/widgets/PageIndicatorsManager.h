#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace Slots {

class PageIndicatorController;

// The row of dots below pages: the lit one stands for the page that is shown. A single page has none.
class PageIndicatorsManager : public Engine::Component {
public:
    void CreatePageIndicators(int size);  // anew, with the first one lit
    void SetIndex(int index);             // nothing happens for one that there is not

private:
    void ResizeElements();

    Engine::Ref<Slots::PageIndicatorController> PageIndicatorController;  // the template of all dots
    float SpacingRatio = 0;  // the gap between two dots, as a share of the row's width
    AUTHORED(PageIndicatorsManager, PageIndicatorController, SpacingRatio)

    std::vector<Engine::Ref<Slots::PageIndicatorController>> pageIndicatorControllers;
};

}  // namespace Slots
