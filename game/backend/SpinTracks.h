#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/state/GameConfigs.h"

namespace Slots {

// Outcomes that were laid out in advance for players, one after the other.
struct SpinTrackData {
    std::string SpinTrackId, MathModelId, MachineId, Name, Category;
};

struct SpinTrackWrapper {
    const SpinTrackData* GetSpinTrackById(std::string_view argTrackId) const;  // none: nullptr

    std::optional<std::vector<SpinTrackData>> SpinTracks;
    std::optional<std::vector<PlayerSpinTrackData>> PlayerSpinTrack;
};

}  // namespace Slots
