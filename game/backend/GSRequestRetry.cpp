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

}  // namespace Slots
