#pragma once

#include <vector>

#include "engine/animation/StateBehaviour.h"
#include "game/effects/object_config/GameObjectDataConfig.h"

namespace Slots {

// Copies of one template at authored points: one at each, or as many as a count says.
//
// Counted copies come and go by their animator. It has the triggers and states "OnAdd" and "OnDestroy", each
// state with an `ObjectStateMachineBehavior` and a way out. They fill the points from the second on, and the
// first one last.
class GameObjectGroup : public Engine::Component {
public:
    int totalCount = 0;
    void AddPrefabs(int count);
    void Reset();
    const std::vector<ObjectRef>& AttachedPrefabs() const { return attachedPrefabs; }  // that have entered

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
    bool useData = false;           // the count is that of the data beside it
    GameObjectDataConnection Data;  // names it, and a label that shows it

    std::vector<ObjectRef> attachedPrefabs, addPrefabs, destroyPrefabs;
    bool _initialized = false, _inTransition = false;
    int lastCount = 0;
    std::size_t attachmentIndex = 0;

    AUTHORED(GameObjectGroup, prefab, attachPrefabsTo, startingSortOrder, useTotalCount, useData, totalCount,
             Data, AddPrefabs, Reset)
};

}  // namespace Slots
