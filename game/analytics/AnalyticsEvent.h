#pragma once

#include <boost/describe/enum_to_string.hpp>
#include <boost/json/object.hpp>

#include <string>
#include <string_view>

namespace Slots {

// A report about an event in the game: its name and its parameters, in the form for the analytics service.
// Enumerators are sent by their names.
class AnalyticsEvent {
public:
    using Values = boost::json::object;

    explicit AnalyticsEvent(std::string name) : Name(std::move(name)) {}

    // Throws if the event has a parameter of this name already.
    template <class T>
    AnalyticsEvent& AddParameter(std::string_view key, const T& value);
    AnalyticsEvent& AddParameters(const Values& parameters);

    std::string Name;
    Values Parameters;

private:
    AnalyticsEvent& Add(std::string_view key, boost::json::value value);
};

template <class T>
AnalyticsEvent& AnalyticsEvent::AddParameter(std::string_view key, const T& value) {
    if constexpr (std::is_enum_v<T>)
        return Add(key, boost::json::string(boost::describe::enum_to_string(value, "")));
    else if constexpr (std::is_convertible_v<T, std::string_view>)
        return Add(key, boost::json::string(std::string_view(value)));
    else
        return Add(key, value);
}

}  // namespace Slots
