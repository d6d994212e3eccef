#pragma once

#include "engine/scene/Component.h"

namespace Slots {

// A machine that is open for the weekend only closes between two spins: what has begun is played to its end.
// Then the player is told, and led back to the lobby.
class ClosingTime : public Engine::Component {
public:
    // No further spin may begin. False if the machine has opened for good in the meantime.
    static bool HasCome();

    void OnFrame() override;
};

}  // namespace Slots
