// Effects that raise authored events when something happens to their object or after a time, and effects that
// show and hide objects. Used by content only.
#include "engine/animation/Animator.h"
#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "game/effects/EffectTools.h"
#include "game/effects/object_config/ItemSteps.h"
#include "game/effects/tech_art/StartMoments.h"

namespace Slots {

using Engine::Component, Engine::Event;

class TechArtEnableEvent : public Component {
public:
    void OnEnabled() override { _onEnable(); }
    void OnStarted() override { _onStart(); }

private:
    Event<> _onEnable, _onStart;
    AUTHORED(TechArtEnableEvent, _onEnable, _onStart)
};
DESCRIBED(TechArtEnableEvent, Component);

// Raises an event for each of these moments, and a second one after a delay of at least one frame.
class TechArtBasicEvents : public Component {
public:
    void OnEnabled() override { Raise(_onEnable, _onEnableDelayed); }
    void OnStarted() override { Raise(_onStart, _onStartDelayed); }
    void OnDisabled() override { _onDisable(); }

private:
    void Raise(Event<>& now, Event<>& later) {
        now();
        Effects::Start(*this, Effects::After(_delay, std::ref(later)));
    }

    float _delay = 0;
    Event<> _onStart, _onStartDelayed, _onEnable, _onEnableDelayed, _onDisable;
    AUTHORED(TechArtBasicEvents, _delay, _onStart, _onStartDelayed, _onEnable, _onEnableDelayed, _onDisable)
};
DESCRIBED(TechArtBasicEvents, Component);

// Hides its children, and shows them after a while.
class TechArtDelayedEnable : public Component {
public:
    enum class EnableBehaviors { Time, Random, Trigger };
    BOOST_DESCRIBE_NESTED_ENUM(EnableBehaviors, Time, Random, Trigger)

    void Init() {
        children.clear();
        for (const auto& child : Host().Children()) children.emplace_back(child.get());
        ItemSteps::SetActive(children, false);
        if (enableBehavior == EnableBehaviors::Random) wait = Engine::RandomNumber(range.x, range.y);
        Effects::Start(*this,
                       Effects::After(wait, [this] { ItemSteps::SetActive(std::vector(children), true); }));
    }

    void OnEnabled() override {
        if (enableBehavior != EnableBehaviors::Trigger) Init();
    }
    void OnStarted() override { OnEnabled(); }

private:
    float wait = 1;
    EnableBehaviors enableBehavior = EnableBehaviors::Time;
    Engine::Vector range{0, 1};
    std::vector<ObjectRef> children;
    AUTHORED(TechArtDelayedEnable, wait, enableBehavior, range, Init)
};
DESCRIBED(TechArtDelayedEnable, Component);

// Shows and hides several objects with one call.
class TechArtGroupActivator : public Component {
public:
    void EnableGroup() {
        ItemSteps::SetActive(_group, true);
        _onEnable();
    }
    void DisableGroup() {
        ItemSteps::SetActive(_group, false);
        _onDisable();
    }
    void ToggleGroup() {
        for (Engine::SceneObject* object : _group)
            if (object) object->SetActive(!object->IsActive());
    }

private:
    std::vector<ObjectRef> _group;
    Event<> _onEnable, _onDisable;
    AUTHORED(TechArtGroupActivator, _group, _onEnable, _onDisable, EnableGroup, DisableGroup, ToggleGroup)
};
DESCRIBED(TechArtGroupActivator, Component);

// Raises a start event, and after a time an end event. It can then pause and begin again.
class TechArtTimer : public Component {
public:
    enum class EnableBehaviors { OnEnable, Trigger, OnStart };
    BOOST_DESCRIBE_NESTED_ENUM(EnableBehaviors, OnEnable, Trigger, OnStart)
    enum class CycleBehaviors { Once, Repeat };
    BOOST_DESCRIBE_NESTED_ENUM(CycleBehaviors, Once, Repeat)

    void StartTimer() {
        Effects::Start(*this, Effects::After(_delay, [this] { Play(); }));
    }
    void Play() { Effects::Start(*this, Cycle()); }  // without the delay
    void Stop() { play = false; }  // ends after the next end event; has no effect during a pause
    void StopImmediate() {
        play = false;
        StopRoutines();
        _onStopImmediate();
    }

    void OnEnabled() override {
        if (StartsAt(enableBehavior, Moment::Enabled)) StartTimer();
    }
    void OnStarted() override {
        if (StartsAt(enableBehavior, Moment::Started)) StartTimer();
    }

private:
    Engine::Routine Cycle() {
        while (true) {
            play = true;
            _onStart();
            co_await Engine::Seconds(_duration);
            const bool repeats = std::exchange(play, false) && cycleBehavior == CycleBehaviors::Repeat;
            _onEnd();
            if (!repeats) co_return;
            co_await Engine::Seconds(_hiddenDuration);
        }
    }

    float _duration = 1, _delay = 0, _hiddenDuration = 1;
    EnableBehaviors enableBehavior = EnableBehaviors::OnEnable;
    CycleBehaviors cycleBehavior = CycleBehaviors::Once;
    Event<> _onStart, _onEnd, _onStopImmediate;
    bool play = false;
    AUTHORED(TechArtTimer, _duration, _delay, _hiddenDuration, enableBehavior, cycleBehavior, _onStart,
             _onEnd, _onStopImmediate, StartTimer, Play, Stop, StopImmediate)
};
DESCRIBED(TechArtTimer, Component);

// Enables the animators of meshes, a moment after it has been enabled itself.
class HandleMeshAnimators : public Component {
public:
    void OnEnabled() override {
        StartRoutine(Effects::After(0.05f, [this] {
            for (Engine::Animator* controller : controllers)
                if (controller) controller->SetEnabled(true);
        }));
    }

private:
    std::vector<Engine::Ref<Engine::Animator>> controllers;
    AUTHORED(HandleMeshAnimators, controllers)
};
DESCRIBED(HandleMeshAnimators, Component);

}  // namespace Slots
