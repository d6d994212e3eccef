/*
 * Adds parameters to a report and throws if a name is taken, so that no value is overwritten
 * unnoticed; AddParameters goes one by one, so those before a clash stay in the report.
 */
#include "game/analytics/AnalyticsEvent.h"

#include "game/core/Errors.h"

namespace Slots {

AnalyticsEvent& AnalyticsEvent::Add(std::string_view key, boost::json::value value) {
    if (!Parameters.emplace(key, std::move(value)).second)
        throw ArgumentError("the event " + Name + " already has a " + std::string(key));
    return *this;
}

AnalyticsEvent& AnalyticsEvent::AddParameters(const Values& parameters) {
    for (const auto& parameter : parameters) Add(parameter.key(), parameter.value());
    return *this;
}

}  // namespace Slots
