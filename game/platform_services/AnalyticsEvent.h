#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <variant>

namespace Slots {

// A report about what happens in the game: its name and its values.
class AnalyticsEvent {
public:
    using Value = std::variant<bool, std::int32_t, std::int64_t, std::uint64_t, float, double, std::string>;
    using Values = std::map<std::string, Value>;

    explicit AnalyticsEvent(std::string name) : Name(std::move(name)) {}

    // A name that it already has throws.
    AnalyticsEvent& AddParameter(const std::string& key, Value value);
    AnalyticsEvent& AddParameters(const Values& parameters);

    std::string Name;
    Values Parameters;
};

}  // namespace Slots
