/*
 * Stores parts of the lobby reply so that they can be read at any time without waiting. Until the
 * first reply is handled, the last played id is empty and the machine list has only what
 * UpdateMachineProfile put in. A new reply with machines replaces the list, so a machine obtained
 * earlier may no longer be the one listed under its id.
 */
#pragma once

#include "engine/object/Object.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"

namespace Services {
class GSData;
}

namespace Slots {

class GameSparksMachineInformation;

class GameSparksLobbyInformation : public ILobbyInformation, public Engine::Object {
public:
    GameSparksLobbyInformation();  // sends the first request
    ~GameSparksLobbyInformation() override;

    std::int32_t AllMachineCount() const override { return std::int32_t(_machineProfiles.size()); }
    std::vector<std::shared_ptr<IMachineInformation>> AllMachines() const override;
    bool DailyChallengeHasPip() const override { return _dailyChallengeHasPip; }
    // Clears the flag only here; the next reply sets it from the backend's value.
    void DailyChallengesSeen() override { _dailyChallengeHasPip = false; }
    Engine::Instant LobbyCollectTime() const override;
    Engine::Instant NextLobbyBonusCollectTime() const override;
    bool Updating() const override { return _updating; }
    std::shared_ptr<WelcomeBonusData> WeekOfWinsData() const override { return _weekOfWinsData; }
    std::string LastPlayedMachineId() const override { return _lastPlayedMachineId; }
    Engine::Instant NextMachineChange() const override { return _nextMachineChange; }
    // Null if no machine is listed under this id.
    std::shared_ptr<IMachineInformation> GetMachineInformation(std::string_view machineId) const override;

    void UpdateLobbyInformation(std::function<void()> argFinishedAction = {}) override;
    // Puts in a single machine without a lobby request, replacing one of the same name.
    void UpdateMachineProfile(const std::string& argMachineName,
                              std::shared_ptr<GameSparksMachineInformation> argMachineInfo);

private:
    void LobbyUpdateResponse(const Services::GSData& scriptData);
    void TakeMachines(const Services::GSData& scriptData);
    void FindLastPlayedMachine();

    bool _dailyChallengeHasPip = false, _updating = false;
    using Machine = std::pair<std::string, std::shared_ptr<GameSparksMachineInformation>>;
    std::vector<Machine> _machineProfiles;  // by id, in the backend's order
    // Stays null until a reply has a welcome bonus.
    std::shared_ptr<Slots::WelcomeBonusData> _weekOfWinsData;
    std::string _lastPlayedMachineId;
    Engine::Instant _nextMachineChange;
};

}  // namespace Slots
