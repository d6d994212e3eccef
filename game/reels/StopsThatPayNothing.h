#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

namespace Slots {

namespace SpinModel {
struct MathModel;
}

struct ReelInWindow {
    std::span<const std::string> strip;
    std::size_t rows = 0;  // visible rows
};

// Chooses stops for reels that are shown without a result: when a machine opens, and after a spin that has
// failed. The player must not see a win that nobody pays. The choice among such stops is random. If the
// strips have none, the result is the closest that was found.
std::vector<std::int32_t> StopsThatPayNothing(const SpinModel::MathModel& mathModel,
                                              const std::vector<ReelInWindow>& reels);

}  // namespace Slots
