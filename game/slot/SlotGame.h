#pragma once

#include <cstdint>

#include "engine/scene/Component.h"

namespace Slots {

class PaylineManager;

// One slot machine.
class SlotGame : public Engine::Component {
public:
    Slots::PaylineManager* PaylineManager() const { return nullptr; }

    std::uint64_t CurrentBetAmount() const { return 0; }
    std::uint64_t GetMinBetAmount() const { return 0; }
    std::uint64_t GetMaxBetAmount() const { return 0; }
    bool IsBettingMax() const { return false; }
};

}  // namespace Slots
