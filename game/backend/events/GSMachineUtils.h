#pragma once

#include <functional>
#include <memory>
#include <string>

namespace Services {
class GSData;
}

namespace Slots {

struct MachineProfile;

// Entering and leaving machines. Callbacks may be empty, and are called exactly once. If the backend fails,
// they get null or false.
namespace GSMachineUtils {

void GetMachineProfile(const std::string& machineName,
                       std::function<void(std::shared_ptr<MachineProfile>)> callback);

// Afterwards the game state has the machine's bets and its first math model. `takeOver` runs before that, and
// can read the machine itself from the reply.
void EnterMachine(const std::string& machineName, std::function<void(bool)> callback,
                  std::function<void(const Services::GSData&)> takeOver = {});
void ExitMachine(std::function<void(bool)> callback);  // leaves the current machine

}  // namespace GSMachineUtils
}  // namespace Slots
