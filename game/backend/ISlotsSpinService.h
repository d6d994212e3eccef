#pragma once

#include <exception>
#include <functional>
#include <memory>

namespace Slots {

struct RequestSpinMessage;
struct SpinResultEnvelope;

// Decides the outcomes of spins.
class ISlotsSpinService {
public:
    virtual ~ISlotsSpinService() = default;

    // Calls one of the two callbacks, on the main thread.
    virtual void Spin(const RequestSpinMessage& message,
                      std::function<void(std::shared_ptr<SpinResultEnvelope>)> callback,
                      std::function<void(std::exception_ptr)> callbackError) = 0;

    // Fetches a result that the machine shows before the first spin.
    virtual void DummySpin() = 0;
};

}  // namespace Slots
