#pragma once

#include <memory>

namespace Slots {

class CascadingReelWindowConfig;
class SlotGame;
namespace SpinModel {
struct WeightedReelSet;
}

// Builds a machine's cascading reels, and makes their manager the machine's.
struct CascadingReelGenerator {
    static void Generate(SlotGame& slotGame, const std::shared_ptr<SpinModel::WeightedReelSet>& reelSet,
                         const std::shared_ptr<CascadingReelWindowConfig>& reelWindowConfig);
};

}  // namespace Slots
