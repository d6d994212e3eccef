/*
 * Copies the template of each configured visual under a common root and applies its layer,
 * position, scale and name. The root is the manager's object, or a new child of the machine if
 * there is no manager. Each call of Generate makes another set of copies.
 */
#include "game/reels/visuals/GameVisualsGenerator.h"

#include "engine/object/Log.h"
#include "engine/scene/Content.h"
#include "game/reels/visuals/GameVisualConfig.h"
#include "game/reels/visuals/VisualsManager.h"

namespace Slots {

GameVisualsGenerator::GameVisualsGenerator(Engine::SceneObject& machine, VisualsManager* manager,
                                           Configs gameVisualConfigs)
    : _manager(manager), _gameVisualConfigs(std::move(gameVisualConfigs)) {
    if (manager) {
        _visualsRoot = &manager->Host();
        return;
    }
    Engine::LogWarning("No VisualsManager found in " + machine.Name());
    _visualsRoot = &machine.AddChild("VisualsRoot");
}

void GameVisualsGenerator::Generate() {
    for (const auto& config : _gameVisualConfigs) {
        // Entries without a configuration or a template are skipped, and the others are still
        // placed.
        if (!config || !config->Prefab()) continue;
        Engine::SceneObject& visual = Engine::Content::Copy(*config->Prefab(), _visualsRoot);
        visual.SetLayer(Engine::LayerOf(config->CullingLayer()));
        visual.SetWorldPosition(config->Position());
        // The object's own depth becomes exactly the configured value, whatever the root's depth
        // is.
        visual.place.z = config->Position().z;
        visual.SetScale(config->Scale());
        visual.SetName(config->VisualName());
        // Without a manager the visuals are placed but cannot be switched by name.
        if (_manager) _manager->AddChild(&visual);
    }
}

}  // namespace Slots
