#include "services/crash_reports/Crashlytics.h"

#include <boost/algorithm/string/replace.hpp>
#include <boost/json.hpp>

#include <mutex>

#include "engine/app/Application.h"
#include "engine/object/Clock.h"
#include "engine/ui/Utf8.h"
#include "services/storage/ServiceRecord.h"

namespace Services::Crashlytics {
namespace {

namespace json = boost::json;

constexpr ServiceRecord kReports("crash_reports/reports.jsonl");
// All changes of this run's notes; deleted if it ends without a crash.
constexpr ServiceRecord kRunning("crash_reports/running.jsonl");
constexpr int kMostChanges = 1000;  // a fault that repeats every frame must not fill the storage
constexpr std::size_t kMostLines = 64, kLongestLine = 500;

// What a report tells of a run.
struct Notes {
    json::object keys;
    json::array log;                          // the last lines
    json::value time = Engine::SecondsNow();  // of the last change

    void Take(const json::object& change) {
        for (const auto& [name, value] : change) {
            if (name == "time")
                time = value;
            else if (const json::array* lines = value.if_array())
                log.insert(log.end(), lines->begin(), lines->end());
            else
                keys[name] = value;
        }
        if (log.size() > kMostLines) log.erase(log.begin(), log.end() - kMostLines);
    }
    json::object AsChange() const {
        json::object change = keys;
        change["log"] = log;
        change["time"] = time;
        return change;
    }
    void Report(const std::string& name, const std::string& reason, const std::string& stackTrace) const {
        kReports.Add({{"name", name},
                      {"reason", reason},
                      {"stackTrace", stackTrace},
                      {"time", time},
                      {"keys", keys},
                      {"log", log}});
    }
};

// Players send reports to others. Answers from outside, which are JSON, and the name of the home folder may
// tell who the player is.
std::string WithoutSecrets(std::string_view text) {
    std::string line(text.substr(0, text.find('{')));
    if (const char* const home = std::getenv("HOME")) boost::replace_all(line, home, "~");
    return Engine::ToUtf8(Engine::FromUtf8(line).substr(0, kLongestLine));
}

// A run of the game, from its first key.
class Run : public Engine::Object {
public:
    Run() {
        Engine::TheApplication().Quitting.Add(this, &Run::End);
        Engine::TheApplication().DisplayEnded.Add(this, &Run::End);
    }
    void SetKey(const std::string& key, const std::string& value) {
        const std::lock_guard lock(_mutex);
        if (!std::exchange(_hasBegun, true)) Begin();
        Note({{key, value}});
    }
    void AddLine(std::string_view line, bool isFatal) {
        const std::lock_guard lock(_mutex);
        _hasCrashed |= isFatal;
        Note({{"log", json::array{WithoutSecrets(line)}}});
    }
    void Report(const std::string& name, const std::string& reason, const std::string& stackTrace) {
        const std::lock_guard lock(_mutex);
        Note({});
        _notes.Report(name, WithoutSecrets(reason), stackTrace);
    }

private:
    void Begin() {
        const auto changes = kRunning.Read();
        if (changes.empty()) return;
        Notes last;
        for (const json::object& change : changes) last.Take(change);
        last.Report("Crash", "the last run ended without a farewell", "");
    }
    void Note(json::object change) {
        change["time"] = Engine::SecondsNow();
        _notes.Take(change);
        if (!_hasBegun) return;
        if (_changes++ % kMostChanges == 0) {
            kRunning.Delete();
            change = _notes.AsChange();
        }
        kRunning.Add(change);
    }
    void End() {
        const std::lock_guard lock(_mutex);
        if (!std::exchange(_hasCrashed, false)) kRunning.Delete();
        _notes = {};
        _changes = 0;
        _hasBegun = false;
    }

    std::mutex _mutex;
    Notes _notes;
    int _changes = 0;  // in the file
    bool _hasBegun = false, _hasCrashed = false;
};

// Never destroyed, because messages may come at the very end.
Run& TheRun() {
    static Run& run = *new Run;
    return run;
}

}  // namespace

void SetKeyValue(const std::string& key, const std::string& value) { TheRun().SetKey(key, value); }

void Log(std::string_view text, Engine::LogLevel level, std::string_view logger) {
    TheRun().AddLine(Engine::LogLine(Engine::Now(), level, logger, text), level == Engine::LogLevel::Fatal);
}

void RecordCustomException(const std::string& name, const std::string& reason,
                           const std::string& stackTrace) {
    Engine::Log(Engine::LogLevel::Info, "Crashlytics", name + ": " + reason + "\n" + stackTrace);
    TheRun().Report(name, reason, stackTrace);
}

}  // namespace Services::Crashlytics
