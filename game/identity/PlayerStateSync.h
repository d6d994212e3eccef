#pragma once

namespace Services {
class GSData;
}

namespace Slots {

// Takes over what the backend knows of the player: balances, level and the server's clock. False, and they
// stay as they were, if it is none or makes no sense.
bool TakeOverPlayerState(const Services::GSData& playerData);

}  // namespace Slots
