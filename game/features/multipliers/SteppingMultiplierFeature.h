#pragma once

#include <memory>

#include "engine/scene/Component.h"
#include "game/slot/IFeature.h"

namespace Slots {

namespace SpinModel {
struct SteppingMultiplier;
}

// Multiplies what free spins pay by a number that grows from one to the next.
class SteppingMultiplierFeature : public Engine::Component, public IFeature {
public:
    std::shared_ptr<SpinModel::SteppingMultiplier> Evaluation() const { return nullptr; }  // or none
};

}  // namespace Slots
