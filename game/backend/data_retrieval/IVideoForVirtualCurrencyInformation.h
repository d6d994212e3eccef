#pragma once

#include <boost/describe/enum.hpp>

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "engine/object/Clock.h"

namespace Slots {

// Where the player is offered coins for watching a video.
enum class V4VCSource { Store, HourlyBonus, LevelUp, Promo, IAM, Lobby };
BOOST_DESCRIBE_ENUM(V4VCSource, Store, HourlyBonus, LevelUp, Promo, IAM, Lobby)

// Whether a video is on offer, and its showing.
class IVideoForVirtualCurrencyInformation {
public:
    virtual ~IVideoForVirtualCurrencyInformation() = default;

    virtual bool IsRewardedAdAvailable() const = 0;
    virtual void RefreshVideoInformation() = 0;
    virtual std::int32_t AvailableVideoCount(V4VCSource source) const = 0;
    virtual std::vector<Engine::Instant> GetVideoWatchedTimeStamps(V4VCSource source) const = 0;
    virtual bool IsVideoAvailable(V4VCSource source) const = 0;
    virtual Engine::Instant NextVideoAvailableTime(V4VCSource source) const = 0;

    // Calls back with success, or with the reason against it.
    virtual void WatchVideo(std::function<void(bool, const std::string&)> videoFinished) = 0;

    virtual bool IsVideoInitialized() const = 0;  // the backend has been asked about every source
};

}  // namespace Slots
