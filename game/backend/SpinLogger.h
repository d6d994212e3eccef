#pragma once

#include <string>

namespace Slots {

namespace SpinModel {
struct SpinResult;
}

namespace SpinLogger {

// For developers: adds the result to a file for this machine in the game's own folder. The files hold only
// the spins of this session.
void LogSpin(const std::string& machineName, const SpinModel::SpinResult& spinResult);

}  // namespace SpinLogger
}  // namespace Slots
