/*
 * Parses a JSON text and fills a value through an untyped pointer, led by the description of its
 * type. `ReadJson` makes a `Reader`, whose `Read` stores plain values and hands objects to
 * `ReadObject`; from there members and map entries lead back to `Read`, as list elements do. A
 * `JsonError` collects its path on the way out through the enclosing levels. The target may then
 * be partly filled, so a caller has to drop it, as `FromJson` does.
 */
#include <boost/json.hpp>

#include <cmath>

#include "engine/object/Log.h"
#include "game/core/json/Record.h"
#include "game/core/json/RecordType.h"
#include "game/core/text/Parse.h"

namespace Slots {
namespace {

// The greatest depth of nested JSON: a spin holds bonuses that hold spins, but never this many. A deeper text
// would only exhaust the stack.
constexpr std::size_t kDeepest = 500;

std::string_view KindOf(const boost::json::value& json) {
    switch (json.kind()) {
        case boost::json::kind::null: return "null";
        case boost::json::kind::bool_: return "a flag";
        case boost::json::kind::string: return "a text";
        case boost::json::kind::array: return "a list";
        case boost::json::kind::object: return "an object";
        default: return "a number";
    }
}

[[noreturn]] void ThrowNot(std::string_view expected, const boost::json::value& json) {
    throw JsonError(fmt::format("{} was expected, not {}", expected, KindOf(json)));
}

template <class Number>
void ReadNumber(void* value, const boost::json::value& json) {
    if (!json.is_number()) ThrowNot("a number", json);
    boost::system::error_code misfit;
    // Integers must be exact: 2.0 fits an integer, 2.5 is a misfit, unlike in `ConvertTo`, which
    // rounds. A `float` is read as a `double` first, so that 1e39 is seen to be beyond its maximum
    // before the cast.
    const auto number =
        json.to_number<std::conditional_t<std::is_same_v<Number, float>, double, Number>>(misfit);
    if (misfit || std::abs(double(number)) > double(std::numeric_limits<Number>::max()))
        throw JsonError("the number " + boost::json::serialize(json) + " does not fit");
    *static_cast<Number*>(value) = Number(number);
}

bool IsSameName(std::string_view a, std::string_view b) {
    const auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? char(c - 'A' + 'a') : c; };
    return std::ranges::equal(a, b, {}, lower, lower);
}

class Reader {
public:
    explicit Reader(const JsonSettings& settings) : _settings(settings) {}

    void Read(void* value, const RecordValue& type, const boost::json::value& json) const {
        switch (type.kind) {
            case RecordValue::kFlag:
                if (!json.is_bool()) ThrowNot("a flag", json);
                *static_cast<bool*>(value) = json.get_bool();
                break;
            case RecordValue::kInt32: ReadNumber<std::int32_t>(value, json); break;
            case RecordValue::kUInt32: ReadNumber<std::uint32_t>(value, json); break;
            case RecordValue::kInt64: ReadNumber<std::int64_t>(value, json); break;
            case RecordValue::kUInt64: ReadNumber<std::uint64_t>(value, json); break;
            case RecordValue::kFloat: ReadNumber<float>(value, json); break;
            case RecordValue::kDouble: ReadNumber<double>(value, json); break;
            case RecordValue::kText:
                if (!json.is_string()) ThrowNot("a text", json);
                *static_cast<std::string*>(value) = json.get_string();
                break;
            // The copy uses the memory resource of its target, so it outlives the temporary one
            // that `ReadJson` parses into.
            case RecordValue::kAnything: *static_cast<boost::json::value*>(value) = json; break;
            case RecordValue::kOwnForm: type.read(value, json); break;
            case RecordValue::kOptional:
                if (void* room = type.makeRoom(value, !json.is_null())) Read(room, *type.element, json);
                break;
            case RecordValue::kList:
                if (!json.is_array()) ThrowNot("a list", json);
                ReadList(value, type, json.get_array());
                break;
            case RecordValue::kPointer:
                // Null empties the pointer. Anything else must be an object, which the shared
                // check below makes sure of.
                if (json.is_null()) return type.share(value, nullptr);
                [[fallthrough]];
            default:
                if (!json.is_object()) ThrowNot("an object", json);
                ReadObject(value, type, json.get_object());
        }
    }

