/*
 * Computes the coins a jackpot counter shows: from the server clock if a start time is set,
 * otherwise from a counting animation towards `currentCoins`.
 */
#include "game/wins/jackpots/SlotsProgressiveState.h"

#include <algorithm>

#include "game/core/numbers/Times.h"
#include "game/core/text/Parse.h"
#include "game/state/ServerDateTime.h"

namespace Slots {

std::int64_t SlotsProgressiveState::ComputeProgressiveValue() const {
    if (!startTime.empty()) {
        // Negative limits become 0 before the cast, which would turn them into huge numbers.
        const auto lowest = std::uint64_t(std::max<std::int64_t>(minCoins, 0));
        const auto highest = std::max(lowest, std::uint64_t(std::max<std::int64_t>(maxCoins, 0)));
        const Engine::Instant now = ServerDateTime::Instance().Now();
        return std::int64_t(GameUtils::ComputeProgressiveValue(std::min(GetStartTime(), now), now,
                                                               coinsPerSecond, lowest, highest));
    }
    const double elapsed = Engine::Time().game - _animStart;
    // A duration of 0 returns here, before the division. Counting from 1000 to 2000 in 4 seconds
    // gives 1250 after 1 second.
    if (currentCoins != _animCoinValueTarget || elapsed >= _animTime) return currentCoins;
    return _animCoinValue + std::int64_t(double(currentCoins - _animCoinValue) * elapsed / _animTime);
}

Engine::Instant SlotsProgressiveState::GetStartTime() const {
    return GameUtils::ParseDateTime(startTime, ServerDateTime::Instance().Now());
}

void SlotsProgressiveState::AnimateToValue(std::int64_t target, float seconds) {
    // Must come before the fields change, so that a new animation starts from the value on
    // display.
    _animCoinValue = ComputeProgressiveValue();
    currentCoins = _animCoinValueTarget = target;
    _animStart = Engine::Time().game;
    _animTime = seconds;
}

}  // namespace Slots
