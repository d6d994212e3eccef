#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

namespace Slots {

// Beside a machine's dialog that is to be as high as the screen, also where that cuts its sides off. Usually
// the dialogs' canvas shows all of 1280 by 720 units. The first override holds until any of them restores it.
class DialogCanvasScalerModeOverride : public Engine::Component {
public:
    static void OverrideCanvasScalerMode(float matchWidthOrHeight);  // 0: the width counts; 1: the height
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
