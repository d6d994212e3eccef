#pragma once

#include <optional>
#include <set>
#include <string>

#include "game/effects/object_config/Attachments.h"
#include "game/effects/object_config/GameObjectConfig.h"

namespace Slots {

// Brings the `GameObjectConfig` beside it to life: it sets its states and fires its events for code, clips
// and the object's animator, and shows the values of the `GameObjectDataConfig` beside it.
//
// By itself it sets the states "OnStart" (once) and "OnEnable", and fires the events "OnDisable". Each enable
// destroys what it has spawned before.
class GameObjectConfigHandler : public Engine::Component {
public:
    // ---- States and events ----

    // Those of the target's configuration; if it has none, its own.
    void SetState(const std::string& name, Engine::SceneObject* target);
    void SetState(const std::string& name) { SetState(name, &Host()); }
    std::optional<std::string> currentState;  // also if no state is called so

    void FireAnimationEvent(const std::string& name);                   // with sounds and shakes
    void FireEvent(const std::string& name, GameObjectConfig* config);  // without
    void ClearEvent(const std::string& name, GameObjectConfig* config);
    void MuteAudioEvents(bool mute);  // those of the states

    void Initialize();
    void SetUpEvents();  // those without a target get its own object
    void Reset();

    // ---- What it spawns ----

    const std::vector<Attachments::Entry>& AttachedPrefabs() const { return _attached.Entries(); }
    void DestroyAttachedAll() { _attached.DestroyAll(); }

    // Fires the events "Special" whenever that flag of the target's configuration is set, and clears it.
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
    bool ShowData(const GameObjectDataConnection& connection);  // false: its target is missing

    Engine::Ref<GameObjectConfig> Config;
    Engine::Ref<GameObjectDataConfig> DataConfig;
    Attachments _attached;
    std::set<std::string> ActiveCouroutines;  // the states that a watcher waits for

    AUTHORED(GameObjectConfigHandler, (void(const std::string&))SetState, FireAnimationEvent, MuteAudioEvents,
             Initialize, SetUpEvents, Reset, DestroyAttachedAll, CheckSpecial)
};

}  // namespace Slots
