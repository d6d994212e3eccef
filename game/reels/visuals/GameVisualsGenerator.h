#pragma once

#include <memory>
#include <vector>

#include "engine/object/Object.h"

namespace Engine {
class SceneObject;
}

namespace Slots {

class GameVisualConfig;
class SlotGame;

// Places what a machine's configuration lists around its reels.
class GameVisualsGenerator {
public:
    using Configs = std::vector<std::shared_ptr<GameVisualConfig>>;

    GameVisualsGenerator(SlotGame& slotGame, Configs gameVisualConfigs);
    void Generate();

private:
    SlotGame& _slotGame;
    Configs _gameVisualConfigs;
    Engine::Ref<Engine::SceneObject> _visualsRoot;
};

}  // namespace Slots
