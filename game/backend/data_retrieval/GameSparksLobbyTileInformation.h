#pragma once

#include "game/backend/data_retrieval/ILobbyTileInformation.h"

namespace Slots {

// Sends the request for the lobby only to update the game state. It keeps no machines, and throws if it is
// asked for them.
class GameSparksLobbyTileInformation : public ILobbyTileInformation {
public:
    GameSparksLobbyTileInformation();  // sends the request

    std::int32_t AllMachineCount() const override { KeepsNoMachines(); }
    std::vector<std::shared_ptr<IMachineInformation>> AllMachines() const override { KeepsNoMachines(); }
    std::shared_ptr<IMachineInformation> GetMachineInformation(std::string_view) const override {
        KeepsNoMachines();
    }

private:
    [[noreturn]] static void KeepsNoMachines();
};

}  // namespace Slots
