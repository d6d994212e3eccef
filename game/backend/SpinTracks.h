#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/state/GameConfigs.h"

namespace Slots {

// Spin tracks are sequences of outcomes that the backend has prepared for players.
struct SpinTrackData {
    std::string SpinTrackId, MathModelId, MachineId, Name, Category;
};

struct SpinTrackWrapper {
    const SpinTrackData* GetSpinTrackById(std::string_view argTrackId) const;  // null if there is none

    std::optional<std::vector<SpinTrackData>> SpinTracks;
    std::optional<std::vector<PlayerSpinTrackData>> PlayerSpinTrack;
};

}  // namespace Slots
