#pragma once

#include "engine/input/PointerEvents.h"
#include "engine/scene/Component.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

namespace Slots {

// Measured from the upper left corner of the screen, to the right and downwards.
struct HUDRect {
    float x = 10, y = 10, width = 100, height = 50;
};
BOOST_DESCRIBE_STRUCT(HUDRect, (), (x, y, width, height))

// A readout: a line of text on a button, in a small window that can be dragged. While it is visible, it is
// updated immediately and then at regular intervals.
class HUDVexelGuiBase : public Engine::Component, public Engine::IDragHandler {
public:
    virtual std::string GetHUDName() const { return "BASE"; }

    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;
    void OnDrag(const Engine::PointerEvent& event) override;
    void OnInitializePotentialDrag(const Engine::PointerEvent& event) override;

protected:
    enum class Verdict { None, Good, Fair, Bad };  // shown in white, green, yellow or red

    virtual void Read() {}
    void Display(std::string displayText, Verdict verdict = Verdict::None);

private:
    Engine::Routine TakeReadings();
    void CalculateScale();

    HUDRect startRect;  // for a screen of 1024 by 768
    bool allowDrag = true;
    float frequency = 0.5f;  // seconds between two updates
    bool forceToLowerLeft = true;
    float offsetFromBottomWhenForcedToLowerLeft = -10;
    float DragWidth = 30;  // the width of the strip beside the button
    Engine::Ref<Engine::Button> _button;
    Engine::Ref<Engine::Label> _text;

    Engine::Vector _screen, _grip;

    AUTHORED(HUDVexelGuiBase, startRect, allowDrag, frequency, forceToLowerLeft,
             offsetFromBottomWhenForcedToLowerLeft, DragWidth, _button, _text)
};

}  // namespace Slots
