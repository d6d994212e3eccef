/*
 * Plays a rewarded video through the game's `AdControl`, reports the result to the caller and then
 * refreshes the video information. `_isWatching` spans the time from the call to the library's
 * answer and turns away a second call.
 */
#include "engine/object/Log.h"
#include "game/backend/data_retrieval/GameSparksVideoForVirtualCurrencyInformation.h"
#include "game/platform_services/ads/AdControl.h"

// Plays the videos for which the backend pays coins.
namespace Slots {

static AdControl& RewardedAds() { return AdControlController::Instance().AdControl; }

bool GameSparksVideoForVirtualCurrencyInformation::IsRewardedAdAvailable() const {
    return RewardedAds().isRewardedAdAvailable();
}

void GameSparksVideoForVirtualCurrencyInformation::WatchVideo(
    std::function<void(bool, const std::string&)> videoFinished) {
    // `exchange` tests and sets the flag in one step. A second call fails at once and leaves the
    // flag to the first.
    if (std::exchange(_isWatching, true)) return videoFinished(false, "Lock");
    RewardedAds().displayRewardedAd(Tied(this, [this, videoFinished = std::move(videoFinished)](bool isSeen) {
        const std::string error = isSeen ? "" : RewardedAds().getAdControlError();
        if (!isSeen) Engine::LogError("AD CONTROL ERROR: " + error);
        // Cleared before the callback, so that the callback may start another video.
        _isWatching = false;
        videoFinished(isSeen, error);
        RefreshVideoInformation();
    }));
}

}  // namespace Slots
