#pragma once

#include <boost/describe/enum.hpp>

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "engine/object/Clock.h"

namespace Slots {

// The places in the game that offer coins for watching a video ("V4VC", video for virtual currency).
enum class V4VCSource { Store, HourlyBonus, LevelUp, Promo, IAM, Lobby };
BOOST_DESCRIBE_ENUM(V4VCSource, Store, HourlyBonus, LevelUp, Promo, IAM, Lobby)

// Tells whether videos are available, and shows them.
class IVideoForVirtualCurrencyInformation {
public:
    virtual ~IVideoForVirtualCurrencyInformation() = default;

    virtual bool IsRewardedAdAvailable() const = 0;
    virtual void RefreshVideoInformation() = 0;
    virtual std::int32_t AvailableVideoCount(V4VCSource source) const = 0;
    virtual std::vector<Engine::Instant> GetVideoWatchedTimeStamps(V4VCSource source) const = 0;
    virtual bool IsVideoAvailable(V4VCSource source) const = 0;
    virtual Engine::Instant NextVideoAvailableTime(V4VCSource source) const = 0;

    // Calls back with success, or with the reason for a failure.
    virtual void WatchVideo(std::function<void(bool, const std::string&)> videoFinished) = 0;

    virtual bool IsVideoInitialized() const = 0;  // the backend has answered for every source
};

}  // namespace Slots
