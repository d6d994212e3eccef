#pragma once

#include <cstdint>

#include "engine/scene/Component.h"
#include "game/slot/IFeature.h"

namespace Slots {

// Multiplies what each free spin pays by a number that the spin service has drawn for it.
class CrazyMultiplierFeature : public Engine::Component, public IFeature {
public:
    std::uint32_t HighestMultiplier() const { return 1; }
};

}  // namespace Slots
