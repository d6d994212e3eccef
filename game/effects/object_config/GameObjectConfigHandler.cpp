/*
 * Applies the named states and events of a configuration, which show, hide and fade objects, spawn
 * effects, play sounds and override materials and sorting. Enabling removes what was spawned
 * before, sets up the states and then the data, and at last sets the state "OnEnable". SetState
 * and RunEvents look up their entries by name and share ShowAndSpawn and Override. A state can
 * fire events and an event can set a state, so calls can nest; both methods therefore ask
 * ItemSteps::Nesting before they act.
 */
#include "game/effects/object_config/GameObjectConfigHandler.h"

#include "engine/object/Described.h"
#include "engine/scene/ContentChecks.h"
#include "game/effects/cameras/Shake.h"
#include "game/effects/object_config/ItemSteps.h"

namespace Slots {

using Engine::Component;
DESCRIBED(GameObjectConfig, Component);
DESCRIBED(GameObjectConfigHandler, Component);

// ---- Setting up ----

void GameObjectConfigHandler::OnEnabled() {
    // Must come first, because the set-up can already spawn objects, which a later reset would
    // destroy.
    Reset();
    StartUp();
    SetState("OnEnable");
}

void GameObjectConfigHandler::OnDisabled() {
    StopRoutines();
    // Spawned objects that still exist keep their entries, so that Reset can destroy them when the
    // component is enabled again.
    _attached.Clean();
    FireEvent("OnDisable", Config);
}

void GameObjectConfigHandler::Reset() {
    _attached.DestroyAll();
    StopRoutines();
    // The routines were stopped, so their names must go too; otherwise SetUpStates would take them
    // for running and would not start them again.
    ActiveCouroutines.clear();
}

void GameObjectConfigHandler::StartUp() {
    Config = Get<GameObjectConfig>();
    if (!Config) return;
    if (Config->Disabled)
        CheckEnabled();
    else
        Initialize();
    // Set only after this set-up has run, so the next one goes to CheckEnabled instead of
    // Initialize.
    if (Config->DisableAfterStart) Config->Disabled = true;
}

void GameObjectConfigHandler::Initialize() {
    Config = Get<GameObjectConfig>();
    DataConfig = Get<GameObjectDataConfig>();
    if (!Config) return;
    SetUpStates();
    SetUpData();
    if (!Config->Disabled) CheckDisabled();
    if (Config->overrideMaterial) SetMaterialDelayed(&Host(), Config->overrideMaterial);
}

void GameObjectConfigHandler::SetUpStates() {
    if (Config->Disabled || Config->States.empty()) return;
    using enum GameObjectConfigState::Types;
    for (GameObjectConfigState& state : Config->States) {
        if (!state.StateObject) state.StateObject = &Host();
        // SetState goes by the name, not by this entry. It applies all states called "OnStart" and
        // clears their names, so a second entry of this type finds none left.
        if (state.Type == OnStart) SetState("OnStart");
        if (state.Type != OnState && state.Type != Toggle) continue;
        // States that share a name get one watcher, on the object of the first, because the second
        // insertion fails. A state that is already the current one gets none.
        if (currentState == state.StateName || !ActiveCouroutines.insert(state.StateName).second) continue;
        if (state.Type == OnState)
            CheckAnimator(state.StateObject, state.StateName);
        else
            Effects::Start(*this, CheckAnimatorToggle(state.StateObject, state.StateName));
    }
    if (Config->Special) FireEvent("Special", Config);
}

void GameObjectConfigHandler::SetUpData() {
    if (!DataConfig || DataConfig->DataInts.empty()) return;
    for (const GameObjectDataConnection& connection : Config->Data) {
        if (connection.Type != GameObjectDataConnection::Types::SetState) continue;
        // The data value is itself the name of a state: if "Mood" holds "Angry", the state "Angry"
        // is set on the connection's target.
        if (const auto state = DataConfig->GetString(connection.name)) SetState(*state, connection.target);
    }
}

void GameObjectConfigHandler::SetUpEvents() {
    if (!IsInForce(Config) || Config->States.empty()) return;
    for (GameObjectConfigEvent& event : Config->Events)
        if (!event.Target) event.Target = &Host();
}

// ---- States ----

void GameObjectConfigHandler::SetState(const std::string& name, Engine::SceneObject* target) {
    if (!target) return;
    GameObjectConfig* config = target->Get<GameObjectConfig>();
    // A target without a configuration of its own gets the states of this handler's configuration.
    if (!config) config = Config;
    if (!IsInForce(config) || config->States.empty()) return;
    // Lasts until the method returns, so it also covers the events that the states fire below. If
    // it refuses, the call ends before anything has changed.
    const ItemSteps::Nesting nesting(name);
    if (!nesting) return;

    // A copy, because `name` may refer to the name of a state, which is cleared below.
    const std::string wanted = name;
    // Remembered even if no state has this name.
    currentState = wanted;
    for (GameObjectConfigState& state : config->States) {
        if (state.StateName != wanted) continue;
        // A toggle with `isOn` false is applied by the first call and undone by the second; after
        // that it starts over. Its event runs both times.
        const bool isToggle = state.Type == GameObjectConfigState::Types::Toggle;
        if (isToggle && state.isOn)
            UndoState(state);
        else
            ApplyState(state);
        if (isToggle) state.isOn = !state.isOn;
        RunStateEvent(state, *config);
        // Without its name the state is not found again. The loop compares with the copy, so
        // further states of the same name still get their turn.
        if (state.singular || wanted == "OnStart") state.StateName.clear();
    }
}

void GameObjectConfigHandler::ApplyState(GameObjectConfigState& state) {
    for (const GameObjectAudioEvent& audio : state.AudioEvents) audio.Play();
    ShowAndSpawn(state);
    Override(state);
}

void GameObjectConfigHandler::UndoState(GameObjectConfigState& state) {
    // Mirrors ShowAndSpawn and Override. Sounds that were started are not stopped.
    ItemSteps::SetActive(state.HideObjects, true);
    ItemSteps::SetActive(state.ShowObjects, false);
    for (GameObjectFade& fade : state.FadeObjects) ItemSteps::FadeBack(*this, fade);
    // Particles are removed by their parent and prefabs by their id, so whatever else hangs under
    // `AttachTo` goes as well.
    for (const auto& attachment : state.ParticleAttachments) _attached.DestroyChildrenOf(attachment.AttachTo);
    for (const auto& attachment : state.PrefabAttachment) _attached.Destroy(attachment.id);
    for (auto& material : state.MaterialOverrides) material.ResetMaterial();
    for (auto& sorting : state.SortingOverrides) sorting.ResetSorting();
}

void GameObjectConfigHandler::RunStateEvent(const GameObjectConfigState& state, GameObjectConfig& config) {
    using Events = GameObjectConfigState::Events;
    if (state.Event == Events::None) return;
    if (state.Event == Events::SetState) return FireEvent(state.EventName, &config);
    // Only the particles of these events are used; their other actions do not run.
    for (GameObjectConfigEvent& event : config.Events)
        if (event.EventName == (state.Event == Events::Special ? "Special" : "Data"))
            for (auto& attachment : event.ParticleAttachments) HandleParticleAttachment(attachment);
}

// Uses `Get` instead of `Config`, because code can call this before the object has been enabled for the first
// time.
void GameObjectConfigHandler::MuteAudioEvents(bool mute) {
    auto* config = Get<GameObjectConfig>();
    if (!config) return;
    // Only the sounds of states are changed; those of events keep their setting.
    for (GameObjectConfigState& state : config->States)
        for (GameObjectAudioEvent& audio : state.AudioEvents) audio.mute = mute;
}

// ---- Events ----

void GameObjectConfigHandler::FireAnimationEvent(const std::string& name) { RunEvents(name, Config, true); }

// Leaves out the sounds and shakes of the events, which FireAnimationEvent includes.
void GameObjectConfigHandler::FireEvent(const std::string& name, GameObjectConfig* config) {
    RunEvents(name, config, false);
}

// Trauma adds up: a target that is listed twice with 0.4 gets 0.8, and Shake caps the sum at 1.
// Targets without a Shake are skipped.
static void ApplyShakes(const GameObjectConfigEvent& event) {
    for (const GameObjectShake& shake : event.ShakeObjects)
        for (const Engine::SceneObject* target : shake.targets)
            if (Shake* shaken = target ? target->Get<Shake>() : nullptr) shaken->ApplyTrauma(shake.value);
}

void GameObjectConfigHandler::RunEvents(const std::string& name, GameObjectConfig* config,
                                        bool isHeardAndFelt) {
    if (!IsInForce(config)) return;
    const ItemSteps::Nesting nesting(name);
    if (!nesting) return;
    for (GameObjectConfigEvent& event : config->Events) {
        if (event.EventName != name) continue;
        ShowAndSpawn(event);
        ItemSteps::FireTriggers(event, true);
        Override(event);
        if (isHeardAndFelt) {
            for (const GameObjectAudioEvent& audio : event.AudioEvents) audio.Play();
            ApplyShakes(event);
        }
        // Comes last, so that a state set on the event's target follows the event's own actions.
        ItemSteps::PassOn(event);
    }
}

void GameObjectConfigHandler::ClearEvent(const std::string& name, GameObjectConfig* config) {
    if (!IsInForce(config)) return;
    for (const GameObjectConfigEvent& event : config->Events) {
        if (event.EventName != name) continue;
        // Takes back visibility and particles only. Fades, prefabs, materials and sorting stay as
        // the event left them, and the event is passed on again.
        ItemSteps::SetActive(event.HideObjects, true);
        ItemSteps::SetActive(event.ShowObjects, false);
        for (const auto& attachment : event.ParticleAttachments) _attached.Destroy(attachment.id);
        ItemSteps::PassOn(event);
    }
}

// ---- Actions of states and events ----

void GameObjectConfigHandler::ShowAndSpawn(GameObjectItemLists& items) {
    // Hiding comes before showing, so an object in both lists ends up visible.
    ItemSteps::SetActive(items.HideObjects, false);
    ItemSteps::Show(items.ShowObjects);
    for (GameObjectFade& fade : items.FadeObjects)
        ItemSteps::Fade(*this, fade, ItemSteps::FadeRules::OfObjects);
    for (auto& attachment : items.ParticleAttachments) HandleParticleAttachment(attachment);
    for (auto& attachment : items.PrefabAttachment) HandlePrefabAttachment(attachment);
}

// Separate from ShowAndSpawn, because RunEvents fires the triggers between the two.
void GameObjectConfigHandler::Override(GameObjectItemLists& items) {
    for (auto& material : items.MaterialOverrides) material.SetMaterial();
    for (auto& sorting : items.SortingOverrides) sorting.SetSorting();
}

// Reports calls with unknown names when content is checked. In the game they would do nothing, and nobody
// would notice.
static const Engine::Content::CallCheck configHandlerCalls(
    typeid(GameObjectConfigHandler),
    [](const Engine::Object& target, std::string_view operation, const std::string& name) {
        const auto* config = static_cast<const Component&>(target).Get<GameObjectConfig>();
        // Names passed to operations other than SetState are looked up among the events.
        if (config && (operation == "SetState"
                           ? std::ranges::count(config->States, name, &GameObjectConfigState::StateName)
                           : std::ranges::count(config->Events, name, &GameObjectConfigEvent::EventName)))
            return;
        throw std::runtime_error("the configuration has no '" + name + "'");
    });

}  // namespace Slots
