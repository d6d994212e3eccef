#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

namespace Slots {

// For a machine's dialog that has to be as high as the screen, even if its sides are cut off. Usually, the
// canvas of the dialogs shows all of 1280 by 720 units. The first override stays in force until any dialog
// restores the canvas.
class DialogCanvasScalerModeOverride : public Engine::Component {
public:
    static void OverrideCanvasScalerMode(float matchWidthOrHeight);  // 0 fits the width, 1 fits the height
    static void RestoreCanvasScalerMode();

    void OnCreated() override;
    void OnDestroyed() override { RestoreCanvasScalerMode(); }

private:
    static inline Engine::Ref<Engine::SceneObject> _overriddenCanvas;
    static inline Engine::Placement _placeBefore;

    bool overrideCanvasScalerModeOnShow = false, restoreCanvasScalerModeOnHide = false;
    AUTHORED(DialogCanvasScalerModeOverride, overrideCanvasScalerModeOnShow, restoreCanvasScalerModeOnHide)
};

}  // namespace Slots
