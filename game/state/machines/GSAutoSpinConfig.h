#pragma once

namespace Slots {

// The backend's rules for auto-spin.
struct GSAutoSpinConfig {
    bool enableAutoSpinStops = false;  // stops the reels early, like a player's second press
};

}  // namespace Slots
