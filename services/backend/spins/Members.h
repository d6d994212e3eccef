#pragma once

#include <string_view>

#include <boost/json.hpp>

namespace Services {

// A member of a model's record. Null if it is missing or null.
inline const boost::json::value* GivenMember(const boost::json::object& json, std::string_view name) {
    const auto* value = json.if_contains(name);
    return value && !value->is_null() ? value : nullptr;
}

template <class T>
T MemberOr(const boost::json::object& json, std::string_view name, T fallback) {
    const auto* value = GivenMember(json, name);
    return value ? boost::json::value_to<T>(*value) : fallback;
}

}  // namespace Services
