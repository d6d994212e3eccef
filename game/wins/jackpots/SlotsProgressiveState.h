#pragma once

#include <cstdint>
#include <string>

#include "engine/object/Clock.h"

namespace Slots {

// What a jackpot's counter shows between two replies of the backend. It grows with time, or with each spin.
class SlotsProgressiveState {
public:
    std::int64_t ComputeProgressiveValue() const;
    Engine::Instant GetStartTime() const;  // the server's now, if there is none that can be read

    // The target is `currentCoins` at once; what is shown takes so many seconds to get there.
    void AnimateToValue(std::int64_t target, float seconds);

    std::string startTime;  // of a timed one; empty for the others
    double coinsPerSecond = 0;
    std::int64_t minCoins = 0, maxCoins = 0;  // at the second it falls back to the first
    std::int64_t currentCoins = 0;            // of one that grows with each spin

private:
    std::int64_t _animCoinValue = 0, _animCoinValueTarget = 0;  // from where, and to where it counts
    double _animStart = 0;                                      // game time
    float _animTime = 0;
};

// When one of the player's jackpots has begun anew.
struct SlotsProgressivePlayerState {
    std::string name, startTime;
};

}  // namespace Slots
