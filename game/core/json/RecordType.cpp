/*
 * Keeps the run-time descriptions of record classes and finds them by full name or by actual C++
 * class. Registration moves a description into one shared registry and indexes it there; lookups
 * hand out pointers to that stored copy. Base and derived classes are resolved only when asked
 * for, so their descriptions must be registered by then.
 */
#include "game/core/json/RecordType.h"

#include <deque>
#include <typeindex>
#include <unordered_map>

#include "engine/object/Class.h"

namespace Slots {
namespace {

struct Registry {
    // A deque, because adding at its end leaves earlier elements in place; both maps hold pointers
    // to them.
    std::deque<RecordType> types;
    std::unordered_map<std::string_view, const RecordType*> names;
    std::unordered_map<std::type_index, const RecordType*> classes;
};

Registry& TheRegistry() {
    // Built on first use, since static initializers in different source files register records in
    // no fixed order.
    static Registry registry;
    return registry;
}

template <class Key, class Map>
const RecordType* FindIn(const Map& types, const Key& key) {
    const auto found = types.find(key);
    return found == types.end() ? nullptr : found->second;
}

}  // namespace

RecordType& RegisterRecord(RecordType type) {
    type.name = Engine::NameOf(*type.type);
    RecordType& kept = TheRegistry().types.emplace_back(std::move(type));
    // The key is a view of `kept.name`, so the description must already be in its final place, and
    // its name must not change afterwards. A name registered twice keeps leading to the first
    // description.
    TheRegistry().names.emplace(kept.name, &kept);
    TheRegistry().classes.emplace(*kept.type, &kept);
    return kept;
}

std::string NameInJson(std::string_view member, RecordStyle style) {
    std::string name(member);
    if (style == RecordStyle::kModel && name[0] >= 'A' && name[0] <= 'Z') name[0] += 'a' - 'A';
    return name;
}

std::size_t Distance(const void* record, const void* member) {
    return std::size_t(static_cast<const std::byte*>(member) - static_cast<const std::byte*>(record));
}

RecordType& RecordType::Named(std::string_view member, std::string jsonName) {
    // Searches only the members of this class, not those of its base.
    const auto field = std::ranges::find(fields, member, &RecordField::name);
    if (field == fields.end()) throw std::logic_error(name + " has no " + std::string(member));
    field->jsonName = std::move(jsonName);
    return *this;
}

const RecordType* RecordType::Base() const {
    // A filled `base` that leads to null means that the base class has not been registered yet,
    // which differs from having no base.
    if (base && !*base) throw std::logic_error("there is no description of the base class of " + name);
    return base ? *base : nullptr;
}

std::string_view RecordType::ShortName() const {
    const std::string_view whole = name;
    const std::size_t space = whole.rfind("::");
    return space == whole.npos ? whole : whole.substr(space + 2);
}

bool RecordType::IsA(const RecordType& ancestor) const {
    return this == &ancestor || (Base() && Base()->IsA(ancestor));
}

const RecordType& RecordType::ActualOf(const void* record) const {
    const std::type_info& actual = classOf(record);
    if (actual == *type) return *this;
    // A derived object must have its own description; falling back to the declared class would
    // silently drop members.
    if (const RecordType* known = FindIn(TheRegistry().classes, std::type_index(actual))) return *known;
    throw std::logic_error("there is no description of the record " + Engine::NameOf(actual));
}

const RecordType* FindRecordType(std::string_view name) { return FindIn(TheRegistry().names, name); }

bool RecordValue::IsAbsent(const void* value) const {
    if (kind == kAnything) return static_cast<const boost::json::value*>(value)->is_null();
    return (kind == kOptional || kind == kPointer) && held(value).count == 0;
}

void ThrowUndescribed(const std::type_info& pointer) {
    throw std::logic_error("there is no description of the record behind " + Engine::NameOf(pointer));
}

}  // namespace Slots
