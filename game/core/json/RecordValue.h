#pragma once

#include <boost/describe/enumerators.hpp>
#include <boost/json/value.hpp>

#include <cstddef>
#include <initializer_list>
#include <memory>
#include <optional>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/object/Clock.h"
#include "game/core/json/RecordMap.h"

namespace Slots {

struct RecordType;

// Describes one type of value for records: its kind, and how to reach the values that it holds. The
// operations on records work with these tables and not with templates, which keeps compiling fast.
struct RecordValue {
    enum Kind {
        kFlag,
        kInt32,
        kUInt32,
        kInt64,
        kUInt64,
        kFloat,
        kDouble,
        kText,
        kAnything,  // any JSON, kept as it came
        kOwnForm,   // converted by `JsonForm`
        kRecord,
        kOptional,  // this and the following kinds hold other values
        kPointer,
        kList,
        kMap,
    };
    Kind kind;

    const RecordType& (*record)() = nullptr;

    void (*read)(void* value, const boost::json::value& json) = nullptr;
    boost::json::value (*write)(const void* value) = nullptr;

    struct Held {
        const void* first;
        std::size_t count;
    };
    const RecordValue* element = nullptr;
    // The distance between two held values; in a map it includes the name.
    std::size_t size = 0;
    Held (*held)(const void* holder) = nullptr;
    void* (*makeRoom)(void* holder, std::size_t count) = nullptr;
    void (*share)(void* pointer, std::shared_ptr<void> record) = nullptr;

    bool CanBeAbsent() const { return kind == kOptional || kind == kPointer || kind == kAnything; }
    bool IsAbsent(const void* value) const;

    // Both return a part of a held value. In a map, each value stands behind its name.
    const void* At(Held values, std::size_t i) const {
        return static_cast<const std::byte*>(values.first) + i * size +
               (kind == kMap ? sizeof(std::string) : 0);
    }
    const std::string& NameAt(Held values, std::size_t i) const {
        return *reinterpret_cast<const std::string*>(static_cast<const std::byte*>(values.first) + i * size);
    }
};

// Specialize this for a type that is neither a number, a text, a list nor a record, such as an id, to say how
// JSON holds it: `static void Read(T&, const boost::json::value&)`, which throws if the value doesn't fit,
// and `static boost::json::value Write(const T&)`.
template <class T>
struct JsonForm {};

template <>
struct JsonForm<Engine::Instant> {
    static void Read(Engine::Instant& moment, const boost::json::value& json);
    static boost::json::value Write(const Engine::Instant& moment);
};

struct EnumerationName {
    std::string_view name;
    std::int64_t value;
};
std::int64_t ReadEnumeration(const boost::json::value& json, std::initializer_list<EnumerationName> names);

template <class T>
    requires boost::describe::has_describe_enumerators<T>::value
struct JsonForm<T> {  // written as a number; also read from its name, ignoring case
    static void Read(T& value, const boost::json::value& json) {
        value = Named(json, boost::describe::describe_enumerators<T>());
    }
    static boost::json::value Write(T value) { return std::int64_t(value); }

private:
    template <template <class...> class List, class... Names>
    static T Named(const boost::json::value& json, List<Names...>) {
        return T(ReadEnumeration(json, {{Names::name, std::int64_t(Names::value)}...}));
    }
};

// ---- Behind these templates ----

// The description of a record class; null until its source file has registered it.
template <class T>
inline const RecordType* recordType = nullptr;

[[noreturn]] void ThrowUndescribed(const std::type_info& pointer);

template <class T>
const RecordType& RecordTypeOf() {
    if (!recordType<T>) ThrowUndescribed(typeid(T*));
    return *recordType<T>;
}

template <class T>
struct RecordValueOf {
    static constexpr RecordValue Make() {
        if constexpr (std::is_same_v<T, bool>)
            return {RecordValue::kFlag};
        else if constexpr (std::is_integral_v<T> && sizeof(T) == 4)
            return {std::is_signed_v<T> ? RecordValue::kInt32 : RecordValue::kUInt32};
        else if constexpr (std::is_integral_v<T> && sizeof(T) == 8)
            return {std::is_signed_v<T> ? RecordValue::kInt64 : RecordValue::kUInt64};
        else if constexpr (std::is_floating_point_v<T>)
            return {sizeof(T) == 4 ? RecordValue::kFloat : RecordValue::kDouble};
        else if constexpr (std::is_same_v<T, std::string>)
            return {RecordValue::kText};
        else if constexpr (std::is_same_v<T, boost::json::value>)
            return {RecordValue::kAnything};
        else if constexpr (requires { &JsonForm<T>::Read; })
            return {.kind = RecordValue::kOwnForm, .read = &Read, .write = &Write};
        else if constexpr (std::is_class_v<T>)
            return {.kind = RecordValue::kRecord, .record = &RecordTypeOf<T>};
        else
            static_assert(!sizeof(T),
                          "records cannot hold this type: say in `JsonForm` what JSON makes of it");
    }

private:
    static void Read(void* value, const boost::json::value& json) {
        JsonForm<T>::Read(*static_cast<T*>(value), json);
    }
    static boost::json::value Write(const void* value) {
        return JsonForm<T>::Write(*static_cast<const T*>(value));
    }
};
template <class T>
inline constexpr RecordValue recordValue = RecordValueOf<T>::Make();

template <class T>
struct RecordValueOf<std::optional<T>> {
    static constexpr RecordValue Make() {
        return {
            .kind = RecordValue::kOptional, .element = &recordValue<T>, .held = &Held, .makeRoom = &MakeRoom};
    }

private:
    static RecordValue::Held Held(const void* holder) {
        const auto& value = *static_cast<const std::optional<T>*>(holder);
        return {value ? &*value : nullptr, value.has_value()};
    }
    static void* MakeRoom(void* holder, std::size_t count) {
        auto& value = *static_cast<std::optional<T>*>(holder);
        value.reset();
        return count ? &value.emplace() : nullptr;
    }
};

template <class T>
struct RecordValueOf<std::shared_ptr<T>> {  // the record's class may be incomplete here
    static constexpr RecordValue Make() {
        return {.kind = RecordValue::kPointer, .element = &kRecord, .held = &Held, .share = &Share};
    }

private:
    static constexpr RecordValue kRecord{.kind = RecordValue::kRecord, .record = &RecordTypeOf<T>};

