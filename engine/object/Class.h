#pragma once

#include <boost/describe/class.hpp>

#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

// What content may use of a class, at the end of the class: the fields that it sets, the first of them first
// (`"Label": "OK"` sets that one alone), and the operations that it calls by name.
//
//     AUTHORED(Lamp, _delay, _glow, Flash, SetColor)
//
// Content writes a field without its leading underscore. The class has a line in its source file too:
//
//     DESCRIBED(Lamp, Component);
#define AUTHORED(T, ...) BOOST_DESCRIBE_CLASS(T, (), (), (), (__VA_ARGS__))

namespace boost::json {
class value;
}

namespace Engine {

class Object;
struct Reading;
struct Copying;

// The functions by which content makes, reads and copies values of one type.
struct ValueType {
    const std::type_info* type;
    void* (*create)();
    void (*destroy)(void* value);
    void (*read)(void* value, const boost::json::value& json, Reading& reading);
    void (*copy)(void* to, const void* from, const Copying& copying);

    std::shared_ptr<void> Make() const { return {create(), destroy}; }
};

struct Field {
    std::string_view name;
    void* (*at)(Object& object);
    const ValueType* type;
    bool mustBeSettled;  // a reference that content must fill in
};

struct Operation {
    std::string_view name;
    std::vector<const ValueType*> arguments;
    void (*call)(Object& target, const void* const* arguments);
};

// The hooks that a component class overrides. The others are never called on it.
enum Hooks : unsigned { kFrame = 1, kLateFrame = 2, kAnimate = 4, kDraw = 8, kAllHooks = 15 };

// A class as content and factories see it at run time: by the names of its fields and operations.
struct Class {
    std::string name;
    std::type_index type;
    std::type_index base;                 // `Object` at the root
    std::unique_ptr<Object> (*create)();  // null if the class is abstract
    std::vector<Field> fields;            // those of the base classes first
    std::vector<Operation> operations;    // its own first
    unsigned hooks;
    std::size_t inherited = 0;  // how many of the fields are the base classes'

    const Field* FindField(std::string_view fieldName) const;
    const Operation* FindOperation(std::string_view operationName) const;
    const Field* MainField() const;  // the one that a plain value sets
    bool IsA(std::type_index ancestor) const;
};

const Class* FindClass(std::string_view name);
const Class* FindClass(std::type_index type);
const Class& ClassOf(const Object& object);  // throws for a class without its `DESCRIBED` line

std::string NameOf(const std::type_info& type);  // "Slots::Reel", for messages

}  // namespace Engine
