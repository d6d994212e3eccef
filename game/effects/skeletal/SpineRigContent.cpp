/*
 * Finds rig templates by their ids, through an index that the first lookup builds from `SpineRigs`
 * and that stays in use until `Reload` builds it anew.
 */
#include "game/effects/skeletal/SpineRigContent.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"

namespace Slots {

using Engine::Component;
DESCRIBED(SpineRigContent, Component);
DESCRIBED(SpineRigCharacterContent, SpineRigContent);

Engine::Ref<Engine::SceneObject> SpineRigContent::GetRigById(const std::string& id) {
    if (!SpineRigsById) Reload();
    const auto found = SpineRigsById->find(id);
    return found == SpineRigsById->end() ? nullptr : found->second.Asset;
}

void SpineRigContent::Reload() {
    SpineRigsById.emplace();
    // `emplace` leaves an existing key alone, so of several rigs with the same id the first one
    // counts.
    for (const SpineRigConnection& rig : SpineRigs) SpineRigsById->emplace(rig.Id, rig);
}

std::shared_ptr<ObjectAnimationInformationSet> SpineRigContent::MakeInfo() {
    Engine::LogError("MakeInfo");
    return nullptr;
}

void SpineRigContent::SaveInfo(const ObjectAnimationInformationSet&) { Engine::LogError("SaveInfo"); }
void SpineRigContent::Save() { Engine::LogError("Save"); }

}  // namespace Slots