    static RecordValue::Held Held(const void* holder) {
        const auto& pointer = *static_cast<const std::shared_ptr<T>*>(holder);
        return {pointer.get(), pointer != nullptr};
    }
    static void Share(void* holder, std::shared_ptr<void> record) {
        *static_cast<std::shared_ptr<T>*>(holder) = std::static_pointer_cast<T>(std::move(record));
    }
};

template <class T>
struct RecordValueOf<std::vector<T>> {
    static constexpr RecordValue Make() {
        return {.kind = RecordValue::kList,
                .element = &recordValue<T>,
                .size = sizeof(T),
                .held = &Held,
                .makeRoom = &MakeRoom};
    }
    static RecordValue::Held Held(const void* holder) {
        const auto& list = *static_cast<const std::vector<T>*>(holder);
        return {list.data(), list.size()};
    }
    static void* MakeRoom(void* holder, std::size_t count) {
        auto& list = *static_cast<std::vector<T>*>(holder);
        list.clear();
        list.resize(count);
        return list.data();
    }
};

template <class T>
struct RecordValueOf<RecordMap<T>> {
    static_assert(alignof(T) <= alignof(std::string), "a value must begin where its name ends");

    static constexpr RecordValue Make() {
        return {.kind = RecordValue::kMap,
                .element = &recordValue<T>,
                .size = sizeof(typename RecordMap<T>::Entry),
                .held = &Held,
                .makeRoom = &MakeRoom};
    }

private:
    using Entries = RecordValueOf<std::vector<typename RecordMap<T>::Entry>>;

    static RecordValue::Held Held(const void* map) {
        return Entries::Held(&static_cast<const RecordMap<T>*>(map)->Entries());
    }
    static void* MakeRoom(void* map, std::size_t count) {
        return Entries::MakeRoom(&static_cast<RecordMap<T>*>(map)->Entries(), count);
    }
};

}  // namespace Slots
