#pragma once

#include <cstdint>

#include "engine/scene/Component.h"

namespace Slots {

// Shows in the bar beneath the reels what the spin has won, or the bonus so far. Amounts are coins.
class LastWinController : public Engine::Component {
public:
    void UpdateLastWin(std::int64_t /*value*/) {}      // at once
    void CountLastWin(std::int64_t /*value*/) {}       // from 0
    void CountTotalWin(std::int64_t /*value*/) {}      // from what was shown
    void IncrementTotalWin(std::int64_t /*value*/) {}  // by so much
    void MultiplyTotalWin(int /*multiplier*/) {}
};

}  // namespace Slots
