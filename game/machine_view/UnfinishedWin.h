#pragma once

#include <cstdint>

#include "game/core/objects/VexelSingleton.h"

namespace Slots {

// The game may end in the middle of a bonus or a win, however it ends. The backend has booked the coins by
// then, or books them at the next start, and the lobby then tells the player where they come from.
class UnfinishedWin : public VexelSingleton<UnfinishedWin> {
public:
    void TellWhatWasLeft();  // for each start, when the account is known

    void OnFrame() override;

private:
    std::int64_t _openSpin = 0;
};

}  // namespace Slots
