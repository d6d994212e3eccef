#pragma once

#include <optional>
#include <set>
#include <string>

#include "game/effects/object_config/Attachments.h"
#include "game/effects/object_config/GameObjectConfig.h"

namespace Slots {

// Carries out the `GameObjectConfig` beside it: sets its states and fires its events when code, clips or the
// object's animator demand it. Also shows the values of the `GameObjectDataConfig` beside it.
//
// The handler itself sets the states "OnStart" (once) and "OnEnable", and fires the events "OnDisable".
// Whenever it is enabled, it first destroys the objects that it has spawned before.
class GameObjectConfigHandler : public Engine::Component {
public:
    // ---- States and events ----

    // Uses the configuration of the target, or the handler's own if the target has none.
    void SetState(const std::string& name, Engine::SceneObject* target);
    void SetState(const std::string& name) { SetState(name, &Host()); }
    std::optional<std::string> currentState;  // set even if no state has this name

    void FireAnimationEvent(const std::string& name);  // also plays the sounds and shakes of the events
    void FireEvent(const std::string& name, GameObjectConfig* config);  // without sounds and shakes
    void ClearEvent(const std::string& name, GameObjectConfig* config);
    void MuteAudioEvents(bool mute);  // mutes the sounds of the states only

    void Initialize();
    void SetUpEvents();  // events without a target get the handler's own object
    void Reset();

    // ---- Spawned objects ----

    const std::vector<Attachments::Entry>& AttachedPrefabs() const { return _attached.Entries(); }
    void DestroyAttachedAll() { _attached.DestroyAll(); }

    // Watches the flag `Special` of the target's configuration. Whenever it is set, fires the events
    // "Special" and clears the flag.
    void CheckSpecial(ObjectRef target);

    void OnEnabled() override;
    void OnStarted() override { StartUp(); }
    void OnFrame() override;
    void OnDisabled() override;

private:
    void StartUp();
    void SetUpStates();
    void SetUpData();
    static bool IsInForce(const GameObjectConfig* config) { return config && !config->Disabled; }

    void ApplyState(GameObjectConfigState& state);
    void UndoState(GameObjectConfigState& state);
    void RunStateEvent(const GameObjectConfigState& state, GameObjectConfig& config);
    void RunEvents(const std::string& name, GameObjectConfig* config, bool isHeardAndFelt);
    void ShowAndSpawn(GameObjectItemLists& items);
    static void Override(GameObjectItemLists& items);

    // GameObjectConfigHandlerAttachments.cpp
    void HandleParticleAttachment(ParticleAttachment& attachment);
    void HandlePrefabAttachment(PrefabAttachment& attachment);
    void OnParticleAdd(Engine::SceneObject& effect);
    void SetMaterialDelayed(ObjectRef target, std::shared_ptr<Engine::Material> material);

    // GameObjectConfigHandlerWatchers.cpp
    void CheckAnimator(ObjectRef target, std::string name);
    Engine::Routine CheckAnimatorToggle(ObjectRef target, std::string name);
    void CheckEnabled();
    void CheckDisabled();
    bool ShowData(const GameObjectDataConnection& connection);  // returns false if the target is missing

    Engine::Ref<GameObjectConfig> Config;
    Engine::Ref<GameObjectDataConfig> DataConfig;
    Attachments _attached;
    std::set<std::string> ActiveCouroutines;  // the names of the states that are being watched

    AUTHORED(GameObjectConfigHandler, (void(const std::string&))SetState, FireAnimationEvent, MuteAudioEvents,
             Initialize, SetUpEvents, Reset, DestroyAttachedAll, CheckSpecial)
};

}  // namespace Slots
