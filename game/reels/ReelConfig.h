#pragma once

#include "game/reels/BaseMachineConfig.h"

namespace Slots {

// The timing of a machine's reels, in seconds and units.
class ReelConfig : public BaseMachineConfig {
public:
    float SpinSpeed() const { return _spinSpeed; }       // units per second
    float SpinTime() const { return _spinTime; }         // for which a reel scrolls at least
    float StartDelay() const { return _startDelay; }     // between the starts of two neighbouring reels
    float StaggerDelay() const { return _staggerTime; }  // between the landings of two neighbouring reels
    float MinimumStopTime() const { return _minimumStopTime; }
    float AutoSpinSpinTime() const { return _autoSpinStopTiming; }  // from the result to the stop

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
