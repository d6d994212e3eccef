#pragma once

#include <string>

// Facts about the device, each as one line of text, for error reports.
namespace Slots::RuntimeInfoGatherer {

std::string GetRuntimeInfo();  // "Model:Computer|OS:Linux 6.1"
std::string GetDeviceModel();
std::string GetOperatingSystem();
std::string GetMemInfo();  // in megabytes

}  // namespace Slots::RuntimeInfoGatherer
