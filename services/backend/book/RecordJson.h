/*
 * Turns records into JSON text and back. The overload of `ReadRecord` is chosen by the record's
 * shape: containers and optionals call it again for each entry, a described struct for each member
 * that is there, and other types go to Boost's `value_to`.
 */
#pragma once

#include <map>
#include <optional>
#include <string>
#include <type_traits>
#include <vector>

#include <boost/describe.hpp>
#include <boost/json.hpp>
#include <boost/mp11.hpp>

namespace Services {

// Reads a described record. Members that an older version has not written keep the value of a new record.
template <class T>
void ReadRecord(const boost::json::value& json, T& record);

// These stand before the bodies because a list of maps of plain strings, say, has no type of this
// namespace by which argument-dependent lookup could find the other overloads.
template <class T>
void ReadRecord(const boost::json::value& json, std::vector<T>& list);
template <class T>
void ReadRecord(const boost::json::value& json, std::map<std::string, T>& map);
template <class T>
void ReadRecord(const boost::json::value& json, std::optional<T>& record);

template <class T>
void ReadRecord(const boost::json::value& json, std::vector<T>& list) {
    list.clear();
    for (const auto& entry : json.as_array()) ReadRecord(entry, list.emplace_back());
}
template <class T>
void ReadRecord(const boost::json::value& json, std::map<std::string, T>& map) {
    map.clear();
    for (const auto& [name, entry] : json.as_object()) ReadRecord(entry, map[name]);
}
template <class T>
void ReadRecord(const boost::json::value& json, std::optional<T>& record) {
    record.reset();
    if (!json.is_null()) ReadRecord(json, record.emplace());
}

template <class T>
void ReadRecord(const boost::json::value& json, T& record) {
    if constexpr (boost::describe::has_describe_members<T>::value) {
        using Members = boost::describe::describe_members<T, boost::describe::mod_public>;
        boost::mp11::mp_for_each<Members>([&](auto member) {
            // Names in the JSON that the struct lacks are passed over, so they are gone after the
            // next writing. JSON that is no object throws.
            if (const auto* found = json.as_object().if_contains(member.name))
                ReadRecord(*found, record.*member.pointer);
        });
    } else {
        record = boost::json::value_to<T>(json);
    }
}

template <class T>
std::string WriteRecord(const T& record) {
    return boost::json::serialize(boost::json::value_from(record));
}

}  // namespace Services
