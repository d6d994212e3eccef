/*
 * Drives the button along two paths that meet only in the shared video information. A routine,
 * started whenever the component is enabled, polls that information, raises an event when the
 * availability changes and sends out the remaining time while there is no video. `WatchVideoAd`
 * plays a video and has its coins collected if it was seen. `_watchingVideo` blocks a second start
 * until `finish` is called, by the failure prompt or by the collection.
 */
#include "engine/object/Described.h"
#include "engine/ui/Image.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/IVideoForVirtualCurrencyInformation.h"
#include "game/backend/data_retrieval/StoreData.h"
#include "game/core/events/EventChannels.h"
#include "game/core/text/Format.h"
#include "game/platform_services/ads/V4VCController.h"
#include "game/state/ServerDateTime.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

// The lobby's button for a video that pays coins. It counts down to the next video. Used by content only.
class VideoForVirtualCurrencyController : public Engine::Component {
public:
    void WatchVideoAd() {
        if (_watchingVideo || !Videos().IsVideoAvailable(_source)) return;
        _watchingVideo = true;
        const auto unmute = V4VCController::MuteGame();
        SendTo(_startVideoEventIdentifier);
        // A video that was watched is paid, even if the player has left the lobby meanwhile.
        Videos().WatchVideo([button = Engine::Ref(this), unmute](bool isSeen, const std::string&) {
            // Frees the button, if it still exists, and gives the sound back in either case. Each
            // outcome must lead here, or the game stays muted and the button locked.
            const auto finish = [button, unmute] {
                if (button) button->_watchingVideo = false;
                unmute();
            };
            if (!isSeen) return Overlays::ShowVideoFailedFromAdControlPrompt(finish);
            if (button) button->AnnounceSuccess();
            const auto video = StoreData::Instance().GetVideoStoreItems();
            V4VCController::CollectV4VCAward(V4VCSource::Lobby, video->totalCoinAmount, video, finish);
        });
    }

    void OnEnabled() override {
        // Ends the earlier routine first, so that enabling the button again does not leave two
        // countdowns running.
        _countdown.Stop();
        _countdown = StartRoutine(UpdateCountdownTimer());
    }

private:
    static IVideoForVirtualCurrencyInformation& Videos() {
        return ExternalDataRepository::Instance().VideoForVirtualCurrencyInformation();
    }

    void AnnounceSuccess() {
        // Set before the events go out, so that a listener reading `CurrentSprite` finds the icon
        // of this reward.
        StoreData::Instance().CurrentSprite = _sprV4VCRewardIcon;
        _successfulVideoWatch();
        SendTo(_successfulVideoWatchEventIdentifier);
    }

    // Shows the backend's last answer, and asks again when the countdown has ended.
    Engine::Routine UpdateCountdownTimer() {
        // Seconds between requests while the backend has no new video.
        constexpr double kBetweenRefreshes = 5;
        // The pause is the loop's increment, so each `continue` passes through it too. `wasReady`
        // starts empty and differs from either answer, so the first round raises an event in any
        // case. The answers no, no, yes raise `_noVideoReady`, nothing, then `_videoReady`.
        for (std::optional<bool> wasReady;; co_await Engine::Seconds(_countdownUpdateInterval)) {
            co_await Engine::Until([] { return Videos().IsVideoInitialized(); });
            const bool isReady = Videos().IsVideoAvailable(_source);
            if (std::exchange(wasReady, isReady) != isReady) isReady ? _videoReady() : _noVideoReady();
            if (isReady) continue;

            const Engine::TimeSpan left =
                Videos().NextVideoAvailableTime(_source) - ServerDateTime::Instance().Now();
            // A time that has passed is shown as zero while the backend's next answer is awaited.
            _countdownTimerUpdated(ToText(std::max(left, Engine::TimeSpan(0)), "hh:mm:ss"));
            // With the default interval of one second, an expired countdown asks in its first
            // round and then about every fifth one.
            if (left > Engine::TimeSpan(0) || Engine::Time().real < _nextRefresh) continue;
            _nextRefresh = Engine::Time().real + kBetweenRefreshes;
            Videos().RefreshVideoInformation();
        }
    }

    V4VCSource _source = V4VCSource::Lobby;
    float _countdownUpdateInterval = 1;  // seconds
    Engine::Event<std::string> _countdownTimerUpdated;
    Engine::Event<> _videoReady, _noVideoReady, _successfulVideoWatch;
    std::shared_ptr<EventIdentifier> _startVideoEventIdentifier, _successfulVideoWatchEventIdentifier;
    std::shared_ptr<Engine::Picture> _sprV4VCRewardIcon;
    AUTHORED(VideoForVirtualCurrencyController, _source, _countdownUpdateInterval, _countdownTimerUpdated,
             _videoReady, _noVideoReady, _successfulVideoWatch, _startVideoEventIdentifier,
             _successfulVideoWatchEventIdentifier, _sprV4VCRewardIcon, WatchVideoAd)

    Engine::RoutineHandle _countdown;
    // Kept in the component and not in the routine, so that disabling and enabling the button does
    // not shorten the gap between requests.
    double _nextRefresh = 0;
    bool _watchingVideo = false;  // true until the backend has answered about the coins
};

DESCRIBED(VideoForVirtualCurrencyController, Engine::Component);

}  // namespace Slots
