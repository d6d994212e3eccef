#pragma once

#include <cstdint>
#include <string>

#include "engine/object/Clock.h"

namespace Slots {

// The value that a jackpot's counter shows between two replies of the backend. It grows with time or with
// each spin.
class SlotsProgressiveState {
public:
    std::int64_t ComputeProgressiveValue() const;
    Engine::Instant GetStartTime() const;  // the server's current time if `startTime` cannot be read

    // Sets `currentCoins` to the target at once. The displayed value needs the given seconds to reach it.
    void AnimateToValue(std::int64_t target, float seconds);

    std::string startTime;  // only for jackpots that grow with time; otherwise empty
    double coinsPerSecond = 0;
    std::int64_t minCoins = 0, maxCoins = 0;  // at `maxCoins` the jackpot falls back to `minCoins`
    std::int64_t currentCoins = 0;            // only for jackpots that grow with each spin

private:
    // The start and the end of the counting animation.
    std::int64_t _animCoinValue = 0, _animCoinValueTarget = 0;
    double _animStart = 0;                                      // game time
    float _animTime = 0;
};

// The time at which one of the player's jackpots was last reset.
struct SlotsProgressivePlayerState {
    std::string name, startTime;
};

}  // namespace Slots
