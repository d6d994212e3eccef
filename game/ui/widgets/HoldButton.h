#pragma once

#include "engine/object/Clock.h"
#include "engine/ui/Button.h"

namespace Slots {

class HoldButton;

// Describes a press that has ended.
struct HoldButtonResult {
    bool active = false;         // the press came from a finger or the main mouse button
    bool interactable = false;   // the button was enabled
    bool validTouch = false;     // the button was enabled and accepted touches
    bool validDuration = false;  // the button was held long enough

    bool ValidWithoutDuration() const { return active && interactable && validTouch; }
    bool Valid() const { return ValidWithoutDuration() && validDuration; }
};

class IHoldButton {
public:
    virtual void HoldButtonStarted(HoldButton& button) = 0;
    virtual void HoldButtonPressed(HoldButton& button, const HoldButtonResult& result) = 0;

protected:
    ~IHoldButton() = default;
};

// A button that has to be held for a while. It reports every press that ends on it, even if it was too short.
class HoldButton : public Engine::Button {
public:
    Engine::Ref<IHoldButton> holdButtonInterface;  // set by its owner

    void OnPointerDown(const Engine::PointerEvent& event) override;
    void OnPointerClick(const Engine::PointerEvent& event) override;

private:
    float durationThreshold = 0;  // seconds
    AUTHORED(HoldButton, durationThreshold)

    Engine::Instant startTime;
};

}  // namespace Slots
