/*
 * Reads JSON objects through typed getters that do not throw when a member is missing or has
 * another type. Parse turns text into an object, and every getter looks its member up through
 * Members, which also covers data without an object. Numbers are brought into the range of the
 * integer asked for, while text is not converted to numbers.
 */
#include "services/backend/client/GSData.h"

#include <cmath>
#include <limits>

namespace Services {

GSData::GSData(boost::json::object members)
    : _members(std::make_shared<const boost::json::object>(std::move(members))) {}

// Broken text, nesting deeper than the limit and a valid value that is no object, such as [1], all
// give empty data. Callers cannot tell these from {}.
GSData GSData::Parse(std::string_view json) {
    boost::json::parse_options options;
    options.max_depth = 500;  // a spin may win bonuses within bonuses
    boost::system::error_code error;
    auto value = boost::json::parse(json, error, {}, options);
    return !error && value.is_object() ? GSData(std::move(value.get_object())) : GSData();
}

const boost::json::object& GSData::Members() const {
    static const boost::json::object none;
    // The static object lets the reference stay valid when there are no members.
    return _members ? *_members : none;
}

std::vector<std::string> GSData::Keys() const {
    std::vector<std::string> keys;
    for (const auto& member : Members()) keys.emplace_back(member.key());
    return keys;
}

std::optional<std::string> GSData::GetString(std::string_view name) const {
    const auto* value = Members().if_contains(name);
    return value && value->is_string() ? std::optional<std::string>(value->get_string()) : std::nullopt;
}

std::optional<bool> GSData::GetBoolean(std::string_view name) const {
    const auto* value = Members().if_contains(name);
    return value && value->is_bool() ? std::optional(value->get_bool()) : std::nullopt;
}

std::optional<std::int64_t> GSData::GetLong(std::string_view name) const {
    const auto* value = Members().if_contains(name);
    if (!value) return std::nullopt;
    if (const auto* number = value->if_int64()) return *number;
    constexpr auto most = std::numeric_limits<std::int64_t>::max();
    // In parsed text, only numbers above the int64 range are stored as uint64, for example
    // 9223372036854775808.
    if (value->is_uint64()) return most;
    const auto* number = value->if_double();
    if (!number || std::isnan(*number)) return std::nullopt;
    // Converting a double outside the range is undefined, so both ends are cut off first. The
    // limit is 2 to the 63rd, because a double cannot hold the int64 maximum exactly. Within the
    // range the fraction is dropped: 2.9 gives 2 and -2.9 gives -2.
    if (*number >= 0x1p63) return most;
    return *number <= -0x1p63 ? std::numeric_limits<std::int64_t>::min() : std::int64_t(*number);
}

std::optional<std::int32_t> GSData::GetInt(std::string_view name) const {
    using Limits = std::numeric_limits<std::int32_t>;
    const auto number = GetLong(name);
    if (!number) return std::nullopt;
    // Clamped, not wrapped: 3000000000 gives 2147483647.
    return std::int32_t(std::clamp<std::int64_t>(*number, Limits::min(), Limits::max()));
}

std::optional<double> GSData::GetDouble(std::string_view name) const {
    const auto* value = Members().if_contains(name);
    // Integers are accepted too, but beyond 2 to the 53rd they may be rounded.
    return value && value->is_number() ? std::optional(value->to_number<double>()) : std::nullopt;
}

std::optional<float> GSData::GetFloat(std::string_view name) const {
    const auto number = GetDouble(name);
    return number ? std::optional(float(*number)) : std::nullopt;
}

// Gives empty data instead of nullopt, so lookups can be chained without a check at each level.
GSData GSData::GetGSData(std::string_view name) const {
    const auto* value = Members().if_contains(name);
    return value && value->is_object() ? GSData(*this, value->get_object()) : GSData();
}

// Nullopt means no array, an empty list an array without objects. Other entries are skipped, so
// positions can shift: [{}, 1, {}] gives two.
std::optional<std::vector<GSData>> GSData::GetGSDataList(std::string_view name) const {
    const auto* value = Members().if_contains(name);
    if (!value || !value->is_array()) return std::nullopt;
    std::vector<GSData> list;
    for (const auto& entry : value->get_array())
        if (entry.is_object()) list.push_back(GSData(*this, entry.get_object()));
    return list;
}

std::optional<std::vector<std::string>> GSData::GetStringList(std::string_view name) const {
    const auto* value = Members().if_contains(name);
    if (!value || !value->is_array()) return std::nullopt;
    std::vector<std::string> list;
    // Skips in the same way: ["a", 2, "b"] gives "a" and "b".
    for (const auto& entry : value->get_array())
        if (entry.is_string()) list.emplace_back(entry.get_string());
    return list;
}

std::string GSData::Json() const { return boost::json::serialize(Members()); }

}  // namespace Services
