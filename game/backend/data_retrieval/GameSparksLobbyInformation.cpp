/*
 * Asks the backend for the state of the lobby and keeps the machines, the welcome bonus and the
 * last played machine from its reply. The constructor sends the first request. A reply without
 * errors goes through LobbyUpdateResponse, which rebuilds the machine list before the last played
 * machine is looked up in it. Most getters read what is stored, but the two collect times come
 * from the current player.
 */
#include "game/backend/data_retrieval/GameSparksLobbyInformation.h"

#include <algorithm>

#include "engine/object/Log.h"
#include "game/backend/data_retrieval/GameSparksMachineInformation.h"
#include "game/backend/events/AskBackend.h"
#include "game/backend/events/LobbyReply.h"
#include "game/backend/events/LogEventRequests.h"
#include "game/core/json/RecordType.h"
#include "game/core/text/Format.h"
#include "game/core/text/Parse.h"
#include "game/state/GameState.h"
#include "game/state/GlobalData.h"
#include "game/state/ServerDateTime.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/rewards/RealWorldRewards.h"

namespace Slots {

using Services::GSData;

struct FtueConfiguration {
    std::string Machine;  // the first machine of a new player
};
RECORD(FtueConfiguration, (), (Machine));

namespace {

// Without a readable record the earlier values stay. The wallet may be missing too, which doesn't
// stop the bonus from being stored.
void TakeRealWorldRewards(const GSData& data) {
    const auto rewards = RecordOf<RealWorldRewardsLobbyDetailsEnvelope>(data);
    if (!rewards) return;
    TheGameState().RealWorldRewardsEnabled = rewards->isEnabled;
    RealWorldRewardUtils::CurrentProgress = rewards->progress;
    if (auto& wallet = TheGameState().w) wallet->SetRuror(rewards->qBucks);
    RealWorldRewardUtils::RUrorForAcceptingTerms = rewards->ftueBonus;
}

}  // namespace

GameSparksLobbyInformation::GameSparksLobbyInformation() {
    // Named with its class because a virtual call in a constructor doesn't reach a derived class's
    // override anyway.
    GameSparksLobbyInformation::UpdateLobbyInformation();
}
GameSparksLobbyInformation::~GameSparksLobbyInformation() = default;

void GameSparksLobbyInformation::UpdateLobbyInformation(std::function<void()> argFinishedAction) {
    _updating = true;
    GSUtils::SendGSRequest(
        LogEventRequest_EnterLobby(), Engine::Tied(this, [this, finished = std::move(argFinishedAction)](
                                                             const Services::LogEventResponse* response) {
            // A reply with errors is logged, one without is taken over, and no reply at all
            // changes nothing. The caller is told in each of these cases, without a sign of which
            // it was.
            if (response && response->HasErrors())
                Engine::LogError(
                    "GameSparks 'EnterLobby' request error! Look at 'GameSparksLobbyInformation'! The Error "
                    "is:\n" +
                    response->Errors().Json());
            else if (response)
                Try("the lobby's machines", [&] { LobbyUpdateResponse(response->ScriptData()); });
            _updating = false;
            if (finished) finished();
        }));
}

void GameSparksLobbyInformation::LobbyUpdateResponse(const GSData& scriptData) {
    _dailyChallengeHasPip = scriptData.GetBoolean("displayDailyChallengesPip").value_or(false);
    TakeOverLobbyReply(scriptData);
    // Read only after TakeOverLobbyReply has had the reply. Without a welcome bonus in the reply,
    // the earlier data stay.
    if (scriptData.GetGSData("welcomeBonus")) _weekOfWinsData = TheGameState().WelcomeBonusData;
    TakeMachines(scriptData);
    // Needs the list that TakeMachines has just built; if the reply had none, it searches the
    // earlier list.
    FindLastPlayedMachine();
    Try("the lobby's real-world rewards", [&] { TakeRealWorldRewards(scriptData.GetGSData("rwrCurrent")); });
}

void GameSparksLobbyInformation::TakeMachines(const GSData& scriptData) {
    const auto statuses = scriptData.GetGSDataList("machineStatuses");
    // Returns before the clearing, so a reply without statuses keeps the earlier machines.
    if (!statuses) return Engine::LogError("The lobby entry GameSparks response lists no machines!");
    _nextMachineChange = GameUtils::ParseDateTime(scriptData.GetString("nextMachineChange").value_or(""), {});
    const GSData machineInfo = scriptData.GetGSData("machineInfo");
    _machineProfiles.clear();
    for (const auto& status : *statuses) {
        const auto machine = std::make_shared<GameSparksMachineInformation>(status);
        const std::string id = machine->MachineId();
        // The search covers the list being filled, so an id that comes twice keeps its first
        // entry: A, B, A gives A and B.
        if (id.empty() || GetMachineInformation(id)) continue;
        Try("a machine's jackpots", [&] {
            // A machine without an entry here is still listed, but no ticker is set for it.
            if (const auto ticker = machineInfo.GetGSData(id))
                machine->SetJackpotTickerLobbyInformation(
                    std::make_shared<GameSparksPersonalProgressionJackpotTierInformation>(ticker));
        });
        _machineProfiles.emplace_back(id, machine);
    }
}

// Picks the unlocked machine that was entered last, but before now: of 10:00 and 12:00, at 11:00
// it takes 10:00. On equal times the earlier one in the list wins. If none qualifies, the
// configured first machine is taken, or an empty id without a configuration.
void GameSparksLobbyInformation::FindLastPlayedMachine() {
    const IMachineInformation* last = nullptr;
    const Engine::Instant now = ServerDateTime::Instance().Now();
    for (const auto& [id, machine] : _machineProfiles)
        if (machine->Unlocked() && machine->LastEntered() < now &&
            (!last || machine->LastEntered() > last->LastEntered()))
            last = machine.get();
    if (last) {
        _lastPlayedMachineId = last->MachineId();
        return;
    }
    const auto configuration =
        GlobalData::Instance()->GetData<FtueConfiguration>(GlobalData::s_FTUEConfiguration);
    _lastPlayedMachineId = configuration ? configuration->Machine : "";
}

// A known machine is replaced in place, so its position stays; a new one goes to the end. The last
// played machine isn't looked up again.
void GameSparksLobbyInformation::UpdateMachineProfile(
    const std::string& argMachineName, std::shared_ptr<GameSparksMachineInformation> argMachineInfo) {
    const auto known = std::ranges::find(_machineProfiles, argMachineName, &Machine::first);
    if (known == _machineProfiles.end())
        _machineProfiles.emplace_back(argMachineName, std::move(argMachineInfo));
    else
        known->second = std::move(argMachineInfo);
}

std::vector<std::shared_ptr<IMachineInformation>> GameSparksLobbyInformation::AllMachines() const {
    std::vector<std::shared_ptr<IMachineInformation>> machines;
    // The vector is a copy, but the machines in it are shared with this object.
    for (const auto& [id, machine] : _machineProfiles) machines.push_back(machine);
    return machines;
}

std::shared_ptr<IMachineInformation> GameSparksLobbyInformation::GetMachineInformation(
    std::string_view machineId) const {
    const auto machine = std::ranges::find(_machineProfiles, machineId, &Machine::first);
    return machine == _machineProfiles.end() ? nullptr : machine->second;
}

Engine::Instant GameSparksLobbyInformation::LobbyCollectTime() const {
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    const std::string text = player ? player->lobbyCollectTime : "";
    // A text that can't be parsed is logged and gives a default Instant, so callers must expect
    // one.
    if (const auto time = GameUtils::ParseDateTime(text)) return *time;
    Engine::LogError(
        Format("Couldn't parse the lobby bonus collection date time! The given string was {0}.", text));
    return {};
}

Engine::Instant GameSparksLobbyInformation::NextLobbyBonusCollectTime() const {
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    return player ? player->GetNextHourlyBonusCollectionTime() : Engine::Instant();
}

}  // namespace Slots
