#pragma once

#include "engine/ui/Selectable.h"

namespace Engine {

// Raises `OnClick` when a finger is pressed and released on it.
class Button : public Selectable {
public:
    Event<>& OnClick() { return _onClick; }
    // Raised after any button's own listeners. A button without any is only a picture.
    static Event<>& AnyClicked();

    void OnPointerClick(const PointerEvent& event) override;

private:
    Event<> _onClick;
    AUTHORED(Button, _onClick)
};

}  // namespace Engine
