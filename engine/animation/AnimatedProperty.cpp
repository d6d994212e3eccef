/*
 * Lets clips change parts of an object by name, as plain floats. Find looks for the name first in
 * the object itself, then in its placement, then in the fields of its components, and returns one
 * property for each number behind it. A property holds a bare address and its owner's life, which
 * Get and Set check before they touch the address. A value that isn't a number is changed by
 * choice: AddChoices stores the possible values, and Set takes the index of one. Get stores the
 * present value as choice 0, so it has to run before Set(0) can restore it.
 */
#include "engine/animation/AnimatedProperty.h"

#include <cmath>

#include "engine/object/Value.h"
#include "engine/render/Color.h"
#include "engine/scene/SceneObject.h"

namespace Engine {
namespace {

// Whole numbers above 16777216 lose their last digits in a float.
template <class T>
float GetNumber(const void* at) {
    return float(*static_cast<const T*>(at));
}
template <class T>
void SetNumber(void* at, float value) {
    // Tested first, because bool counts as integral too. Other whole numbers are rounded, so 2.6
    // becomes 3, and the value has to fit the type.
    if constexpr (std::is_same_v<T, bool>)
        *static_cast<T*>(at) = value > 0.5f;
    else if constexpr (std::is_integral_v<T>)
        *static_cast<T*>(at) = T(std::lround(value));
    else
        *static_cast<T*>(at) = T(value);
}

// Switching an object on or off runs hooks, so clips use the setter and don't write the field.
float GetActive(const void* object) { return static_cast<const SceneObject*>(object)->IsActive(); }
void SetActive(void* object, float value) { static_cast<SceneObject*>(object)->SetActive(value > 0.5f); }
float GetEnabled(const void* component) { return static_cast<const Component*>(component)->IsEnabled(); }
void SetEnabled(void* component, float value) {
    auto& switched = *static_cast<Component*>(component);
    // Clips set the same value again and again, so the setter is called only for a change.
    if (switched.IsEnabled() != (value > 0.5f)) switched.SetEnabled(value > 0.5f);
}

struct Access {
    const std::type_info& type;
    float (*get)(const void*);
    void (*set)(void*, float);
};
template <class T>
constexpr Access accessTo{typeid(T), &GetNumber<T>, &SetNumber<T>};

// Returns null for a type that isn't a plain number here. Find then tries vectors and colors, and
// at last choices.
const Access* FindAccess(const ValueType& type) {
    static const Access* const all[] = {&accessTo<float>,        &accessTo<double>,   &accessTo<bool>,
                                        &accessTo<int>,          &accessTo<unsigned>, &accessTo<std::int64_t>,
                                        &accessTo<std::uint64_t>};
    for (const Access* access : all)
        if (access->type == *type.type) return access;
    return nullptr;
}

using Floats = std::vector<float*>;
// The order of the addresses is the order of the properties that Find returns, so "move" gives x
// before y.
const std::unordered_map<std::string_view, Floats (*)(Placement&)> places{
    {"x", [](Placement& p) -> Floats { return {&p.position.x}; }},
    {"y", [](Placement& p) -> Floats { return {&p.position.y}; }},
    {"z", [](Placement& p) -> Floats { return {&p.z}; }},
    {"turn", [](Placement& p) -> Floats { return {&p.turn}; }},
    {"tilt", [](Placement& p) -> Floats { return {&p.tilt.x, &p.tilt.y}; }},
    {"move", [](Placement& p) -> Floats { return {&p.position.x, &p.position.y}; }},
    {"size", [](Placement& p) -> Floats { return {&p.size.x, &p.size.y}; }},
    {"scale", [](Placement& p) -> Floats { return {&p.scale.x, &p.scale.y}; }},
};

struct Owned {
    Component* component = nullptr;
    const Field* field = nullptr;
};

// "alpha" or, where several components have one, "Image.color".
Owned FindField(SceneObject& object, std::string_view name) {
    const std::size_t dot = name.find('.');
    Owned found;
    for (const auto& component : object.Components()) {
        const Class& type = ClassOf(*component);
        if (dot != name.npos && type.name != name.substr(0, dot)) continue;
        const Field* field = type.FindField(name.substr(dot + 1));  // npos + 1 is 0
        if (!field) continue;
        // The search goes on after a match just to notice a second one. Two components of the same
        // class are refused even with the class name in front.
        if (found.field)
            throw std::runtime_error("several components have one: say which, as in \"Image.color\"");
        found = {component.get(), field};
    }
    if (!found.field) throw std::runtime_error("clips can change nothing that is called so");
    return found;
}

}  // namespace

std::vector<AnimatedProperty> AnimatedProperty::Find(SceneObject& object, std::string_view name) {
    std::vector<AnimatedProperty> found;
    const auto add = [&](const Object& owner, void* at, auto get, auto set) {
        AnimatedProperty& property = found.emplace_back();
        // For a field this is the component's life and not the object's, because a component can
        // go earlier.
        property._life = owner.Life();
        property._at = at;
        property._get = get;
        property._set = set;
    };
    if (name == "active") {
        add(object, &object, &GetActive, &SetActive);
        return found;
    }
    // These names win over fields of components. A field called "size" is reached only with its
    // class in front, as in "Image.size".
    if (const auto place = places.find(name); place != places.end()) {
        for (float* number : place->second(object.place))
            add(object, number, &GetNumber<float>, &SetNumber<float>);
        return found;
    }

    const auto [component, field] = FindField(object, name);
    void* at = field->at(*component);
    // Has to come before the search by type, which would write a bool directly and skip the
    // setter.
    if (field->name == "on") {
        add(*component, component, &GetEnabled, &SetEnabled);
    } else if (const Access* access = FindAccess(*field->type)) {
        add(*component, at, access->get, access->set);
    } else if (*field->type->type == typeid(Vector)) {
        auto& vector = *static_cast<Vector*>(at);
        for (float* number : {&vector.x, &vector.y})
            add(*component, number, &GetNumber<float>, &SetNumber<float>);
    } else if (*field->type->type == typeid(Color)) {
        auto& color = *static_cast<Color*>(at);
        for (std::uint8_t* number : {&color.r, &color.g, &color.b, &color.a})
            add(*component, number, &GetNumber<std::uint8_t>, &SetNumber<std::uint8_t>);
    } else {
        add(*component, at, nullptr, nullptr);
        found.back()._choice = field->type;
        // Leaves place 0 for the value that Get finds, so the first call of AddChoices returns 1.
        // With two values there, the next call returns 3.
        found.back()._choices.resize(1);
    }
    return found;
}

float AnimatedProperty::Get() {
    if (!*_life) return 0;
    if (!_choice) return _get(_at);
    _choices[0] = _choice->Make();
    _choice->copy(_choices[0].get(), _at, Copying());
    return 0;
}

void AnimatedProperty::Set(float value) const {
    if (!*_life) return;
    if (!_choice) return _set(_at, value);
    // The fraction is cut off, so 1.9 still means choice 1. The index must be one that Get or
    // AddChoices has provided.
    const std::shared_ptr<void>& choice = _choices[std::size_t(value)];
    // Choice 0 is empty until Get has run, and then nothing is changed.
    if (choice) _choice->copy(_at, choice.get(), Copying());
}

// Only for properties that work by choice, since the others have no type to make values of. Values
// are only appended, so the indices given out earlier stay valid.
float AnimatedProperty::AddChoices(const std::vector<const boost::json::value*>& written,
                                   SceneObject& scope) {
    const auto first = float(_choices.size());
    Reading reading{&scope};
    for (const boost::json::value* value : written) {
        _choices.push_back(_choice->Make());
        _choice->read(_choices.back().get(), *value, reading);
    }
    return first;
}

}  // namespace Engine
