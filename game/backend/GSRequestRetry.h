#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "game/core/tasks/TaskExtensions.h"

namespace Slots {

// Decides whether a failed request is sent again, and how often. The backend still books it only once.
class GSRequestRetry {
public:
    virtual ~GSRequestRetry() = default;

    // The request could not be sent.
    virtual bool IsRetryTriggered(const AggregateError& exception) const = 0;
    // The backend has answered with this error.
    virtual bool IsRetryTriggered(std::string_view errorType) const = 0;
    virtual int MaxRetryAllowed() const = 0;
    virtual bool CanShowRetryPopup() const = 0;  // the player sees a count of the attempts
    virtual std::string ToString() const = 0;
};

// Repeats a request once after any failure, without telling the player.
class GSRequestErrorRetry : public GSRequestRetry {
public:
    bool IsRetryTriggered(const AggregateError&) const override { return true; }
    bool IsRetryTriggered(std::string_view) const override { return true; }
    int MaxRetryAllowed() const override { return 1; }
    bool CanShowRetryPopup() const override { return false; }
    std::string ToString() const override { return "GSRequestErrorRetry"; }
};

// Repeats a request up to three times while the backend doesn't answer, and shows a prompt meanwhile.
class GSRequestTimeoutRetry : public GSRequestRetry {
public:
    bool IsRetryTriggered(const AggregateError& exception) const override;
    bool IsRetryTriggered(std::string_view errorType) const override { return errorType == "timeout"; }
    int MaxRetryAllowed() const override { return 3; }
    bool CanShowRetryPopup() const override { return true; }
    std::string ToString() const override { return "GSRequestTimeoutRetry"; }
};

// For requests that pay or cost something. The backend may have booked one although its answer was lost. It
// then repeats the answer, so that the player sees what was booked. If no answer comes at all, the game is
// loaded anew, so that no screen still offers what is already sold.
std::shared_ptr<const GSRequestRetry> UntilAnswered();

}  // namespace Slots
