/*
 * Turns a reply of the backend into a new `SlotsGSPlayerState` and makes it the current one. A
 * full update reads the new state, carries over from `CurPlayerState` what the reply lacks, and
 * only then replaces it and calls `WasUpdated`. The order matters, since `CurPlayerState` must
 * still be the old state while the new one is read. The two jackpot updates work on the current
 * state instead, and one of them also sends messages to listeners.
 */
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/backend/data_retrieval/IMachineInformation.h"
#include "game/core/json/Record.h"
#include "game/core/logging/Logger.h"
#include "game/state/GameState.h"
#include "game/state/ScriptMessages.h"
#include "game/state/machines/PersonalProgJackpotTier.h"
#include "game/state/machines/ProgressiveRecords.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/social/GiftingRecords.h"
#include "game/state/social/LeagueRecords.h"
#include "services/backend/client/GSData.h"

// Reads the player's state from replies of the backend.
namespace Slots {

namespace {

using Services::GSData;

const Logger playerStateLogger("SlotsGSPlayerState");

// The data of a player don't include the jackpots that all players share, so these are copied from the
// previous state.
void KeepGlobalJackpots(const SlotsGSMachineState& previous, SlotsGSMachineState& machine) {
    const auto information =
        ExternalDataRepository::Instance().LobbyInformation().GetMachineInformation(machine.machineName);
    const auto ticker = information ? information->JackpotTickerLobbyInformation() : nullptr;
    if (!ticker) return;
    for (const auto& tier : ticker->JackpotTiers()) {
        // `ResetOf` gives a pointer to the member for this tier, or null if there is none. A
        // "Minor" tier that has one and is "global" copies that member and then `Minor_coin`; with
        // another scope, the values of the reply stay.
        const auto reset = SlotsGSMachineState::ResetOf(tier.name);
        if (tier.scope != "global" || !reset) continue;
        machine.*reset = previous.*reset;
        if (tier.name == "Minor") machine.Minor_coin = previous.Minor_coin;
        if (tier.name == "Major") machine.Major_coin = previous.Major_coin;
    }
}

void ReadMachines(const GSData& machines, SlotsGSPlayerState& state) {
    for (const auto& name : machines.Keys()) {
        const auto machine =
            std::make_shared<SlotsGSMachineState>(FromJson<SlotsGSMachineState>(machines.Members().at(name)));
        // The name is the key in the JSON. It must be set before `KeepGlobalJackpots`, which looks
        // up the machine's information by it.
        machine->machineName = name;
        if (const auto& current = SlotsGSPlayerState::CurPlayerState)
            if (const auto previous = current->GetMachineState(name)) KeepGlobalJackpots(*previous, *machine);
        state.Machines[name] = machine;
        state.DebugMchinesList.push_back(machine);
    }
    // A machine that the player has not opened yet is known by these jackpots alone.
    if (const auto& current = SlotsGSPlayerState::CurPlayerState)
        for (const auto& [name, previous] : current->Machines)
            if (previous->unlocked.empty() && !previous->HasBeenPlayed() && !state.Machines.contains(name))
                state.Machines[name] = std::make_shared<SlotsGSMachineState>(*previous);
}

}  // namespace

std::shared_ptr<SlotsGSPlayerState> SlotsGSPlayerState::UpdatePlayerStateFromGameSparksResponse(
    const GSData& responseScriptData) {
    // A null reply is logged below, but a null "player" part makes `CreateFromPlayerResponse`
    // return null without a log entry.
    if (responseScriptData)
        return UpdatePlayerStateFromGameSparksResponseInner(responseScriptData.GetGSData("player"));
    playerStateLogger.Error(
        "Calling UpdatePlayerStateFromGameSparksResponse with bad responseScriptData = null");
    return nullptr;
}

// An exception during reading is logged and then treated like unusable data: the caller gets null.
// A state that was read only in part is dropped and doesn't become the current one.
std::shared_ptr<SlotsGSPlayerState> SlotsGSPlayerState::UpdatePlayerStateFromGameSparksResponseInner(
    const GSData& player) {
    std::shared_ptr<SlotsGSPlayerState> state;
    try {
        state = CreateFromPlayerResponse(player);
    } catch (const std::exception& error) {
        playerStateLogger.Error(std::string("UpdatePlayerStateFromGameSparksResponseInner: ") + error.what());
    }
    if (!state) return nullptr;
    // Set before `WasUpdated`, so that code which reacts to the update finds the new state.
    CurPlayerState = state;
    WasUpdated();
    return state;
}

std::shared_ptr<SlotsGSPlayerState> SlotsGSPlayerState::CreateFromPlayerResponse(const GSData& player) {
    if (!player) return nullptr;
    const GSData scriptData = player.GetGSData("scriptData");
    const auto state =
        std::make_shared<SlotsGSPlayerState>(FromJson<SlotsGSPlayerState>(scriptData.Members()));

    // Keeps nothing from the state of another player.
    state->userId = player.GetString("userId").value_or("");
    // Must come before `ReadMachines`, which copies jackpots and unopened machines from
    // `CurPlayerState`. It stays in effect if a later step fails, so there may be no current state
    // after a failed reply for another player.
    if (CurPlayerState && CurPlayerState->userId != state->userId) CurPlayerState = nullptr;

    ReadMachines(scriptData.GetGSData("machineStates"), *state);
    if (const auto league = scriptData.GetGSData("League"))
        state->LeagueData =
            std::make_shared<Slots::LeagueData>(FromJson<Slots::LeagueData>(league.Members()));
    state->PerksUnlocked = scriptData.GetStringList("activePerks").value_or(std::vector<std::string>());

    state->displayName = player.GetString("displayName").value_or("");
    // These four are required: the first that can't be read ends the chain and gives up the whole
    // state. For the league points, keys and purchases below, the outcome of the parsing is
    // ignored.
    if (!ParseLong(player, "currency1", state->Coins) || !ParseLong(player, "currency2", state->Xp) ||
        !ParseInt(player, "currency3", state->Level) || !ParseLong(player, "currency4", state->VavurCoins))
        return nullptr;

    const GSData currencies = player.GetGSData("currencies");
    ParseLong(currencies, "league_points", state->LeaguePoints);
    ParseLong(currencies, "keys", state->Keys);
    // This amount goes straight to the game state and not into `state`, and only if it could be
    // read and `w` is set.
    if (std::int64_t ruror = 0; ParseLong(currencies, "qbucks", ruror) && TheGameState().w)
        TheGameState().w->SetRuror(ruror);

    ParseInt(player.GetGSData("virtualGoods"), "Vavur", state->VavurPurchases);
    // Without these values the reply counts as "not available", with a multiplier of 0.
    state->v4vcAvailable = player.GetBoolean("v4vcAvailable").value_or(false);
    state->v4vcMultiplier = player.GetFloat("v4vcMultiplier").value_or(0);
    return state;
}

void SlotsGSPlayerState::UpdatePlayerProgressiveJackpotValues(const ProgressiveInfo* progressiveInfo,
                                                              std::string_view machineName) {
    const auto machine = CurPlayerState ? CurPlayerState->GetMachineState(machineName) : nullptr;
    if (!progressiveInfo || !machine) return;
    // An empty string means no news, so the old value stays: with "500" stored, "" keeps "500" and
    // "700" replaces it.
    const auto take = [](std::string& value, const std::string& news) {
        if (!news.empty()) value = news;
    };
    take(machine->Major_coin, progressiveInfo->Major_coin);
    take(machine->Minor_coin, progressiveInfo->Minor_coin);
    take(machine->Grand, progressiveInfo->Grand);
}

void SlotsGSPlayerState::UpdateGlobalProgressiveJackpotData(const GSData& responseScriptData) {
    const auto entries = responseScriptData.GetGSDataList("machineStates");
    if (!entries || !CurPlayerState) return;
    for (const auto& entry : *entries) {
        const auto reset = FromJson<SlotsPlayerGlobalProgressiveState>(entry.Members());
        CurPlayerState->MachineNamed(reset.machineName);  // it may be one that the player has not opened yet
        // Sends one message per tier, so two machines with three tiers each give six messages.
        for (const auto& [tierName, time] : reset.progressives)
            ScriptMessage_ProgressiveJackpot(reset.machineName, tierName, time).NotifyListeners();
    }
}

}  // namespace Slots
