#pragma once

namespace Slots {

// The backend's rules for auto-spin.
struct GSAutoSpinConfig {
    bool enableAutoSpinStops = false;  // the reels are stopped early, as a player's second press does
};

}  // namespace Slots
