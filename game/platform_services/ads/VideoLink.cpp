#include "engine/object/Log.h"
#include "engine/object/OfThisRun.h"
#include "game/backend/data_retrieval/IVideoForVirtualCurrencyInformation.h"
#include "game/backend/data_retrieval/StoreData.h"
#include "game/backend/events/GSV4VCUtils.h"
#include "game/core/text/Parse.h"
#include "game/platform_services/ads/AdControl.h"
#include "game/platform_services/ads/V4VCController.h"
#include "game/platform_services/ads/V4VCDataManager.h"
#include "game/ui/deep_links/DeepLinkActionManager.h"
#include "game/ui/dialogs/Overlays.h"

// Handles links that promise coins for a video. Anybody can write a link, so the backend pays its value only
// if that is one of its own.
namespace Slots {

// True while a video runs that a link has started; only one such video runs at a time.
static auto& isVideoStarted = Engine::OfThisRun<bool>();

static void CanWatchV4VCResponded(const std::shared_ptr<VideoStoreItem>& video,
                                  const GSV4VCUtils::IsV4VCAvailableResponse* answer) {
    if (answer && answer->isV4VCAvailable)
        return V4VCController::HandleV4VC(video->totalCoinAmount, video, V4VCSource::IAM,
                                          [] { isVideoStarted = false; });
    isVideoStarted = false;
    if (!answer) return Overlays::ShowVideoFailedPrompt();
    Overlays::ShowVideoNotReadyPrompt(
        V4VCDataManager::Instance().GetTimeWhenReady(answer->v4VCTimeStampDates()));
}

void DeepLinkActionManager::StartV4VCClicked(const std::string& valueString) {
    const auto coins = ParseNumber<std::int64_t>(valueString);
    if (!valueString.empty() && coins.value_or(-1) < 0)
        return Engine::LogError("V4VC navigation value exception: " + valueString + " is no number of coins");
    const auto video = StoreData::Instance().GetVideoStoreItems();
    if (coins) video->totalCoinAmount = *coins;
    const bool isOtherPlaying = AdControlController::Instance().AdControl.isAdDisplaying();
    if (isOtherPlaying || std::exchange(isVideoStarted, true)) return;
    V4VCDataManager::Instance().CanWatchV4VC(
        V4VCSource::IAM, [video](const auto& answer) { CanWatchV4VCResponded(video, answer.get()); });
}

[[maybe_unused]] static const bool linksToVideo = DeepLinkActionManager::AddAction(
    DeepLinkNavigationLocation::v4vc, [](const DeepLinkData& link, UIAction) {
        DeepLinkActionManager::StartV4VCClicked(DeepLinkActionManager::GetParameterString(link, "value"));
    });

}  // namespace Slots
