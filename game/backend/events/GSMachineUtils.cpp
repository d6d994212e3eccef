/*
 * Fetches machine profiles, and tells the backend when the player enters or leaves a machine. The
 * entry reply flows into the shared game state: first through the caller's own hook, then through
 * TakeOverMachine, which sets the math model, the bets and the selected bet. Its result decides
 * what the callback of EnterMachine gets.
 */
#include "game/backend/events/GSMachineUtils.h"

#include <algorithm>

#include "game/analytics/AnalyticsDispatcher.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/backend/data_retrieval/IMachineInformation.h"
#include "game/backend/events/AskBackend.h"
#include "game/backend/events/LogEventRequests.h"
#include "game/state/GameState.h"
#include "game/state/machines/MachineProfile.h"

namespace Slots::GSMachineUtils {
namespace {

using Services::GSData;

// Returns false if the machine has no bet for this player.
bool TakeOverMachine(const GSData& scriptData) {
    // Writes as it goes and does not roll back: without bets in the reply, false is returned
    // although the math model name is already the new one.
    GameState& game = TheGameState();
    const GSData machine = scriptData.GetGSData("machineInfo");
    if (!machine) return false;
    game.StartingMathModelName = machine.GetString("mathModelName").value_or("");
    const auto bets = machine.GetGSDataList("availableBets");
    if (!bets) return false;

    // Collected in a local vector first, so if reading one tier throws, the game state still has
    // its old bets.
    std::vector<BetTier> tiers;
    for (const auto& bet : *bets) tiers.push_back(FromJson<BetTier>(bet.Members()));
    game.AllBetAmounts = std::move(tiers);
    game.RefreshBetAmounts();
    // Checks the refreshed amounts, not the tiers from the reply. It also protects the clamp
    // below, which needs an upper limit of at least 0.
    if (game.BetAmounts.empty()) return false;
    const int highest = int(game.BetAmounts.size()) - 1;
    // The index is forced into the list: with five amounts the highest is 4, so 9 becomes 4, while
    // -1 or a missing index becomes 0.
    if (MachineState* state = game.CurrentMachineState())
        state->BetIndex = std::clamp(scriptData.GetInt("initialBetIndex").value_or(0), 0, highest);
    return true;
}

}  // namespace

void GetMachineProfile(const std::string& machineName,
                       std::function<void(std::shared_ptr<MachineProfile>)> callback) {
    AskBackend(LogEventRequest_GetMachineConfig().Set_MachineId(machineName), std::move(callback),
               [](const GSData& scriptData) {
                   return RecordOf<MachineProfile>(scriptData.GetGSData("machineConfig"));
               });
}

void EnterMachine(const std::string& machineName, std::function<void(bool)> callback,
                  std::function<void(const GSData&)> takeOver) {
    const auto machine =
        ExternalDataRepository::Instance().LobbyInformation().GetMachineInformation(machineName);
    // Dispatched before the request, so entries that the backend then refuses are counted too. A
    // machine unknown to the lobby is skipped.
    if (machine && machine->Favorite())
        AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateBasicEvent("favoriteMachineEntered"));
    AskBackend(LogEventRequest_EnterMachine().Set_MachineName(machineName), std::move(callback),
               [takeOver = std::move(takeOver)](const GSData& scriptData) {
                   // The hook runs even if TakeOverMachine then returns false, so it must not take
                   // the entry for granted.
                   if (takeOver) takeOver(scriptData);
                   return TakeOverMachine(scriptData);
               },
               {.refusal = "Error "});
}

void ExitMachine(std::function<void(bool)> callback) {
    AskBackend(LogEventRequest_ExitMachine().Set_MachineName(TheGameState().GetCurrentTheme()),
               std::move(callback), Success);
}

}  // namespace Slots::GSMachineUtils
