#pragma once

#include "engine/scene/Component.h"

namespace Slots {

// A scene between two others, in which the content of the last machine is unloaded. To use it, set
// `LeftForTransition` to the destination and load the scene "MachineTransition".
class MachineTransition : public Engine::Component {
public:
    static bool IsGoingIntoMachine();
    // Loads the sounds that all machines share, and those of the current one.
    static void LoadTransientAudioForMachine();

    void OnStarted() override;
};

}  // namespace Slots