    void ReadObject(void* value, const RecordValue& type, const boost::json::object& json) const {
        switch (type.kind) {
            case RecordValue::kRecord:
                // A record held by value has just the size of its declared class, so a derived
                // class named by "$type" cannot be put there. Through a pointer it can.
                if (&NamedClass(type.record(), json) != &type.record())
                    throw JsonError("only " + std::string(type.record().ShortName()) +
                                    " itself can stand here");
                return ReadMembers(value, type.record(), json);
            case RecordValue::kPointer: {
                const RecordType& actual = NamedClass(type.element->record(), json);
                // The record is filled before it is shared, so if reading fails, the pointer keeps
                // what it held.
                std::shared_ptr<void> record = actual.create();
                ReadMembers(record.get(), actual, json);
                return type.share(value, std::move(record));
            }
            case RecordValue::kOptional: return ReadObject(type.makeRoom(value, 1), *type.element, json);
            case RecordValue::kMap: return ReadMap(value, type, json);
            default: throw JsonError("no object was expected");
        }
    }

private:
    void ReadMembers(void* record, const RecordType& type, const boost::json::object& members) const {
        std::size_t next = 0;
        for (const auto& member : members) {
            const RecordField* field = FindField(type, member.key(), next);
            // Null for a field that cannot be absent is passed over here, before `Read` could
            // refuse it, so the field keeps its value.
            if (!field || (member.value().is_null() && !field->type->CanBeAbsent())) continue;
            try {
                Read(field->In(record), *field->type, member.value());
            } catch (JsonError& error) {
                // `throw;` passes on this same object, so each enclosing level adds its step to
                // one path.
                error.Within(member.key());
                throw;
            }
        }
    }

    // JSON mostly has the members in the order of the fields, so the search begins behind the last match.
    const RecordField* FindField(const RecordType& type, std::string_view name, std::size_t& next) const {
        const std::size_t count = type.fields.size();
        for (std::size_t i = 0; i < count; ++i) {
            // The search wraps around to the fields before `next`: with 4 fields and `next` at 3,
            // it tries 3, 0, 1, 2. If `next` equals the count, it starts at 0.
            const std::size_t at = next + i < count ? next + i : next + i - count;
            if (type.fields[at].jsonName != name) continue;
            next = at + 1;
            return &type.fields[at];
        }
        // The base class gets a start of its own, so that `next` keeps the place in this class.
        // Exact names of this class win, then the base class searches exactly and loosely, and
        // only then do names here match without regard to case.
        std::size_t first = 0;
        if (type.Base())
            if (const RecordField* inherited = FindField(*type.Base(), name, first)) return inherited;
        if (_settings.exactNames) return nullptr;
        const auto found = std::ranges::find_if(
            type.fields, [&](const RecordField& field) { return IsSameName(field.jsonName, name); });
        return found == type.fields.end() ? nullptr : &*found;
    }

    void ReadList(void* list, const RecordValue& type, const boost::json::array& elements) const {
        // Room for all elements is made at once, so `room` stays valid as it moves on by
        // `type.size` bytes: with a size of 24, element 2 lies at byte 48.
        auto* room = static_cast<std::byte*>(type.makeRoom(list, elements.size()));
        for (std::size_t i = 0; i < elements.size(); ++i, room += type.size) {
            try {
                ReadElement(room, *type.element, elements[i]);
            } catch (JsonError& error) {
                error.Within(fmt::format("[{}]", i));
                throw;
            }
        }
    }

    void ReadMap(void* map, const RecordValue& type, const boost::json::object& members) const {
        auto* room = static_cast<std::byte*>(type.makeRoom(map, members.size()));
        for (const auto& member : members) {
            // An entry begins with its name, and the value is taken to lie directly behind it.
            // This holds as long as the value needs no greater alignment than `std::string`.
            auto& name = *reinterpret_cast<std::string*>(room);
            name = member.key();
            try {
                ReadElement(room + sizeof name, *type.element, member.value());
            } catch (JsonError& error) {
                error.Within(member.key());
                throw;
            }
            room += type.size;
        }
    }

