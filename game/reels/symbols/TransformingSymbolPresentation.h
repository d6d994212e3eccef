#pragma once

#include <string>
#include <vector>

#include "game/reels/symbols/PaylineSymbolPresentation.h"

namespace Slots {

struct TransformingSymbolsItem {
    std::vector<std::string> Value;  // names of symbols
};

// A symbol that can turn into another one, by blending in the second layer of its animator.
class TransformingSymbolPresentation : public PaylineSymbolPresentation {
public:
    void TriggerSymbolTransform();
    void OnDisabled() override;  // restores the original look, because the symbol returns to the pool

private:
    Engine::Routine LerpLayerWeight();

    AUTHORED(TransformingSymbolPresentation, TriggerSymbolTransform)
};

}  // namespace Slots
