#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Clock.h"
#include "game/backend/data_retrieval/ILobbyTileInformation.h"

namespace Slots {

struct WelcomeBonusData;

// The machines of the lobby, and other data that the backend sends when a player enters it.
class ILobbyInformation : public ILobbyTileInformation {
public:
    virtual bool DailyChallengeHasPip() const = 0;  // the player has not seen the day's challenges yet
    virtual void DailyChallengesSeen() = 0;
    virtual Engine::Instant LobbyCollectTime() const = 0;
    virtual Engine::Instant NextLobbyBonusCollectTime() const = 0;
    virtual bool Updating() const = 0;
    virtual std::shared_ptr<Slots::WelcomeBonusData> WeekOfWinsData() const = 0;
    virtual std::string LastPlayedMachineId() const = 0;  // empty if there is none
    // When a machine opens or closes by itself; long ago if none does.
    virtual Engine::Instant NextMachineChange() const = 0;

    // Replaces the objects of all machines. Calls back even if the backend doesn't answer.
    virtual void UpdateLobbyInformation(std::function<void()> argFinishedAction = {}) = 0;
};

}  // namespace Slots
