#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/object/Clock.h"
#include "game/backend/events/GSPlayerResponse.h"

namespace Slots {

enum class V4VCSource;

// Coins for watching a video. Callbacks are called exactly once, with null if the backend fails.
namespace GSV4VCUtils {

struct IsV4VCAvailableResponse {
    std::vector<Engine::Instant> v4VCTimeStampDates() const;  // without unreadable texts

    bool isV4VCAvailable = false;
    std::vector<std::string> v4VCTimeStamps;  // when the player has watched videos
};

void isV4VCAvailable(V4VCSource source,
                     std::function<void(std::shared_ptr<IsV4VCAvailableResponse>)> callback);
// `promised` only counts for a link, and if the backend knows the sum.
void CollectV4VCCoin(V4VCSource source, std::int64_t promised,
                     std::function<void(std::shared_ptr<GSPlayerResponse>)> callback);

}  // namespace GSV4VCUtils
}  // namespace Slots
