#pragma once

#include "engine/input/PointerEvents.h"
#include "engine/ui/Image.h"

namespace Engine {

// What all controls share: they can be deaf, and look pressed or deaf. An animator beside the control gets
// the triggers "Press" and "Release"; without them the control's picture is tinted or exchanged.
class Selectable : public Component, public IPointerHandler {
public:
    bool Interactable() const { return _interactable; }  // its own switch
    void SetInteractable(bool interactable) { _interactable = interactable; }
    bool IsInteractable() const;  // no group above it objects either
    bool IsPressed() const { return _isPressed; }

    // What shows its state; none named: the picture or text on its own object.
    Graphic* TargetGraphic() const;
    void SetTargetGraphic(Graphic* graphic) { _targetGraphic = graphic; }
    void SetDisabledColor(Color tint) { _disabledColor = tint; }
    void SetAlphaOfTints(float alpha);  // of all its looks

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
