#pragma once

#include <concepts>
#include <exception>
#include <string_view>

#include "game/core/json/RecordValue.h"

// Converts records to and from JSON. A record is a plain class with a line of description in its source file
// (see RecordType.h). Lists, maps and optional values of records are converted in the same way.
//
//     const auto settings = FromJson<StoreSettings>(text);
//     file.Write(ToJson(settings, {.indented = false}));
//
// A member that is missing in the JSON keeps its default value. Members that the record doesn't have are
// skipped, and null stands for an absent value. If any value doesn't fit, the whole reading fails.
namespace Slots {

// Its text is like "a number was expected, not a text, at spinResults[3].totalPayout".
class JsonError : public std::exception {
public:
    explicit JsonError(std::string fault) : _fault(std::move(fault)), _text(_fault) {}

    // Adds the name of a member, or an index such as "[3]", to the front of the path.
    void Within(std::string_view step);
    const char* what() const noexcept override { return _text.c_str(); }

private:
    std::string _path, _fault, _text;
};

struct JsonSettings {
    // The namespace of classes that the first member of an object, "$type", may name. If it is empty, "$type"
    // has no meaning.
    std::string_view typeNames = {};
    bool exactNames = false;  // distinguish "Id" from "id"
    bool indented = true;     // for people: two blanks for each level, and a line for each member
};

template <class Json>
concept ParsedJson = std::same_as<Json, boost::json::value> || std::same_as<Json, boost::json::object>;

template <class T>
T FromJson(std::string_view text, const JsonSettings& settings = {});
template <class T, ParsedJson Json>
T FromJson(const Json& json, const JsonSettings& settings = {});

template <class T>
std::string ToJson(const T& value, const JsonSettings& settings = {});
template <class T>
boost::json::value ToJsonValue(const T& value, const JsonSettings& settings = {});

// Operations of all models of the maker's services. Their namespaces take them over with `using`.
namespace ModelOperations {

template <class T>
concept Model = std::is_class_v<T> && (std::is_aggregate_v<T> || std::is_polymorphic_v<T>);

// Compares all members, at every depth. Models of different classes are never equal.
template <Model T>
bool operator==(const T& a, const T& b);

template <Model T>
std::uint32_t GetHashCode(const T& model);

// For logs, with a line for each member.
template <Model T>
std::string ToString(const T& model);

}  // namespace ModelOperations

// ---- Behind the templates ----

void ReadJson(void* value, const RecordValue& type, std::string_view text, const JsonSettings& settings);
void ReadJson(void* value, const RecordValue& type, const boost::json::value& json,
              const JsonSettings& settings);
void ReadJson(void* value, const RecordValue& type, const boost::json::object& json,
              const JsonSettings& settings);
boost::json::value WriteJson(const void* value, const RecordValue& type, const JsonSettings& settings);
std::string JsonText(const boost::json::value& json, bool indented);
bool AreEqual(const void* a, const void* b, const RecordValue& type);
std::uint32_t HashOf(const void* value, const RecordValue& type);
std::string ValueText(const void* value, const RecordValue& type);

template <class T>
T FromJson(std::string_view text, const JsonSettings& settings) {
    T value{};
    ReadJson(&value, recordValue<T>, text, settings);
    return value;
}
template <class T, ParsedJson Json>
T FromJson(const Json& json, const JsonSettings& settings) {
    T value{};
    ReadJson(&value, recordValue<T>, json, settings);
    return value;
}
template <class T>
std::string ToJson(const T& value, const JsonSettings& settings) {
    return JsonText(ToJsonValue(value, settings), settings.indented);
}
template <class T>
boost::json::value ToJsonValue(const T& value, const JsonSettings& settings) {
    return WriteJson(&value, recordValue<T>, settings);
}

template <ModelOperations::Model T>
bool ModelOperations::operator==(const T& a, const T& b) {
    return AreEqual(&a, &b, recordValue<T>);
}
template <ModelOperations::Model T>
std::uint32_t ModelOperations::GetHashCode(const T& model) {
    return HashOf(&model, recordValue<T>);
}
template <ModelOperations::Model T>
std::string ModelOperations::ToString(const T& model) {
    return ValueText(&model, recordValue<T>);
}

}  // namespace Slots
