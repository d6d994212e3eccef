/*
 * Attaches particle effects and other templates to the bones of a rig, as told by a text like
 * "Hand*Sparks" or by the configured events and states. For a text, the two halves are split, the
 * bone is searched, the template is loaded, and the copy is put under the bone and takes over the
 * host's layer. Particle systems then get their place in the draw order. Copies that are stored in
 * `_attached` go under the text or the event's name, and the functions that play, pause, stop or
 * destroy effects need that same name.
 */
#include "engine/object/Clock.h"
#include "engine/object/Log.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/rigs/Rig.h"
#include "engine/scene/Content.h"
#include "game/core/text/Parse.h"
#include "game/effects/skeletal/AssetPathConfig.h"
#include "game/effects/skeletal/SpineEventHandler.h"
#include "game/reels/IAssetLoader.h"
#include "game/slot/SlotGame.h"

namespace Slots {

using Engine::ParticleSystem, Engine::SceneObject;

// ---- Attachments that are defined by a text ----

struct SpineEventHandler::Kind {
    // Is joined to `GamePath` and the template's name without a separator, so it has to end with a
    // slash.
    const char* folder;
    // The same message is told for a malformed text, a missing bone and a missing template.
    const char* failure;
};

// "Hand*Sparks" gives the bone "Hand" and the template "Sparks"; a text without "*", or one like
// "A*B*C", gives nothing.
std::optional<SpineEventHandler::Placed> SpineEventHandler::Placed::From(std::string_view arg) {
    const auto parts = Split(arg, "*");
    if (parts.size() != 2) return std::nullopt;
    return Placed{std::string(parts[0]), std::string(parts[1])};
}

void SpineEventHandler::ParticleBurst(const std::string& arg) {
    AttachPrefab(arg, {"Particles/Burst/", "Could not create & attach particle burst."});
}

void SpineEventHandler::ParticleFlow(const std::string& arg) {
    AttachPrefab(arg, {"Particles/Flow/", "Could not create & attach particle flow."});
}

void SpineEventHandler::SpawnPrefab(const std::string& arg) {
    AttachPrefab(arg, {"GameVisuals/Prefabs/", "Could not create & attach prefab."});
}

// Each step runs only if the one before it succeeded, so a null `copy` stands for any failure, and
// nothing has been attached by then.
void SpineEventHandler::AttachPrefab(const std::string& arg, const Kind& kind) {
    const auto placed = Placed::From(arg);
    SceneObject* bone = placed ? Host().FindBelow(placed->bone) : nullptr;
    SceneObject* copy = bone ? LoadPrefab(placed->what, kind) : nullptr;
    if (!copy) return Effects::Tell(kind.failure);
    PutOn(*copy, bone);
    if (auto* system = copy->Get<ParticleSystem>()) {
        // The size is set before `HandleParticlePrefab`, so that the transforms of "OnParticleAdd"
        // run later and have the last word.
        if (scaleParticles) system->SetSize(particleSize);
        HandleParticlePrefab(*system, placed->what);
    }
    // The whole text is the key: the effect of "Hand*Sparks" is not found under "Sparks".
    _attached.Store(arg, *copy);
}

// Templates are found by the last part of their path. So a single search finds the machine's own template, or
// else the shared one.
SceneObject* SpineEventHandler::LoadPrefab(const std::string& name, const Kind& kind) {
    // For `ParticleBurst("Hand*Sparks")` this is `GamePath` followed by "Particles/Burst/Sparks".
    const std::string path = GamePath + kind.folder + name;
    if (defaultPathing)
        return Engine::Content::HasTemplate(path) ? &Effects::Spawn(Engine::Content::Prototype(path), Host())
                                                  : nullptr;

    // The game is looked up by the first load that needs it and then kept. If the lookup gives
    // nothing, the next load tries again.
    if (auto* pathConfig = Get<AssetPathConfig>(); !_slotGame && pathConfig)
        _slotGame = pathConfig->GetSlotGame();
    if (!_slotGame || !_slotGame->AssetLoader()) {
        Engine::LogWarning("Current slot game isn't defined, cannot load the prefab.");
        return nullptr;
    }
    SceneObject* copy =
        _slotGame->AssetLoader()->LoadAndInstantiateAsset(_slotGame->MachineName(), path, true, false);
    // `AttachPrefab` tells its general message as well; this one adds the places of the search,
    // such as "Shared/Particles/Burst/Sparks".
    if (!copy)
        Effects::Tell(fmt::format("no prefab named: {0} at: {1} or Shared/{2}{0}.", name, path, kind.folder));
    return copy;
}

// Goes by the name alone and does not check that an object is a bone. Case matters, and an empty
// fragment matches every name.
std::vector<SceneObject*> SpineEventHandler::FindChildrenContainingName(std::string_view fragment) const {
    std::vector<SceneObject*> found;
    Host().ForEach([&](SceneObject& object) {
        if (&object != &Host() && object.Name().find(fragment) != std::string::npos) found.push_back(&object);
    });
    return found;
}

// With bones "FingerL" and "FingerR", "Finger*Sparks" becomes the calls "FingerL*Sparks" and
// "FingerR*Sparks". The effects are stored under these full texts, so `arg` itself does not find
// them later. The bones are collected before the first call, so new copies cannot join the loop.
void SpineEventHandler::AttachToEach(const std::string& arg,
                                     void (SpineEventHandler::*attach)(const std::string&)) {
    if (const auto placed = Placed::From(arg))
        for (const SceneObject* bone : FindChildrenContainingName(placed->bone))
            (this->*attach)(bone->Name() + "*" + placed->what);
}

void SpineEventHandler::ParticleBurstGroup(const std::string& arg) {
    AttachToEach(arg, &SpineEventHandler::ParticleBurst);
}

void SpineEventHandler::ParticleFlowGroup(const std::string& arg) {
    AttachToEach(arg, &SpineEventHandler::ParticleFlow);
}

// The index stays in range only if `RandomInteger` excludes its upper end: for three objects it
// has to be 0, 1 or 2.
static SceneObject* OneOf(const std::vector<SceneObject*>& objects) {
    return objects.empty() ? nullptr : objects[std::size_t(Engine::RandomInteger(0, int(objects.size())))];
}

// Here too the effect is stored under the full name of the chosen bone, not under `arg`.
void SpineEventHandler::RandomParticleBurst(const std::string& arg) {
    const auto placed = Placed::From(arg);
    if (const SceneObject* bone = placed ? OneOf(FindChildrenContainingName(placed->bone)) : nullptr)
        ParticleBurst(bone->Name() + "*" + placed->what);
}

// ---- Placing and shaping ----

void SpineEventHandler::PutOn(SceneObject& copy, SceneObject* parent, Engine::Vector3 position) const {
    Effects::PutUnder(copy, parent, position);
    copy.SetLayer(Host().Layer());
}

std::optional<std::string> SpineEventHandler::SortingLayer() const {
    const auto* renderer = Get<Engine::RendererComponent>();
    return renderer ? std::optional(renderer->SortingLayerName()) : std::nullopt;
}

static void AdjustNewEffect(ParticleSystem& system, const ParticleTransform& transform) {
    using Types = ParticleTransform::Types;
    SceneObject& effect = system.Host();
    // An override applies only to the effect that is called `transform.name`, and then it moves,
    // restyles and scales it. The types Offset and Scale do just their one step, but to any
    // effect.
    const bool overrides =
        transform.Type == Types::Override && Engine::Content::IsCalled(effect, transform.name);
    if (overrides || transform.Type == Types::Offset) {
        effect.place.position += transform.offset;
        effect.place.z += transform.offset.z;
    }
    if (overrides) {
        system.SetColor(transform.color);
        if (const auto layer = Effects::FilmedLayer(transform.layer)) effect.SetLayer(*layer);
        system.SetSortingLayerName(Engine::SortingLayer::Exists(transform.layer) ? transform.layer : "");
        system.SetSortingOrder(transform.order);
    }
    if (overrides || transform.Type == Types::Scale) transform.ScaleParticleEffect(system);
}

// Sets the defaults first and applies the "OnParticleAdd" transforms after them; in the reverse
// order, the defaults would replace the sorting order and layer of an override.
void SpineEventHandler::HandleParticlePrefab(ParticleSystem& system, std::string_view slotName) {
    const auto* rig = Get<Engine::Rig>();
    // A rig with the order 10 and a slot with the draw index 3 give 13. Without a rig, the effect
    // gets -1.
    system.SetSortingOrder(rig ? rig->SortingOrder() + rig->DrawIndex(slotName) : -1);
    if (const auto layer = SortingLayer()) system.SetSortingLayerName(*layer);
    for (const SpineObjectEvent* event : EventsCalled("OnParticleAdd"))
        for (const ParticleTransform& transform : event->ParticleTransforms)
            AdjustNewEffect(system, transform);
}

// ---- From the configuration ----

void SpineEventHandler::AttachStateParticles(const SpineParticleAttachment& attachment) {
    // The effect is not stored in `_attached`, so it cannot be played, stopped or destroyed by
    // name.
    SceneObject* bone = Host().FindBelow(attachment.BoneName);
    if (!bone || !attachment.Particle) return;
    SceneObject& effect = Effects::Spawn(*attachment.Particle, Host());
    PutOn(effect, bone);
    auto* system = effect.Get<ParticleSystem>();
    if (!system) return;
    if (attachment.Override) system->SetSize(particleSize);
    HandleParticlePrefab(*system, attachment.SlotName);
}

void SpineEventHandler::ParticleEvent(const std::string& name) {
    for (const SpineObjectEvent* event : EventsCalled(name))
        for (const SpineParticleAttachment& attachment : event->ParticleAttachment) {
            SceneObject* bone = Host().FindBelow(attachment.BoneName);
            // The template is checked for a particle system before it is copied, because the
            // copy's system is used below without a test.
            if (!bone || !attachment.Particle || !attachment.Particle->Get<ParticleSystem>()) continue;
            SceneObject& effect = Effects::Spawn(*attachment.Particle, Host());
            PutOn(effect, bone);
            auto& system = *effect.Get<ParticleSystem>();
            // The configured order is used as it is: the rig's own order is not added, and
            // "OnParticleAdd" does not apply here.
            system.SetSortingOrder(attachment.SortingOrder);
            const auto layer =
                Engine::SortingLayer::Exists(attachment.layer) ? attachment.layer : SortingLayer();
            if (layer) system.SetSortingLayerName(*layer);
            system.SetColor(attachment.color);
            if (attachment.Override) system.SetSize(attachment.StartSize);
            _attached.Store(name, effect);
        }
}

void SpineEventHandler::PrefabEvent(const std::string& name) {
    for (const SpineObjectEvent* event : EventsCalled(name))
        for (const PrefabAttachment& attachment : event->PrefabAttachment) AttachTemplate(attachment, name);
}

void SpineEventHandler::AttachTemplate(const PrefabAttachment& attachment, const std::string& name) {
    if (!attachment.AttachTo || !attachment.Prefab) return;
    SceneObject& copy = Effects::Spawn(*attachment.Prefab, Host());
    // A child goes under `AttachTo`, any other copy beside it, under the same parent. With
    // `keepSettings`, such a copy stays where `Spawn` has put it, and `Offset` is ignored.
    const bool isChild = attachment.Type == PrefabAttachment::Types::Child;
    if (isChild) {
        PutOn(copy, attachment.AttachTo, attachment.Offset);
    } else if (!attachment.keepSettings) {
        copy.SetLayer(Host().Layer());
        Effects::PutUnder(copy, attachment.AttachTo->Parent(), attachment.Offset);
    }
    // `persist` counts only for copies that are not children: they are then left out of
    // `_attached`, so `DestroyAttachedAll` does not reach them.
    if (isChild || !attachment.persist) _attached.Store(name, copy);
}

void SpineEventHandler::RandomPrefabAttachment(const std::string& arg) {
    const auto placed = Placed::From(arg);
    if (!placed) return;
    // Searched once, before anything is attached, so that copies made by this call are not
    // candidates themselves.
    const std::vector<SceneObject*> bones = FindChildrenContainingName(placed->bone);
    for (SpineObjectEvent* event : EventsCalled(placed->what))
        for (PrefabAttachment& attachment : event->PrefabAttachment) {
            // Siblings keep their configured `AttachTo`; only the other attachments get a random
            // bone.
            if (attachment.Type == PrefabAttachment::Types::Sibling) {
                AttachTemplate(attachment, arg);
            } else if (!bones.empty() && attachment.Prefab) {
                // Each attachment draws anew, so two can land on the same bone. The choice also
                // stays in the event's entry after this call.
                attachment.AttachTo = OneOf(bones);
                // The copy is created below the bone, so that it rotates with it.
                SceneObject& copy = Engine::Content::Copy(*attachment.Prefab, attachment.AttachTo);
                PutOn(copy, attachment.AttachTo, attachment.Offset);
                _attached.Store(arg, copy);
            }
        }
}

void SpineEventHandler::HandleParticleAttachment(ParticleAttachment& attachment) {
    if (attachment.Type == ParticleAttachment::Types::Destoy)
        _attached.DestroyChildrenOf(attachment.AttachTo);
    else
        _attached.SpawnParticles(attachment, Host(), SortingLayer());
}

// ---- Attached effects ----

void SpineEventHandler::PlayParticle(const std::string& name) {
    ParticleControl(name, &ParticleSystem::Play);
}
void SpineEventHandler::PauseParticle(const std::string& name) {
    ParticleControl(name, &ParticleSystem::Pause);
}
void SpineEventHandler::StopParticle(const std::string& name) {
    ParticleControl(name, &ParticleSystem::Stop);
}

// Does nothing if no effect is stored under the name, or if the stored object has no particle
// system.
void SpineEventHandler::ParticleControl(const std::string& name, void (ParticleSystem::*action)()) {
    const ObjectRef effect = _attached.Find(name);
    if (auto* system = effect ? effect->Get<ParticleSystem>() : nullptr) (system->*action)();
}

}  // namespace Slots
