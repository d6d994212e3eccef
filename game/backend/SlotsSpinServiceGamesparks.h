#pragma once

#include <stdexcept>

#include "engine/object/Object.h"
#include "game/backend/ISlotsSpinService.h"
#include "services/backend/client/GSResponse.h"

namespace Slots {

// Lets the cloud backend decide. The player's bet is charged once, however often the request has to be sent.
class SlotsSpinServiceGamesparks : public ISlotsSpinService, public Engine::Object {
public:
    // The backend refuses: its errors as JSON.
    class GamesparksException : public std::runtime_error {
    public:
        explicit GamesparksException(Services::GSData errors)
            : runtime_error(errors.Json()), Errors(std::move(errors)) {}
        Services::GSData Errors;
    };

    SlotsSpinServiceGamesparks();  // fetches a result to show before the first spin

    // The error is none if there was no answer at all.
    void Spin(const RequestSpinMessage& message,
              std::function<void(std::shared_ptr<SpinResultEnvelope>)> callback,
              std::function<void(std::exception_ptr)> callbackError) override;
    void DummySpin() override;  // nothing once there is a result

    const std::shared_ptr<SpinResultEnvelope>& ResponseEnvelope() const {
        return _responseEnvelope;
    }  // the last

private:
    struct Asker;
    void SendDebugSpin(const RequestSpinMessage& message, const Asker& asker);
    std::function<void(const Services::LogEventResponse*)> Answering(const Asker& asker, bool earnsRewards);

    std::shared_ptr<SpinResultEnvelope> _responseEnvelope;
};

}  // namespace Slots
