/*
 * Exchanges the player's state with the backend: account details, jackpots, keys, inventory, name
 * and finished introductions. Some functions only pass on what the reply holds, such as
 * GetPlayerState and GetPlayerInventory. Others first write it into shared objects, so that the
 * callback already finds them changed; UnlockMachine touches the most, from the lobby's machine to
 * the inventory. The current player state can be null, and is checked where it is used directly.
 */
#include "game/backend/events/GSPlayerStateUtils.h"

#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/GameSparksMachineInformation.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/backend/events/AskBackend.h"
#include "game/backend/events/LogEventRequests.h"
#include "game/backend/events/RewardItems.h"
#include "game/core/content/BundleManager.h"
#include "game/core/logging/Logger.h"
#include "game/state/ServerDateTime.h"
#include "game/state/player/InventoryRecords.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/rewards/RealWorldRewards.h"

namespace Slots::GSPlayerStateUtils {
namespace {

using Services::GSData;

const Logger stateUtilsLogger("GSPlayerStateUtils");

}  // namespace

// Hands over the base data of the whole response and does not apply it. A caller who wants it to
// become the player's state has to do that in a separate step.
void GetPlayerState(std::function<void(const GSData&)> callback) {
    AskBackend(Services::AccountDetailsRequest(), std::move(callback),
               [](const Services::AccountDetailsResponse& response) { return response.BaseData(); });
}

void UpdatePlayerState(const GSData& data) {
    SlotsGSPlayerState::UpdatePlayerStateFromGameSparksResponseInner(data);
}

// The callback has no argument, so it cannot tell whether the jackpots were really updated.
void UpdatePlayerGlobalProgressiveState(std::function<void()> callback) {
    AskBackend(LogEventRequest_GetGlobalMachineStates(), std::move(callback),
               SlotsGSPlayerState::UpdateGlobalProgressiveJackpotData);
}

void UnlockMachine(const std::string& machineName, std::function<void(bool)> callback) {
    AskBackend(
        LogEventRequest_UnlockMachine().Set_MachineName(machineName), std::move(callback),
        [machineName](const GSData& scriptData) {
            // The cast gives null if the lobby does not know the machine or holds another kind of
            // machine information. Only the unlocking of the local object is then skipped; the
            // keys and items are still taken over.
            const auto machine = std::dynamic_pointer_cast<GameSparksMachineInformation>(
                ExternalDataRepository::Instance().LobbyInformation().GetMachineInformation(machineName));
            if (machine) machine->Unlock(ServerDateTime::Instance().Now());
            // The tile for the locked state has its own cache entry: for a machine "abc" it is
            // "abc-lockedlobbytile".
            BundleManager::Instance()->RemoveFromDeviceCache(machineName + "-lockedlobbytile");
            // A reply without a count keeps the old number of keys. Falling back to 0 here would
            // take away keys that the player still has.
            const auto keys = scriptData.GetInt("currentKeys");
            if (keys && SlotsGSPlayerState::CurPlayerState) SlotsGSPlayerState::CurPlayerState->Keys = *keys;
            AddItemsToInventory(scriptData, "unlockItems");
            return true;
        },
        {.pays = true});
}

void GetPlayerInventory(const std::string& playerId, bool markAsSeen, const std::string& typeFilter,
                        std::function<void(std::shared_ptr<PlayerInventoryItemResponse>)> callback) {
    // The flag travels as the text "True" or "False", with a capital letter, and not as a JSON
    // boolean.
    AskBackend(LogEventRequest_GetPlayerInventory()
                   .Set_PlayerId(playerId)
                   .Set_MarkAsSeen(markAsSeen ? "True" : "False")
                   .Set_TypeFilter(typeFilter),
               std::move(callback), [](const GSData& scriptData) {
                   return RecordOf<PlayerInventoryItemResponse>(scriptData.GetGSData("result"));
               });
}

void SetPlayerDisplayName(const std::string& displayName, std::function<void(const std::string&)> callback) {
    // The callback gets the name that was asked for, since the reply itself is not read. A name
    // altered by the backend would not show up here.
    AskBackend(LogEventRequest_SetPlayerDisplayName().Set_DisplayName(displayName), std::move(callback),
               [displayName](const GSData&) { return displayName; });
}

void FinishedOnboarding(std::function<void(bool)> callback) {
    AskBackend(LogEventRequest_SetOnboardingComplete(), std::move(callback), Success);
}

void SetRWRFTUEComplete(std::function<void()> callback) {
    // A reference to the shared pointer, used only while the request is built; the reader does not
    // capture it. Without a player the id is sent empty.
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    AskBackend(LogEventRequest_SetRWRFTUEComplete().Set_PlayerId(player ? player->userId : ""),
               std::move(callback), [](const GSData& scriptData) {
                   stateUtilsLogger.Info("SetRWRFTUEComplete response ScriptData = " + scriptData.Json());
                   // The progress is passed on as JSON text, and only the "result" member of it,
                   // while the log line above has the whole script data.
                   RealWorldRewardUtils::UpdateProgressFromFTUECompleteResponseJSON(
                       scriptData.GetGSData("result").Json());
               });
}

}  // namespace Slots::GSPlayerStateUtils
