#pragma once

#include <vector>

#include "engine/ui/Button.h"

namespace Slots {

// Several buttons in one place, of which one is shown: a click on it shows the next. Content shows the first.
class CycleButtonGroup : public Engine::Component {
public:
    virtual void Initialize();  // by its owner, once: from then on the buttons cycle
    void CycleButtons();
    void SetCurrentButtonIndex(int index);  // nothing happens for one that there is not
    Engine::SceneObject& GetCurrentButton() const;

protected:
    virtual void OnButtonTapped() {}                   // before the next button comes
    virtual bool ShouldCycleButton() { return true; }  // false: back to the first

    std::vector<Engine::Ref<Engine::Button>> _cycleButtons;
    int currentCycleIndex = 0;
    AUTHORED(CycleButtonGroup, _cycleButtons, CycleButtons, SetCurrentButtonIndex)
};

}  // namespace Slots
