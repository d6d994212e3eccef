/*
 * Implements the records that act by themselves: overrides of sorting layers and materials,
 * sounds, and the ids of attachments. An override reads the present value from its target, stores
 * it in the record and then replaces it; the reset writes the stored value back. A reset without
 * an earlier set does nothing, because nothing is stored.
 */
#include "game/effects/object_config/GameObjectItems.h"

#include "engine/rigs/Rig.h"
#include "game/audio/AudioManager.h"
#include "services/identity/Guid.h"

namespace Slots {

using Engine::Material, Engine::RendererComponent;

template <class T>
static T* PartOf(const ObjectRef& object) {
    return object ? object->Get<T>() : nullptr;
}

void GameObjectSortingOverride::SetSorting() {
    auto* renderer = PartOf<RendererComponent>(Target);
    if (!renderer) return;
    _defaultSortingLayerName = renderer->SortingLayerName();
    renderer->SetSortingLayerName(OverrideSortingLayerName.value_or(""));
}

void GameObjectSortingOverride::ResetSorting() {
    auto* renderer = PartOf<RendererComponent>(Target);
    if (renderer && _defaultSortingLayerName) renderer->SetSortingLayerName(*_defaultSortingLayerName);
}

void GameObjectMaterialOverride::SetMaterial() {
    auto* renderer = PartOf<RendererComponent>(target);
    if (!renderer || !overrideMaterial) return;
    // Stored for all types, so even an override of slots needs a renderer on the target and
    // remembers that renderer's material.
    defaultMaterial = renderer->SharedMaterial();
    switch (Type) {
        case Types::Default: return renderer->SetMaterial(overrideMaterial);
        case Types::Spine: return SetSpineMaterial(overrideMaterial);
        case Types::SpineSlot: return SetSpineSlotMaterial(name, overrideMaterial);
    }
}

void GameObjectMaterialOverride::ResetMaterial() {
    auto* renderer = PartOf<RendererComponent>(target);
    // Tests whether anything was stored, not whether the material is null: a stored null is put
    // back too.
    if (!renderer || !defaultMaterial) return;
    // The reset goes by `spine`, not by `Type`. With the flag set, all slots get the stored
    // material, even if only a named one was replaced.
    if (spine)
        SetSpineMaterial(*defaultMaterial);
    else
        renderer->SetMaterial(*defaultMaterial);
}

void GameObjectMaterialOverride::SetSpineMaterial(const std::shared_ptr<Material>& material) const {
    if (auto* rig = PartOf<Engine::Rig>(target))
        for (const std::string& slotName : rig->SlotNames()) SetSpineSlotMaterial(slotName, material);
}

void GameObjectMaterialOverride::SetSpineSlotMaterial(const std::string& slotName,
                                                      const std::shared_ptr<Material>& material) const {
    auto* rig = PartOf<Engine::Rig>(target);
    if (Engine::RigSlot* slot = rig ? rig->FindSlot(slotName) : nullptr) slot->SetCustomMaterial(material);
}

// `mute` silences the whole record, and `Type` applies to all of its events. Empty entries in the
// list are skipped.
void GameObjectAudioEvent::Play() const {
    if (mute) return;
    for (const auto& event : Events) {
        if (!event) continue;
        switch (Type) {
            case Types::OneShot: AudioManager::Instance()->TriggerOneShot(event->id); break;
            case Types::Music: AudioManager::Instance()->TriggerMusic(event->id); break;
            case Types::LoopedSfx: AudioManager::Instance()->TriggerLoopedSFX(event->id); break;
        }
    }
}

// Replaces the former id, so the record no longer leads to a copy that was stored under the old
// one.
void GameObjectAttachment::AssignID() { id = Services::NewGuid(); }

}  // namespace Slots
