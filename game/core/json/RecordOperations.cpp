/*
 * Compares, hashes and prints values of described types through untyped pointers. `AreEqual`,
 * `HashOf` and `ValueText` each choose by the kind in the `RecordValue`, and helpers lead them
 * through base classes, fields and elements and back into the same function. The description must
 * belong to the memory it is used with, since nothing else tells the type.
 */
#include <boost/json.hpp>

#include "game/core/json/Record.h"
#include "game/core/json/RecordType.h"
#include "game/core/text/Format.h"

namespace Slots {
namespace {

template <class T>
const T& As(const void* value) {
    return *static_cast<const T*>(value);
}

bool AreMembersEqual(const void* a, const void* b, const RecordType& type) {
    return (!type.Base() || AreMembersEqual(a, b, *type.Base())) &&
           std::ranges::all_of(type.fields, [&](const RecordField& field) {
               return AreEqual(field.In(a), field.In(b), *field.type);
           });
}

bool AreRecordsEqual(const void* a, const void* b, const RecordType& declared) {
    // An object equals itself without a look at its members, even if one is NaN.
    if (a == b) return true;
    const RecordType& type = declared.ActualOf(a);
    // Descriptions are compared by address. This has to come first: `AreMembersEqual` reads both
    // objects with the fields of one class, which an object of another class may not have.
    return &type == &declared.ActualOf(b) && AreMembersEqual(a, b, type);
}

// Optional values and pointers come here too and are compared by what they hold, not by address.
// Order counts: maps with the same entries in another order are unequal.
bool AreAllEqual(const void* a, const void* b, const RecordValue& type) {
    const RecordValue::Held left = type.held(a), right = type.held(b);
    if (left.count != right.count) return false;
    for (std::size_t i = 0; i < left.count; ++i) {
        if (type.kind == RecordValue::kMap && type.NameAt(left, i) != type.NameAt(right, i)) return false;
        if (!AreEqual(type.At(left, i), type.At(right, i), *type.element)) return false;
    }
    return true;
}

constexpr std::uint32_t kFirstHash = 41;
// Order counts, and overflow wraps around: a list of 1 and 2 gives (41 * 59 + 1) * 59 + 2 =
// 142782, while 2 and 1 give 142840.
void Combine(std::uint32_t& hash, std::uint32_t next) { hash = hash * 59 + next; }

// `std::hash` promises equal results only within one run of the program, so these hashes must not
// be stored.
std::uint32_t HashOfText(std::string_view text) { return std::uint32_t(std::hash<std::string_view>()(text)); }
// The upper half counts as well: 2^32 gives 1, where plain truncation would give 0, as for the
// number 0.
std::uint32_t Folded(std::uint64_t number) { return std::uint32_t(number) ^ std::uint32_t(number >> 32); }

void CombineMembers(std::uint32_t& hash, const void* record, const RecordType& type) {
    if (type.Base()) CombineMembers(hash, record, *type.Base());
    // Absent members are left out, because `HashOf` goes straight to the content of an optional
    // value or pointer. Two records that hold 5 in different optional members can thus share the
    // hash 41 * 59 + 5 = 2424 without being equal.
    for (const RecordField& field : type.fields)
        if (!field.type->IsAbsent(field.In(record))) Combine(hash, HashOf(field.In(record), *field.type));
}

std::uint32_t HashOfAll(const void* holder, const RecordValue& type) {
    const RecordValue::Held held = type.held(holder);
    std::uint32_t hash = kFirstHash;
    for (std::size_t i = 0; i < held.count; ++i) {
        if (type.kind == RecordValue::kMap) Combine(hash, HashOfText(type.NameAt(held, i)));
        Combine(hash, HashOf(type.At(held, i), *type.element));
    }
    return hash;
}

void AddMembers(std::string& text, const void* record, const RecordType& type) {
    if (type.Base()) AddMembers(text, record, *type.Base());
    for (const RecordField& field : type.fields)
        text += fmt::format("  {}: {}\n", field.name, ValueText(field.In(record), *field.type));
}

}  // namespace

bool AreEqual(const void* a, const void* b, const RecordValue& type) {
    switch (type.kind) {
        case RecordValue::kFlag: return As<bool>(a) == As<bool>(b);
        // Signed and unsigned numbers share a line: equal bits are equal numbers, and C++ allows
        // reading an integer as its unsigned counterpart.
        case RecordValue::kInt32:
        case RecordValue::kUInt32: return As<std::uint32_t>(a) == As<std::uint32_t>(b);
        case RecordValue::kInt64:
        case RecordValue::kUInt64: return As<std::uint64_t>(a) == As<std::uint64_t>(b);
        case RecordValue::kFloat: return As<float>(a) == As<float>(b);
        case RecordValue::kDouble: return As<double>(a) == As<double>(b);
        case RecordValue::kText: return As<std::string>(a) == As<std::string>(b);
        case RecordValue::kAnything: return As<boost::json::value>(a) == As<boost::json::value>(b);
        case RecordValue::kOwnForm: return type.write(a) == type.write(b);
        case RecordValue::kRecord: return AreRecordsEqual(a, b, type.record());
        default: return AreAllEqual(a, b, type);
    }
}

// Equal values have equal hashes, so the content of lists and maps counts, not their address.
std::uint32_t HashOf(const void* value, const RecordValue& type) {
    switch (type.kind) {
        case RecordValue::kFlag: return As<bool>(value);
        case RecordValue::kInt32:
        case RecordValue::kUInt32: return As<std::uint32_t>(value);
        case RecordValue::kInt64:
        case RecordValue::kUInt64: return Folded(As<std::uint64_t>(value));
        // 0.0 and -0.0 compare as equal, and `std::hash` gives them one hash; hashing their bits
        // would not.
        case RecordValue::kFloat: return Folded(std::hash<float>()(As<float>(value)));
        case RecordValue::kDouble: return Folded(std::hash<double>()(As<double>(value)));
        case RecordValue::kText: return HashOfText(As<std::string>(value));
        case RecordValue::kAnything: return HashOfText(boost::json::serialize(As<boost::json::value>(value)));
        case RecordValue::kOwnForm: return HashOfText(boost::json::serialize(type.write(value)));
        case RecordValue::kRecord: {
            std::uint32_t hash = kFirstHash;
            CombineMembers(hash, value, type.record().ActualOf(value));
            return hash;
        }
        case RecordValue::kOptional:
        case RecordValue::kPointer: return HashOf(type.held(value).first, *type.element);
        default: return HashOfAll(value, type);
    }
}

std::string ValueText(const void* value, const RecordValue& type) {
    // This comes before the cases below, which follow optional values and pointers to their
    // content.
    if (type.IsAbsent(value)) return "";
    switch (type.kind) {
        case RecordValue::kFlag: return ToText(As<bool>(value));
        case RecordValue::kInt32: return ToText(As<std::int32_t>(value));
        case RecordValue::kUInt32: return ToText(As<std::uint32_t>(value));
        case RecordValue::kInt64: return ToText(As<std::int64_t>(value));
        case RecordValue::kUInt64: return ToText(As<std::uint64_t>(value));
        case RecordValue::kFloat: return ToText(As<float>(value));
        case RecordValue::kDouble: return ToText(As<double>(value));
        case RecordValue::kText: return As<std::string>(value);
        case RecordValue::kRecord: {
            const RecordType& actual = type.record().ActualOf(value);
            std::string text = fmt::format("class {} {{\n", actual.ShortName());
            AddMembers(text, value, actual);
            return text + "}\n";
        }
        case RecordValue::kOptional:
        case RecordValue::kPointer: return ValueText(type.held(value).first, *type.element);
        case RecordValue::kList: return fmt::format("list of {}", type.held(value).count);
        case RecordValue::kMap: return fmt::format("map of {}", type.held(value).count);
        // Values with a form of their own and free JSON come here. A text is shown without quotes,
        // anything else as JSON.
        default: {
            const boost::json::value json = WriteJson(value, type, {});
            return json.is_string() ? std::string(json.get_string()) : boost::json::serialize(json);
        }
    }
}

}  // namespace Slots
