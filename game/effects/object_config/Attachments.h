#pragma once

#include <string>
#include <vector>

#include "game/effects/object_config/GameObjectItems.h"

namespace Slots {

// The objects that a handler has spawned, by name. The scene owns them. If several have the same name, `Find`
// returns the first.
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
    // Destroys all children, even those that are not in this list.
    void DestroyChildrenOf(Engine::SceneObject* parent);
    void DestroyAll();
    void Clean();  // removes the entries of objects that no longer exist

    // Spawns a particle effect as a child of the record's object, or of `owner` if the record has none.
    // Returns null if the record has no template.
    ObjectRef SpawnParticles(ParticleAttachment& attachment, Engine::SceneObject& owner,
                             const std::optional<std::string>& sortingLayer);

private:
    std::vector<Entry> _entries;
};

}  // namespace Slots
