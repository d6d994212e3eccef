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

// What the game knows of videos that pay coins. It plays one at a time.
class V4VCDataManager {
public:
    using Answered = std::function<void(std::shared_ptr<GSV4VCUtils::IsV4VCAvailableResponse>)>;
    using VideoFinished = std::function<void(bool success, const std::string& failureType)>;

    static V4VCDataManager& Instance();

    void Load() { LoadV4VCProperties(); }

    void CanWatchV4VC(V4VCSource source, Answered callback);  // asks the backend; none if it does not answer
    bool IsRewardedAdAvailable() const;

    // The next video after those that were watched at these times; as a text, what is left: "0:59:03".
    Engine::Instant TimeWhenReady(const std::vector<Engine::Instant>& watchedTimes) const;
    std::string GetTimeWhenReady(const std::vector<Engine::Instant>& watchedTimes) const;

    // Calls back once. While another video plays that is at once, with the failure "Lock".
    void HandleV4VC(bool allowAudio, VideoFinished finished);
    void LogV4VCFinishedEvent(V4VCSource source, std::int64_t value, bool success,
                              const std::string& failureType) const;

    // These end the wait for the video that plays, if there is one. The first outcome counts.
    void WatchingV4VCFinished(bool success, std::string failureType);
    Engine::Routine WatchingV4VCFinishedWithDelay(bool success, std::string failureType);
    void AdWasRewarded(AdControl&) { WatchingV4VCFinished(true, ""); }
    void AdDisplayedTimedOut(AdControl&) { WatchingV4VCFinished(false, "AdControlTimedOut"); }

    // As the backend has last said.
    std::map<V4VCSource, bool> CacheIsV4VCAvailable;
    std::vector<Engine::Instant> cacheTimeStamps;
    std::int32_t VisualCoins = 0;  // that fly after a video

private:
    void LoadV4VCProperties();

    static constexpr float delayForDisplayingAnAd = 8;  // seconds

    std::chrono::seconds rechargeTime{};
    std::weak_ptr<VideoFinished> videoFinished;  // the video that plays keeps it
};

}  // namespace Slots
