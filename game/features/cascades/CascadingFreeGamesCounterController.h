#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/animation/Curve.h"
#include "engine/scene/Component.h"
#include "game/reels/BaseMachineConfig.h"

namespace Engine {
class Animator;
class Label;
}  // namespace Engine

namespace Slots {

class CascadingFreeGamesCounterController;

// One step of the counter, with the number of free spins that it stands for. Its animator has the parameters
// "state" and "int_GameState" (1 in free spins).
class CascadingFreeGamesCounterStepController : public Engine::Component {
public:
    void Initialize(int freeSpinCount, bool isMirror);
    void ColdReset(bool isFreeSpin, int freeSpinCount);
    int GetCount() const { return _count; }

    void SetIdle() { SetState(0); }
    void SetActive() { SetState(1); }
    void Trigger() { SetState(2); }
    void SetHidden() { SetState(3); }  // because a later step is lit

private:
    void SetState(int state);

    Engine::Ref<Engine::Animator> Animator;
    std::vector<Engine::Ref<Engine::Label>> CounterValues;
    std::vector<Engine::Ref<Engine::SceneObject>> MirriableSprites;  // mirrored on every second step
    // The first ones are shown on a step with free spins, the second ones on a step without.
    std::vector<Engine::Ref<Engine::SceneObject>> RootsCounter, RootsNothing;
    AUTHORED(CascadingFreeGamesCounterStepController, Animator, CounterValues, MirriableSprites, RootsCounter,
             RootsNothing)

    int _count = 0;
};

// Times are in seconds. The two lists of values are the free spins for one cascade, two cascades, and so on.
class CascadingFreeGamesCounterFeatureConfig : public BaseMachineConfig {
public:
    Engine::Ref<CascadingFreeGamesCounterController> ControllerPrefab;
    std::vector<Engine::Ref<CascadingFreeGamesCounterStepController>> StepPrefabs;
    std::vector<int> BaseGameCounterValues, FreeSpinsCounterValues;
    float PreBonusDelay = 0;                                      // used when no marker flies
    Engine::OptionalRef<Engine::SceneObject> BonusTriggerPrefab;  // the flying marker, with a label
    float BonusTriggerPrefabTime = 0;
    Engine::Curve BonusTriggerPrefabTrajectory{{0, 0}, {1, 1}};
    float PostBonusTriggerDelay = 0;  // how long the marker stays at its target

    AUTHORED(CascadingFreeGamesCounterFeatureConfig, ControllerPrefab, StepPrefabs, BaseGameCounterValues,
             FreeSpinsCounterValues, PreBonusDelay, BonusTriggerPrefab, BonusTriggerPrefabTime,
             BonusTriggerPrefabTrajectory, PostBonusTriggerDelay)
};

// A row of steps. Each cascade of a spin lights the next one.
class CascadingFreeGamesCounterController : public Engine::Component {
public:
    void Initialize(std::shared_ptr<CascadingFreeGamesCounterFeatureConfig> config, std::string machineName);
    void SetFreeSpinMode(bool isFreeSpin);

    void IncrementCascadeCount();
    void DropCascadeCount(bool isMute);  // step by step, or at once if the steps are going out already
    void ResetCascadeCount();            // at once
    void BonusTriggered();

    int CascadeCounter() const { return _cascadeCounter; }  // index of the lit step, or -1
    bool IsMaxValue() const { return _cascadeCounter + 1 == std::ssize(_steps); }
    int GetCurrentCount() const;                      // the free spins of the lit step, or -1
    Engine::SceneObject* GetCurrentPosition() const;  // the lit step, or null
    Engine::SceneObject* GetTargetPosition() const { return TargetPosition; }

private:
    Engine::Routine SeqDrop();
    CascadingFreeGamesCounterStepController* LitStep() const;

    std::vector<Engine::Ref<Engine::SceneObject>> StepTransforms;
    Engine::Ref<Engine::SceneObject> TargetPosition;  // of the marker
    AUTHORED(CascadingFreeGamesCounterController, StepTransforms, TargetPosition, BonusTriggered)

    std::shared_ptr<CascadingFreeGamesCounterFeatureConfig> _config;
    std::string _machineName;
    std::vector<Engine::Ref<CascadingFreeGamesCounterStepController>> _steps;
    int _cascadeCounter = -1;
    bool _isDropping = false;
};

}  // namespace Slots
