#pragma once

#include <memory>

#include "engine/scene/Component.h"

namespace Slots {

// How hard something shakes at most, and how soon it is over.
class ShakeConfig : public Engine::Asset {
public:
    float MaxYaw() const { return _maxYaw; }  // degrees about y, x and z
    float MaxPitch() const { return _maxPitch; }
    float MaxRoll() const { return _maxRoll; }
    float MaxOffset() const { return _maxOffset; }
    float ShakePower() const { return _shakePower; }  // the strength is the trauma to this power
    float Decay() const { return _decay; }            // the trauma lost in each frame
    bool ShakeRotation() const { return _shakeRotation; }
    bool ShakePosition() const { return _shakePosition; }

    void Check() const;  // throws if a shake would never end

private:
    float _maxYaw = 0, _maxPitch = 0, _maxRoll = 0, _maxOffset = 0, _shakePower = 0, _decay = 0;
    bool _shakeRotation = false, _shakePosition = false;

    AUTHORED(ShakeConfig, _maxYaw, _maxPitch, _maxRoll, _maxOffset, _shakePower, _decay, _shakeRotation,
             _shakePosition)
};

// Shakes its object, most often a camera, while it has trauma, and then puts it back where it has started.
class Shake : public Engine::Component {
public:
    void ApplyTrauma(float traumaValue);                       // it stays between 0 and 1
    void SetShakeConfig(std::shared_ptr<ShakeConfig> config);  // none: it keeps the one that it has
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
