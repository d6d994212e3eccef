#pragma once

#include <string>
#include <vector>

#include "engine/animation/Curve.h"
#include "engine/scene/Component.h"
#include "game/free_spins/FreeSpinsInPlay.h"
#include "game/reels/BaseMachineConfig.h"
#include "game/slot/IFeature.h"
#include "game/slot/post_spin/IPostSpinProcess.h"

namespace Engine {
class Animator;
class Label;
}  // namespace Engine

namespace Slots {

namespace SpinModel {
struct SpinResult;
}

// Shows the multiplier that the genie gives a free spin.
class GenieFreeSpinsMultiplierCounter : public Engine::Component {
public:
    void Show(int multiplier);
    void Hide();

private:
    Engine::Ref<Engine::Animator> Animator;
    Engine::Ref<Engine::Label> MultiplierText;
    AUTHORED(GenieFreeSpinsMultiplierCounter, Animator, MultiplierText)
};

class GenieWildsFeatureConfig : public BaseMachineConfig {
public:
    Engine::Ref<Slots::GenieFreeSpinsMultiplierCounter> GenieFreeSpinsMultiplierCounter;

    // Flies from a scatter to the counter of free spins.
    Engine::Ref<Engine::SceneObject> FreeSpinsRetriggerEffect;
    float FreeSpinsRetriggerEffectDuration = 1;
    Engine::Curve FreeSpinsRetriggerTrajectoryCurve = Engine::Curve::Linear();

    std::string PaytableTitle, PaytableCharacterName;
    Engine::Ref<Engine::SceneObject> PaytablePrefabCharacter, PaytablePrefabMultiplier;

    AUTHORED(GenieWildsFeatureConfig, GenieFreeSpinsMultiplierCounter, FreeSpinsRetriggerEffect,
             FreeSpinsRetriggerEffectDuration, FreeSpinsRetriggerTrajectoryCurve, PaytableTitle,
             PaytableCharacterName, PaytablePrefabCharacter, PaytablePrefabMultiplier)
};

// The genie crosses the reels from the right, and turns those wild that the result names. In free spins he
// also brings a multiplier, and additional spins fly from their scatters into the counter.
class GenieWildsFeature : public Engine::Component, public IFeature, public IPostSpinProcess {
public:
    void Initialize(SlotGame& game, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> ownConfig) override;
    bool IsActive() const override { return _isActive; }
    void Activate() override { _isActive = true; }
    void Deactivate() override { _isActive = false; }

    bool ShouldExecute() const override;
    void Execute() override { CheckForBaseGameGenieWilds(); }
    void CheckForBaseGameGenieWilds();
    void ProcessFreeSpinsRetrigger();

private:
    Engine::Routine SeqBaseGame();
    void FreeSpinStateAssigned(FreeSpinStates state);
    Engine::Routine SeqGenieWilds(std::shared_ptr<SpinModel::SpinResult> spin, int multiplierResult);
    void OnCharacterWildReel() { --idxCharacterWildReel; }
    Engine::Routine TurnWild(int reelIndex);
    Engine::Routine SeqFreeSpinsRetrigger();

    std::shared_ptr<GenieWildsFeatureConfig> config;
    Engine::Ref<SlotGame> slotGame;
    FreeSpinsInPlay _freeSpins;
    Engine::Ref<GenieFreeSpinsMultiplierCounter> multiplierCounter;
    std::vector<Engine::Ref<Engine::SceneObject>> freeSpinsRetriggerEffectList;  // one for each reel
    int idxCharacterWildReel = 0;  // the reel that the genie has reached
    bool _isActive = false;
};

}  // namespace Slots
