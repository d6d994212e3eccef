#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace Slots {

namespace SpinModel {
struct MathModel;
}

// The backend's answer to who asks for a machine's math models.
struct MathModelDetailsContainer {
    std::vector<std::shared_ptr<SpinModel::MathModel>> mathModelDetails;
};

// Fetches these models and keeps them for the current machine. `finished` is called once: false if none have
// come.
void LoadMathModels(const std::vector<std::string>& names, std::function<void(bool)> finished);

}  // namespace Slots
