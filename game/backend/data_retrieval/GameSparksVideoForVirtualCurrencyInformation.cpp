/*
 * Asks the backend about each video source and keeps the answers in one map, from which the
 * getters read. The constructor takes the recharge time from the global data and then starts the
 * first refresh. Each refresh empties the map and raises a counter, by which the callbacks
 * recognize outdated answers. The number of entries in the map shows whether all sources have been
 * answered.
 */
#include "game/backend/data_retrieval/GameSparksVideoForVirtualCurrencyInformation.h"

#include <boost/describe/enumerators.hpp>

#include <algorithm>

#include "game/backend/events/GSV4VCUtils.h"
#include "game/state/GlobalData.h"
#include "game/state/ServerDateTime.h"
#include "game/state/rewards/V4VCData.h"

namespace Slots {
namespace {

using Sources = boost::describe::describe_enumerators<V4VCSource>;

}  // namespace

GameSparksVideoForVirtualCurrencyInformation::GameSparksVideoForVirtualCurrencyInformation() {
    // Without these rules the recharge time stays zero, and `NextVideoAvailableTime` then gives
    // the time of the earliest watched video itself. A refresh doesn't read the rules again.
    if (const auto rules = GlobalData::Instance()->GetData<V4VCData>(GlobalData::s_Store_NewData_V4VC))
        _videoRechargeTime = std::chrono::seconds(rules->RechargeSeconds);
    GameSparksVideoForVirtualCurrencyInformation::RefreshVideoInformation();
}

void GameSparksVideoForVirtualCurrencyInformation::RefreshVideoInformation() {
    // From here until its new answer comes, a source counts as having no video, since `Of` finds
    // no entry for it.
    _videoWatchedTimeStamps.clear();
    const int refresh = ++_refresh;
    boost::mp11::mp_for_each<Sources>([&](auto enumerator) {
        const V4VCSource source = enumerator.value;
        GSV4VCUtils::isV4VCAvailable(
            source,
            Engine::Tied(this, [=, this](std::shared_ptr<GSV4VCUtils::IsV4VCAvailableResponse> answer) {
                // If refresh 2 starts while answers to refresh 1 are pending, those hold 1 while
                // `_refresh` is 2, so they can't fill the new map with old data.
                if (refresh != _refresh) return;
                // Creates the entry before the answer is checked, so that a failed request also
                // counts for `IsVideoInitialized`.
                VideoWatchedInformation& information = _videoWatchedTimeStamps[source];
                if (!answer) return;  // without an answer no video is available
                information = {answer->isV4VCAvailable, answer->v4VCTimeStampDates()};
                // `NextVideoAvailableTime` relies on the earliest time being in front.
                std::ranges::sort(information.TimeStamps);
            }));
    });
}

bool GameSparksVideoForVirtualCurrencyInformation::IsVideoInitialized() const {
    return _videoWatchedTimeStamps.size() == boost::mp11::mp_size<Sources>::value;
}

const VideoWatchedInformation& GameSparksVideoForVirtualCurrencyInformation::Of(V4VCSource source) const {
    // Static, because the method returns a reference that must outlive the call. The lookup uses
    // `find`, since an entry added here would count as an answer in `IsVideoInitialized`.
    static const VideoWatchedInformation unknown;
    const auto found = _videoWatchedTimeStamps.find(source);
    return found == _videoWatchedTimeStamps.end() ? unknown : found->second;
}

std::int32_t GameSparksVideoForVirtualCurrencyInformation::AvailableVideoCount(V4VCSource source) const {
    return IsVideoAvailable(source);  // the backend only tells whether there is one
}

std::vector<Engine::Instant> GameSparksVideoForVirtualCurrencyInformation::GetVideoWatchedTimeStamps(
    V4VCSource source) const {
    return Of(source).TimeStamps;
}

Engine::Instant GameSparksVideoForVirtualCurrencyInformation::NextVideoAvailableTime(
    V4VCSource source) const {
    const auto& watched = Of(source).TimeStamps;
    // The earliest watch decides: with watches at 10:00 and 10:20 and a recharge time of 1800
    // seconds, the result is 10:30.
    return watched.empty() ? ServerDateTime::Instance().Now() : watched.front() + _videoRechargeTime;
}

Engine::Routine GameSparksVideoForVirtualCurrencyInformation::SimulateWatch(
    std::function<void(bool, const std::string&)> videoFinished, bool success, std::string message) {
    // Taken before the wait, because the object may be gone five seconds later. The callback is a
    // copy held by the coroutine and runs in either case; only the refresh needs the object.
    const Engine::Ref<Engine::Object> self = this;
    co_await Engine::RealSeconds(5);
    videoFinished(success, message);
    if (self) RefreshVideoInformation();
}

}  // namespace Slots
