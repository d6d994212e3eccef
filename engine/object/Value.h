/*
 * Fills C++ values from JSON and copies them along with their template, with the right `Value`
 * chosen at compile time. Records, lists, maps and optionals pass each part on to the `Value` of
 * its own type, so nesting needs no further code. `Reading` and `Copying` travel down through
 * these calls: one tells where names are looked up, the other lets references move from an
 * original to its copy. For events, `typeOf` offers the same functions behind untyped pointers.
 */
#pragma once

#include <boost/describe.hpp>
#include <boost/json.hpp>
#include <boost/mp11.hpp>

#include <chrono>
#include <map>
#include <optional>
#include <unordered_map>

#include "engine/object/Class.h"
#include "engine/object/Event.h"
#include "engine/object/Vector.h"

// How content reads and copies each type of value. A type of your own needs nothing if it is an enumeration
// (`BOOST_DESCRIBE_ENUM`) or a record (`BOOST_DESCRIBE_STRUCT`); else it specialises `Value`.
namespace Engine {

class SceneObject;

// Where a value is read: names are looked up below this object, then below its parent, and so on.
struct Reading {
    SceneObject* scope = nullptr;

    using Fits = std::function<Object*(Object&)>;
    Object* Find(std::string_view path, const Fits& fits) const;
    AuthoredCall ReadCall(const boost::json::value& json, const std::vector<const ValueType*>& passed);
    // A data asset by its name, or one that is written out in place; `declared` is the field's class.
    std::shared_ptr<Asset> ReadAsset(const boost::json::value& json, const std::type_info& declared);
};

// Finds the copy of an object while its template is copied.
struct Copying {
    // The marks sit on the originals themselves, so they must be removed before the next copy, or
    // a reference would lead to an older copy. The originals must therefore outlive this object.
    ~Copying() {
        for (const Object* original : _originals) original->_copy = nullptr;
    }
    // Pairs must be added before the references to them are copied, because `Of` finds only what
    // is already marked.
    void Add(const Object& original, Object& copy) {
        original._copy = &copy;
        _originals.push_back(&original);
    }
    static Object* Of(const Object* original) {
        return original ? original->_copy : nullptr;  // null for an object outside the template
    }

private:
    std::vector<const Object*> _originals;
};

[[noreturn]] void ThrowNoSuchMember(std::string_view name);
std::string Shown(const boost::json::value& json);  // shortened, for messages

template <class T>
concept AssetClass = std::is_base_of_v<Asset, T>;
// Such a class finds its assets by name itself, without `Reading::ReadAsset`.
template <class T>
concept HasOwnLookUp = requires(const std::string& name) {
    { T::Find(name) } -> std::convertible_to<std::shared_ptr<T>>;
};

template <class T>
struct Value {
    static void Read(T& value, const boost::json::value& json, Reading& reading) {
        // `bool` is tested first because it also counts as arithmetic.
        if constexpr (std::is_same_v<T, bool>) {
            value = json.as_bool();
        } else if constexpr (std::is_arithmetic_v<T>) {
            // Throws if an integer type cannot hold the number exactly, such as 3.5 for an `int`.
            value = json.to_number<T>();
        } else if constexpr (std::is_enum_v<T>) {
            if (!boost::describe::enum_from_string(std::string(json.as_string()).c_str(), value))
                throw std::runtime_error("no such value " + Shown(json));
        } else if constexpr (std::is_same_v<T, std::string>) {
            value = json.as_string();
        } else {
            ReadRecord(value, json.as_object(), reading);
        }
    }
    // A described record is copied member by member, so that a `Ref` deep within it is still
    // redirected. Plain assignment would leave it at the template's object.
    static void Copy(T& to, const T& from, const Copying& copying) {
        if constexpr (boost::describe::has_describe_members<T>::value && !std::is_enum_v<T>)
            ForEachMember([&](auto member) {
                using M = std::decay_t<decltype(to.*member.pointer)>;
                Value<M>::Copy(to.*member.pointer, from.*member.pointer, copying);
            });
        else
            to = from;
    }

private:
    // Visits private and inherited members too, so a record need not open its fields to be read or
    // copied.
    template <class Visit>
    static void ForEachMember(Visit visit) {
        using Members = boost::describe::describe_members<T, boost::describe::mod_any_access |
                                                                 boost::describe::mod_inherited>;
        boost::mp11::mp_for_each<Members>(visit);
    }
    static void ReadRecord(T& record, const boost::json::object& json, Reading& reading) {
        static_assert(boost::describe::has_describe_members<T>::value,
                      "content can read records with BOOST_DESCRIBE_STRUCT and types with their own Value");
        // Goes by the names in the JSON: a member that is not mentioned keeps the value it had,
        // and a misspelt name throws instead of being ignored.
        for (const auto& [name, value] : json) {
            bool known = false;
            ForEachMember([&, &key = name, &from = value](auto member) {
                // Skips one leading underscore of the member's name, so `_speed` is written as
                // "speed" in content.
                if (key != member.name + (member.name[0] == '_')) return;
                known = true;
                using M = std::decay_t<decltype(record.*member.pointer)>;
                Value<M>::Read(record.*member.pointer, from, reading);
            });
            if (!known) ThrowNoSuchMember(name);
        }
    }
};

// Written as [3, 4]; a single number stands for both.
template <>
struct Value<Vector> {
    static void Read(Vector& v, const boost::json::value& json, Reading& reading);
    static void Copy(Vector& to, const Vector& from, const Copying&) { to = from; }
};
template <>
struct Value<Vector3> {
    static void Read(Vector3& v, const boost::json::value& json, Reading& reading);
    static void Copy(Vector3& to, const Vector3& from, const Copying&) { to = from; }
};

template <class T>
struct Value<std::vector<T>> {
    // The brackets always belong to the list first: for a list of `Vector`, [3, 4] gives the two
    // vectors (3, 3) and (4, 4), while the single vector (3, 4) is written [[3, 4]].
    static void Read(std::vector<T>& list, const boost::json::value& json, Reading& reading) {
        list.clear();
        if (!json.is_array()) return ReadElement(list, json, reading);  // a list of one needs no brackets
        for (const auto& element : json.as_array()) ReadElement(list, element, reading);
    }
    static void Copy(std::vector<T>& to, const std::vector<T>& from, const Copying& copying) {
        to.resize(from.size());
        for (std::size_t i = 0; i < from.size(); ++i) {
            // Copied into a local value first, which also works for `std::vector<bool>`, whose
            // elements cannot be passed as `bool&`.
            T copy{};
            Value<T>::Copy(copy, from[i], copying);
            to[i] = std::move(copy);
        }
    }

private:
    // The element joins the list only after it has been read, so one that throws is not added.
    static void ReadElement(std::vector<T>& list, const boost::json::value& json, Reading& reading) {
        T element{};
        Value<T>::Read(element, json, reading);
        list.push_back(std::move(element));
    }
};

template <class T>
struct Value<std::optional<T>> {
    static void Read(std::optional<T>& value, const boost::json::value& json, Reading& reading) {
        if (json.is_null())
            value.reset();
        else
            Value<T>::Read(value.emplace(), json, reading);
    }
    static void Copy(std::optional<T>& to, const std::optional<T>& from, const Copying& copying) {
        if (from)
            Value<T>::Copy(to.emplace(), *from, copying);
        else
            to.reset();
    }
};

// Shared by both kinds of map. Old entries are cleared first, so reading replaces a map and does
// not merge into it.
template <class Map>
struct MapValue {
    static void Read(Map& map, const boost::json::value& json, Reading& reading) {
        map.clear();
        for (const auto& [name, element] : json.as_object())
            Value<typename Map::mapped_type>::Read(map[std::string(name)], element, reading);
    }
    static void Copy(Map& to, const Map& from, const Copying& copying) {
        to.clear();
        for (const auto& [name, element] : from)
            Value<typename Map::mapped_type>::Copy(to[name], element, copying);
    }
};
template <class T>
struct Value<std::map<std::string, T>> : MapValue<std::map<std::string, T>> {};
template <class T>
struct Value<std::unordered_map<std::string, T>> : MapValue<std::unordered_map<std::string, T>> {};

// A component or object of the template, by its name; "@Name" is another template's own.
template <class T>
struct Value<Ref<T>> {
    // Casts at run time because `T` may be an interface, which has no static path from `Object`.
    static T* As(Object& object) { return dynamic_cast<T*>(&object); }

