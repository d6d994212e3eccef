/*
 * Builds short texts about the device and the process's memory from DeviceManager and the C
 * library's heap statistics.
 */
#include "game/platform_services/RuntimeInfoGatherer.h"

#include <malloc.h>

#include "game/core/device/DeviceManager.h"
#include "game/core/text/Format.h"

namespace Slots::RuntimeInfoGatherer {

std::string GetRuntimeInfo() { return Format("Model:{0}|OS:{1}", GetDeviceModel(), GetOperatingSystem()); }
std::string GetDeviceModel() { return DeviceManager::DeviceModel(); }
std::string GetOperatingSystem() { return DeviceManager::OperatingSystemDescription(); }

// There is no separate figure for graphics memory, because it is part of the system's memory.
std::string GetMemInfo() {
    const struct mallinfo2 heap = mallinfo2();
    const auto megabytes = [](std::size_t bytes) { return std::int64_t(bytes >> 20); };
    // Blocks that malloc maps separately are counted in hblkhd alone, so they are added to both
    // the allocated and the reserved figure. The shift rounds down to whole megabytes: 3.5 becomes
    // 3.
    return Format("AllocMem: {0}mb; RsrvdMem: {1}mb; UnusedRsrvdMem: {2}mb; GpuMem: {3}; SysMem: {4}",
                  megabytes(heap.uordblks + heap.hblkhd), megabytes(heap.arena + heap.hblkhd),
                  megabytes(heap.fordblks), "Retrieval failed", DeviceManager::MemoryTotalMegabytes());
}

}  // namespace Slots::RuntimeInfoGatherer
