/*
 * Turns each operation of the spin service into one REST call. A method names the operation, its
 * verb and its path, adds the arguments, and starts the call on the shared transport with the
 * logger of its class. The RestSlot ties status 200 to the response member that receives the body,
 * so a new operation needs a response type with a matching slot. The methods keep nothing between
 * calls.
 */
#include "game/spin_service/SpinServiceApi.h"

#include "game/spin_service/model/MathModel.h"
#include "game/spin_service/model/SpinConfiguration.h"
#include "game/spin_service/model/SpinResult.h"

namespace Slots {

using Engine::Task;

namespace {
// One logger for each API class, so that a log entry can be told apart by the group of operations
// it belongs to.
const Logger healthCheckLogger("HealthCheckApi"), mathModelLogger("MathModelApi"), spinLogger("SpinApi");
}

// ---- Health check ----

Task<GetHealthCheckResponse> HealthCheckApi::GetHealthCheck() {
    // The only operation here that sends no application token.
    return RestCall("GetHealthCheck", "GET", "/HealthCheck")
        .Start(_restServiceClient, healthCheckLogger, RestSlot{200, &GetHealthCheckResponse::StringDTOSlot});
}

// ---- Math models ----

Task<GetMathModelResponse> MathModelApi::GetMathModel(TokenProvider applicationToken) {
    // kRequired makes the call throw if the value is missing, instead of sending a request without
    // it.
    return RestCall("GetMathModel", "GET", "/MathModel")
        .Token("applicationToken", applicationToken, RestCall::kRequired)
        .Start(_restServiceClient, mathModelLogger,
               RestSlot{200, &GetMathModelResponse::ListOfStringsDTOSlot});
}

Task<GetFromMathModelResponse> MathModelApi::GetFromMathModel(Text mathModelId,
                                                              TokenProvider applicationToken) {
    // The name given to Path has to match the one in braces. With the id "m1" the request goes to
    // /MathModel/m1.
    return RestCall("GetFromMathModel", "GET", "/MathModel/{mathModelId}")
        .Path("mathModelId", mathModelId)
        .Token("applicationToken", applicationToken, RestCall::kRequired)
        .Start(_restServiceClient, mathModelLogger,
               RestSlot{200, &GetFromMathModelResponse::MathModelDTOSlot});
}

Task<PutMathModelResponse> MathModelApi::PutMathModel(Texts mathModelIds, TokenProvider applicationToken) {
    // A read in spite of its verb: the ids travel in the body, and the reply lists the models.
    return RestCall("PutMathModel", "PUT", "/MathModel")
        .Body("mathModelIds", mathModelIds, RestCall::kRequired)
        .Token("applicationToken", applicationToken, RestCall::kRequired)
        .Start(_restServiceClient, mathModelLogger,
               RestSlot{200, &PutMathModelResponse::ListOfMathModelsDTOSlot});
}

// ---- Spins ----

Task<GetSpinFromMathModelResponse> SpinApi::GetSpinFromMathModel(Text mathModelId, Int32 betAmount,
                                                                 TokenProvider applicationToken,
                                                                 Int32 betLines, Text machineName) {
    // Only the bet amount and the token are marked as required in this chain; the lines and the
    // machine name may be left out. For model "m1", an amount of 50, 20 lines and the machine
    // "Ruby", the request is /MathModel/m1/Spin?betAmount=50&betLines=20&machineName=Ruby.
    return RestCall("GetSpinFromMathModel", "GET", "/MathModel/{mathModelId}/Spin")
        .Path("mathModelId", mathModelId)
        .Query("betAmount", betAmount, RestCall::kRequired)
        .Token("applicationToken", applicationToken, RestCall::kRequired)
        .Query("betLines", betLines)
        .Query("machineName", machineName)
        .Start(_restServiceClient, spinLogger,
               RestSlot{200, &GetSpinFromMathModelResponse::SpinResultDTOSlot});
}

Task<GetBatchSpinFromMathModelResponse> SpinApi::GetBatchSpinFromMathModel(Text mathModelId, Int32 betAmount,
                                                                           TokenProvider applicationToken,
                                                                           Int32 betLines, Text machineName,
                                                                           Int32 numberOfSpins) {
    // Differs from the single spin in its path and the optional numberOfSpins. The reply slot is
    // still one SpinResult and not a list, so callers read both replies in the same way.
    return RestCall("GetBatchSpinFromMathModel", "GET", "/MathModel/{mathModelId}/BatchSpin")
        .Path("mathModelId", mathModelId)
        .Query("betAmount", betAmount, RestCall::kRequired)
        .Token("applicationToken", applicationToken, RestCall::kRequired)
        .Query("betLines", betLines)
        .Query("machineName", machineName)
        .Query("numberOfSpins", numberOfSpins)
        .Start(_restServiceClient, spinLogger,
               RestSlot{200, &GetBatchSpinFromMathModelResponse::SpinResultDTOSlot});
}

Task<PutConfiguredSpinFromMathModelResponse> SpinApi::PutConfiguredSpinFromMathModel(
    Text mathModelId, Int32 betAmount, TokenProvider applicationToken, Int32 betLines,
    std::shared_ptr<SpinModel::SpinConfiguration> spinConfiguration) {
    // The bet goes in the query and the configuration in the body. The body is not marked as
    // required, so a missing configuration does not stop the call here.
    return RestCall("PutConfiguredSpinFromMathModel", "PUT", "/MathModel/{mathModelId}/ConfiguredSpin")
        .Path("mathModelId", mathModelId)
        .Query("betAmount", betAmount, RestCall::kRequired)
        .Token("applicationToken", applicationToken, RestCall::kRequired)
        .Query("betLines", betLines)
        .Body("spinConfiguration", spinConfiguration)
        .Start(_restServiceClient, spinLogger,
               RestSlot{200, &PutConfiguredSpinFromMathModelResponse::SpinResultDTOSlot});
}

Task<PutContinuedSpinMathModelResponse> SpinApi::PutContinuedSpinMathModel(
    TokenProvider applicationToken, std::shared_ptr<SpinModel::SpinChoice> spinChoice) {
    // The path holds no model id and there is no bet, so whatever tells the service which spin to
    // go on with has to come from the choice or the token.
    return RestCall("PutContinuedSpinMathModel", "PUT", "/MathModel/ContinuedSpin")
        .Token("applicationToken", applicationToken, RestCall::kRequired)
        .Body("spinChoice", spinChoice)
        .Start(_restServiceClient, spinLogger,
               RestSlot{200, &PutContinuedSpinMathModelResponse::SpinResultDTOSlot});
}

}  // namespace Slots