    static void Read(Ref<T>& ref, const boost::json::value& json, Reading& reading) {
        // Emptied first, so a failed look-up does not leave the old target behind.
        ref = nullptr;
        if (json.is_null()) return;
        const auto fits = [](Object& object) { return As(object) ? &object : nullptr; };
        ref = As(*reading.Find(json.as_string(), fits));
    }
    static void Copy(Ref<T>& to, const Ref<T>& from, const Copying&) {
        T* target = from;
        // The life gives the target's `Object` address even if `T` is an interface. Without a
        // copy, the target lies outside the template, and the new reference shares it.
        Object* copy = target ? Copying::Of(*LifeOf(*target)) : nullptr;
        if constexpr (std::is_base_of_v<Object, T>)
            to = copy ? Ref<T>(static_cast<T*>(copy)) : from;
        else
            to = copy ? Ref<T>(As(*copy)) : from;
    }
};
// Both functions take an `OptionalRef` as its base, `Ref`.
template <class T>
struct Value<OptionalRef<T>> : Value<Ref<T>> {};

template <AssetClass T>
struct Value<std::shared_ptr<T>> {
    static void Read(std::shared_ptr<T>& asset, const boost::json::value& json, Reading& reading) {
        asset = nullptr;
        if (json.is_null()) return;
        if constexpr (HasOwnLookUp<T>) {
            // A name goes to the class's own look-up and nowhere else; other JSON, such as an
            // asset written in place, continues below.
            if (json.is_string()) {
                asset = T::Find(std::string(json.as_string()));
                if (!asset) throw std::runtime_error("there is no " + NameOf(typeid(T)) + " " + Shown(json));
                return;
            }
        }
        // The cast yields null for an asset of another class, which is reported here and not when
        // the asset is used.
        asset = std::dynamic_pointer_cast<T>(reading.ReadAsset(json, typeid(T)));
        if (!asset) throw std::runtime_error("the asset " + Shown(json) + " is no " + NameOf(typeid(T)));
    }
    static void Copy(std::shared_ptr<T>& to, const std::shared_ptr<T>& from, const Copying&) { to = from; }
};

// One constant for each type, with which code that knows no `T` can make, delete, read and copy a
// value. The untyped pointers must point to exactly a `T`, since nothing checks them.
template <class T>
inline constexpr ValueType typeOf{
    &typeid(T), []() -> void* { return new T(); }, [](void* value) { delete static_cast<T*>(value); },
    [](void* value, const boost::json::value& json, Reading& reading) {
        Value<T>::Read(*static_cast<T*>(value), json, reading);
    },
    [](void* to, const void* from, const Copying& copying) {
        Value<T>::Copy(*static_cast<T*>(to), *static_cast<const T*>(from), copying);
    }};

void ReadCalls(EventBase& event, const boost::json::value& json, Reading& reading,
               const std::vector<const ValueType*>& passed);
void CopyCalls(EventBase& to, const EventBase& from, const Copying& copying);

// What an event calls: one call, or a list of them.
template <class... Args>
struct Value<Event<Args...>> {
    static void Read(Event<Args...>& event, const boost::json::value& json, Reading& reading) {
        // Lists the types that the event passes, without references and const: for `Event<int,
        // const std::string&>` these are `int` and `std::string`.
        ReadCalls(event, json, reading, {&typeOf<std::decay_t<Args>>...});
    }
    static void Copy(Event<Args...>& to, const Event<Args...>& from, const Copying& copying) {
        CopyCalls(to, from, copying);
    }
};

}  // namespace Engine
