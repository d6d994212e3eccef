/*
 * Leads a player through a rewarded video, from the loading indicator to the prompt with the
 * coins. `HandleV4VC` mutes the game and lets `V4VCDataManager` play the video; after a success
 * `CollectV4VCAward` asks the backend for the coins. Both ways end in the same `finish` function,
 * which runs the caller's callback and then gives the sound back.
 */
#include "game/platform_services/ads/V4VCController.h"

#include "engine/audio/SoundOutput.h"
#include "game/audio/AudioManager.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/IVideoForVirtualCurrencyInformation.h"
#include "game/backend/events/GSV4VCUtils.h"
#include "game/core/numbers/Numbers.h"
#include "game/platform_services/ads/V4VCDataManager.h"
#include "game/state/GameState.h"
#include "game/state/store/StoreProduct.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots::V4VCController {

// Runs only for coins that the backend has paid, so a failed video leaves the counters of session
// and round alone.
static void CountVideo(std::int64_t coins) {
    GameState& state = TheGameState();
    state.SessionV4VCCompleted = state.RoundV4VCCompleted = true;
    ++state.SessionV4VCCount;
    ++state.RoundV4VCCount;
    state.SessionV4VCCoinsRewarded = GameUtils::AddValue(state.SessionV4VCCoinsRewarded, coins);
    state.RoundV4VCCoinsRewarded = GameUtils::AddValue(state.RoundV4VCCoinsRewarded, coins);
}

namespace {

// Holds the volume at 0 while at least one object lives and has not ended. With two of them the
// count is 2; the first end leaves 1 and silence, the second leaves 0 and sets the volume to 1.
// Copying is forbidden, because a copy would count down without having counted up.
class Silence {
public:
    Silence() { Follow(++_count); }
    Silence(const Silence&) = delete;
    ~Silence() { End(); }
    void End() {
        // Counts down once, even if the destructor follows an explicit `End`.
        if (!std::exchange(_isOver, true)) Follow(--_count);
    }

private:
    static void Follow(int count) { Engine::TheSoundOutput().SetVolume(count > 0 ? 0 : 1); }

    // A counter, because a video can start while the prompt of another one is still open.
    static inline int _count = 0;
    bool _isOver = false;
};

}  // namespace

std::function<void()> MuteGame() {
    // A `std::function` must be copyable and `Silence` is not, so the copies share one object. If
    // none is called, the last one to go ends the silence.
    return [silence = std::make_shared<Silence>()] { silence->End(); };
}

void HandleV4VC(std::int64_t value, std::shared_ptr<VideoStoreItem> videoStoreItem, V4VCSource source,
                std::function<void()> videoFinishedDialogCallback) {
    const AudioManager& audio = *AudioManager::Instance();
    // The video may have sound if the player has left at least one of the two kinds on.
    const bool allowAudio = audio.GetMusicEnabled() || audio.GetSFXEnabled();
    // `MuteGame` runs while this lambda is built, so the game is silent before the video starts.
    const auto finish = [callback = std::move(videoFinishedDialogCallback), unmute = MuteGame()] {
        if (callback) callback();
        unmute();
    };
    // These two steps must come before the call below. It can answer at once with "Lock", and the
    // indicator would then be shown after it was hidden, and stay.
    Overlays::ShowLoadingIndicatorOverlay();
    WatchingChanged(true);
    V4VCDataManager::Instance().HandleV4VC(allowAudio, [=](bool success, const std::string& failureType) {
        Overlays::HideLoadingIndicatorOverlay();
        WatchingChanged(false);
        if (success) return CollectV4VCAward(source, value, videoStoreItem, finish);
        V4VCDataManager::Instance().LogV4VCFinishedEvent(source, value, false, failureType);
        Overlays::ShowVideoFailedFromAdControlPrompt(finish);
    });
}

void CollectV4VCAward(V4VCSource source, std::int64_t value, std::shared_ptr<VideoStoreItem> videoStoreItem,
                      std::function<void()> videoFinishedDialogCallback) {
    GSV4VCUtils::CollectV4VCCoin(source, value, [=](std::shared_ptr<GSPlayerResponse> reply) {
        // Refreshes the data for all places that offer videos, because they share one allowance.
        ExternalDataRepository::Instance().VideoForVirtualCurrencyInformation().RefreshVideoInformation();
        // A missing reply and one without coins both count as not paid. If 500 coins were promised
        // and 600 paid, the log gets 600; if nothing was paid, it gets the promised 500 as a
        // failure.
        const bool isPaid = reply && reply->coinsAwarded > 0;
        V4VCDataManager::Instance().LogV4VCFinishedEvent(source, isPaid ? reply->coinsAwarded : value, isPaid,
                                                         "GamesparksResponseNull");
        if (!isPaid) return Overlays::ShowVideoFailedFromGameSparksPrompt(videoFinishedDialogCallback);
        CountVideo(reply->coinsAwarded);
        if (videoFinishedDialogCallback) videoFinishedDialogCallback();
        // The item must not be null here. It takes the paid amount before the prompt receives it.
        videoStoreItem->coinsAwarded = reply->coinsAwarded;
        Overlays::ShowPurchasePrompt(videoStoreItem);
    });
}

}  // namespace Slots::V4VCController
