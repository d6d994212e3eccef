/*
 * Maps spin tracks to JSON and finds one by its id with a linear search.
 */
#include "game/backend/SpinTracks.h"

#include <algorithm>

#include "game/core/json/RecordType.h"

namespace Slots {

RECORD(SpinTrackData, (), (SpinTrackId, MathModelId, MachineId, Name, Category));
RECORD(SpinTrackWrapper, (), (SpinTracks, PlayerSpinTrack)).Named("PlayerSpinTrack", "playerSpinTrackInfo");

const SpinTrackData* SpinTrackWrapper::GetSpinTrackById(std::string_view argTrackId) const {
    if (!SpinTracks) return nullptr;
    // With duplicate ids the first one wins. The returned pointer leads into `SpinTracks`, so it
    // is valid only until that vector changes.
    const auto track = std::ranges::find(*SpinTracks, argTrackId, &SpinTrackData::SpinTrackId);
    return track == SpinTracks->end() ? nullptr : &*track;
}

}  // namespace Slots
