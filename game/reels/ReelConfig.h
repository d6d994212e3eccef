#pragma once

#include "game/reels/BaseMachineConfig.h"

namespace Slots {

// How the reels of a machine move, in seconds and units.
class ReelConfig : public BaseMachineConfig {
public:
    float SpinSpeed() const { return _spinSpeed; }       // units a second
    float SpinTime() const { return _spinTime; }         // that a reel scrolls at least
    float StartDelay() const { return _startDelay; }     // between the starts of two reels
    float StaggerDelay() const { return _staggerTime; }  // between their landings
    float MinimumStopTime() const { return _minimumStopTime; }
    float AutoSpinSpinTime() const {
        return _autoSpinStopTiming;
    }  // from the result to the stop, in auto-spin

    void SetReelConfigData(float argSpinSpeed, float argSpinTime, float argStartDelay, float argStaggerDelay,
                           float argMinStopTime, float argAutoSpinTime);

private:
    float _spinSpeed = 0;
    float _spinTime = 0;
    float _startDelay = 0;
    float _staggerTime = 0;
    float _minimumStopTime = 0;
    float _autoSpinStopTiming = 0.25f;

    AUTHORED(ReelConfig, _spinSpeed, _spinTime, _startDelay, _staggerTime, _minimumStopTime,
             _autoSpinStopTiming)
};

}  // namespace Slots
