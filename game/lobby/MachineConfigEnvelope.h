#pragma once

#include <memory>
#include <vector>

namespace Slots {

struct MachineProfile;
namespace SpinModel {
struct MathModel;
}

// A machine as the backend describes it to a player who enters.
struct MachineConfigEnvelope {
    std::shared_ptr<MachineProfile> machineConfig;
    std::vector<std::shared_ptr<SpinModel::MathModel>> mathModelDetails;
};

}  // namespace Slots
