#pragma once

#include <string>

#include "engine/object/Vector.h"
#include "game/reels/BaseMachineConfig.h"

namespace Engine {
class SceneObject;
}

namespace Slots {

// An object that is placed around the reels of a machine.
class GameVisualConfig : public BaseMachineConfig {
public:
    const std::string& VisualName() const { return _visualName; }
    const std::string& CullingLayer() const { return _cullingLayer; }
    Engine::SceneObject* Prefab() const { return _prefab; }  // may be null
    Engine::Vector3 Position() const { return _position; }   // in the world
    Engine::Vector3 Scale() const { return _scale; }

private:
    std::string _visualName;
    std::string _cullingLayer = "Default";
    Engine::OptionalRef<Engine::SceneObject> _prefab;
    Engine::Vector3 _position;
    Engine::Vector3 _scale{1, 1, 1};

    AUTHORED(GameVisualConfig, _visualName, _cullingLayer, _prefab, _position, _scale)
};

}  // namespace Slots
