#pragma once

#include <string>
#include <string_view>

#include "engine/object/Log.h"

// Reports errors and crashes on players' devices. On this machine the reports are written to
// "services/crash_reports/reports.jsonl" among the game's files. A crash is reported at the next start, when
// the last run has not ended properly or has logged a fatal error, with the time of its last line or key.
namespace Services::Crashlytics {

void SetKeyValue(const std::string& key, const std::string& value);  // is added to all reports from now on
// The last lines are added, too. Any thread may log.
void Log(std::string_view text, Engine::LogLevel level = Engine::LogLevel::Info,
         std::string_view logger = "Crashlytics");

// Reports an error after which the game goes on.
void RecordCustomException(const std::string& name, const std::string& reason, const std::string& stackTrace);

}  // namespace Services::Crashlytics
