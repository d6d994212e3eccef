#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Toggle.h"
#include "game/state/GameState.h"
#include "game/ui/cells/ToggleController.h"
#include "game/ui/widgets/LayerContainer.h"

namespace Slots {

using Engine::Component;

// Turns a toggle cell into the switch that decides whether the backend provides the spins.
class DebugServerAuthoritativeController : public Component {
public:
    void OnCreated() override {
        ToggleController->ToggleHandler->OnValueChanged().Add(
            this, [](bool isOn) { TheGameState().DebugState.UseLocalSpinServer = !isOn; });
    }

private:
    Engine::Ref<Slots::ToggleController> ToggleController;

    AUTHORED(DebugServerAuthoritativeController, ToggleController)
};
DESCRIBED(DebugServerAuthoritativeController, Component);

// Draws the open list of a dropdown above the surrounding rows.
class DropdownCanvasOverride : public Component, public Engine::IPointerHandler {
public:
    void OnDropDownClicked() {
        const Engine::SceneObject* list = Host().Find("Dropdown List");
        if (auto* canvas = list ? list->Get<Engine::Canvas>() : nullptr)
            LayerContainer{{}, sortingLayer, {}}.Set(*canvas);
    }
    void OnPointerClick(const Engine::PointerEvent&) override { OnDropDownClicked(); }

private:
    std::string sortingLayer = "UI";

    AUTHORED(DropdownCanvasOverride, sortingLayer, OnDropDownClicked)
};
DESCRIBED(DropdownCanvasOverride, Component);

// A button that looks like a switch. When it is pressed, its animator gets the trigger of the next state.
class ToggleHandler : public Component, public Engine::IPointerHandler {
public:
    void OnStarted() override {
        if (Get<Engine::Button>()) HandleNextPressedState();
    }
    void OnPointerDown(const Engine::PointerEvent&) override {
        if (auto* animator = Get<Engine::Animator>(); animator && !_trigger.empty())
            animator->SetTrigger(_trigger);
    }

private:
    void HandleNextPressedState() { _trigger = _isOn ? Off : On; }

    std::string On, Off, _trigger;
    bool _isOn = false;

    AUTHORED(ToggleHandler, On, Off, _isOn)
};
DESCRIBED(ToggleHandler, Component);

}  // namespace Slots
