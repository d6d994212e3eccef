#pragma once

#include <string>

// Where the makers of the game learn of what goes wrong on players' devices.
namespace Services::Crashlytics {

// An error that the game has met and survived.
void RecordCustomException(const std::string& name, const std::string& reason, const std::string& stackTrace);

}  // namespace Services::Crashlytics
