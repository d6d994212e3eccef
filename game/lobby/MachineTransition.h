#pragma once

#include "engine/scene/Component.h"

namespace Slots {

// Stands between two scenes, and clears away the machine that the player has left. Whoever wants to go
// somewhere says where (`LeftForTransition`), and loads the scene "MachineTransition".
class MachineTransition : public Engine::Component {
public:
    static bool IsGoingIntoMachine();
    static void LoadTransientAudioForMachine();  // the sounds of all machines, and of the current one

    void OnStarted() override;
};

}  // namespace Slots
