#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/LastWinController.h"
#include "game/slot/post_spin/IPostSpinProcess.h"
#include "game/state/GameState.h"

namespace Slots {

// Lets auto-spin wait until the win has been counted and was visible for a moment.
class WinCountedProcess : public Engine::Component, public IPostSpinProcess {
public:
    bool ShouldExecute() const override { return TheGameState().IsAutoSpinMode; }
    void Execute() override { StartRoutine(Wait()); }

private:
    static bool IsCounting() {
        const auto bar = BottomBarController::Instance();
        return bar && bar->LastWinController->IsCounting();
    }

    Engine::Routine Wait() {
        co_await Engine::NextFrame();  // a celebration only starts the count when it ends
        double end = 0;
        while (ShouldExecute() && (IsCounting() || Engine::Time().game < end)) {
            if (IsCounting()) end = Engine::Time().game + _secondsToStand;
            co_await Engine::NextFrame();
        }
        ExecutionCompleted(this);
    }

    float _secondsToStand = 0.3f;
    AUTHORED(WinCountedProcess, _secondsToStand)
};
DESCRIBED(WinCountedProcess, Engine::Component);

}  // namespace Slots
