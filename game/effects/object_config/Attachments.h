#pragma once

#include <string>
#include <vector>

#include "game/effects/object_config/GameObjectItems.h"

namespace Slots {

// What a handler has spawned, by name. The scene owns the objects; of several with one name, the first
// counts.
class Attachments {
public:
    struct Entry {
        std::string name;
        ObjectRef object;
    };

    void Store(std::string name, Engine::SceneObject& object) {
        _entries.push_back({std::move(name), &object});
    }
    ObjectRef Find(std::string_view name) const;
    const std::vector<Entry>& Entries() const { return _entries; }

    void Destroy(std::string_view name);
    void DestroyChildrenOf(Engine::SceneObject* parent);  // listed or not
    void DestroyAll();
    void Clean();  // forgets those that have gone by themselves

    // A particle effect under its record's object, else under `owner`; none if it has no template.
    ObjectRef SpawnParticles(ParticleAttachment& attachment, Engine::SceneObject& owner,
                             const std::optional<std::string>& sortingLayer);

private:
    std::vector<Entry> _entries;
};

}  // namespace Slots
