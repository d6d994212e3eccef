/*
 * Keeps the descriptions of registered classes and finds them by name or by type. Registering
 * stores only what a class says of itself; the first lookup adds the members of its bases. Both
 * lookups go through `Completed`, so callers get a finished description whichever way they ask.
 * Questions about ancestors, such as `IsA`, climb from base to base through these same lookups.
 */
#include "engine/object/Class.h"

#include <cxxabi.h>

#include "engine/object/Described.h"
#include "engine/object/Log.h"

namespace Engine {
namespace {

struct Registry {
    // Owns the descriptions. `names` only points at them, and its keys view the `name` strings
    // inside them, so a description has to stay at its heap address.
    std::unordered_map<std::type_index, std::unique_ptr<Class>> classes;
    std::unordered_map<std::string_view, Class*> names;
};

Registry& TheRegistry() {
    static Registry registry;
    return registry;
}

// Adds the fields of the base classes. This happens when a class is first asked for, because by then all
// classes have been registered.
const Class* Completed(Class* description) {
    if (!description || description->inherited != Description::kIncomplete) return description;
    // Set before the base is looked up, so that a class is completed only once. If the base isn't
    // registered, the class keeps just its own members and this stays 0.
    description->inherited = 0;
    const Class* base = FindClass(description->base);
    if (!base) return description;
    description->inherited = base->fields.size();
    // With two fields from the base and three of its own, `inherited` is 2 and the class's own
    // begin at index 2. Operations go the other way round: `FindNamed` takes the first match, so
    // an operation of the class hides one of the same name in a base.
    description->fields.insert(description->fields.begin(), base->fields.begin(), base->fields.end());
    description->operations.insert(description->operations.end(), base->operations.begin(),
                                   base->operations.end());
    return description;
}

template <class Members>
auto* FindNamed(const Members& members, std::string_view name) {
    const auto found = std::ranges::find(members, name, [](const auto& member) { return member.name; });
    return found == members.end() ? nullptr : &*found;
}

}  // namespace

void Description::Register(Class description) {
    auto made = std::make_unique<Class>(std::move(description));
    if (!TheRegistry().names.emplace(made->name, made.get()).second)
        LogError("Two classes are named " + made->name);
    TheRegistry().classes.emplace(made->type, std::move(made));
}

const Class* FindClass(std::string_view name) {
    const auto found = TheRegistry().names.find(name);
    return found == TheRegistry().names.end() ? nullptr : Completed(found->second);
}

const Class* FindClass(std::type_index type) {
    const auto found = TheRegistry().classes.find(type);
    return found == TheRegistry().classes.end() ? nullptr : Completed(found->second.get());
}

const Class& ClassOf(const Object& object) {
    if (const Class* description = FindClass(typeid(object))) return *description;
    throw std::logic_error("there is no DESCRIBED line for " + NameOf(typeid(object)));
}

const Field* Class::FindField(std::string_view fieldName) const { return FindNamed(fields, fieldName); }

const Operation* Class::FindOperation(std::string_view operationName) const {
    return FindNamed(operations, operationName);
}

const Field* Class::MainField() const {
    // The class's own first field stands right after the inherited ones. A class that adds none
    // passes the question on to its base.
    if (fields.size() > inherited) return &fields[inherited];
    const Class* parent = FindClass(base);
    return parent ? parent->MainField() : nullptr;
}

bool Class::IsA(std::type_index ancestor) const {
    if (type == ancestor) return true;
    const Class* parent = FindClass(base);
    return parent && parent->IsA(ancestor);
}

std::string NameOf(const std::type_info& type) {
    // The demangled text comes from `malloc`, hence `std::free`. It is null if demangling fails,
    // and then the raw name is returned.
    const std::unique_ptr<char, void (*)(void*)> name(
        abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), std::free);
    return name ? name.get() : type.name();
}

}  // namespace Engine
