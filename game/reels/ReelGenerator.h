#pragma once

#include <memory>
#include <string>

namespace Slots {

class IReelManagerOwner;
class ReelConfig;
class ReelWindowConfig;
namespace SpinModel {
struct WeightedReelSet;
}

// Builds the reels of a machine from its configuration. The owner must have a reel manager already.
class ReelGenerator {
public:
    explicit ReelGenerator(std::string machineName) : _machineName(std::move(machineName)) {}

    void Generate(IReelManagerOwner& owner, std::shared_ptr<SpinModel::WeightedReelSet> reelSet,
                  std::shared_ptr<ReelConfig> reelConfig, std::shared_ptr<ReelWindowConfig> reelWindowConfig);

private:
    std::string _machineName;  // the bundle with the animations of hitch and bounce
};

}  // namespace Slots
