#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/object/Class.h"

namespace Engine {

class SceneObject;

// A number of an object that clips change, such as its x or the alpha of its label. Values that are no
// numbers, such as pictures and texts, are listed, and the number is an index in that list.
class AnimatedProperty {
public:
    // Finds "x", "scale", "alpha" or "Image.color". A property with several numbers, such as a colour, is
    // answered as one for each number. Throws if clips cannot change a property of that name.
    static std::vector<AnimatedProperty> Find(SceneObject& object, std::string_view name);

    float Get();
    void Set(float value) const;
    bool IsChoice() const { return _choice; }
    bool IsSame(const AnimatedProperty& other) const { return _at == other._at && _set == other._set; }

    // Adds the values that a clip names to the list, and answers the index of the first.
    float AddChoices(const std::vector<const boost::json::value*>& written, SceneObject& scope);

private:
    std::shared_ptr<Object*> _life;  // of the object or component, which may be deleted before the clip
    void* _at = nullptr;
    float (*_get)(const void* at) = nullptr;
    void (*_set)(void* at, float value) = nullptr;
    const ValueType* _choice = nullptr;           // null for a number
    std::vector<std::shared_ptr<void>> _choices;  // the first is the value before any clip
};

}  // namespace Engine
