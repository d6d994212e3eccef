#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/object/Clock.h"
#include "game/backend/events/GSPlayerResponse.h"

namespace Slots {

enum class V4VCSource;

// Coins for watching a video. Each callback comes exactly once, with none if the backend fails.
namespace GSV4VCUtils {

struct IsV4VCAvailableResponse {
    std::vector<Engine::Instant> v4VCTimeStampDates() const;  // those that can be read

    bool isV4VCAvailable = false;
    std::vector<std::string> v4VCTimeStamps;  // when the player has watched one
};

void isV4VCAvailable(V4VCSource source,
                     std::function<void(std::shared_ptr<IsV4VCAvailableResponse>)> callback);
void CollectV4VCCoin(V4VCSource source, std::function<void(std::shared_ptr<GSPlayerResponse>)> callback);

}  // namespace GSV4VCUtils
}  // namespace Slots
