#pragma once

// A bonus may pay a fortune, and the player may close the game in the middle of it. The backend has booked
// the win by then, or books it at the next start, and the lobby then tells the player where the coins come
// from.
namespace Slots::UnfinishedBonus {

void Remember();   // when the player turns away; does nothing if no bonus is open
void Resume();     // when the player returns and the bonus goes on
void TellOfWin();  // at a start, when the account is known

}  // namespace Slots::UnfinishedBonus
