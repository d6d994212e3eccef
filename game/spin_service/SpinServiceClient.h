#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "game/core/rest/IAuthorizationManager.h"
#include "game/spin_service/SpinServiceApi.h"

namespace Slots {

// Asks the spin service for its health and its math models, with authorised requests. The callback receives
// each reply with a status below 500, on a worker thread. All other failures are only logged.
class ISpinServiceClient {
public:
    virtual ~ISpinServiceClient() = default;

    template <class Response>
    using Finished = std::function<void(const Response&)>;

    virtual void GetHealthCheck(Finished<GetHealthCheckResponse> finishedCallback) = 0;
    // Fetches only the ids.
    virtual void GetAllMathModels(Finished<GetMathModelResponse> finishedCallback) = 0;
    virtual void GetMathModel(std::string mathModelId,
                              Finished<GetFromMathModelResponse> finishedCallback) = 0;
    virtual void GetMathModels(std::vector<std::string> mathModelIds,
                               Finished<PutMathModelResponse> finishedCallback) = 0;
};

class SpinServiceClient : public ISpinServiceClient {
public:
    static constexpr const char* ServiceBaseUrl = "https://spins.lantern-quay.test/";

    explicit SpinServiceClient(std::shared_ptr<IAuthorizationManager> authorizationManager);

    void GetHealthCheck(Finished<GetHealthCheckResponse> finishedCallback) override;
    void GetAllMathModels(Finished<GetMathModelResponse> finishedCallback) override;
    void GetMathModel(std::string mathModelId, Finished<GetFromMathModelResponse> finishedCallback) override;
    void GetMathModels(std::vector<std::string> mathModelIds,
                       Finished<PutMathModelResponse> finishedCallback) override;

private:
    std::shared_ptr<IAuthorizationManager> _authorizationManager;
    std::shared_ptr<IHealthCheckApi> _healthCheckApi;
    std::shared_ptr<IMathModelApi> _mathModelApi;
};

}  // namespace Slots
