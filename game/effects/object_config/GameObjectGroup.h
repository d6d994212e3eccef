#pragma once

#include <vector>

#include "engine/animation/StateBehaviour.h"
#include "game/effects/object_config/GameObjectDataConfig.h"

namespace Slots {

// Places copies of a template at authored points: one at each point, or as many as a count says.
//
// Counted copies are animated when they appear and disappear. Their animator needs the triggers and states
// "OnAdd" and "OnDestroy". Each of these states needs an `ObjectStateMachineBehavior` and a transition out of
// it. The copies fill the points beginning with the second one; the first point comes last.
class GameObjectGroup : public Engine::Component {
public:
    int totalCount = 0;
    void AddPrefabs(int count);
    void Reset();
    // Copies whose "OnAdd" animation has ended.
    const std::vector<ObjectRef>& AttachedPrefabs() const { return attachedPrefabs; }

    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;
    void CheckContent() override;

private:
    using Then = void (GameObjectGroup::*)(Engine::SceneObject&, const Engine::StateInfo&);

    void SetDataConnection();
    Engine::SceneObject& AttachPrefab(std::size_t point);
    void RemovePrefabs(int count);
    void Animate(Engine::SceneObject& copy, const char* trigger, Then then);
    void Added(Engine::SceneObject& copy, const Engine::StateInfo& state);
    void Destroyed(Engine::SceneObject& copy, const Engine::StateInfo& state);

    Engine::OptionalRef<Engine::SceneObject> prefab;
    std::vector<ObjectRef> attachPrefabsTo;
    int startingSortOrder = 0;
    bool useTotalCount = false;
    bool useData = false;           // the count is read from the `GameObjectDataConfig` beside it
    GameObjectDataConnection Data;  // the name of that value, and a label that shows it

    std::vector<ObjectRef> attachedPrefabs, addPrefabs, destroyPrefabs;
    bool _initialized = false, _inTransition = false;
    int lastCount = 0;
    std::size_t attachmentIndex = 0;

    AUTHORED(GameObjectGroup, prefab, attachPrefabsTo, startingSortOrder, useTotalCount, useData, totalCount,
             Data, AddPrefabs, Reset)
};

}  // namespace Slots
