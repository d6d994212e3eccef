#pragma once

#include <boost/describe/class.hpp>

#include <cstdint>
#include <memory>

namespace Slots {

class AudioEvent;

// What is heard for an amount up to this one: authored lists of them rise, as the prizes of a wheel do.
struct AudioTier {
    std::int64_t Tier = 0;
    std::shared_ptr<Slots::AudioEvent> AudioEvent;
};
BOOST_DESCRIBE_STRUCT(AudioTier, (), (Tier, AudioEvent))

}  // namespace Slots
