/*
 * Overwrites all six timing values of a reel configuration at once.
 */
#include "game/reels/ReelConfig.h"

#include "engine/object/Described.h"

namespace Slots {

DESCRIBED(ReelConfig, BaseMachineConfig);

// All parameters are floats, so the compiler won't notice two swapped arguments. The values are
// stored without a range check.
void ReelConfig::SetReelConfigData(float argSpinSpeed, float argSpinTime, float argStartDelay,
                                   float argStaggerDelay, float argMinStopTime, float argAutoSpinTime) {
    _spinSpeed = argSpinSpeed;
    _spinTime = argSpinTime;
    _startDelay = argStartDelay;
    _staggerTime = argStaggerDelay;
    _minimumStopTime = argMinStopTime;
    _autoSpinStopTiming = argAutoSpinTime;
}

}  // namespace Slots
