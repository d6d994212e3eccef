#pragma once

#include <functional>
#include <vector>

#include "engine/animation/Curve.h"
#include "engine/scene/Component.h"
#include "game/reels/BaseMachineConfig.h"

namespace Engine {
class Animator;
class ParticleSystem;
}  // namespace Engine

namespace Slots {

class AudioEvent;
class SlotGame;

class FreeSpinsMultiplierWheelConfig : public BaseMachineConfig {
public:
    float WheelSpinTime() const { return _wheelSpinTime; }  // seconds until it begins to land
    const std::vector<float>& WheelSpinWinMinTierValues() const { return _wheelSpinWinMinTierValues; }
    // Parts of its rate, over that time and over the way of its landing.
    const Engine::Curve& WheelSpinStartCurve() const { return _wheelSpinStartCurve; }
    const Engine::Curve& WheelSpinEndCurve() const { return _wheelSpinEndCurve; }
    float SpinRate() const { return _spinRate; }                                       // degrees a second
    const std::vector<std::shared_ptr<AudioEvent>>& WheelLandingAudioEvents() const {  // by tier
        return _wheelLandingAudioEvents;
    }
    const std::shared_ptr<AudioEvent>& WheelSpinningAudioEvent() const { return _wheelSpinningAudioEvent; }

private:
    float _wheelSpinTime = 2;
    std::vector<float> _wheelSpinWinMinTierValues;
    Engine::Curve _wheelSpinStartCurve, _wheelSpinEndCurve;
    float _spinRate = 120;
    std::vector<std::shared_ptr<AudioEvent>> _wheelLandingAudioEvents;
    std::shared_ptr<AudioEvent> _wheelSpinningAudioEvent;
    AUTHORED(FreeSpinsMultiplierWheelConfig, _wheelSpinTime, _wheelSpinWinMinTierValues, _wheelSpinStartCurve,
             _wheelSpinEndCurve, _spinRate, _wheelLandingAudioEvents, _wheelSpinningAudioEvent)
};

// A segment of the wheel.
class FreeSpinsMultiplierWheelPrize : public Engine::Component {
public:
    int WheelPrizeMultiplier() const { return _wheelPrizeMultiplier; }
    float WheelPrizeAngleZ() const { return _wheelPrizeAngleZ; }  // of the wheel, with it under the pointer

private:
    int _wheelPrizeMultiplier = 1;
    float _wheelPrizeAngleZ = 0;
    AUTHORED(FreeSpinsMultiplierWheelPrize, _wheelPrizeMultiplier, _wheelPrizeAngleZ)
};

// Lands on the multiplier of a free spin. Its animator has "Tier", "Land" and "PaylinesCycling", and may have
// "Chosen": true from the wheel's start until the reels' next.
class FreeSpinsMultiplierWheel : public Engine::Component {
public:
    void Initialize(std::shared_ptr<FreeSpinsMultiplierWheelConfig> argWheelConfig, SlotGame& argSlotGame);

    void SpinBonusWheel(int argWheelMultiplier, std::function<void()> argWheelSpinFinished);
    int GetMinWinTier(int argWheelMultiplier) const;

    // The reels of a free spin start, and stand.
    void OnSpinningStart();
    void TriggerSpinningVfx();
    void TriggerSpinningStop();

    void CheckContent() override;

private:
    Engine::Routine SpinBonusWheelSequence(int argWheelMultiplier,
                                           std::function<void()> argWheelSpinFinished);
    Engine::Routine StartBonusWheel();
    Engine::Routine LandAt(float angle);
    void SetChosen(bool isChosen);

    Engine::Ref<Engine::Animator> _wheelAnimator;
    std::vector<Engine::Ref<FreeSpinsMultiplierWheelPrize>> _wheelPrizes;
    Engine::Ref<Engine::SceneObject> _spinObject;
    Engine::OptionalRef<Engine::ParticleSystem> _spinningParticleSystem;
    AUTHORED(FreeSpinsMultiplierWheel, _wheelAnimator, _wheelPrizes, _spinObject, _spinningParticleSystem)

    std::shared_ptr<FreeSpinsMultiplierWheelConfig> _wheelConfig;
};

}  // namespace Slots
