#pragma once

#include <string>

namespace Slots {

namespace SpinModel {
struct SpinResult;
}

namespace SpinLogger {

// For developers: adds the result to the machine's file in the game's own folder. The files hold the spins of
// this run alone.
void LogSpin(const std::string& machineName, const SpinModel::SpinResult& spinResult);

}  // namespace SpinLogger
}  // namespace Slots
