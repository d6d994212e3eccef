#pragma once

#include <functional>
#include <memory>
#include <string>

namespace Services {
class GSData;
}

namespace Slots {

struct MachineProfile;

// Entering and leaving machines. Each callback may be none, and comes exactly once: with none or false if the
// backend fails.
namespace GSMachineUtils {

void GetMachineProfile(const std::string& machineName,
                       std::function<void(std::shared_ptr<MachineProfile>)> callback);

// The game state then has the machine's bets and its first math model. `takeOver` may take the machine itself
// from the reply before that.
void EnterMachine(const std::string& machineName, std::function<void(bool)> callback,
                  std::function<void(const Services::GSData&)> takeOver = {});
void ExitMachine(std::function<void(bool)> callback);  // the current one

}  // namespace GSMachineUtils
}  // namespace Slots
