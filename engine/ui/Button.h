#pragma once

#include "engine/ui/Selectable.h"

namespace Engine {

// Raises `OnClick` when a finger is pressed and released on it.
class Button : public Selectable {
public:
    Event<>& OnClick() { return _onClick; }

    void OnPointerClick(const PointerEvent& event) override;

private:
    Event<> _onClick;
    AUTHORED(Button, _onClick)
};

}  // namespace Engine
