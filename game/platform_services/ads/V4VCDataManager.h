#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/object/Clock.h"
#include "engine/object/Routine.h"

namespace Slots {

class AdControl;
enum class V4VCSource;
namespace GSV4VCUtils {
struct IsV4VCAvailableResponse;
}

// Manages the videos that pay coins. Only one video plays at a time.
class V4VCDataManager {
public:
    using Answered = std::function<void(std::shared_ptr<GSV4VCUtils::IsV4VCAvailableResponse>)>;
    using VideoFinished = std::function<void(bool success, const std::string& failureType)>;

    static V4VCDataManager& Instance();

    void Load() { LoadV4VCProperties(); }

    // Asks the backend; the callback gets null if there is no answer.
    void CanWatchV4VC(V4VCSource source, Answered callback);
    bool IsRewardedAdAvailable() const;

    // Returns when the next video is available after videos were watched at these times. The second function
    // returns the remaining time as text, like "0:59:03".
    Engine::Instant TimeWhenReady(const std::vector<Engine::Instant>& watchedTimes) const;
    std::string GetTimeWhenReady(const std::vector<Engine::Instant>& watchedTimes) const;

    // The callback runs exactly once. While another video is playing it runs at once, with the failure
    // "Lock".
    void HandleV4VC(bool allowAudio, VideoFinished finished);
    void LogV4VCFinishedEvent(V4VCSource source, std::int64_t value, bool success,
                              const std::string& failureType) const;

    // These functions report the end of the current video, if there is one. Only the first result counts.
    void WatchingV4VCFinished(bool success, std::string failureType);
    Engine::Routine WatchingV4VCFinishedWithDelay(bool success, std::string failureType);
    void AdWasRewarded(AdControl&) { WatchingV4VCFinished(true, ""); }
    void AdDisplayedTimedOut(AdControl&) { WatchingV4VCFinished(false, "AdControlTimedOut"); }

    // The backend's last answers.
    std::map<V4VCSource, bool> CacheIsV4VCAvailable;
    std::vector<Engine::Instant> cacheTimeStamps;
    std::int32_t VisualCoins = 0;  // the number of coins that fly after a video

private:
    void LoadV4VCProperties();

    static constexpr float delayForDisplayingAnAd = 8;  // seconds

    std::chrono::seconds rechargeTime{};
    std::weak_ptr<VideoFinished> videoFinished;  // owned by the video that is playing
};

}  // namespace Slots
