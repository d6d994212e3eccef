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
    bool LeadsOut() const override { return _leadsOut; }

private:
    Event<> _onClick;
    bool _leadsOut = false;
    AUTHORED(Button, _onClick, _leadsOut)
};

}  // namespace Engine
