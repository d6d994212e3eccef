#pragma once

#include <string>
#include <string_view>

// Where the makers of the game learn of what goes wrong on players' devices. On this machine the reports lie
// in "services/crash_reports/reports.jsonl" among the game's files. A run that has ended without a farewell
// gets its report at the next start.
namespace Services::Crashlytics {

void SetKeyValue(const std::string& key, const std::string& value);  // goes with all reports from now on
void Log(std::string_view line);                                     // the last few go with them too

// An error that the game has met and survived.
void RecordCustomException(const std::string& name, const std::string& reason, const std::string& stackTrace);

}  // namespace Services::Crashlytics
