/*
 * Watches what does not report its changes: the state of an animator, the flags of a
 * configuration, and the data values. The watchers are routines on the handler that look again and
 * again and end by themselves once their condition fails. What they find leads to `SetState`,
 * `FireEvent` or `Initialize`. The data needs no routine: `OnFrame` compares it with what is shown
 * in each frame.
 */
#include "engine/animation/Animator.h"
#include "engine/ui/Label.h"
#include "game/core/text/Format.h"
#include "game/effects/object_config/GameObjectConfigHandler.h"
#include "game/effects/object_config/ItemSteps.h"

namespace Slots {

using Engine::Animator;

static constexpr float kWatcherPause = 0.01f;

static Animator* AnimatorOn(const ObjectRef& object) { return object ? object->Get<Animator>() : nullptr; }

// ---- The animator ----

// Applies any state that the animator shows, not only `name`, but stops as soon as `name` has been applied.
void GameObjectConfigHandler::CheckAnimator(ObjectRef target, std::string name) {
    const auto look = [this, target] {
        if (!AnimatorOn(target)) return;
        const Engine::StateInfo shown = AnimatorOn(target)->CurrentState();
        // For example, while "Win" is awaited and the animator shows "Idle", a configured state
        // "Idle" is applied and becomes current. The watch goes on, since "Win" is not current
        // yet.
        for (const GameObjectConfigState& state : Config->States) {
            if (!shown.IsName(state.StateName) || currentState == state.StateName) continue;
            // The name is copied and the loop is left after the call, so nothing depends on
            // `state` should `SetState` lead to a change of the list.
            const std::string entered = state.StateName;
            SetState(entered, target);
            currentState = entered;
            ActiveCouroutines.erase(entered);
            return;
        }
    };
    const auto goesOn = [this, target, name] {
        const bool isAwaited =
            AnimatorOn(target) && std::ranges::any_of(Config->States, [&](const auto& state) {
                // A persistent state is watched even while it is current. It can thus be applied
                // again when the animator returns to it from another state.
                return state.StateName == name && (currentState != name || state.persistent);
            });
        if (isAwaited) ActiveCouroutines.insert(name);
        return isAwaited;
    };
    Effects::Start(*this, Effects::Poll(kWatcherPause, look, goesOn));
}

Engine::Routine GameObjectConfigHandler::CheckAnimatorToggle(ObjectRef target, std::string name) {
    struct Rule {
        std::string_view toggle, shown;
        bool isCurrent, isOn;
        const char* flipped;
    };
    // Each row reads: the watched name, the state that the animator shows, whether the watched
    // name is current, the `isOn` of its state, and the state to set. With "On" watched and shown
    // but not current, and `isOn` false, the first row sets "On". Afterwards `currentState` takes
    // the shown name, not the name that was set.
    static constexpr Rule kRules[] = {{"On", "On", false, false, "On"},
                                      {"On", "Off", true, true, "On"},
                                      {"Off", "Off", false, true, "Off"},
                                      {"Off", "On", true, false, "On"}};
    if (name != "On" && name != "Off") co_return;
    while (AnimatorOn(target) &&
           std::ranges::count(Config->States, name, &GameObjectConfigState::StateName)) {
        ActiveCouroutines.insert(name);
        // The animator is read before the wait, but compared with `currentState` and `isOn` as
        // they are at the end of the frame. The wait in each pass also keeps the loop from
        // blocking the game.
        const Engine::StateInfo shown = AnimatorOn(target)->CurrentState();
        co_await Engine::EndOfFrame();
        for (const GameObjectConfigState& state : Config->States) {
            const auto rule = std::ranges::find_if(kRules, [&](const Rule& tried) {
                return state.StateName == name && tried.toggle == name && shown.IsName(tried.shown) &&
                       tried.isCurrent == (currentState == name) && tried.isOn == state.isOn;
            });
            if (rule == std::end(kRules)) continue;
            SetState(rule->flipped, target);
            currentState = rule->shown;
            ActiveCouroutines.erase(name);
        }
    }
}

// ---- The flags: `CheckEnabled` and `CheckDisabled` take turns ----

void GameObjectConfigHandler::CheckEnabled() {
    Effects::Start(*this, Effects::Poll(kWatcherPause, {}, [this] {
        // Keeps polling while the configuration exists but is disabled. If it is gone, the watch
        // ends without initializing.
        if (!IsInForce(Config)) return Config != nullptr;
        Initialize();
        return false;
    }));
}

void GameObjectConfigHandler::CheckDisabled() {
    Effects::Start(*this, Effects::Poll(kWatcherPause, {}, [this] {
        // Hands over before this watch ends: the flag that starts `CheckEnabled` also makes the
        // result false.
        if (Config && Config->Disabled) CheckEnabled();
        return IsInForce(Config);
    }));
}

void GameObjectConfigHandler::CheckSpecial(ObjectRef target) {
    // The configuration is looked up only once, so one that is added to the target later is not
    // noticed.
    const Engine::Ref<GameObjectConfig> watched = target ? target->Get<GameObjectConfig>() : nullptr;
    const auto look = [this, watched] {
        if (!watched || !watched->Special || !IsInForce(Config)) return;
        FireEvent("Special", watched);
        // Cleared after the events, so a flag that they set again themselves does not fire them a
        // second time.
        watched->Special = false;
    };
    Effects::Start(
        *this, Effects::Poll(kWatcherPause, look, [this, watched] { return watched && IsInForce(Config); }));
}

// ---- The data ----

void GameObjectConfigHandler::OnFrame() {
    _attached.Clean();
    if (!DataConfig || !Config) return;
    // A missing target ends the pass, so the connections after it are not shown in this frame.
    for (const GameObjectDataConnection& connection : Config->Data)
        if (!ShowData(connection)) return;
}

static void ShowOnLabel(const Engine::SceneObject& target, const std::string& text) {
    auto* label = target.Get<Engine::Label>();
    if (label && label->Text() != text) label->SetText(text);
}

template <class Number>
static void ShowScore(GameObjectDataNumber<Number>& entry, Engine::SceneObject& target) {
    // Starts a new ramp only when the value has changed; otherwise the count would begin again in
    // each frame. A change from 100 to 250 counts from 0, not from 100.
    if (!entry.GetAnimFloat() || entry.GetAnimFloat()->longGoal != entry.value) {
        entry.SetAnimFloat(ItemSteps::CreateAnimFloat(0, float(entry.value), entry.duration));
        // The ramp's float goal rounds large numbers, such as 16,777,217 to 16,777,216. The
        // comparison above therefore uses the value stored here.
        entry.GetAnimFloat()->longGoal = entry.value;
        entry.GetAnimFloat()->target = &target;
        entry.GetAnimFloat()->StartLerp();
    }
    entry.GetAnimFloat()->Update();
    ShowOnLabel(target, ToText(Effects::Counted(0, *entry.GetAnimFloat()), "N0"));
}

bool GameObjectConfigHandler::ShowData(const GameObjectDataConnection& connection) {
    const auto forEach = [&](auto& entries, auto show) {
        for (auto& entry : entries) {
            // Entries of other names are passed over before the target is checked, so a connection
            // without any matching entry succeeds even if its target is missing.
            if (entry.name != connection.name) continue;
            if (!connection.target) return false;
            show(entry, *connection.target);
        }
        return true;
    };
    using Types = GameObjectDataConnection::Types;
    if (connection.Type == Types::Score)
        return forEach(DataConfig->DataInts, &ShowScore<std::int32_t>) &&
               forEach(DataConfig->DataLongs, &ShowScore<std::int64_t>);
    return forEach(DataConfig->DataStrings,
                   [&](const GameObjectDataString& text, Engine::SceneObject& target) {
                       if (connection.Type == Types::Text)
                           ShowOnLabel(target, text.value);
                       else if (currentState != text.value)
                           SetState(text.value, &target);
                   });
}

}  // namespace Slots
