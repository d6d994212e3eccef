#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/object/Clock.h"

namespace Slots {

enum class V4VCSource;
namespace GSV4VCUtils {
struct IsV4VCAvailableResponse;
}

// Coins for watching a video.
class V4VCDataManager {
public:
    static V4VCDataManager& Instance();

    void Load();  // the rules, and whether there is a video now

    // Asks the backend; none if it does not answer.
    void CanWatchV4VC(V4VCSource source,
                      std::function<void(std::shared_ptr<GSV4VCUtils::IsV4VCAvailableResponse>)> callback);
    // "0:59:03" until the next video, after those that were watched at these times.
    std::string GetTimeWhenReady(const std::vector<Engine::Instant>& watchedTimes) const;
};

}  // namespace Slots
