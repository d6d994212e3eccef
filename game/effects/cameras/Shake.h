#pragma once

#include <memory>

#include "engine/scene/Component.h"

namespace Slots {

// The maximum strength of a shake, and how fast it fades.
class ShakeConfig : public Engine::Asset {
public:
    float MaxYaw() const { return _maxYaw; }  // yaw, pitch and roll in degrees, about the axes y, x and z
    float MaxPitch() const { return _maxPitch; }
    float MaxRoll() const { return _maxRoll; }
    float MaxOffset() const { return _maxOffset; }
    // The strength of the shake is the trauma raised to this power.
    float ShakePower() const { return _shakePower; }
    float Decay() const { return _decay; }  // subtracted from the trauma in each frame
    bool ShakeRotation() const { return _shakeRotation; }
    bool ShakePosition() const { return _shakePosition; }

    void Check() const;  // throws if a shake would never end

private:
    float _maxYaw = 0, _maxPitch = 0, _maxRoll = 0, _maxOffset = 0, _shakePower = 0, _decay = 0;
    bool _shakeRotation = false, _shakePosition = false;

    AUTHORED(ShakeConfig, _maxYaw, _maxPitch, _maxRoll, _maxOffset, _shakePower, _decay, _shakeRotation,
             _shakePosition)
};

// Shakes its object, usually a camera, as long as its "trauma" is above 0, and then returns it to its
// starting position.
class Shake : public Engine::Component {
public:
    void ApplyTrauma(float traumaValue);  // adds to the trauma, which stays between 0 and 1
    void SetShakeConfig(std::shared_ptr<ShakeConfig> config);  // null keeps the current configuration
    float Trauma() const { return _trauma; }

    void OnStarted() override;
    void OnFrame() override;
    void CheckContent() override;

private:
    static float PerlinRandom();

    std::shared_ptr<ShakeConfig> _config;
    Engine::Vector _startingPosition;
    Engine::Vector3 _startingRotation;
    float _trauma = 0;

    AUTHORED(Shake, _config, ApplyTrauma, SetShakeConfig)
};

}  // namespace Slots
