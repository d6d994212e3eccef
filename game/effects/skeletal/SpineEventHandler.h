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

// Stands beside a rig, and offers the effects that its clips and the game can apply to it. Their names refer
// to the `SpineObjectConfig`, or directly to parts of the rig.
//
//     "events": [[0.2, {"ParticleBurst": "Hand*Sparks"}], [0.4, {"ShowAttachment": "Eye+Shut"}]]
//
// The handler itself sets the states and fires the triggers "OnStart" and "OnEnable". The animator also has
// an operation `SetTrigger`: content calls that of the component which is listed first.
class SpineEventHandler : public Engine::Component {
public:
    // Sets the handler up once, even if its object is inactive. If an `AssetPathConfig` refers to the
    // machine, this waits until there is a machine.
    void Initialize();

    // ---- States ----

    void SetState(const std::string& state);
    std::optional<std::string> currentState;

    // ---- Events: each function runs one kind of list of all events with this name ----

    void SetTrigger(const std::string& name);
    void OnParentActive(const std::string& name) { SetTrigger(name); }
    void StartOnParentWaitActive();  // fires "OnParentActive" when the grandparent is active
    void WaitEvent(const std::string& name);
    void PlayAudioEvent(const std::string& name);
    void PlayMusicEvent(const std::string& name);  // does nothing if music is playing already
    void StopMusicEvent(const std::string& name);
    void ObjectEvent(const std::string& name);
    // This function and the next two run a single step of `ObjectEvent`.
    void HideEvent(const std::string& name);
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

    // ---- Attachments ----

    // `arg` is "Bone*Template". Group and random functions use all bones whose name contains the text.
    void ParticleBurst(const std::string& arg);  // drawn at the depth of the slot with the template's name
    void ParticleFlow(const std::string& arg);
    void SpawnPrefab(const std::string& arg);
    void ParticleBurstGroup(const std::string& arg);
    void ParticleFlowGroup(const std::string& arg);
    void RandomParticleBurst(const std::string& arg);
    // `arg` contains the name of an event instead of a template.
    void RandomPrefabAttachment(const std::string& arg);

    // `name` is the text or the event that has attached the effect.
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
    void ShowAllParts();  // shows all parts again after `HideAllParts`, as in the template
    void SetBoneTransform(const std::string& name, const SpineBoneTransform& transf);
    void SetBoneRandomAngle(const std::string& data);  // "Neck(10&30)"
    void SetShader(const std::string& path);           // a path, or "default"

    void OnEnabled() override;
    void OnFrame() override { _attached.Clean(); }
    void OnDisabled() override { SetShader("default"); }
    void CheckContent() override;
    // Throws if the rig lacks a part that this call needs.
    void CheckCall(std::string_view operation, const std::string& text) const;

private:
    struct Registration {
        std::string name;
        RegisteredDelegate method;
        Engine::Ref<Engine::Object> param;
    };
    struct Kind;  // a kind of template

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

    bool scaleParticles = false;  // effects that are attached by a text get this size
    float particleSize = Effects::kWorldUnit;

    Engine::Ref<SpineObjectConfig> spineConfig;
    Engine::Ref<SlotGame> _slotGame;
    std::string GamePath;
    bool defaultPathing = true;  // false if templates are loaded through the machine
    bool _isInitialized = false;
    std::optional<Engine::Shader> defaultShader;
    std::map<std::string, std::string> _slots;  // the attachments of all slots, stored by `HideAllParts`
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
