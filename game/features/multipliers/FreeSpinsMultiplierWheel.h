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
    float WheelSpinTime() const { return _wheelSpinTime; }  // seconds before the wheel begins to land
    const std::vector<float>& WheelSpinWinMinTierValues() const { return _wheelSpinWinMinTierValues; }
    // Factors of the spin rate, by the part of the spin time and of the landing that has passed.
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
    // The angle at which the wheel has to stop, so that this segment is under the pointer.
    float WheelPrizeAngleZ() const { return _wheelPrizeAngleZ; }

private:
    int _wheelPrizeMultiplier = 1;
    float _wheelPrizeAngleZ = 0;
    AUTHORED(FreeSpinsMultiplierWheelPrize, _wheelPrizeMultiplier, _wheelPrizeAngleZ)
};

// A wheel that lands on the multiplier of a free spin. Its animator has the parameters "Tier", "Land" and
// "PaylinesCycling". It may also have "Chosen", which is true from the start of the wheel until the reels
// start again.
class FreeSpinsMultiplierWheel : public Engine::Component {
public:
    void Initialize(std::shared_ptr<FreeSpinsMultiplierWheelConfig> argWheelConfig, SlotGame& argSlotGame);

    void SpinBonusWheel(int argWheelMultiplier, std::function<void()> argWheelSpinFinished);
    int GetMinWinTier(int argWheelMultiplier) const;

    // Called when the reels of a free spin start, and when they stop.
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
