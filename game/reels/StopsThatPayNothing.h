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
    std::size_t rows = 0;  // that are seen
};

// For reels that stand without a result, when a machine opens and when a spin has failed: the player must not
// see a win that nobody pays. Of the stops that show none it takes some by chance; where the strips have no
// such stops, those that come closest.
std::vector<std::int32_t> StopsThatPayNothing(const SpinModel::MathModel& mathModel,
                                              const std::vector<ReelInWindow>& reels);

}  // namespace Slots
