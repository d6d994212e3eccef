#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/object/Class.h"

namespace Engine {

class SceneObject;

// One number of an object that clips change: of its place, or of a field of its components. For other values,
// such as pictures and texts, the number picks one out of those that its clips name.
class AnimatedProperty {
public:
    // "x", "scale", "alpha", "Image.color": one for each number that the property has. Throws if clips can
    // change nothing of that name.
    static std::vector<AnimatedProperty> Find(SceneObject& object, std::string_view name);

    float Get();
    void Set(float value) const;
    bool IsChoice() const { return _choice; }
    bool IsSame(const AnimatedProperty& other) const { return _at == other._at && _set == other._set; }

    // Numbers the choices of one clip from the result on.
    float AddChoices(const std::vector<const boost::json::value*>& written, SceneObject& scope);

private:
    std::shared_ptr<Object*> _life;  // of what it belongs to: a clip may outlive it
    void* _at = nullptr;
    float (*_get)(const void* at) = nullptr;
    void (*_set)(void* at, float value) = nullptr;
    const ValueType* _choice = nullptr;           // none: a number
    std::vector<std::shared_ptr<void>> _choices;  // the first is what it had before
};

}  // namespace Engine
