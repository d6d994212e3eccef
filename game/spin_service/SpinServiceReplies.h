#pragma once

#include "game/core/rest/RestCall.h"
#include "game/spin_service/model/SpinModel.h"

// The replies of the spin service. Their slots are filled only if the status is 200.
namespace Slots {

namespace SpinModel {
struct MathModel;
struct SpinResult;
}  // namespace SpinModel

struct GetHealthCheckResponse : IRestServiceResponse {
    std::optional<std::string> StringDTOSlot;
};

struct GetMathModelResponse : IRestServiceResponse {
    std::optional<std::vector<std::string>> ListOfStringsDTOSlot;  // the ids of all math models
};

struct GetFromMathModelResponse : IRestServiceResponse {
    std::shared_ptr<SpinModel::MathModel> MathModelDTOSlot;
};

struct PutMathModelResponse : IRestServiceResponse {
    SpinModel::List<SpinModel::MathModel> ListOfMathModelsDTOSlot;
};

struct GetSpinFromMathModelResponse : IRestServiceResponse {
    std::shared_ptr<SpinModel::SpinResult> SpinResultDTOSlot;
};

struct GetBatchSpinFromMathModelResponse : IRestServiceResponse {
    std::shared_ptr<SpinModel::SpinResult> SpinResultDTOSlot;
};

struct PutConfiguredSpinFromMathModelResponse : IRestServiceResponse {
    std::shared_ptr<SpinModel::SpinResult> SpinResultDTOSlot;
};

struct PutContinuedSpinMathModelResponse : IRestServiceResponse {
    std::shared_ptr<SpinModel::SpinResult> SpinResultDTOSlot;
};

}  // namespace Slots
