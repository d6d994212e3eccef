#pragma once

#include <boost/describe/class.hpp>

#include <cstdint>
#include <memory>

namespace Slots {

class AudioEvent;

// The sound for amounts up to `Tier`. Content lists these tiers in rising order, for example for the prizes
// of a wheel.
struct AudioTier {
    std::int64_t Tier = 0;
    std::shared_ptr<Slots::AudioEvent> AudioEvent;
};
BOOST_DESCRIBE_STRUCT(AudioTier, (), (Tier, AudioEvent))

}  // namespace Slots
