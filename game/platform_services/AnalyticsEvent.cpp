/*
 * Fills an event with named values and returns it, so that calls can be chained.
 */
#include "game/platform_services/AnalyticsEvent.h"

#include "game/core/Errors.h"

namespace Slots {

AnalyticsEvent& AnalyticsEvent::AddParameter(const std::string& key, Value value) {
    if (!Parameters.emplace(key, std::move(value)).second)
        throw ArgumentError("the event " + Name + " already has a " + key);
    return *this;
}

AnalyticsEvent& AnalyticsEvent::AddParameters(const Values& parameters) {
    // A duplicate stops the loop with an exception; values added before it remain.
    for (const auto& [key, value] : parameters) AddParameter(key, value);
    return *this;
}

}  // namespace Slots
