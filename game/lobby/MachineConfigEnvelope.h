#pragma once

#include <memory>
#include <vector>

namespace Slots {

struct MachineProfile;
namespace SpinModel {
struct MathModel;
}

// The backend's description of a machine, sent when a player enters it.
struct MachineConfigEnvelope {
    std::shared_ptr<MachineProfile> machineConfig;
    std::vector<std::shared_ptr<SpinModel::MathModel>> mathModelDetails;
};

}  // namespace Slots
