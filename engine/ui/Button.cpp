#include "engine/ui/Button.h"

#include "engine/object/Described.h"

namespace Engine {

DESCRIBED(Button, Selectable);

void Button::OnPointerClick(const PointerEvent&) {
    if (IsInteractable()) _onClick();
}

}  // namespace Engine
