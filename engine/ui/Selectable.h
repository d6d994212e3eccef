#pragma once

#include "engine/input/PointerEvents.h"
#include "engine/ui/Image.h"

namespace Engine {

// The base of all controls. A control can be switched off, and shows whether it is pressed or off. An
// animator beside the control gets the triggers "Press" and "Release"; without them the control's picture is
// tinted or exchanged.
class Selectable : public Component, public IPointerHandler {
public:
    bool Interactable() const { return _interactable; }  // ignores the groups above it
    void SetInteractable(bool interactable) { _interactable = interactable; }
    bool IsInteractable() const;  // also asks the groups above it
    bool IsPressed() const { return _isPressed; }

    // The graphic that shows the state. If none is authored, it is the one on the control's own object.
    Graphic* TargetGraphic() const;
    void SetDisabledColor(Color tint) { _disabledColor = tint; }
    void SetAlphaOfTints(float alpha);  // of the tints for all states

    bool TakesTouches() const override { return true; }
    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;
    void OnEnabled() override;
    void OnLateFrame() override;
    void OnDisabled() override;

private:
    enum class Look { Normal, Pressed, Disabled };
    void Refresh();
    void Show(Look look);

    bool _interactable = true;
    OptionalRef<Graphic> _targetGraphic;
    Color _normalColor, _pressedColor{200, 200, 200}, _disabledColor{168, 168, 168};
    std::shared_ptr<Picture> _pressedPicture, _disabledPicture;
    AUTHORED(Selectable, _interactable, _targetGraphic, _pressedColor, _disabledColor, _pressedPicture,
             _disabledPicture, SetInteractable)

    bool _isPressed = false, _isInside = false;
    Look _look = Look::Normal;
};

}  // namespace Engine
