#include "game/slot/anticipation/AnticipationConfig.h"

#include <numeric>

#include "engine/object/Described.h"

namespace Slots {

using Engine::Asset;
DESCRIBED(AnticipationConfigData, Asset);
DESCRIBED(AnticipationConfig, BaseMachineConfig);

// `_scatterSpinTime` has a time for each anticipating reel, and its last value also counts for all further
// reels. Without it, all reels use `_spinTime`.
float AnticipationConfigData::GetSpinTime(std::uint32_t argCount) const {
    if (_scatterSpinTime && argCount <= _scatterSpinTime->size())
        return std::accumulate(_scatterSpinTime->begin(), _scatterSpinTime->begin() + argCount, 0.f);
    return float(argCount) *
           (_scatterSpinTime && !_scatterSpinTime->empty() ? _scatterSpinTime->back() : _spinTime);
}

}  // namespace Slots
