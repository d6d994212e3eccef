#pragma once

#include <string>

// Facts about the device in one line, for whoever looks for the cause of a fault.
namespace Slots::RuntimeInfoGatherer {

std::string GetRuntimeInfo();  // "Model:Computer|OS:Linux 6.1"
std::string GetDeviceModel();
std::string GetOperatingSystem();
std::string GetMemInfo();  // in megabytes

}  // namespace Slots::RuntimeInfoGatherer
