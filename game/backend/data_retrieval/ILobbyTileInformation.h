/*
 * Lets callers count and list the lobby's machines, or look one up by its id, without depending on
 * where the data come from.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

namespace Slots {

class IMachineInformation;

// The machines of the lobby.
class ILobbyTileInformation {
public:
    virtual ~ILobbyTileInformation() = default;

    virtual std::int32_t AllMachineCount() const = 0;
    virtual std::vector<std::shared_ptr<IMachineInformation>> AllMachines() const = 0;
    virtual std::shared_ptr<IMachineInformation> GetMachineInformation(std::string_view machineId) const = 0;
};

}  // namespace Slots
