#pragma once

#include <vector>

#include "engine/input/Pointers.h"
#include "engine/ui/Button.h"

namespace Slots {

// Several buttons in one place, of which only one is visible. A click on it shows the next one. At first the
// button that content has activated is visible.
class CycleButtonGroup : public Engine::Component, public Engine::ITurntable {
public:
    virtual void Initialize();  // the owner has to call this once, so that the buttons react
    void CycleButtons();
    void SetCurrentButtonIndex(int index);  // ignores an index that is out of range
    Engine::SceneObject& GetCurrentButton() const;
    bool Holds(const Engine::SceneObject& control) const override { return control.IsBelow(Host()); }

protected:
    virtual void OnButtonTapped() {}                   // called before the next button appears
    virtual bool ShouldCycleButton() { return true; }  // return false to go back to the first button

    std::vector<Engine::Ref<Engine::Button>> _cycleButtons;
    int currentCycleIndex = 0;
    AUTHORED(CycleButtonGroup, _cycleButtons, CycleButtons, SetCurrentButtonIndex)
};

}  // namespace Slots
