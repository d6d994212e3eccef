#include "services/crash_reports/Crashlytics.h"

#include <boost/json.hpp>

#include <deque>
#include <map>

#include "engine/app/Application.h"
#include "engine/object/Clock.h"
#include "engine/object/Log.h"
#include "services/storage/ServiceRecord.h"

namespace Services::Crashlytics {
namespace {

namespace json = boost::json;

constexpr ServiceRecord kReports("crash_reports/reports.jsonl");
// The keys of this run; deleted if it ends without a crash.
constexpr ServiceRecord kRunning("crash_reports/running.jsonl");
constexpr std::size_t kMostLines = 64;

// A run of the game, from the first call of this library.
class Run : public Engine::Object {
public:
    void SetKey(const std::string& key, const std::string& value) {
        Begin();
        _keys[key] = value;
        kRunning.Add({{key, value}});
    }
    void AddLine(std::string_view line) {
        _lines.emplace_back(line);
        if (_lines.size() > kMostLines) _lines.pop_front();
    }
    void Report(const std::string& name, const std::string& reason, const std::string& stackTrace) const {
        kReports.Add({{"name", name},
                      {"reason", reason},
                      {"stackTrace", stackTrace},
                      {"time", Engine::SecondsNow()},
                      {"keys", json::value_from(_keys)},
                      {"log", json::value_from(_lines)}});
    }

private:
    void Begin() {
        if (std::exchange(_hasBegun, true)) return;
        Engine::TheApplication().Quitting.Add(this, &Run::End);
        for (const json::object& change : kRunning.Read())
            for (const auto& [key, value] : change)
                if (value.is_string()) _keys[key] = std::string(value.get_string());
        if (_keys.empty()) return;
        Report("Crash", "the last run ended without a farewell", "");
        _keys.clear();
        kRunning.Delete();
    }
    void End() {
        kRunning.Delete();
        _keys.clear();
        _lines.clear();
        _hasBegun = false;
        Engine::TheApplication().Quitting.RemoveListenersOf(this);
    }

    std::map<std::string, std::string> _keys;
    std::deque<std::string> _lines;
    bool _hasBegun = false;
} run;

}  // namespace

void SetKeyValue(const std::string& key, const std::string& value) { run.SetKey(key, value); }

void Log(std::string_view line) {
    Engine::Log(Engine::LogLevel::Info, "Crashlytics", line);
    run.AddLine(line);
}

void RecordCustomException(const std::string& name, const std::string& reason,
                           const std::string& stackTrace) {
    Engine::Log(Engine::LogLevel::Info, "Crashlytics", name + ": " + reason + "\n" + stackTrace);
    run.Report(name, reason, stackTrace);
}

}  // namespace Services::Crashlytics
