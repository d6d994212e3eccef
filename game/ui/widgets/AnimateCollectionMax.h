#pragma once

#include "engine/animation/Curve.h"
#include "engine/object/Routine.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace Slots {

// Celebrates a full coin collect. The button flashes white; then the group on its object fades out while the
// time on it shrinks to its normal size.
class AnimateCollectionMax : public Engine::Component {
public:
    Engine::Routine Animate();

private:
    Engine::Ref<Engine::Label> CollectionTimeText;
    Engine::Ref<Engine::Image> WhiteButtonImage;
    Engine::Curve WhiteOutCurve = Engine::Curve::Linear(), FadeCurve = Engine::Curve::Linear();
    // The text's scale at the beginning.
    float ScaleTextL = 1;
    float TimeBeforeWhite = 0, WhiteOutDuration = 0, TimeBeforeFade = 0, FadeDuration = 0;  // seconds
    AUTHORED(AnimateCollectionMax, CollectionTimeText, WhiteButtonImage, WhiteOutCurve, FadeCurve, ScaleTextL,
             TimeBeforeWhite, WhiteOutDuration, TimeBeforeFade, FadeDuration)
};

}  // namespace Slots
