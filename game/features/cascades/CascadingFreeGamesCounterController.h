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

// One step of the counter, with the free spins that it stands for. Its animator has the numbers "state" and
// "int_GameState" (1 in free spins).
class CascadingFreeGamesCounterStepController : public Engine::Component {
public:
    void Initialize(int freeSpinCount, bool isMirror);
    void ColdReset(bool isFreeSpin, int freeSpinCount);
    int GetCount() const { return _count; }

    void SetIdle() { SetState(0); }
    void SetActive() { SetState(1); }
    void Trigger() { SetState(2); }
    void SetHidden() { SetState(3); }  // a later one is lit

private:
    void SetState(int state);

    Engine::Ref<Engine::Animator> Animator;
    std::vector<Engine::Ref<Engine::Label>> CounterValues;
    std::vector<Engine::Ref<Engine::SceneObject>> MirriableSprites;            // on every second step
    std::vector<Engine::Ref<Engine::SceneObject>> RootsCounter, RootsNothing;  // with free spins, and without
    AUTHORED(CascadingFreeGamesCounterStepController, Animator, CounterValues, MirriableSprites, RootsCounter,
             RootsNothing)

    int _count = 0;
};

// Times are seconds. The values are the free spins for one cascade, two, and so on.
class CascadingFreeGamesCounterFeatureConfig : public BaseMachineConfig {
public:
    Engine::Ref<CascadingFreeGamesCounterController> ControllerPrefab;
    std::vector<Engine::Ref<CascadingFreeGamesCounterStepController>> StepPrefabs;
    std::vector<int> BaseGameCounterValues, FreeSpinsCounterValues;
    float PreBonusDelay = 0;                                      // where no marker flies
    Engine::OptionalRef<Engine::SceneObject> BonusTriggerPrefab;  // the marker, with a label
    float BonusTriggerPrefabTime = 0;
    Engine::Curve BonusTriggerPrefabTrajectory{{0, 0}, {1, 1}};
    float PostBonusTriggerDelay = 0;  // it stays so long

    AUTHORED(CascadingFreeGamesCounterFeatureConfig, ControllerPrefab, StepPrefabs, BaseGameCounterValues,
             FreeSpinsCounterValues, PreBonusDelay, BonusTriggerPrefab, BonusTriggerPrefabTime,
             BonusTriggerPrefabTrajectory, PostBonusTriggerDelay)
};

// A row of steps, of which each cascade of a spin lights the next.
class CascadingFreeGamesCounterController : public Engine::Component {
public:
    void Initialize(std::shared_ptr<CascadingFreeGamesCounterFeatureConfig> config, std::string machineName);
    void SetFreeSpinMode(bool isFreeSpin);

    void IncrementCascadeCount();
    void DropCascadeCount(bool isMute);  // step by step; at once if it is dropping already
    void ResetCascadeCount();            // at once
    void BonusTriggered();

    int CascadeCounter() const { return _cascadeCounter; }  // the lit step; -1: none
    bool IsMaxValue() const { return _cascadeCounter + 1 == std::ssize(_steps); }
    int GetCurrentCount() const;                      // -1: none is lit
    Engine::SceneObject* GetCurrentPosition() const;  // or none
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
