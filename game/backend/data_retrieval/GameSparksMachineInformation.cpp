/*
 * Turns entries of the lobby's reply into objects that a lobby tile can read, one kind for a
 * machine's status and one for its jackpot ticker. The constructors do all the reading, and a
 * missing value leaves a default instead of failing. After that only the favorite mark is changed
 * here: it flips at once, the backend is told, and the old mark returns if the request fails.
 */
#include "game/backend/data_retrieval/GameSparksMachineInformation.h"

#include "engine/object/Log.h"
#include "game/backend/GSUtils.h"
#include "game/backend/events/LogEventRequests.h"
#include "game/core/json/Record.h"
#include "game/core/text/Format.h"
#include "game/core/text/Parse.h"
#include "game/state/ServerDateTime.h"

namespace Slots {

using Engine::Instant;
using Services::GSData;

GameSparksPersonalProgressionJackpotTierInformation::GameSparksPersonalProgressionJackpotTierInformation(
    const GSData& machineInfo) {
    // value_or returns a vector by value, which the loop keeps alive. A reply without the list
    // leaves no tiers.
    for (const auto& tier : machineInfo.GetGSDataList("jackpotTiers").value_or(std::vector<GSData>()))
        _jackpotTiers.push_back(FromJson<PersonalProgJackpotTier>(tier.Members()));
    // The three numbers have no initial values in the class, so the fallback of 0 is what defines
    // them when the banner lacks them.
    const GSData banner = machineInfo.GetGSData("jackpotBannerData");
    _tickerMinimum = banner.GetLong("min").value_or(0);
    _tickerMaximum = banner.GetLong("max").value_or(0);
    _tickerIncrementingRate = banner.GetLong("rateInc").value_or(0);
    _tickerAccRate = banner.GetString("accRate").value_or("");
}

GameSparksMachineInformation::GameSparksMachineInformation(const GSData& status)
    : _machineId(status.GetString("machineId").value_or("")) {
    // Without an id nothing more is read, so the machine stays locked, is no favorite and keeps
    // the defaults from the class.
    if (_machineId.empty()) {
        Engine::LogError(
            "There was machine information passed in without a Machine ID! We can not create machine "
            "information without a machine ID!");
        return;
    }

    // Copies a value that is present, and otherwise logs the complaint with the machine's id in
    // place of {0}. The member then keeps its default: without "priority", for example, _priority
    // stays 0 and the other values are still read.
    const auto take = [this](auto& member, const auto& value, std::string_view complaint) {
        if (value)
            member = *value;
        else
            Engine::LogError(Format(complaint, _machineId));
    };
    take(
        _unlocked, status.GetBoolean("isUnlocked"),
        "There was no data on if the {0} machine was unlocked! We need this information to display the lobby "
        "correctly!");
    take(_earlyAccess, status.GetBoolean("earlyAccess"),
         "There was no data on if the {0} machine is in early access! This could cause undesirable results "
         "when presenting the lobby!");
    take(_goldEarlyAccess, status.GetBoolean("goldEarlyAccess"),
         "There was no data on if the {0} machine is in gold early access! This could cause undesirable "
         "results when presenting the lobby!");
    take(
        _tempUnlock, status.GetBoolean("tempUnlock"),
        "There was no data on if the {0} machine is temporary unlocked! This could cause undesirable results "
        "when presenting the lobby!");
    take(_priority, status.GetInt("priority"),
         "There was no data on the sorting priority of the {0} machine. This could cause undesirable results "
         "when presenting the lobby!");
    take(_machinePopulation, status.GetInt("machinePopulation"),
         "There was no data sent about the population of the {0} machine! We can not display the machine "
         "population on this tile correctly without this information.");

    // Unlike the values above, these ids may be missing without a log entry, and are then empty.
    _bannerId = status.GetString("bannerType").value_or("");
    _stickerId = status.GetString("stickerType").value_or("");
    _tickerId = status.GetString("tickerType").value_or("");

    const std::string favoriteDate = status.GetString("favoriteDate").value_or("");
    // The backend sends no separate flag: any text in the date makes the machine a favorite, even
    // if that text cannot be parsed.
    _isFavorite = !favoriteDate.empty();
    _favoriteTime = GameUtils::ParseDateTime(favoriteDate, Instant::max());
    _unlockedTime = GameUtils::ParseDateTime(status.GetString("keyUnlocked").value_or(""), {});
    _lastEntered = GameUtils::ParseDateTime(status.GetString("lastEntered").value_or(""), Instant::max());
}

// The mark changes before the request is sent, so readers see the new state without waiting for
// the backend. Removing the mark leaves _favoriteTime as it was.
void GameSparksMachineInformation::ToggleFavorite(std::function<void()> argOnFavoriteToggled) {
    const bool wasFavorite = _isFavorite;
    const Instant previousTime = _favoriteTime;
    _isFavorite = !wasFavorite;
    if (_isFavorite) _favoriteTime = ServerDateTime::Instance().Now();

    // Both old values are captured together, because adding a favorite also overwrites its time.
    auto undo = Engine::Tied(this, [this, wasFavorite, previousTime] {
        _isFavorite = wasFavorite;
        _favoriteTime = previousTime;
    });
    // The response callback has its own copy of the id, so its log entries need no access to the
    // machine. It reaches the object only through undo.
    GSUtils::SendGSRequest(
        LogEventRequest_ToggleFavoriteMachine().Set_MachineName(_machineId),
        [machineId = _machineId, undo,
         toggled = std::move(argOnFavoriteToggled)](const Services::LogEventResponse* response) mutable {
            if (!response)
                Engine::LogError(
                    Format("Received a null response when trying to toggle the favorite of the {0} machine!",
                           machineId));
            else if (response->HasErrors())
                Engine::LogError(
                    Format("There was an error in our favorite toggle response from GameSparks for the {0} "
                           "machine!\nResponse: {1}",
                           machineId, response->Errors().Json()));
            if (!response || response->HasErrors()) undo();
            // The caller is told on success and on failure alike, and after the undo, so
            // Favorite() already gives the final state of this request.
            if (toggled) toggled();
        },
        std::make_shared<GSRequestErrorRetry>());
}

}  // namespace Slots
