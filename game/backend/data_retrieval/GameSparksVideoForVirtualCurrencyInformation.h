#pragma once

#include <map>

#include "engine/object/Object.h"
#include "engine/object/Routine.h"
#include "game/backend/data_retrieval/IVideoForVirtualCurrencyInformation.h"

namespace Slots {

// The backend's last answer for one source.
struct VideoWatchedInformation {
    bool VideoIsAvailable = false;
    std::vector<Engine::Instant> TimeStamps;  // when the player has watched a video; the earliest first
};

class GameSparksVideoForVirtualCurrencyInformation : public IVideoForVirtualCurrencyInformation,
                                                     public Engine::Object {
public:
    GameSparksVideoForVirtualCurrencyInformation();  // sends the first request

    void RefreshVideoInformation() override;
    std::int32_t AvailableVideoCount(V4VCSource source) const override;
    std::vector<Engine::Instant> GetVideoWatchedTimeStamps(V4VCSource source) const override;
    bool IsVideoAvailable(V4VCSource source) const override { return Of(source).VideoIsAvailable; }
    Engine::Instant NextVideoAvailableTime(V4VCSource source) const override;
    bool IsVideoInitialized() const override;

    // ---- The videos themselves: GameSparksVideoForVirtualCurrencyInformationAds.cpp ----

    bool IsRewardedAdAvailable() const override;
    void WatchVideo(std::function<void(bool, const std::string&)> videoFinished) override;

    // For sessions without the ad library: waits for five seconds and then reports the given result.
    Engine::Routine SimulateWatch(std::function<void(bool, const std::string&)> videoFinished, bool success,
                                  std::string message);

private:
    const VideoWatchedInformation& Of(V4VCSource source) const;

    bool _isWatching = false;
    Engine::TimeSpan _videoRechargeTime{};
    int _refresh = 0;  // the number of the latest refresh, so that answers to earlier ones are ignored
    std::map<V4VCSource, VideoWatchedInformation> _videoWatchedTimeStamps;
};

}  // namespace Slots
