#pragma once

#include <string>
#include <string_view>

// Reports errors and crashes on players' devices. On this machine the reports are written to
// "services/crash_reports/reports.jsonl" among the game's files. A crash is reported at the next start, when
// the last run has not ended properly.
namespace Services::Crashlytics {

void SetKeyValue(const std::string& key, const std::string& value);  // is added to all reports from now on
void Log(std::string_view line);                                     // the last few lines are added, too

// Reports an error after which the game goes on.
void RecordCustomException(const std::string& name, const std::string& reason, const std::string& stackTrace);

}  // namespace Services::Crashlytics
