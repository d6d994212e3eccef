#pragma once

// The player may close the game in the middle of a bonus or a big win. The backend has booked the win by
// then, or books it at the next start, and the lobby then tells the player where the coins come from.
namespace Slots::UnfinishedWin {

void Remember();   // when the player turns away; does nothing if no such win is open
void Resume();     // when the player returns and the spin goes on
void TellOfWin();  // at a start, when the account is known

}  // namespace Slots::UnfinishedWin
