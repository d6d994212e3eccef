#pragma once

namespace Services {
class GSData;
}

namespace Slots {

// What entering the lobby tells the game state, whoever has asked: the week of wins, and the ticker of the
// machine that the player is in. What cannot be read stays as it was.
void TakeOverLobbyReply(const Services::GSData& scriptData);

}  // namespace Slots
