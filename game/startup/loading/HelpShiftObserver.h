#pragma once

#include "game/startup/loading/LoadingStep.h"

namespace Slots {

// Makes the support desk ready. It is done at once.
class HelpShiftObserver : public LoadingStep {
public:
    HelpShiftObserver() : LoadingStep({States::HELPSHIFT_STATE, "helpShiftStartupTime"}) {}

private:
    Engine::Routine Work() override;
    static void SetupHelpshift();
};

}  // namespace Slots
