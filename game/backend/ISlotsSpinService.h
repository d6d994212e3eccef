#pragma once

#include <exception>
#include <functional>
#include <memory>

namespace Slots {

struct RequestSpinMessage;
struct SpinResultEnvelope;

// Decides what a spin brings.
class ISlotsSpinService {
public:
    virtual ~ISlotsSpinService() = default;

    // One of the two callbacks answers, on the main thread.
    virtual void Spin(const RequestSpinMessage& message,
                      std::function<void(std::shared_ptr<SpinResultEnvelope>)> callback,
                      std::function<void(std::exception_ptr)> callbackError) = 0;

    // Fetches a result for the machine to show before the first spin.
    virtual void DummySpin() = 0;
};

}  // namespace Slots
