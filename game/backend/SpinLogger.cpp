/*
 * Appends each logged spin as JSON to a file named after the machine, and only logs a failure, so
 * that writing the file can't disturb the spin.
 */
#include "game/backend/SpinLogger.h"

#include "engine/object/Log.h"
#include "engine/object/OfThisRun.h"
#include "engine/storage/Files.h"
#include "game/core/json/Record.h"
#include "game/spin_service/model/SpinResult.h"

namespace Slots {

void SpinLogger::LogSpin(const std::string& machineName, const SpinModel::SpinResult& spinResult) try {
    static auto& hasBegun = Engine::OfThisRun<bool>();
    const Engine::Folder folder = Engine::Files::Persistent().Below("LoggedSpins");
    // `exchange` returns the old flag, so only the first call of a run clears the folder.
    if (!std::exchange(hasBegun, true)) folder.DeleteAll();
    folder.Append("spin_" + machineName + ".txt", ToJson(spinResult));
} catch (...) {
    Engine::LogCurrentException("logging a spin of " + machineName);
}

}  // namespace Slots
