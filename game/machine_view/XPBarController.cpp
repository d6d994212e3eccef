/*
 * Puts the level into its label, colours a set of images and reacts to the full bar that
 * ProgressBarController reports.
 */
#include "game/machine_view/XPBarController.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/core/text/Format.h"

namespace Slots {

DESCRIBED(XPBarController, ProgressBarController);

void XPBarController::UpdateLevelText(int levelValue) { LevelText->SetText(ToText(levelValue, "n0")); }

void XPBarController::UpdateColor(Engine::Color color) {
    for (const auto& image : ColorChangeImages) image->SetColor(color);
}

void XPBarController::OnProgressBarFull() {
    // The animation is optional; a bar without one just skips it.
    if (_levelUpAnimation) _levelUpAnimation->Play("LevelUp");
}

}  // namespace Slots
