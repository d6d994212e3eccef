/*
 * Knows when the player may watch a paid video, plays it and reports the result once. `Load` reads
 * the rules and fills the cache with one question to the backend per source. `HandleV4VC` gives
 * the library a callback that owns the waiting `VideoFinished`, while the manager keeps a weak
 * pointer to it, so the library, an event or a delayed report can finish the video, whichever
 * comes first.
 */
#include "game/platform_services/ads/V4VCDataManager.h"

#include <boost/describe/enum_to_string.hpp>
#include <boost/mp11/algorithm.hpp>

#include "engine/object/Log.h"
#include "engine/object/OfThisRun.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/backend/data_retrieval/IVideoForVirtualCurrencyInformation.h"
#include "game/backend/events/GSV4VCUtils.h"
#include "game/platform_services/ads/AdControl.h"
#include "game/state/GlobalData.h"
#include "game/state/ServerDateTime.h"
#include "game/state/rewards/V4VCData.h"
#include "game/ui/SlotsUtils.h"

namespace Slots {

static AdControl& AdLibrary() { return AdControlController::Instance().AdControl; }

// Returns a copy, and the default rules if the content has none.
static V4VCData VideoRules() {
    const auto rules = GlobalData::Instance()->GetData<V4VCData>(GlobalData::s_Store_NewData_V4VC);
    return rules ? *rules : V4VCData();
}

V4VCDataManager& V4VCDataManager::Instance() {
    static auto& manager = Engine::OfThisRun<V4VCDataManager>();
    return manager;
}

// ---- Availability ----

void V4VCDataManager::LoadV4VCProperties() {
    const V4VCData rules = VideoRules();
    rechargeTime = std::chrono::seconds(rules.RechargeSeconds);
    VisualCoins = rules.VisualCoins;
    // Goes through the described enumerators, so a source added to that description is asked about
    // without a change here. The empty callback means that just the cache is filled.
    boost::mp11::mp_for_each<boost::describe::describe_enumerators<V4VCSource>>(
        [this](auto source) { CanWatchV4VC(source.value, {}); });
}

void V4VCDataManager::CanWatchV4VC(V4VCSource source, Answered callback) {
    GSV4VCUtils::isV4VCAvailable(source, [this, source, callback = std::move(callback)](const auto& answer) {
        // Without an answer the cache keeps its former values, but the callback still runs, with
        // null. The availability is kept per source, the times just from the latest answer.
        if (answer) {
            CacheIsV4VCAvailable[source] = answer->isV4VCAvailable;
            cacheTimeStamps = answer->v4VCTimeStampDates();
        }
        if (callback) callback(answer);
    });
}

bool V4VCDataManager::IsRewardedAdAvailable() const { return AdLibrary().isRewardedAdAvailable(); }

// The oldest video decides. After videos at 10:00 and 10:20 and with a recharge time of 3600
// seconds, the next one is ready at 11:00.
Engine::Instant V4VCDataManager::TimeWhenReady(const std::vector<Engine::Instant>& watchedTimes) const {
    return watchedTimes.empty() ? ServerDateTime::Instance().Now()
                                : std::ranges::min(watchedTimes) + rechargeTime;
}

std::string V4VCDataManager::GetTimeWhenReady(const std::vector<Engine::Instant>& watchedTimes) const {
    if (watchedTimes.empty()) return "";
    return SlotsUtils::TimeRemainingText(TimeWhenReady(watchedTimes) - ServerDateTime::Instance().Now());
}

// ---- Watching a video ----

static void TellOnce(V4VCDataManager::VideoFinished& pending, bool success, const std::string& failureType) {
    // Empties `pending` before the call, so a second report, even one made from inside the
    // callback, finds nothing to run.
    if (const auto finished = std::exchange(pending, nullptr)) finished(success, failureType);
}

void V4VCDataManager::HandleV4VC(bool allowAudio, VideoFinished finished) {
    if (AdLibrary().isAdDisplaying()) return finished(false, "Lock");
    // The lambda below holds the only lasting owner. Once the library drops it, `videoFinished`
    // expires and late reports have no effect.
    const auto pending = std::make_shared<VideoFinished>(std::move(finished));
    videoFinished = pending;
    // Has to be set before the video starts.
    AdLibrary().setSound(allowAudio);
    AdLibrary().displayRewardedAd([pending](bool isSeen) {
        // The error is read only after a failure, so a success always passes an empty text.
        const std::string error = isSeen ? "" : AdLibrary().getAdControlError();
        if (!isSeen) Engine::LogError("AD CONTROL ERROR = " + error);
        TellOnce(*pending, isSeen, error);
    });
}

void V4VCDataManager::WatchingV4VCFinished(bool success, std::string failureType) {
    if (const auto pending = videoFinished.lock()) TellOnce(*pending, success, failureType);
}

// Takes the text by value, because a reference could dangle during the wait. The waiting video is
// looked up after the delay, so if it has ended by then, nothing happens.
Engine::Routine V4VCDataManager::WatchingV4VCFinishedWithDelay(bool success, std::string failureType) {
    co_await Engine::Seconds(delayForDisplayingAnAd);
    WatchingV4VCFinished(success, std::move(failureType));
}

// `value` is the paid amount after a success and the promised one after a failure. The bonus is
// what exceeds the amount in the rules: 1200 coins with a rule of 1000 give 200.
void V4VCDataManager::LogV4VCFinishedEvent(V4VCSource source, std::int64_t value, bool success,
                                           const std::string& failureType) const {
    AnalyticsEvent event = AnalyticsDispatcher::CreateBasicEvent("v4vc");
    event.AddParameter("v4vcAction", success ? "Completed" : "Failed");
    // `failureType` is ignored after a success, so callers may pass one regardless.
    if (!success) event.AddParameter("v4vcFailureType", failureType.empty() ? "null" : failureType);
    AnalyticsDispatcher::Dispatch(event.AddParameter("adNetwork", AdLibrary().getLastRewardedAdNetworkName())
                                      .AddParameter("coinOut", value)
                                      .AddParameter("v4vcSource", boost::describe::enum_to_string(source, ""))
                                      .AddParameter("leagueRankCoinBonus", value - VideoRules().Value));
}

}  // namespace Slots
