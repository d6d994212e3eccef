/*
 * Changes how the shared overlay canvas is fitted to the screen while a machine's dialog is open.
 * OnCreated ties the override and the restore to events of the dialog beside it, each under its
 * own flag. The canvas and its old placement are static, so all dialogs share one override.
 */
#include "game/slot/dialogs/DialogCanvasScalerModeOverride.h"

#include <cmath>

#include "engine/object/Described.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Rectangle.h"
#include "game/slot/dialogs/BaseDialog.h"
#include "game/ui/dialogs/OverlayManager.h"

namespace Slots {

using Engine::Component;
DESCRIBED(DialogCanvasScalerModeOverride, Component);

void DialogCanvasScalerModeOverride::OnCreated() {
    auto* dialog = Get<BaseDialog>();
    if (!dialog) throw std::runtime_error("it stands beside no dialog");
    if (overrideCanvasScalerModeOnShow) dialog->OnShowing.Add(this, [] { OverrideCanvasScalerMode(1); });
    if (restoreCanvasScalerModeOnHide) dialog->OnHidingFinished.Add(this, [] { RestoreCanvasScalerMode(); });
}

// Scales the canvas up and reduces its size by the same factor, so that it still fills the screen.
void DialogCanvasScalerModeOverride::OverrideCanvasScalerMode(float matchWidthOrHeight) {
    constexpr float kWidth = 1280, kHeight = 720;
    const auto canvas = OverlayManager::Instance()->OverlayCanvas();
    // A second override would save the already scaled placement, and the first one would be lost.
    if (_overriddenCanvas || !canvas) return;
    Engine::SceneObject& object = canvas->Host();
    _overriddenCanvas = &object;
    _placeBefore = object.place;
    const Engine::Vector size = Engine::SizeOf(object);
    // With 1 and a canvas of 1280 by 960, the scale is 960 / 720 = 1.33, and the size becomes 960
    // by 720.
    const float scale =
        std::pow(size.x / kWidth, 1 - matchWidthOrHeight) * std::pow(size.y / kHeight, matchWidthOrHeight);
    object.SetScale({scale, scale});
    Engine::ResizeInParent(object, Engine::kHorizontal, size.x / scale);
    Engine::ResizeInParent(object, Engine::kVertical, size.y / scale);
}

void DialogCanvasScalerModeOverride::RestoreCanvasScalerMode() {
    // Taking the reference out makes a second restore do nothing.
    if (const auto canvas = std::exchange(_overriddenCanvas, {})) canvas->place = _placeBefore;
}

}  // namespace Slots
