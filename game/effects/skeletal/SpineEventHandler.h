#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>

#include "game/effects/object_config/Attachments.h"
#include "game/effects/skeletal/SpineObjectConfig.h"

namespace Engine {
class ParticleSystem;
class Rig;
}  // namespace Engine

namespace Slots {

class SlotGame;

// Beside a rig: what its clips and the game can do to it by name, from its `SpineObjectConfig` or at once.
//
//     "events": [[0.2, {"ParticleBurst": "Hand*Sparks"}], [0.4, {"ShowAttachment": "Eye+Shut"}]]
//
// By itself it sets the states and fires the triggers of the events "OnStart" and "OnEnable". The animator
// has an operation `SetTrigger` too: of the two components, content calls the one that stands first.
class SpineEventHandler : public Engine::Component {
public:
    // Once, also while its object is off. With an `AssetPathConfig` that asks for a machine, not before there
    // is one.
    void Initialize();

    // ---- States ----

    void SetState(const std::string& state);
    std::optional<std::string> currentState;

    // ---- The events of a name: each of these runs one of their lists ----

    void SetTrigger(const std::string& name);
    void OnParentActive(const std::string& name) { SetTrigger(name); }
    void StartOnParentWaitActive();  // fires "OnParentActive" once its parent's parent is on
    void WaitEvent(const std::string& name);
    void PlayAudioEvent(const std::string& name);
    void PlayMusicEvent(const std::string& name);  // unless there is music already
    void StopMusicEvent(const std::string& name);
    void ObjectEvent(const std::string& name);
    void HideEvent(const std::string& name);  // these three do one step of it
    void ShowEvent(const std::string& name);
    void FadeEvent(const std::string& name);
    void MaterialEvent(const std::string& name);
    void SortingEvent(const std::string& name);
    void ShowLayerEvent(const std::string& name);
    void HideLayerEvent(const std::string& name);
    void ParticleEvent(const std::string& name);
    void PrefabEvent(const std::string& name);

    // ---- Calls from clips into code ----

    using RegisteredDelegate = std::function<void(Engine::Object* param)>;
    void RegisterDelegate(std::string evt, RegisteredDelegate method, Engine::Object* param);
    void RegisteredCall(const std::string& name);
    void DestroySelf();

    // ---- Attachments: "Bone*Template"; for groups and random ones, a part of the bones' names ----

    void ParticleBurst(const std::string& arg);  // drawn where the slot with the template's name is
    void ParticleFlow(const std::string& arg);
    void SpawnPrefab(const std::string& arg);
    void ParticleBurstGroup(const std::string& arg);
    void ParticleFlowGroup(const std::string& arg);
    void RandomParticleBurst(const std::string& arg);
    void RandomPrefabAttachment(const std::string& arg);  // with an event's name for the template

    // By the text or the event that has attached it.
    void PlayParticle(const std::string& name);
    void PauseParticle(const std::string& name);
    void StopParticle(const std::string& name);
    void DestroyAttached(const std::string& name) { _attached.Destroy(name); }
    void DestroyAttachedAll() { _attached.DestroyAll(); }
    const std::vector<Attachments::Entry>& AttachedPrefabs() const { return _attached.Entries(); }

    // ---- Slots, bones and the shader ----

    void HidePart(const std::string& name);
    void ShowPart(const std::string& name);
    void HideParts(const std::string& names);  // "Hat+Pipe"
    void ShowParts(const std::string& names);
    void ShowAttachment(const std::string& names);  // "Slot+Attachment"
    void HideAllParts();
    void ShowAllParts();  // after that, as the template has them
    void SetBoneTransform(const std::string& name, const SpineBoneTransform& transf);
    void SetBoneRandomAngle(const std::string& data);  // "Neck(10&30)"
    void SetShader(const std::string& path);           // or "default"

    void OnEnabled() override;
    void OnFrame() override { _attached.Clean(); }
    void OnDisabled() override { SetShader("default"); }
    void CheckContent() override;
    void CheckCall(std::string_view operation, const std::string& text) const;  // throws what it lacks for it

private:
    struct Registration {
        std::string name;
        RegisteredDelegate method;
        Engine::Ref<Engine::Object> param;
    };
    struct Kind;  // of template

    // The two halves of "Bone*Template".
    struct Placed {
        std::string bone, what;
        static std::optional<Placed> From(std::string_view arg);
    };
    struct AngleRange {
        std::string bone;
        float first, second;
        static std::optional<AngleRange> From(std::string_view data);
    };

    std::vector<SpineObjectEvent*> EventsCalled(std::string_view name) const;
    std::vector<GameObjectConfigEvent*> ObjectEventsCalled(std::string_view name) const;
    void WatchAnimator();
    void OverrideMaterials(SpineItemLists& items);
    void OverrideSorting(SpineItemLists& items);
    Engine::Routine Wait(GameObjectWaitEvent wait);
    void StartWaits(SpineItemLists& items);

    void AttachPrefab(const std::string& arg, const Kind& kind);
    Engine::SceneObject* LoadPrefab(const std::string& name, const Kind& kind);
    std::vector<Engine::SceneObject*> FindChildrenContainingName(std::string_view fragment) const;
    void AttachToEach(const std::string& arg, void (SpineEventHandler::*attach)(const std::string&));
    void PutOn(Engine::SceneObject& copy, Engine::SceneObject* parent, Engine::Vector3 position = {}) const;
    void AttachStateParticles(const SpineParticleAttachment& attachment);
    void AttachTemplate(const PrefabAttachment& attachment, const std::string& name);
    void HandleParticlePrefab(Engine::ParticleSystem& system, std::string_view slotName);
    void HandleParticleAttachment(ParticleAttachment& attachment);
    void ParticleControl(const std::string& name, void (Engine::ParticleSystem::*action)());
    std::optional<std::string> SortingLayer() const;

    void ShowInSlot(const std::string& name, const std::string& attachment);

    bool scaleParticles = false;  // those attached by a text get this size
    float particleSize = Effects::kWorldUnit;

    Engine::Ref<SpineObjectConfig> spineConfig;
    Engine::Ref<SlotGame> _slotGame;
    std::string GamePath;
    bool defaultPathing = true;  // false: templates come through the machine
    bool _isInitialized = false;
    std::optional<Engine::Shader> defaultShader;
    std::map<std::string, std::string> _slots;  // with their attachments, from `HideAllParts` on
    std::vector<Registration> _registered;
    Attachments _attached;

    AUTHORED(SpineEventHandler, scaleParticles, particleSize, Initialize, SetState, SetTrigger,
             OnParentActive, StartOnParentWaitActive, WaitEvent, PlayAudioEvent, PlayMusicEvent,
             StopMusicEvent, ObjectEvent, HideEvent, ShowEvent, FadeEvent, MaterialEvent, SortingEvent,
             ShowLayerEvent, HideLayerEvent, ParticleEvent, PrefabEvent, RegisteredCall, DestroySelf,
             ParticleBurst, ParticleFlow, SpawnPrefab, ParticleBurstGroup, ParticleFlowGroup,
             RandomParticleBurst, RandomPrefabAttachment, PlayParticle, PauseParticle, StopParticle,
             DestroyAttached, DestroyAttachedAll, HidePart, ShowPart, HideParts, ShowParts, ShowAttachment,
             HideAllParts, ShowAllParts, SetBoneRandomAngle, SetShader)
};

}  // namespace Slots
