/*
 * Small replacements for reels, a bonus and a feature, with just enough behaviour to drive a
 * machine through its states. Each one answers a start call with a short routine that ends in an
 * event or a state change, so tests can step through it by frames. None of them shows anything,
 * and most overrides of the reel manager do nothing or return empty values.
 */
#pragma once

#include "engine/object/Class.h"
#include "engine/scene/Component.h"
#include "game/reels/BaseMachineConfig.h"
#include "game/reels/IAssetLoader.h"
#include "game/reels/IReelManager.h"
#include "game/slot/IBonus.h"
#include "game/slot/IFeature.h"
#include "game/slot/PausableStates.h"
#include "game/slot/SlotGame.h"

// Invisible stand-ins for the parts that a machine needs to go through its states.
namespace Slots {

class FakeAssetLoader : public Engine::Component, public IAssetLoader {};

// Stops one frame after it was allowed to. It has no reels, so its results need no stops.
class FakeReelManager : public Engine::Component, public IReelManager {
public:
    Engine::SceneObject& Host() const override { return Component::Host(); }

    // Both times are ignored. The reels count as spinning until Stop has run, however long that
    // takes.
    void SpinReels(float, float) override { ++spins, _spinning = true; }
    bool Spinning() const override { return _spinning; }
    void AllowedToFinish(const std::vector<std::int32_t>&, float) override { StartRoutine(Stop()); }
    // Only counts the request. The spin still ends through AllowedToFinish.
    void StopReels() override { ++stops; }

    const std::shared_ptr<SpinModel::WeightedReelSet>& CurrentReelSet() const override { return _reelSet; }
    void ApplyReelSet(std::shared_ptr<SpinModel::WeightedReelSet>, bool) override {}
    void ResetSymbolPresentation() override {}
    bool AllReelsMatch() const override { return false; }
    const std::vector<Engine::Ref<IReel>>& Children() const override { return _children; }
    const std::shared_ptr<Slots::ReelConfig>& ReelConfig() const override { return _reelConfig; }
    void SetReelConfig(std::shared_ptr<Slots::ReelConfig>) override {}
    void Initialize(IReelManagerOwner&, std::shared_ptr<SpinModel::WeightedReelSet>,
                    std::shared_ptr<Slots::ReelConfig>, std::shared_ptr<Slots::ReelWindowConfig>) override {}
    void AddReel(IReel*) override {}
    void RemoveChild(IReel*) override {}

    // Read by tests to see how often the machine started or stopped the reels.
    int spins = 0, stops = 0;

private:
    Engine::Routine Stop() {
        co_await Engine::NextFrame();
        // Cleared before the event, so that a listener asking Spinning() gets false and may start
        // the next spin.
        _spinning = false;
        ReelsStopped({});
    }

    std::shared_ptr<SpinModel::WeightedReelSet> _reelSet;
    std::vector<Engine::Ref<IReel>> _children;
    std::shared_ptr<Slots::ReelConfig> _reelConfig;
    bool _spinning = false;
};

// Both values are read from the authored config and stay 0 if it leaves them out.
class FakeBonusConfig : public BaseMachineConfig {
public:
    std::int64_t Total() const { return _total; }
    std::int32_t Priority() const { return _priority; }

private:
    std::int64_t _total = 0;
    std::int32_t _priority = 0;
    AUTHORED(FakeBonusConfig, _total, _priority)
};

// Behaves like free spins: its wins are shown for two frames, and if that ends while the bonus is paused, the
// bonus does not continue.
class FakeBonus : public Engine::Component, public IBonus {
public:
    // A round goes from Idling to RewardPaylines, on to Outro and back to Idling.
    enum class States { Idling, RewardPaylines, Outro };

    // Declared above _states, whose initialiser takes them, so they are constructed first.
    Engine::Event<States> OnStateAssigned, StateChanged;
    States CurrentState() const { return _states.Current(); }

    // Without a message, the payout is the total of the config.
    void SetMessage(std::shared_ptr<SpinModel::PickemBonusResult> message) { _message = std::move(message); }

    // Needs Initialize first, with a FakeBonusConfig: the cast there leaves the pointer null for
    // another type, and it is dereferenced here.
    std::int32_t Priority() const override { return _config->Priority(); }
    void Initialize(SlotGame&, std::shared_ptr<SpinModel::MathModel>,
                    std::shared_ptr<BaseMachineConfig> config) override {
        _config = std::dynamic_pointer_cast<FakeBonusConfig>(config);
    }
    void BonusStart() override { _states.Change(States::RewardPaylines); }
    void BonusEnd() override;
    // A result does not start this bonus by itself; BonusStart has to be called.
    bool ShouldActivate(const std::shared_ptr<SpinModel::SpinResult>&) override { return false; }
    void Pause() override { _states.Pause(); }
    void Resume() override { _states.Resume(); }
    bool IsPaused() const override { return _states.IsPaused(); }

private:
    void EnterState(States state);
    Engine::Routine Cycle();

    PausableStates<States> _states{this, OnStateAssigned, StateChanged, &FakeBonus::EnterState};
    std::shared_ptr<FakeBonusConfig> _config;
    std::shared_ptr<SpinModel::PickemBonusResult> _message;
};

// These two add no behaviour. They differ from their bases in type alone, for tests of how a bonus
// is matched to a config.
class DerivedFakeBonus : public FakeBonus {};
class DerivedFakeBonusConfig : public FakeBonusConfig {};

// While active, it holds the machine for two frames before the reels may spin.
class FakeFeatureConfig : public BaseMachineConfig {};
class FakeFeature : public Engine::Component, public IFeature {
public:
    bool IsActive() const override { return _active; }
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel>,
                    std::shared_ptr<BaseMachineConfig>) override;
    void Activate() override { _active = true; }
    // Takes effect at the next Spinning state. A wait that has already begun runs to its end.
    void Deactivate() override { _active = false; }

private:
    void HandleStateAssigned(SlotGame::SlotStates state);
    Engine::Routine ClearWindow();

    Engine::Ref<SlotGame> _slotGame;
    bool _active = false;
};

}  // namespace Slots
