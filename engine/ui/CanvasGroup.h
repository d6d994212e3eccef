#pragma once

#include "engine/render/Painter.h"
#include "engine/scene/Component.h"

namespace Engine {

// Fades all that is below it, makes its controls deaf, or lets touches through it.
class CanvasGroup : public Component {
public:
    float Alpha() const { return _alpha; }
    void SetAlpha(float alpha) { _alpha = alpha; }
    bool Interactable() const { return _interactable; }
    void SetInteractable(bool interactable) { _interactable = interactable; }
    void SetBlocksTouches(bool blocks) { _blocksTouches = blocks; }

    // False if a group above the control makes it deaf. Quick, because only few groups exist at a time.
    static bool LetsInteract(const SceneObject& control);

    void OnEnabled() override;
    void OnDisabled() override;
    void OnDraw(Painter& painter) override;
    bool ShapesDrawing() const override { return true; }

private:
    float _alpha = 1;
    bool _interactable = true, _blocksTouches = true;
    AUTHORED(CanvasGroup, _alpha, _interactable, _blocksTouches, SetAlpha, SetInteractable, SetBlocksTouches)
};

}  // namespace Engine
