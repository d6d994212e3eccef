#pragma once

#include "engine/scene/Component.h"

namespace Slots {

// A window that announces a machine which is not open yet.
class MachineComingSoonController : public Engine::Component {
public:
    void CloseWindow();

    void OnStarted() override;
    void OnFrame() override;

private:
    AUTHORED(MachineComingSoonController, CloseWindow)
};

}  // namespace Slots
