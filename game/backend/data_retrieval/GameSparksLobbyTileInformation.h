#pragma once

#include "game/backend/data_retrieval/ILobbyTileInformation.h"

namespace Slots {

// Enters the lobby for what that tells the game state alone. It keeps no machines: asking for them throws.
class GameSparksLobbyTileInformation : public ILobbyTileInformation {
public:
    GameSparksLobbyTileInformation();  // asks the backend at once

    std::int32_t AllMachineCount() const override { KeepsNoMachines(); }
    std::vector<std::shared_ptr<IMachineInformation>> AllMachines() const override { KeepsNoMachines(); }
    std::shared_ptr<IMachineInformation> GetMachineInformation(std::string_view) const override {
        KeepsNoMachines();
    }

private:
    [[noreturn]] static void KeepsNoMachines();
};

}  // namespace Slots
