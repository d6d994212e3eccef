#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "game/core/tasks/TaskExtensions.h"

namespace Slots {

// Whether a request that has failed is sent again, and how often. The backend books it once all the same.
class GSRequestRetry {
public:
    virtual ~GSRequestRetry() = default;

    virtual bool IsRetryTriggered(const AggregateError& exception) const = 0;  // it could not be sent
    virtual bool IsRetryTriggered(std::string_view errorType) const = 0;       // the backend's answer
    virtual int MaxRetryAllowed() const = 0;
    virtual bool CanShowRetryPopup() const = 0;  // the player sees the attempts counted
    virtual std::string ToString() const = 0;
};

// After any failure, once, unseen.
class GSRequestErrorRetry : public GSRequestRetry {
public:
    bool IsRetryTriggered(const AggregateError&) const override { return true; }
    bool IsRetryTriggered(std::string_view) const override { return true; }
    int MaxRetryAllowed() const override { return 1; }
    bool CanShowRetryPopup() const override { return false; }
    std::string ToString() const override { return "GSRequestErrorRetry"; }
};

// While the backend does not answer, three times, with a prompt.
class GSRequestTimeoutRetry : public GSRequestRetry {
public:
    bool IsRetryTriggered(const AggregateError& exception) const override;
    bool IsRetryTriggered(std::string_view errorType) const override { return errorType == "timeout"; }
    int MaxRetryAllowed() const override { return 3; }
    bool CanShowRetryPopup() const override { return true; }
    std::string ToString() const override { return "GSRequestTimeoutRetry"; }
};

// For whatever pays or costs. The backend may have booked it, and only its answer was lost: asked again, it
// answers as it did, and whoever asked shows what was booked. If nobody answers at all, the game begins anew,
// so no screen goes on offering what is gone.
std::shared_ptr<const GSRequestRetry> UntilAnswered();

}  // namespace Slots
