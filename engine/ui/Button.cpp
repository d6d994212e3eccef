#include "engine/ui/Button.h"

#include "engine/object/Described.h"

namespace Engine {

DESCRIBED(Button, Selectable);

Event<>& Button::AnyClicked() {
    static Event<> clicked;
    return clicked;
}

void Button::OnPointerClick(const PointerEvent&) {
    if (!IsInteractable()) return;
    const bool isHeard = _onClick.HasListeners();  // the button may be gone after its own listeners
    _onClick();
    if (isHeard) AnyClicked()();
}

}  // namespace Engine
