#include "game/reels/visuals/GameVisualsGenerator.h"

#include "engine/object/Log.h"
#include "engine/scene/Content.h"
#include "game/reels/visuals/GameVisualConfig.h"
#include "game/reels/visuals/VisualsManager.h"
#include "game/slot/SlotGame.h"

namespace Slots {

GameVisualsGenerator::GameVisualsGenerator(SlotGame& slotGame, Configs gameVisualConfigs)
    : _slotGame(slotGame), _gameVisualConfigs(std::move(gameVisualConfigs)) {
    if (slotGame.VisualsManager()) {
        _visualsRoot = &slotGame.VisualsManager()->Host();
        return;
    }
    Engine::LogWarning("No VisualsManager found in " + slotGame.Host().Name());
    _visualsRoot = &slotGame.Host().AddChild("VisualsRoot");
}

void GameVisualsGenerator::Generate() {
    for (const auto& config : _gameVisualConfigs) {
        if (!config || !config->Prefab()) continue;
        Engine::SceneObject& visual = Engine::Content::Copy(*config->Prefab(), _visualsRoot);
        visual.SetLayer(Engine::LayerOf(config->CullingLayer()));
        visual.SetWorldPosition(config->Position());
        visual.place.z = config->Position().z;
        visual.SetScale(config->Scale());
        visual.SetName(config->VisualName());
        if (_slotGame.VisualsManager()) _slotGame.VisualsManager()->AddChild(&visual);
    }
}

}  // namespace Slots
