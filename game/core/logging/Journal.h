#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <typeindex>

namespace Engine {
class Object;
}

namespace Slots {

class ILog {
public:
    virtual ~ILog() = default;
    // The context may be null.
    virtual void LogError(std::string_view message, const Engine::Object* context) = 0;
};

// Writes errors to the engine's console, with the scene object that they are about.
class LogVexel : public ILog {
public:
    void LogError(std::string_view message, const Engine::Object* context) override;
};

// The settings of an older way to log. Start-up code still sets them, but no message uses them any more.
namespace Journal {

enum PriorityFlags : int { NONE = 0, DEBUG = 1, INFO = 2, WARNING = 4, ERROR = 8, ALL = -1 };

using LogConfigDelegate = std::function<void()>;
using LogCalledDelegate = std::function<void(const std::string& message)>;

struct Settings {
    std::shared_ptr<ILog> LogInstance;
    bool WriteToConsole = true;
    bool WriteToFile = false;
    bool ShowTimeStamp = true;
    bool ShowPriorityNames = true;
    bool ShowObjectName = true;
    bool ShowObjectAsString = false;
    std::string LogFile = "./Log.txt";
    std::string TimeStampFormat = "{0:HH:mm:ss tt}";
    bool initialized = false;
    LogConfigDelegate configDelegate;
    LogCalledDelegate LogErrorCallBack, LogWarningCallBack;
    int prioritiesToLog = ALL;
    std::map<std::type_index, PriorityFlags> typesToLogMap;
    std::map<int, PriorityFlags> groupIDsToLogMap;
    bool logAllTypes = true;
    bool logAllGroups = true;
    int suppressLogging = 0;
};
Settings& TheSettings();

void Initialize(std::shared_ptr<ILog> logInstance, LogConfigDelegate initDelegate);
void SetTypeToLog(std::optional<std::type_index> logtype, PriorityFlags priority);
void SetGroupToLog(int groupid, PriorityFlags priority);
void SetPrioritiesToLog(int priorities);
void DestroyLogFile();

}  // namespace Journal
}  // namespace Slots
