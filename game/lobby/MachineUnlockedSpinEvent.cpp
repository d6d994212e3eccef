#include "game/lobby/MachineUnlockedSpinEvent.h"

#include "engine/object/Described.h"
#include "game/machine_view/GameViewProgress.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/slot/post_spin/IPostSpinProcess.h"
#include "game/state/BasicGameInfo.h"
#include "game/state/player/FTUEManager.h"

namespace Slots {

using Engine::Component;

// If all machines are open anyway, the next step of the tutorial follows at once.
void MachineUnlockedSpinEvent::StartEvent(std::function<void()> finished) {
    PostSpinEvent::StartEvent(std::move(finished));
    if (FTUEManager::Instance().ShowFirstLevelUp()) {
        FTUEManager::Instance().NextFTUEPayload();
        if (TheGameInfo().showAllMachinesUnlocked) return;
    }
    FinishEvent();
}

// Does the same in machines where content defines the order of the steps after a spin.
class MachineUnlockedSpinProcess : public Component, public IPostSpinProcess {
public:
    bool ShouldExecute() const override {
        const auto view = GameViewUIController::Instance();
        return view && view->Progress()->LevelingUp();
    }
    void Execute() override {}
    bool ReportsCompletion() const override { return false; }
};
DESCRIBED(MachineUnlockedSpinProcess, Component);

}  // namespace Slots
