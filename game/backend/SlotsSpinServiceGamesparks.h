#pragma once

#include <stdexcept>

#include "engine/object/Object.h"
#include "game/backend/ISlotsSpinService.h"
#include "services/backend/client/GSResponse.h"

namespace Slots {

// Lets the cloud backend decide the outcomes. The bet is charged only once, even if the request has to be
// repeated.
class SlotsSpinServiceGamesparks : public ISlotsSpinService, public Engine::Object {
public:
    // The backend has refused the request. `Errors` holds its reasons.
    class GamesparksException : public std::runtime_error {
    public:
        explicit GamesparksException(Services::GSData errors)
            : runtime_error(errors.Json()), Errors(std::move(errors)) {}
        Services::GSData Errors;
    };

    SlotsSpinServiceGamesparks();  // fetches a result to show before the first spin

    // `callbackError` gets null if no answer came at all.
    void Spin(const RequestSpinMessage& message,
              std::function<void(std::shared_ptr<SpinResultEnvelope>)> callback,
              std::function<void(std::exception_ptr)> callbackError) override;
    void DummySpin() override;  // does nothing if there is a result already

    const std::shared_ptr<SpinResultEnvelope>& ResponseEnvelope() const {
        return _responseEnvelope;
    }  // the latest one

private:
    struct Asker;
    void SendDebugSpin(const RequestSpinMessage& message, const Asker& asker);
    std::function<void(const Services::LogEventResponse*)> Answering(const Asker& asker, bool earnsRewards);

    std::shared_ptr<SpinResultEnvelope> _responseEnvelope;
};

}  // namespace Slots
