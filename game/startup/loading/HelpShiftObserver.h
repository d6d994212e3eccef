#pragma once

#include "game/startup/loading/LoadingStep.h"

namespace Slots {

// Sets the support desk up. This step ends immediately.
class HelpShiftObserver : public LoadingStep {
public:
    HelpShiftObserver() : LoadingStep({States::HELPSHIFT_STATE, "helpShiftStartupTime"}) {}

private:
    Engine::Routine Work() override;
    static void SetupHelpshift();
};

}  // namespace Slots