    // Null is refused in lists, because code that goes through a list of records doesn't expect it.
    void ReadElement(void* element, const RecordValue& type, const boost::json::value& json) const {
        // Only pointers are refused here, in maps as well; an optional element may still be null.
        if (type.kind == RecordValue::kPointer && json.is_null()) ThrowNot("an object", json);
        Read(element, type, json);
    }

    const RecordType& NamedClass(const RecordType& declared, const boost::json::object& members) const {
        // "$type" counts only as the first member; further back it is treated like any other
        // member.
        if (_settings.typeNames.empty() || members.empty() || members.begin()->key() != "$type")
            return declared;
        const boost::json::value& value = members.begin()->value();
        if (!value.is_string()) ThrowNot("the name of a class", value);
        const std::string_view written = value.get_string();
        // The name of a library may follow after a comma.
        const std::string name(written.substr(0, written.find(',')));
        // With `typeNames` "Bonus", the text "Wild, Game" looks up "Bonus::Wild".
        const RecordType* named = FindRecordType(fmt::format("{}::{}", _settings.typeNames, name));
        if (!named) {
            Engine::Log(Engine::LogLevel::Error, "ShortClassNameBinder",
                        fmt::format("{} was not found in {}", name, _settings.typeNames));
            throw JsonError("Unable to locate the type " + name + "in the entry assembly!");
        }
        // Without this check, a pointer to the declared class could be given an object of an
        // unrelated one.
        if (!named->IsA(declared))
            throw JsonError(fmt::format("{} stands where only {} can", name, declared.ShortName()));
        return *named;
    }

    const JsonSettings& _settings;
};

}  // namespace

void ReadJson(void* value, const RecordValue& type, std::string_view text, const JsonSettings& settings) {
    // `json` takes its memory from here, so this has to be declared before it and is released
    // after it.
    boost::json::monotonic_resource memory(2 * text.size() + 1);
    boost::json::parse_options options;
    options.max_depth = kDeepest;
    boost::system::error_code fault;
    const boost::json::value json = boost::json::parse(text, fault, &memory, options);
    if (fault) throw JsonError("the text is no JSON: " + fault.message());
    ReadJson(value, type, json, settings);
}

// The limit on depth belongs to the parser; JSON that comes in already parsed is read to its full
// depth.
void ReadJson(void* value, const RecordValue& type, const boost::json::value& json,
              const JsonSettings& settings) {
    Reader(settings).Read(value, type, json);
}

// Spares callers with an object the copy into a `boost::json::value`.
void ReadJson(void* value, const RecordValue& type, const boost::json::object& json,
              const JsonSettings& settings) {
    Reader(settings).ReadObject(value, type, json);
}

void JsonError::Within(std::string_view step) {
    // A dot goes in front of a member, not of an index: "totalPayout", then "[3].totalPayout",
    // then "spinResults[3].totalPayout".
    const bool isMember = !_path.empty() && _path.front() != '[';
    _path = std::string(step) + (isMember ? "." : "") + _path;
    _text = _fault + ", at " + _path;
}

void JsonForm<Engine::Instant>::Read(Engine::Instant& moment, const boost::json::value& json) {
    if (!json.is_string()) ThrowNot("a moment", json);
    const auto read = GameUtils::ParseDateTime(json.get_string());
    if (!read) throw JsonError("\"" + std::string(json.get_string()) + "\" is no moment");
    moment = *read;
}

std::int64_t ReadEnumeration(const boost::json::value& json, std::initializer_list<EnumerationName> names) {
    // A number is taken as it is, without a look at `names`, so it may be one that has no name.
    if (json.is_int64()) return json.get_int64();
    if (!json.is_string()) ThrowNot("a name", json);
    for (const auto& [name, value] : names)
        if (IsSameName(name, json.get_string())) return value;
    throw JsonError("there is no \"" + std::string(json.get_string()) + "\"");
}

}  // namespace Slots
