/*
 * Searches the nested causes of a failed request for a timeout, and holds one shared policy
 * object.
 */
#include "game/backend/GSRequestRetry.h"

#include <algorithm>

namespace Slots {
namespace {

bool IsTimeout(const std::exception_ptr& cause) try {
    std::rethrow_exception(cause);
} catch (const TimeoutError&) {
    return true;
} catch (...) {
    return false;
}

}  // namespace

bool GSRequestTimeoutRetry::IsRetryTriggered(const AggregateError& exception) const {
    return std::ranges::any_of(exception.Flattened().Causes(), IsTimeout);
}

std::shared_ptr<const GSRequestRetry> UntilAnswered() {
    // One object for all callers, because GSUtils recognises this policy by comparing pointers.
    static const auto retry = std::make_shared<const GSRequestTimeoutRetry>();
    return retry;
}

}  // namespace Slots
