#pragma once

#include <memory>

namespace Slots {

class CascadingReelManager;
class CascadingReelWindowConfig;
class IMachine;
namespace SpinModel {
struct WeightedReelSet;
}

// Builds the cascading reels of a machine, which must have their manager already.
struct CascadingReelGenerator {
    static void Generate(IMachine& slotGame, CascadingReelManager& manager,
                         const std::shared_ptr<SpinModel::WeightedReelSet>& reelSet,
                         const std::shared_ptr<CascadingReelWindowConfig>& reelWindowConfig);
};

}  // namespace Slots
