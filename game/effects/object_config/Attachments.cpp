/*
 * Keeps a list of spawned objects by name and removes the entries together with the objects. Since
 * the list does not own the objects, an entry can outlive its object until Clean drops it.
 * SpawnParticles covers the whole path from the template to the stored entry.
 */
#include "game/effects/object_config/Attachments.h"

#include "engine/particles/ParticleSystem.h"
#include "engine/scene/World.h"

namespace Slots {

using Engine::SceneObject;

ObjectRef Attachments::Find(std::string_view name) const {
    const auto found = std::ranges::find(_entries, name, &Entry::name);
    return found == _entries.end() ? nullptr : found->object;
}

void Attachments::Destroy(std::string_view name) {
    const auto found = std::ranges::find(_entries, name, &Entry::name);
    if (found == _entries.end()) return;
    // Only the first entry of this name goes; if two are called "Coin", the second stays until the
    // next call.
    Engine::Destroy(found->object.Get());
    _entries.erase(found);
}

void Attachments::DestroyChildrenOf(SceneObject* parent) {
    if (!parent) return;
    // Entries are matched by their parent, so they are removed while the children still hang under
    // it.
    std::erase_if(_entries,
                  [&](const Entry& entry) { return entry.object && entry.object->Parent() == parent; });
    for (const auto& child : parent->Children()) Engine::Destroy(child.get());
}

void Attachments::DestroyAll() {
    // The list is emptied first, so code reached during the destruction would find no old entries.
    for (const Entry& entry : std::exchange(_entries, {})) Engine::Destroy(entry.object.Get());
}

void Attachments::Clean() {
    std::erase_if(_entries, [](const Entry& entry) { return !entry.object; });
}

ObjectRef Attachments::SpawnParticles(ParticleAttachment& attachment, SceneObject& owner,
                                      const std::optional<std::string>& sortingLayer) {
    if (!attachment.Particle) return nullptr;
    SceneObject& effect = Effects::Spawn(*attachment.Particle, owner);
    // Must come before Store, which files the effect under this id.
    attachment.AssignID();
    if (auto* system = effect.Get<Engine::ParticleSystem>()) {
        system->SetColor(attachment.color);
        if (sortingLayer) system->SetSortingLayerName(*sortingLayer);
        system->SetSortingOrder(attachment.SortingOrder);
        if (attachment.Override) system->SetSize(attachment.StartSize);
    }
    Effects::PutUnder(effect, attachment.AttachTo ? attachment.AttachTo.Get() : &owner, attachment.Offset);
    effect.SetScale({1, 1});
    Store(attachment.id, effect);
    return &effect;
}

}  // namespace Slots
