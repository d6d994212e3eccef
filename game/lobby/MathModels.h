#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace Slots {

namespace SpinModel {
struct MathModel;
}

// The backend's reply to a request for a machine's math models.
struct MathModelDetailsContainer {
    std::vector<std::shared_ptr<SpinModel::MathModel>> mathModelDetails;
};

// Fetches these models and stores them for the current machine. `finished` is called once, with false if no
// models have arrived.
void LoadMathModels(const std::vector<std::string>& names, std::function<void(bool)> finished);

}  // namespace Slots
