#pragma once

#include <deque>
#include <functional>

#include "game/core/objects/VexelSingleton.h"

namespace Slots {

// Tells the player in the lobby of what came when nothing waited for it any more, one dialog after the other:
//
//     LobbyNews::Instance()->Tell([coins] { ShowWhatWasWon(coins); });
class LobbyNews : public VexelSingleton<LobbyNews> {
public:
    void Tell(std::function<void()> showDialog);
    bool IsTelling() const { return _telling.IsRunning(); }

private:
    Engine::Routine TellAll();

    std::deque<std::function<void()>> _untold;
    Engine::RoutineHandle _telling;
};

}  // namespace Slots
