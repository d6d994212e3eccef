/*
 * Applies the states and events of the `SpineObjectConfig` on the same object: they show and hide
 * parts, override materials and sorting, play sounds and set animator triggers. `Initialize` finds
 * the game folder and the config, and applies the first states; being enabled calls it again until
 * it has succeeded. A state or event can also start waits, routines that call an event by its name
 * when their time is over. Names need not be unique: entries that share one are handled in their
 * order in the config.
 */
#include "game/effects/skeletal/SpineEventHandler.h"

#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorController.h"
#include "engine/object/Described.h"
#include "engine/render/RendererComponent.h"
#include "engine/scene/World.h"
#include "game/audio/AudioManager.h"
#include "game/effects/object_config/ItemSteps.h"
#include "game/effects/skeletal/AssetPathConfig.h"
#include "game/slot/SlotsEngine.h"

namespace Slots {

using Engine::Component;
DESCRIBED(SpineObjectConfig, Component);
DESCRIBED(SpineEventHandler, Component);

static constexpr float kRigWatcherPause = 0.1f;

// ---- Setting up ----

void SpineEventHandler::Initialize() {
    if (_isInitialized) return;
    // Read before a state is applied, because states may override the material.
    if (const auto* renderer = Get<Engine::RendererComponent>())
        defaultShader =
            renderer->SharedMaterial() ? renderer->SharedMaterial()->GetShader() : Engine::Shader::Sprite;
    if (auto* pathConfig = Get<AssetPathConfig>()) {
        pathConfig->Initialize();
        defaultPathing = pathConfig->Path != AssetPathConfig::Paths::SlotGod;
    }
    if (!defaultPathing) {
        _slotGame = SlotsEngineGetCurrentGame();
        // `_isInitialized` is still false here, so the next time the object is enabled, this is
        // tried again.
        if (!_slotGame) return;
        GamePath = _slotGame->MachineName() + "/";
    }

    // Set early, because the states below may enable this object, and so call `Initialize` again.
    _isInitialized = true;
    spineConfig = Get<SpineObjectConfig>();
    // All parts are shown first, so that the states below can hide some of them.
    ShowAllParts();
    SetState("OnStart");
    SetTrigger("OnStart");
    if (!spineConfig) return;
    if (spineConfig->CheckAnimator) WatchAnimator();
    // Only the first state marked as initial is applied. It comes after "OnStart" and so wins
    // where both change the same thing; "OnEnable" follows when this was called from `OnEnabled`.
    const auto initial = std::ranges::find_if(spineConfig->States, &SpineObjectState::initialState);
    if (initial != spineConfig->States.end()) SetState(initial->StateName);
}

void SpineEventHandler::OnEnabled() {
    Initialize();
    // Starts one watcher for each event of this name, and none if the config has no such event.
    for (std::size_t count = EventsCalled("OnParentActive").size(); count > 0; --count)
        StartOnParentWaitActive();
    SetState("OnEnable");
    SetTrigger("OnEnable");
}

// ---- Watching ----

void SpineEventHandler::WatchAnimator() {
    // The names of the config's states are compared with the animator's state. `currentState`
    // keeps a state from being applied again at each look: while the animator stays in "Big", only
    // the first look calls `SetState`. If that call is refused, `currentState` is unchanged and
    // the next look tries again.
    const auto look = [this] {
        const auto* animator = Get<Engine::Animator>();
        if (!animator) return;
        const Engine::StateInfo shown = animator->CurrentState();
        for (const SpineObjectState& state : spineConfig->States)
            if (shown.IsName(state.StateName) && currentState != state.StateName) SetState(state.StateName);
    };
    // The flag is read anew each time, so switching `CheckAnimator` off ends the watch.
    const auto goesOn = [this] { return spineConfig && spineConfig->CheckAnimator; };
    Effects::Start(*this, Effects::Poll(kRigWatcherPause, look, goesOn));
}

void SpineEventHandler::StartOnParentWaitActive() {
    // This is the parent of the parent, taken once at the start; moving the object later does not
    // change what is watched. Without one, nothing is triggered and the condition for going on is
    // false.
    const ObjectRef watched = Host().Parent() ? Host().Parent()->Parent() : nullptr;
    const auto look = [this, watched] {
        if (watched && watched->IsActive()) SetTrigger("OnParentActive");
    };
    Effects::Start(
        *this, Effects::Poll(kRigWatcherPause, look, [watched] { return watched && !watched->IsActive(); }));
}

// ---- States ----

void SpineEventHandler::SetState(const std::string& state) {
    if (!spineConfig || spineConfig->States.empty()) return;
    // The guard lasts until the end of the call. If it refuses, nothing has changed yet, not even
    // `currentState`.
    const ItemSteps::Nesting nesting(state);
    if (!nesting) return;
    // Set even if no entry has this name. After "Idle" and then "OnEnable", the value is
    // "OnEnable", so a watcher that finds the animator in "Idle" applies that state once more.
    currentState = state;
    for (SpineObjectState& items : spineConfig->States) {
        if (items.StateName != state) continue;
        // Hiding comes first, so a slot that is in both lists ends with being shown.
        for (const std::string& slot : items.HideLayers) HidePart(slot);
        for (const std::string& slot : items.ShowLayers) ShowPart(slot);
        for (const SpineBoneTransform& pose : items.BoneTransforms) SetBoneTransform(pose.BoneName, pose);
        for (const SpineParticleAttachment& attachment : items.ParticleAttachment)
            AttachStateParticles(attachment);
        OverrideMaterials(items);
        OverrideSorting(items);
        StartWaits(items);
    }
}

void SpineEventHandler::OverrideMaterials(SpineItemLists& items) {
    for (GameObjectMaterialOverride& material : items.MaterialOverrides) {
        // The default is written into the config entry itself, so later calls find the target
        // already set.
        if (!material.target) material.target = &Host();
        material.SetMaterial();
    }
}

void SpineEventHandler::OverrideSorting(SpineItemLists& items) {
    for (GameObjectSortingOverride& sorting : items.SortingOverrides) {
        // Without this flag the whole entry is skipped, and its target stays unset.
        if (!sorting.OverrideSortingLayerName) continue;
        if (!sorting.Target) sorting.Target = &Host();
        sorting.SetSorting();
    }
}

void SpineEventHandler::StartWaits(SpineItemLists& items) {
    for (GameObjectWaitEvent& wait : items.WaitEvents) {
        // The number is used as a timer: it runs from 0 to 1 over the duration, and `Wait` looks
        // only at whether it is still moving. It has to be set and started before `Wait` is
        // called, because the routine works on a copy of the entry.
        wait.SetAnimFloat(ItemSteps::CreateAnimFloat(0, 1, wait.duration));
        wait.GetAnimFloat()->StartLerp();
        Effects::Start(*this, Wait(wait));
    }
}

// Takes the entry by value, because the routine continues long after the loop that started it,
// when a reference might no longer be valid.
Engine::Routine SpineEventHandler::Wait(GameObjectWaitEvent wait) {
    while (wait.GetAnimFloat()->inTransition) {
        co_await Engine::EndOfFrame();
        wait.GetAnimFloat()->Update();
    }
    using Types = GameObjectWaitEvent::Types;
    // The name of the wait is the name of an event in the same config, which is looked up only
    // now. With `None`, the time passes and nothing follows.
    switch (wait.Type) {
        case Types::None: break;
        case Types::AudioEvent: PlayAudioEvent(wait.name); break;
        case Types::ParticleAttachment: ParticleEvent(wait.name); break;
        case Types::PrefabAttachment: PrefabEvent(wait.name); break;
        case Types::ObjectEvent: ObjectEvent(wait.name); break;
        case Types::MaterialOverride: MaterialEvent(wait.name); break;
        case Types::ShowLayer: ShowLayerEvent(wait.name); break;
        case Types::HideLayer: HideLayerEvent(wait.name); break;
        case Types::SortingOverride: SortingEvent(wait.name); break;
    }
}

// ---- Events ----

std::vector<SpineObjectEvent*> SpineEventHandler::EventsCalled(std::string_view name) const {
    std::vector<SpineObjectEvent*> events;
    if (spineConfig)
        for (SpineObjectEvent& event : spineConfig->Events)
            if (event.EventName == name) events.push_back(&event);
    return events;
}

// Flattens two levels: if two events are called "Win", one with two object events and the other
// with one, the result has three, in the config's order.
std::vector<GameObjectConfigEvent*> SpineEventHandler::ObjectEventsCalled(std::string_view name) const {
    std::vector<GameObjectConfigEvent*> events;
    for (SpineObjectEvent* event : EventsCalled(name))
        for (GameObjectConfigEvent& inner : event->ObjectEvents) events.push_back(&inner);
    return events;
}

// `name` is that of the event, and the event says which trigger to set. A parameter of the
// controller has to be a trigger and have exactly that name, otherwise the event has no effect
// here.
void SpineEventHandler::SetTrigger(const std::string& name) {
    auto* animator = Get<Engine::Animator>();
    if (!animator || !animator->Controller()) return;
    for (const SpineObjectEvent* event : EventsCalled(name))
        for (const auto& parameter : animator->Controller()->parameters)
            if (parameter.isTrigger && parameter.name == event->SetTrigger)
                animator->SetTrigger(parameter.name);
}

void SpineEventHandler::WaitEvent(const std::string& name) {
    for (SpineObjectEvent* event : EventsCalled(name)) StartWaits(*event);
}

// Collects the ids before anything is played, and leaves out empty entries.
static std::vector<std::string> SoundsOf(const std::vector<SpineObjectEvent*>& events) {
    std::vector<std::string> ids;
    for (const SpineObjectEvent* event : events)
        for (const auto& sound : event->AudioEvents)
            if (sound) ids.push_back(sound->id);
    return ids;
}

void SpineEventHandler::PlayAudioEvent(const std::string& name) {
    for (const std::string& id : SoundsOf(EventsCalled(name))) AudioManager::Instance()->TriggerOneShot(id);
}

void SpineEventHandler::PlayMusicEvent(const std::string& name) {
    // Asked again before each id, so as soon as music is playing, the remaining ids are skipped.
    for (const std::string& id : SoundsOf(EventsCalled(name)))
        if (!AudioManager::Instance()->IsMusicPlaying()) AudioManager::Instance()->TriggerMusic(id);
}

void SpineEventHandler::StopMusicEvent(const std::string& name) {
    for (const std::string& id : SoundsOf(EventsCalled(name))) AudioManager::Instance()->StopSound(id);
}

void SpineEventHandler::ObjectEvent(const std::string& name) {
    // As in `SetState`, a refused call does nothing at all. Otherwise the steps of one object
    // event are finished before the next one begins, with the triggers and `PassOn` last.
    const ItemSteps::Nesting nesting(name);
    if (!nesting) return;
    for (GameObjectConfigEvent* event : ObjectEventsCalled(name)) {
        ItemSteps::SetActive(event->HideObjects, false);
        ItemSteps::Show(event->ShowObjects);
        for (GameObjectFade& fade : event->FadeObjects)
            ItemSteps::Fade(*this, fade, ItemSteps::FadeRules::OfRigs);
        for (ParticleAttachment& attachment : event->ParticleAttachments)
            HandleParticleAttachment(attachment);
        ItemSteps::FireTriggers(*event, false);
        ItemSteps::PassOn(*event);
    }
}

// This method and the next two each apply a single list of the object events that `ObjectEvent`
// carries out as a whole.
void SpineEventHandler::HideEvent(const std::string& name) {
    for (const auto* event : ObjectEventsCalled(name)) ItemSteps::SetActive(event->HideObjects, false);
}

void SpineEventHandler::ShowEvent(const std::string& name) {
    for (const auto* event : ObjectEventsCalled(name)) ItemSteps::SetActive(event->ShowObjects, true);
}

void SpineEventHandler::FadeEvent(const std::string& name) {
    for (GameObjectConfigEvent* event : ObjectEventsCalled(name))
        for (GameObjectFade& fade : event->FadeObjects)
            ItemSteps::Fade(*this, fade, ItemSteps::FadeRules::OfRigs);
}

void SpineEventHandler::MaterialEvent(const std::string& name) {
    // Events hold the same item lists as states, so a missing target becomes this object here too.
    for (SpineObjectEvent* event : EventsCalled(name)) OverrideMaterials(*event);
}

void SpineEventHandler::SortingEvent(const std::string& name) {
    for (SpineObjectEvent* event : EventsCalled(name)) OverrideSorting(*event);
}

void SpineEventHandler::ShowLayerEvent(const std::string& name) {
    // These are the slots of the event itself; its inner object events are not looked at.
    for (const SpineObjectEvent* event : EventsCalled(name))
        for (const std::string& slot : event->ShowLayers) ShowPart(slot);
}

void SpineEventHandler::HideLayerEvent(const std::string& name) {
    for (const SpineObjectEvent* event : EventsCalled(name))
        for (const std::string& slot : event->HideLayers) HidePart(slot);
}

// ---- Calls into code ----

void SpineEventHandler::RegisterDelegate(std::string evt, RegisteredDelegate method, Engine::Object* param) {
    // Registrations add up: a method registered twice under one name is called twice, in the order
    // of registration.
    _registered.push_back({std::move(evt), std::move(method), param});
}

// A callback that is registered during this call is not in the copy, so it first runs at the next
// call. Registrations with an empty method are skipped.
void SpineEventHandler::RegisteredCall(const std::string& name) {
    // Iterates over a copy, because a callback may register another one.
    for (const Registration& registration : std::vector(_registered))
        if (registration.name == name && registration.method) registration.method(registration.param);
}

// Destroys the whole object, not just this component.
void SpineEventHandler::DestroySelf() { Engine::Destroy(&Host()); }

}  // namespace Slots
