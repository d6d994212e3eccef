#pragma once

namespace Services {
class GSData;
}

namespace Slots {

// Updates the game state from any reply to entering the lobby: the week of wins, and the jackpot display of
// the current machine. Unreadable parts change nothing.
void TakeOverLobbyReply(const Services::GSData& scriptData);

}  // namespace Slots
