#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include <boost/json.hpp>

namespace Services {

// Data from the backend. Members keep their order and are read by type. A member that is missing or of
// another type is answered as null or an empty `GSData`, so look-ups can be chained. Copies share their
// content, which never changes.
class GSData {
public:
    GSData() = default;  // no data
    GSData(boost::json::object members);
    static GSData Parse(std::string_view json);  // no data if the text is no JSON object

    explicit operator bool() const { return bool(_members); }

    bool ContainsKey(std::string_view name) const { return Members().contains(name); }
    std::vector<std::string> Keys() const;

    std::optional<std::string> GetString(std::string_view name) const;
    std::optional<bool> GetBoolean(std::string_view name) const;
    std::optional<std::int32_t> GetInt(std::string_view name) const;  // larger numbers become the largest one
    std::optional<std::int64_t> GetLong(std::string_view name) const;
    std::optional<float> GetFloat(std::string_view name) const;
    std::optional<double> GetDouble(std::string_view name) const;
    GSData GetGSData(std::string_view name) const;
    // Only the objects of the list.
    std::optional<std::vector<GSData>> GetGSDataList(std::string_view name) const;
    std::optional<std::vector<std::string>> GetStringList(std::string_view name) const;

    std::string Json() const;  // "{}" for no data
    const boost::json::object& Members() const;

private:
    GSData(const GSData& owner, const boost::json::object& inner) : _members(owner._members, &inner) {}

    std::shared_ptr<const boost::json::object> _members;
};

}  // namespace Services
