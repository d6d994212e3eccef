#pragma once

namespace Services {
class GSData;
}

namespace Slots {

// Updates the game with the backend's data of the player: balances, level and the server's clock. Returns
// false and changes nothing if the data is missing or invalid.
bool TakeOverPlayerState(const Services::GSData& playerData);

}  // namespace Slots
