#pragma once

#include "engine/object/Value.h"
#include "engine/scene/SceneObject.h"

namespace Slots {

// A template, and the object under which a copy of it is placed.
struct InstantiationData {
    Engine::Ref<Engine::SceneObject> GameObject, Parent;
};
BOOST_DESCRIBE_STRUCT(InstantiationData, (), (GameObject, Parent))

}  // namespace Slots
