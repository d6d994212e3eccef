/*
 * Carries out the attachment records of a configuration: spawns particle effects and copies of
 * templates and keeps track of them in `_attached`. A new effect also passes through
 * `OnParticleAdd`, where the handler's own configuration can scale it or line it up. Whatever must
 * wait until the new object has started runs as a routine on the handler, and checks its target
 * again when it resumes.
 */
#include "engine/particles/ParticleSystem.h"
#include "game/effects/object_config/GameObjectConfigHandler.h"

namespace Slots {

using Engine::ParticleSystem, Engine::RendererComponent, Engine::SceneObject;

// Returns an empty value if the effect keeps its own layer.
static std::optional<std::string> SortingLayerFor(const ParticleAttachment& attachment,
                                                  const SceneObject& owner) {
    // A name that is no sorting layer does not fall back to the owner's renderer, because it may
    // be meant as an object layer only, which `HandleParticleAttachment` sets.
    if (!attachment.layer.empty())
        return Engine::SortingLayer::Exists(attachment.layer) ? std::optional(attachment.layer)
                                                              : std::nullopt;
    for (const SceneObject* model : {&owner, &Effects::TopOf(owner)})
        if (const auto* renderer = model->Get<RendererComponent>()) return renderer->SortingLayerName();
    return std::nullopt;
}

void GameObjectConfigHandler::HandleParticleAttachment(ParticleAttachment& attachment) {
    if (attachment.Type == ParticleAttachment::Types::Destoy)
        return _attached.DestroyChildrenOf(attachment.AttachTo);
    const ObjectRef effect =
        _attached.SpawnParticles(attachment, Host(), SortingLayerFor(attachment, Host()));
    if (!effect) return;
    if (const auto layer = Effects::FilmedLayer(attachment.layer)) effect->SetLayer(*layer);
    OnParticleAdd(*effect);
}

// The routine outlives the loop that starts it, so it holds its own copy of the transform. The
// effect may be gone by the end of the frame, hence the check.
static Engine::Routine LineUpOnceBorn(ParticleTransform transform, Engine::Ref<ParticleSystem> system) {
    co_await Engine::EndOfFrame();
    if (system) transform.Update(*system);
}

void GameObjectConfigHandler::OnParticleAdd(SceneObject& effect) {
    auto* system = effect.Get<ParticleSystem>();
    if (!system || !Config || !Config->IsEnabled()) return;
    for (const GameObjectConfigEvent& event : Config->Events) {
        if (event.EventName != "OnParticleAdd") continue;
        for (const ParticleTransform& transform : event.ParticleTransforms) {
            if (transform.Type == ParticleTransform::Types::Scale) transform.ScaleParticleEffect(*system);
            if (transform.Type == ParticleTransform::Types::Line)
                Effects::Start(*this, LineUpOnceBorn(transform, system));
        }
    }
}

void GameObjectConfigHandler::HandlePrefabAttachment(PrefabAttachment& attachment) {
    if (!attachment.Prefab) return;
    SceneObject& copy = Effects::Spawn(*attachment.Prefab, Host());
    // The new id must exist before `Store` files the copy under it.
    attachment.AssignID();
    SceneObject* parent = attachment.AttachTo;
    // A sibling goes under the parent of `AttachTo`, or under the parent of the handler's own
    // object if `AttachTo` is missing.
    if (attachment.Type == PrefabAttachment::Types::Sibling) parent = (parent ? *parent : Host()).Parent();
    if (attachment.overrideMaterial) SetMaterialDelayed(&copy, attachment.overrideMaterial);
    Effects::PutUnder(copy, parent, attachment.Offset);
    copy.SetScale({1, 1});
    _attached.Store(attachment.id, copy);
}

// Waits first, because an object may change its own material when it starts.
void GameObjectConfigHandler::SetMaterialDelayed(ObjectRef target,
                                                 std::shared_ptr<Engine::Material> material) {
    Effects::Start(*this, Effects::After(0.1f, [target, material] {
        if (auto* renderer = target ? target->Get<RendererComponent>() : nullptr)
            renderer->SetMaterial(material);
    }));
}

}  // namespace Slots
