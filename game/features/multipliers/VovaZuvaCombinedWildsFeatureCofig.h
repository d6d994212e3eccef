/*
 * Holds the authored settings of badged wilds: the sound of a landing wild, and the multipliers
 * from which the random badges are drawn.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "game/audio/AudioEvent.h"
#include "game/reels/BaseMachineConfig.h"

namespace Slots {

// The settings of wilds with badges for their multipliers.
class VovaZuvaCombinedWildsFeatureCofig : public BaseMachineConfig {
public:
    const std::shared_ptr<AudioEvent>& WildLandingAudioEvent() const { return _wildLandingAudioEvent; }
    const std::vector<std::int32_t>& PossibleSymbolMultipliers() const { return _possibleSymbolMultipliers; }

private:
    // May be null, and then a landing wild makes no sound.
    std::shared_ptr<AudioEvent> _wildLandingAudioEvent;
    // May be empty, and then no random badge is set.
    std::vector<std::int32_t> _possibleSymbolMultipliers;

    AUTHORED(VovaZuvaCombinedWildsFeatureCofig, _wildLandingAudioEvent, _possibleSymbolMultipliers)
};

}  // namespace Slots
