/*
 * Gives the driver a "Video" service that hands its fault to the local ads, and reports the game
 * as busy while the world contains a rewarded video.
 */
#include "engine/app/Driver.h"
#include "engine/scene/World.h"
#include "game/core/DriverAdditions.h"
#include "services/ads/LocalAds.h"

namespace Slots {

static const DriverSteps::Addition videoSteps([] {
    DriverSteps::AddService("Video",
                            [](const Services::Fault& fault) { Services::LocalAds::NextFault = fault; });
    Engine::Driver::AddBusyCheck(
        [] { return Engine::TheWorld().FindComponent<Services::RewardedVideo>() ? "a video plays" : ""; });
});

}  // namespace Slots
