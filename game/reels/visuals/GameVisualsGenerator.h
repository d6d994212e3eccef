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

// Places the objects around the reels that the machine's configuration lists.
class GameVisualsGenerator {
public:
    using Configs = std::vector<std::shared_ptr<GameVisualConfig>>;

    GameVisualsGenerator(Engine::SceneObject& machine, VisualsManager* manager, Configs gameVisualConfigs);
    void Generate();

private:
    Engine::Ref<VisualsManager> _manager;  // may be null
    Configs _gameVisualConfigs;
    Engine::Ref<Engine::SceneObject> _visualsRoot;
};

}  // namespace Slots
