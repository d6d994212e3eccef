#pragma once

#include <memory>
#include <vector>

#include "engine/object/Object.h"

namespace Engine {
class SceneObject;
}

namespace Slots {

class GameVisualConfig;
class VisualsManager;

// Places what a machine's configuration lists around its reels.
class GameVisualsGenerator {
public:
    using Configs = std::vector<std::shared_ptr<GameVisualConfig>>;

    GameVisualsGenerator(Engine::SceneObject& machine, VisualsManager* manager, Configs gameVisualConfigs);
    void Generate();

private:
    Engine::Ref<VisualsManager> _manager;  // or none
    Configs _gameVisualConfigs;
    Engine::Ref<Engine::SceneObject> _visualsRoot;
};

}  // namespace Slots
