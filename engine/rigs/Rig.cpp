/*
 * Finds the slots and bones below its object once and remembers how they were, so that the setup
 * pose can be restored. While drawing, the slots come back to it for their order, material and
 * skin. It also keeps one track: it starts the animator, watches it in each late frame and raises
 * `Complete` and `End`.
 */
#include "engine/rigs/Rig.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"

namespace Engine {

DESCRIBED(Rig, RendererComponent);

// ---- Slots and bones ----

void Rig::Build() {
    // Also runs before `OnCreated` if `Slots()` is called earlier; the pose that the objects have
    // at that first call becomes the setup pose.
    if (std::exchange(_isBuilt, true)) return;
    const std::vector<RigSlot*> below = Host().GetAllInChildren<RigSlot>(true);
    for (const std::string& name : _slots)
        for (RigSlot* slot : below) {
            // Leaves out slots that find another rig above them, such as one nested below this.
            if (slot->Name() != name || slot->GetInParents<Rig>() != this) continue;
            slot->_rig = this;
            slot->_index = DrawIndex(name);
            _found.emplace_back(slot);
            // Stays parallel to `_found`, as both are read by the same index.
            _setupAttachments.push_back(slot->Attachment());
        }
    // Begins with the children, so `SetToSetupPose` doesn't move the rig's own object.
    for (const auto& child : Host().Children())
        child->ForEach([this](SceneObject& bone) { _bones.push_back({&bone, bone.place}); });
}

const std::vector<Ref<RigSlot>>& Rig::Slots() {
    Build();
    return _found;
}

RigSlot* Rig::FindSlot(std::string_view name) {
    for (RigSlot* slot : Slots())
        if (slot && slot->Name() == name) return slot;
    return nullptr;
}

int Rig::DrawIndex(std::string_view slotName) const {
    const auto found = std::ranges::find(_slots, slotName);
    return found == _slots.end() ? -1 : int(found - _slots.begin());
}

std::string Rig::SetupAttachment(const RigSlot& slot) {
    for (std::size_t i = 0; i < Slots().size(); ++i)
        if (_found[i] == &slot) return _setupAttachments[i];
    return {};
}

SceneObject* Rig::FindBone(std::string_view name) const { return Host().FindBelow(name); }

void Rig::SetToSetupPose() {
    for (std::size_t i = 0; i < Slots().size(); ++i)
        if (_found[i]) _found[i]->SetAttachment(_setupAttachments[i]);
    for (const Bone& bone : _bones)
        if (bone.object) bone.object->place = bone.setup;
}

// ---- Drawing ----

void Rig::Prepare(Painter& painter, const RigSlot& slot) const {
    Sort(painter, slot._index);
    if (const auto& material = slot._material ? slot._material : SharedMaterial()) material->ApplyTo(painter);
}

const Picture& Rig::InSkin(const Picture& picture) const {
    const auto skin = _skins.find(_skin);
    if (skin == _skins.end()) return picture;
    const auto other = skin->second.find(picture.Name());
    return other == skin->second.end() || !other->second ? picture : *other->second;
}

// ---- The track ----

bool Rig::HasAnimation(const std::string& name) const {
    const Animator* animator = Get<Animator>();
    return animator && animator->HasState(name);
}

void Rig::SetAnimation(const std::string& name, bool loop) {
    if (!HasAnimation(name)) return;
    // The track is emptied before `End` is raised, so that a handler finds the rig no longer
    // animating.
    if (std::exchange(_track, std::nullopt)) End();
    _track = {name, loop};
    Get<Animator>()->SetEnabled(true);
    Get<Animator>()->Play(name, 0);
}

void Rig::ClearTracks() {
    if (!std::exchange(_track, std::nullopt)) return;
    Get<Animator>()->SetEnabled(false);
    End();
}

// An animator that is disabled forgets what it played, so the tracks are forgotten, too.
void Rig::OnDisabled() {
    // If only the rig itself is switched off, the track stays.
    if (!Host().IsActiveInHierarchy() && std::exchange(_track, std::nullopt)) End();
}

void Rig::OnLateFrame() {
    // A track without a loop stays set after its end, so `IsAnimating()` still holds, but it isn't
    // completed again.
    if (!_track || _track->isComplete) return;
    Animator& animator = *Get<Animator>();
    const StateInfo state = animator.CurrentState();
    // An animator that has gone on to another state counts as finished, too.
    if (state.IsName(_track->animation) && state.normalizedTime < 1) return;
    if (_track->loop)
        animator.Play(_track->animation, 0);
    else
        _track->isComplete = true;
    // Comes last because a handler may set another track or clear this one.
    Complete();
}

void Rig::CheckContent() {
    const std::vector<RigSlot*> below = Host().GetAllInChildren<RigSlot>(true);
    for (const std::string& name : _slots)
        if (std::ranges::none_of(below, [&](const RigSlot* slot) { return slot->Name() == name; }))
            throw std::runtime_error("nothing below it is a slot '" + name + "'");
    if (!_skin.empty() && !_skins.contains(_skin)) throw std::runtime_error("it has no skin '" + _skin + "'");
    // The components are met in order, so reaching the rig first settles the question.
    for (const auto& component : Host().Components()) {
        if (component.get() == this) return;
        if (dynamic_cast<Animator*>(component.get()))
            throw std::runtime_error("it must stand before its animator, which would spoil its setup pose");
    }
}

}  // namespace Engine
