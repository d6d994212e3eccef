#pragma once

#include <functional>

#include "engine/object/OfThisRun.h"
#include "services/backend/client/GSData.h"

namespace Services {

// A message that the backend has pushed.
class GSMessage {
public:
    explicit GSMessage(GSData message) : _message(std::move(message)) {}
    virtual ~GSMessage() = default;

    GSData Data() const { return _message.GetGSData("data"); }  // the data of a script message
    std::string Json() const { return _message.Json(); }
    virtual void NotifyListeners() = 0;

private:
    GSData _message;
};

// Another device has logged in to the player's account.
class SessionTerminatedMessage : public GSMessage {
public:
    using GSMessage::GSMessage;
    static inline auto& Listener = Engine::OfThisRun<std::function<void(const SessionTerminatedMessage&)>>();
    void NotifyListeners() override;
};

}  // namespace Services
