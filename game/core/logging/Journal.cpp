/*
 * Writes errors to the engine's log along with the path of the scene object concerned, and holds
 * the journal's settings. The setters all change the one object behind `TheSettings`, without any
 * locking. Choosing a type or group also switches off logging for all types or all groups.
 */
#include "game/core/logging/Journal.h"

#include <filesystem>

#include "engine/object/Log.h"
#include "engine/scene/Component.h"
#include "game/core/Errors.h"

namespace Slots {

void LogVexel::LogError(std::string_view message, const Engine::Object* context) {
    // A component is replaced by its host, whose path can be shown. A null context passes both
    // casts as null, and the message then goes out without a path.
    if (const auto* component = dynamic_cast<const Engine::Component*>(context)) context = &component->Host();
    const auto* object = dynamic_cast<const Engine::SceneObject*>(context);
    Engine::LogError(std::string(message) + (object ? " (" + object->Path() + ")" : ""));
}

namespace Journal {

Settings& TheSettings() {
    static Settings settings;
    return settings;
}

void Initialize(std::shared_ptr<ILog> logInstance, LogConfigDelegate initDelegate) {
    TheSettings().configDelegate = std::move(initDelegate);
    TheSettings().LogInstance = std::move(logInstance);
}

void SetTypeToLog(std::optional<std::type_index> logtype, PriorityFlags priority) {
    constexpr auto kNoType =
        "Attempting to do per type logging on a type that does not exist. Verify the namespace and type "
        "name!";
    // Without a type, the error is reported if a log is set, and the exception leaves the settings
    // unchanged.
    if (!logtype) {
        if (TheSettings().LogInstance) TheSettings().LogInstance->LogError(kNoType, nullptr);
        throw InvalidCastError(kNoType);
    }
    TheSettings().logAllTypes = false;
    // A later call for the same type replaces its priority instead of adding to it.
    TheSettings().typesToLogMap.insert_or_assign(*logtype, priority);
}

void SetGroupToLog(int groupid, PriorityFlags priority) {
    TheSettings().logAllGroups = false;
    TheSettings().groupIDsToLogMap[groupid] = priority;
}

// A sum of `PriorityFlags` bits: WARNING and ERROR together are 4 + 8 = 12.
void SetPrioritiesToLog(int priorities) { TheSettings().prioritiesToLog = priorities; }

// A file that doesn't exist is no error, but other failures to remove it throw.
void DestroyLogFile() { std::filesystem::remove(TheSettings().LogFile); }

}  // namespace Journal
}  // namespace Slots
