#pragma once

#include "game/reels/symbols/PaylineSymbolPresentation.h"

namespace Slots {

// A symbol that turns into another one: its animator's second layer comes in over the first.
class TransformingSymbolPresentation : public PaylineSymbolPresentation {
public:
    void TriggerSymbolTransform();

private:
    Engine::Routine LerpLayerWeight();

    AUTHORED(TransformingSymbolPresentation, TriggerSymbolTransform)
};

}  // namespace Slots
