// Effects that wait until particles have disappeared. Used by content only.
#include "engine/object/Described.h"
#include "engine/particles/ParticleSystem.h"
#include "game/effects/EffectTools.h"
#include "game/effects/object_config/ItemSteps.h"
#include "game/effects/tech_art/StartMoments.h"

namespace Slots {

using Engine::Component, Engine::Event, Engine::ParticleSystem, Engine::Routine;

// Deactivates its object when all particle systems on it and below it have ended.
class TechArtFxHide : public Component {
public:
    void OnEnabled() override {
        const auto systems = Host().GetAllInChildren<ParticleSystem>();
        _onStart();
        Effects::Start(*this, HideAfter({systems.begin(), systems.end()}));
    }

private:
    // Waits for the end of the frame, because other components on this object, and the objects below it, are
    // not enabled yet.
    Routine HideAfter(std::vector<Engine::Ref<ParticleSystem>> systems) {
        if (!systems.empty()) co_await Engine::EndOfFrame();
        for (const auto& system : systems) co_await Effects::UntilGone(system);
        co_await Engine::NextFrame();
        _onEnd();
        Host().SetActive(false);
    }

    Event<> _onEnd, _onStart;
    AUTHORED(TechArtFxHide, _onEnd, _onStart)
};
DESCRIBED(TechArtFxHide, Component);

// Raises an event after a delay, and another one when a particle system has ended.
class TechArtParticleLifespanEvents : public Component {
public:
    enum class EnableBehaviors { OnEnable, Trigger, OnStart, StartEnable, OnAwake };
    BOOST_DESCRIBE_NESTED_ENUM(EnableBehaviors, OnEnable, Trigger, OnStart, StartEnable, OnAwake)

    void TriggerParticleHandler() { Effects::Start(*this, Watch()); }

    void OnCreated() override { TriggerAt(Moment::Created); }
    void OnEnabled() override { TriggerAt(Moment::Enabled); }
    void OnStarted() override { TriggerAt(Moment::Started); }

private:
    void TriggerAt(Moment moment) {
        if (StartsAt(enableBehavior, moment)) TriggerParticleHandler();
    }
    Routine Watch() {
        co_await Engine::Seconds(_delay);
        _OnParticlesStart();
        co_await Effects::UntilGone(_particles);
        _OnParticlesEnd();
    }

    Engine::OptionalRef<ParticleSystem> _particles;
    float _delay = 0;
    EnableBehaviors enableBehavior = EnableBehaviors::OnEnable;
    Event<> _OnParticlesStart, _OnParticlesEnd;
    AUTHORED(TechArtParticleLifespanEvents, _particles, _delay, enableBehavior, _OnParticlesStart,
             _OnParticlesEnd, TriggerParticleHandler)
};
DESCRIBED(TechArtParticleLifespanEvents, Component);

// Shows the effect of a tier, beginning with 0, until its particles have disappeared. An effect without
// particles stays visible.
class TechArtTieredFx : public Component {
public:
    void FireTieredFx(int tier) {
        if (tier >= 0 && tier < std::ssize(FxObjects))
            Effects::Start(*this, Show(FxObjects[std::size_t(tier)]));
    }
    void OnStarted() override { ItemSteps::SetActive(FxObjects, false); }

private:
    Routine Show(ObjectRef effect) {
        co_await Engine::Seconds(_delay);
        if (!effect) co_return;
        effect->SetActive(true);
        auto* system = effect->Get<ParticleSystem>();
        if (!system) co_return;
        co_await Effects::UntilGone(system);
        if (effect) effect->SetActive(false);
    }

    std::vector<ObjectRef> FxObjects;
    float _delay = 0;
    AUTHORED(TechArtTieredFx, FxObjects, _delay, FireTieredFx)
};
DESCRIBED(TechArtTieredFx, Component);

}  // namespace Slots
