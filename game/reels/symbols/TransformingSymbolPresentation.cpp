/*
 * Blends in the animator's layer 1 with a routine that TriggerSymbolTransform starts, and sets the
 * weight back to 0 when the component is disabled.
 */
#include "game/reels/symbols/TransformingSymbolPresentation.h"

#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/object/Described.h"

namespace Slots {

DESCRIBED(TransformingSymbolPresentation, PaylineSymbolPresentation);

void TransformingSymbolPresentation::TriggerSymbolTransform() { StartRoutine(LerpLayerWeight()); }

void TransformingSymbolPresentation::OnDisabled() {
    PaylineSymbolPresentation::OnDisabled();
    if (_animator) _animator->SetLayerWeight(1, 0);
}

Engine::Routine TransformingSymbolPresentation::LerpLayerWeight() {
    // The curve is linear, so halfway through the weight is about 0.5.
    co_await Engine::Tween(0.5f, Engine::Curve::Linear(),
                           [this](float weight) { _animator->SetLayerWeight(1, weight); });
}

}  // namespace Slots
