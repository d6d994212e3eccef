#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/reels/visuals/InstantiationData.h"

namespace Slots {

// Adds further objects to a symbol when it is created.
class SymbolPresentationFactory : public Engine::Component {
public:
    void OnStarted() override;

private:
    std::vector<InstantiationData> _prefabsToInstantiate;

    AUTHORED(SymbolPresentationFactory, _prefabsToInstantiate)
};

}  // namespace Slots
