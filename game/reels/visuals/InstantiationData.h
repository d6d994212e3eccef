#pragma once

#include "engine/object/Value.h"
#include "engine/scene/SceneObject.h"

namespace Slots {

// A template that is to be copied below an object.
struct InstantiationData {
    Engine::Ref<Engine::SceneObject> GameObject, Parent;
};
BOOST_DESCRIBE_STRUCT(InstantiationData, (), (GameObject, Parent))

}  // namespace Slots
