/*
 * Asks whether a video can be watched for coins, and collects those coins afterwards; both
 * requests name the source of the video, and AskBackend turns their replies into the callback's
 * argument.
 */
#include "game/backend/events/GSV4VCUtils.h"

#include "game/backend/events/AskBackend.h"
#include "game/backend/events/LogEventRequests.h"
#include "game/core/json/RecordType.h"
#include "game/core/text/Parse.h"

namespace Slots::GSV4VCUtils {

RECORD(IsV4VCAvailableResponse, (), (isV4VCAvailable, v4VCTimeStamps));

std::vector<Engine::Instant> IsV4VCAvailableResponse::v4VCTimeStampDates() const {
    std::vector<Engine::Instant> dates;
    // Texts that can't be parsed are skipped, so indexes may differ from those in v4VCTimeStamps:
    // three texts with an unreadable second one give two dates.
    for (const auto& text : v4VCTimeStamps)
        if (const auto date = GameUtils::ParseDateTime(text)) dates.push_back(*date);
    return dates;
}

void isV4VCAvailable(V4VCSource source,
                     std::function<void(std::shared_ptr<IsV4VCAvailableResponse>)> callback) {
    // The source is sent as the enum's number, so renumbering V4VCSource changes what the backend
    // is told, here and in CollectV4VCCoin.
    AskBackend(LogEventRequest_IsV4VCAvailable().Set_V4VCSource(std::int64_t(source)), std::move(callback),
               [](const Services::GSData& scriptData) {
                   return RecordOf<IsV4VCAvailableResponse>(scriptData.GetGSData("result"));
               },
               {.retry = std::make_shared<GSRequestTimeoutRetry>()});
}

void CollectV4VCCoin(V4VCSource source, std::int64_t promised,
                     std::function<void(std::shared_ptr<GSPlayerResponse>)> callback) {
    AskBackend(LogEventRequest_CollectV4VC().Set_V4VCSource(std::int64_t(source)).Set_Value(promised),
               std::move(callback), TakeOverPlayer, {.pays = true});
}

}  // namespace Slots::GSV4VCUtils
