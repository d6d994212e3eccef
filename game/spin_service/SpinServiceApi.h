/*
 * Pairs one abstract interface for each group of operations with an implementation that holds
 * nothing but the shared transport. Callers can depend on the interface alone, as
 * SpinServiceClient does after it has built the objects. Arguments go in as optional model values,
 * and the reply comes back as a response type whose slot is filled only on status 200, so a
 * finished task does not yet mean that there is a result. Tokens are passed as providers, which
 * lets a repeated request use a new token.
 */
#pragma once

#include "game/spin_service/SpinServiceReplies.h"

// The operations of the spin service, which keeps the math models of all machines and computes spins from
// them. Each call sends its request at once and returns a task for the reply. It throws if a required value
// is missing. The spins of players do not use this interface: they go through the backend.
namespace Slots {

namespace SpinModel {
// Declarations are enough here, because the operations pass these types by shared pointer. Code
// that creates one needs the model's header.
struct SpinChoice;
struct SpinConfiguration;
}  // namespace SpinModel

class IHealthCheckApi {
public:
    virtual ~IHealthCheckApi() = default;

    virtual Engine::Task<GetHealthCheckResponse> GetHealthCheck() = 0;
};

// All three operations read: the ids of all models, one model by its id, or several models by
// their ids.
class IMathModelApi {
public:
    using Text = SpinModel::Text;
    using Texts = SpinModel::Values<std::string>;
    virtual ~IMathModelApi() = default;

    virtual Engine::Task<GetMathModelResponse> GetMathModel(TokenProvider applicationToken) = 0;
    // The id becomes part of the path, while PutMathModel sends its ids in the body.
    virtual Engine::Task<GetFromMathModelResponse> GetFromMathModel(Text mathModelId,
                                                                    TokenProvider applicationToken) = 0;
    virtual Engine::Task<PutMathModelResponse> PutMathModel(Texts mathModelIds,
                                                            TokenProvider applicationToken) = 0;
};

// Operations that compute spins. The bet amount is required wherever it is a parameter; the lines
// are optional. Both have the same type, so the compiler does not notice if a caller swaps them.
class ISpinApi {
public:
    using Text = SpinModel::Text;
    using Int32 = SpinModel::Int32;
    virtual ~ISpinApi() = default;

    virtual Engine::Task<GetSpinFromMathModelResponse> GetSpinFromMathModel(Text mathModelId, Int32 betAmount,
                                                                            TokenProvider applicationToken,
                                                                            Int32 betLines,
                                                                            Text machineName) = 0;
    // `numberOfSpins` may be absent. The reply has a single SpinResult for the whole batch.
    virtual Engine::Task<GetBatchSpinFromMathModelResponse> GetBatchSpinFromMathModel(
        Text mathModelId, Int32 betAmount, TokenProvider applicationToken, Int32 betLines, Text machineName,
        Int32 numberOfSpins) = 0;
    // `spinConfiguration` takes the place of the machine name that the other two spins from a
    // model accept.
    virtual Engine::Task<PutConfiguredSpinFromMathModelResponse> PutConfiguredSpinFromMathModel(
        Text mathModelId, Int32 betAmount, TokenProvider applicationToken, Int32 betLines,
        std::shared_ptr<SpinModel::SpinConfiguration> spinConfiguration) = 0;
    // Takes a choice instead of a model and a bet, for a spin that waits for one.
    virtual Engine::Task<PutContinuedSpinMathModelResponse> PutContinuedSpinMathModel(
        TokenProvider applicationToken, std::shared_ptr<SpinModel::SpinChoice> spinChoice) = 0;
};

// ---- Implementations, over the transport that all service clients share ----

using SharedRestService = std::shared_ptr<const RestServiceClient>;

// The transport is const and shared, so one instance can serve several API objects.
class HealthCheckApi : public IHealthCheckApi {
public:
    explicit HealthCheckApi(SharedRestService restServiceClient)
        : _restServiceClient(std::move(restServiceClient)) {}

    Engine::Task<GetHealthCheckResponse> GetHealthCheck() override;

private:
    SharedRestService _restServiceClient;
};

// Caches no models: asking twice for the same id sends two requests.
class MathModelApi : public IMathModelApi {
public:
    explicit MathModelApi(SharedRestService restServiceClient)
        : _restServiceClient(std::move(restServiceClient)) {}

    Engine::Task<GetMathModelResponse> GetMathModel(TokenProvider applicationToken) override;
    Engine::Task<GetFromMathModelResponse> GetFromMathModel(Text mathModelId,
                                                            TokenProvider applicationToken) override;
    Engine::Task<PutMathModelResponse> PutMathModel(Texts mathModelIds,
                                                    TokenProvider applicationToken) override;

private:
    SharedRestService _restServiceClient;
};

// Remembers no earlier spin, so a continued spin depends only on the arguments of its own call.
class SpinApi : public ISpinApi {
public:
    explicit SpinApi(SharedRestService restServiceClient)
        : _restServiceClient(std::move(restServiceClient)) {}

    Engine::Task<GetSpinFromMathModelResponse> GetSpinFromMathModel(Text mathModelId, Int32 betAmount,
                                                                    TokenProvider applicationToken,
                                                                    Int32 betLines,
                                                                    Text machineName) override;
    Engine::Task<GetBatchSpinFromMathModelResponse> GetBatchSpinFromMathModel(
        Text mathModelId, Int32 betAmount, TokenProvider applicationToken, Int32 betLines, Text machineName,
        Int32 numberOfSpins) override;
    Engine::Task<PutConfiguredSpinFromMathModelResponse> PutConfiguredSpinFromMathModel(
        Text mathModelId, Int32 betAmount, TokenProvider applicationToken, Int32 betLines,
        std::shared_ptr<SpinModel::SpinConfiguration> spinConfiguration) override;
    Engine::Task<PutContinuedSpinMathModelResponse> PutContinuedSpinMathModel(
        TokenProvider applicationToken, std::shared_ptr<SpinModel::SpinChoice> spinChoice) override;

private:
    // Shared ownership keeps the transport alive for as long as an API object uses it.
    SharedRestService _restServiceClient;
};

}  // namespace Slots
