/*
 * Turns records into JSON values and JSON values into text, in two separate steps. `Writer` walks
 * a value along its `RecordValue` table, calling itself for whatever records, optionals, pointers,
 * lists and maps hold. `Printer` then walks the resulting tree and appends to one string, tracking
 * the nesting level for indentation. Numbers need care in both steps: floats are widened by way of
 * their decimal digits, and doubles get their own formatting.
 */
#include <boost/json.hpp>

#include <charconv>

#include "game/core/json/Record.h"
#include "game/core/json/RecordType.h"
#include "game/core/text/Format.h"

namespace Slots {
namespace {

// Keeps 0.95 as 0.95: a plain conversion from `float` would add many digits.
double Widened(float number) {
    // The shortest digits that identify the float are read back as a double: 0.95f gives "0.95"
    // and then 0.95, where a direct cast gives about 0.949999988.
    const std::string digits = fmt::format("{}", number);
    double wide = number;
    std::from_chars(digits.data(), digits.data() + digits.size(), wide);
    return wide;
}

class Writer {
public:
    explicit Writer(const JsonSettings& settings) : _settings(settings) {}

    // `type` must describe exactly what `value` points to, because the kind alone decides the
    // cast.
    boost::json::value Write(const void* value, const RecordValue& type) const {
        switch (type.kind) {
            case RecordValue::kFlag: return *static_cast<const bool*>(value);
            case RecordValue::kInt32: return *static_cast<const std::int32_t*>(value);
            case RecordValue::kUInt32: return *static_cast<const std::uint32_t*>(value);
            case RecordValue::kInt64: return *static_cast<const std::int64_t*>(value);
            case RecordValue::kUInt64: return *static_cast<const std::uint64_t*>(value);
            case RecordValue::kFloat: return Widened(*static_cast<const float*>(value));
            case RecordValue::kDouble: return *static_cast<const double*>(value);
            case RecordValue::kText: return boost::json::string(*static_cast<const std::string*>(value));
            case RecordValue::kAnything: return *static_cast<const boost::json::value*>(value);
            case RecordValue::kOwnForm: return type.write(value);
            case RecordValue::kRecord: return WriteRecord(value, type.record());
            case RecordValue::kOptional:
            case RecordValue::kPointer: {
                const RecordValue::Held held = type.held(value);
                // An empty optional or pointer becomes JSON null, which `WriteMembers` may then
                // leave out.
                return held.count ? Write(held.first, *type.element) : nullptr;
            }
            case RecordValue::kList: return WriteList(type.held(value), type);
            case RecordValue::kMap: return WriteMap(type.held(value), type);
        }
        return nullptr;
    }

private:
    boost::json::object WriteRecord(const void* record, const RecordType& declared) const {
        // A pointer to a base class may lead to a derived object, so the members come from the
        // actual class.
        const RecordType& actual = declared.ActualOf(record);
        boost::json::object object;
        // Added before the members, so it comes first in the object. It appears only when the
        // settings have type names and the actual class differs from the declared one.
        if (!_settings.typeNames.empty() && &actual != &declared) object["$type"] = actual.ShortName();
        WriteMembers(object, record, actual);
        return object;
    }

    void WriteMembers(boost::json::object& object, const void* record, const RecordType& type) const {
        // Base members come first, from the same address, which relies on a record beginning with
        // its base class. The base is written with its own style, not that of the derived class.
        if (type.Base()) WriteMembers(object, record, *type.Base());
        for (const RecordField& field : type.fields) {
            boost::json::value value = Write(field.In(record), *field.type);
            // A model leaves out whatever came out as null, including a member of any JSON that
            // holds null; a plain record writes the null.
            if (!value.is_null() || type.style == RecordStyle::kPlain)
                object.emplace(field.jsonName, std::move(value));
        }
    }

    boost::json::array WriteList(RecordValue::Held held, const RecordValue& type) const {
        boost::json::array array;
        array.reserve(held.count);
        // `At` steps through the elements by `type.size` bytes, so the list's own table goes
        // there, while the element's table goes to `Write`.
        for (std::size_t i = 0; i < held.count; ++i) array.push_back(Write(type.At(held, i), *type.element));
        return array;
    }

    boost::json::object WriteMap(RecordValue::Held held, const RecordValue& type) const {
        boost::json::object object;
        // If a name occurs twice, the first entry stays.
        for (std::size_t i = 0; i < held.count; ++i)
            object.emplace(type.NameAt(held, i), Write(type.At(held, i), *type.element));
        return object;
    }

    // Only a reference, so the settings must outlive the writer; `WriteJson` uses it within a
    // single call.
    const JsonSettings& _settings;
};

class Printer {
public:
    explicit Printer(bool indented) : _indented(indented) {}

    std::string Print(const boost::json::value& json) {
        Add(json);
        // Moves the text out, so a printer serves for one document.
        return std::move(_text);
    }

private:
    void Add(const boost::json::value& json) {
        if (json.is_object())
            AddAll('{', json.get_object(), '}', [this](const auto& member) {
                // Serializing the key adds its quotes and escapes.
                _text += boost::json::serialize(member.key());
                _text += _indented ? ": " : ":";
                Add(member.value());
            });
        else if (json.is_array())
            AddAll('[', json.get_array(), ']', [this](const auto& element) { Add(element); });
        else if (json.is_double())
            _text += Digits(json.get_double());
        else
            _text += boost::json::serialize(json);
    }

    template <class Parts, class AddPart>
    void AddAll(char opening, const Parts& parts, char closing, AddPart add) {
        // Indented, [1,2] becomes "[", "  1,", "  2" and "]" on four lines. Empty parts give just
        // "[]" or "{}", because `isFirst` stays true and no line is broken.
        _text += opening;
        ++_level;
        bool isFirst = true;
        for (const auto& part : parts) {
            // `exchange` returns the old value, so a comma precedes each part but the first.
            if (!std::exchange(isFirst, false)) _text += ',';
            BreakLine();
            add(part);
        }
        // Lowered before the last break, so that the closing bracket lines up with the line that
        // opened it.
        --_level;
        if (!isFirst) BreakLine();
        _text += closing;
    }

    void BreakLine() {
        if (_indented) _text.append("\n").append(2 * _level, ' ');
    }

    // A whole number keeps its decimal point, because some readers tell types apart by it.
    static std::string Digits(double number) {
        std::string digits = fmt::format("{}", number);
        // 3.0 is formatted as "3" and becomes "3.0"; "0.95" and "1e+20" contain other characters
        // and stay as they are.
        if (digits.find_first_not_of("-0123456789") == std::string::npos) digits += ".0";
        return digits;
    }

    const bool _indented;
    std::size_t _level = 0;
    std::string _text;
};

}  // namespace

boost::json::value WriteJson(const void* value, const RecordValue& type, const JsonSettings& settings) {
    return Writer(settings).Write(value, type);
}

std::string JsonText(const boost::json::value& json, bool indented) { return Printer(indented).Print(json); }

boost::json::value JsonForm<Engine::Instant>::Write(const Engine::Instant& moment) {
    return boost::json::string(ToText(moment, "o"));
}

}  // namespace Slots
