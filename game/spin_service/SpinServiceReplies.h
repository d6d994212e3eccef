#pragma once

#include "game/core/rest/RestCall.h"
#include "game/spin_service/model/SpinModel.h"

// What the operations of the spin service answer. A slot is filled by status 200 alone.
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
