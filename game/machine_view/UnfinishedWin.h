#pragma once

#include "game/core/objects/VexelSingleton.h"

namespace Slots {

// The game may end in the middle of a bonus or a big win, however it ends. The backend has booked the win by
// then, or books it at the next start, and the lobby then tells the player where the coins come from.
class UnfinishedWin : public VexelSingleton<UnfinishedWin> {
public:
    void TellWhatWasLeft();  // for each start, when the account is known

    void OnFrame() override;

private:
    bool _isOpen = false;
    float _waited = 0;  // for the backend's answer, in seconds
};

}  // namespace Slots
