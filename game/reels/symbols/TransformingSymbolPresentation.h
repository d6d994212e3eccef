#pragma once

#include <string>
#include <vector>

#include "game/reels/symbols/PaylineSymbolPresentation.h"

namespace Slots {

struct TransformingSymbolsItem {
    std::vector<std::string> Value;  // names of symbols
};

// A symbol that turns into another one: its animator's second layer comes in over the first.
class TransformingSymbolPresentation : public PaylineSymbolPresentation {
public:
    void TriggerSymbolTransform();
    void OnDisabled() override;  // it comes out of the pool as itself again

private:
    Engine::Routine LerpLayerWeight();

    AUTHORED(TransformingSymbolPresentation, TriggerSymbolTransform)
};

}  // namespace Slots
