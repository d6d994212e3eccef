/*
 * Stands in for an advertisement library with a video that merely counts down. `displayRewardedAd`
 * places the template among the persistent objects and `Play` starts the countdown; at its end the
 * screen is destroyed, `EndVideo` tells the listener, and then the caller gets its answer. A
 * request that cannot be met is answered with false at once, without a word to the listener.
 */
#include "services/ads/LocalAds.h"

#include "engine/app/Device.h"
#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"

namespace Services {

using Engine::Component;
DESCRIBED(RewardedVideo, Component);

constexpr const char* kTemplate = "RewardedVideo";

VexelAdControl::Maker VexelAdControl::Make = [](VexelAdControlListener& listener, const Settings&) {
    return std::make_unique<LocalAds>(listener);
};

// ---- The video ----

void RewardedVideo::Play(double extraSeconds, std::function<void()> finished) {
    // Adds to the authored length: 5 seconds and 2.5 extra give 7.5, which `Run` rounds up to 8
    // steps.
    _seconds += float(extraSeconds);
    StartRoutine(Run(std::move(finished)));
}

Engine::Routine RewardedVideo::Run(std::function<void()> finished) {
    for (int left = int(std::ceil(_seconds)); left > 0; --left) {
        _countdown->SetText(std::to_string(left));
        co_await Engine::RealSeconds(1);
    }
    Engine::Destroy(&Host());
    finished();
}

// ---- The library ----

bool LocalAds::isRewardedAdAvailable() {
    return !_video && Engine::Content::HasTemplate(kTemplate) &&
           Engine::TheDevice().Network() != Engine::Reachability::kNone;
}

void LocalAds::displayRewardedAd(std::function<void(bool)> finished) {
    // Taken out before the tests, so a fault counts for one request, even if that is refused for
    // another reason.
    const auto fault = std::exchange(NextFault, std::nullopt);
    if (!isRewardedAdAvailable() || (fault && fault->kind == Fault::kRefuse)) {
        _error = _video ? "a video is playing already" : "there is no video";
        return finished(false);
    }
    // The other faults still let the countdown run, but end it with false and no reward.
    const bool isSeen = !fault || fault->kind == Fault::kLate;
    _error = isSeen ? "" : "the video was broken off";
    _lastNetwork = "Lantern House";
    _video = Engine::Content::Place(kTemplate, &Engine::TheScenes().Persistent()).Get<RewardedVideo>();
    // The caller is told of the end of the video, even if the game has started the library again meanwhile.
    _video->Play(fault ? fault->seconds : 0,
                 [isSeen, self = Engine::Ref<LocalAds>(this), finished = std::move(finished)] {
                     if (self) self->EndVideo(isSeen);
                     finished(isSeen);
                 });
}

void LocalAds::EndVideo(bool isSeen) {
    // Cleared first, so that the listener can already ask for the next video from within these
    // calls.
    _video = nullptr;
    if (isSeen) _listener.adRewarded();
    _listener.adDismissed();
}

}  // namespace Services
