/*
 * Two events for the queue after a spin. The first starts the reset of the win panel and finishes
 * at once. The second listens to the active bonus, plays the winning lines of all its machines
 * when the bonus enters `RewardPaylines`, and finishes when the last machine has reported.
 */
#include "game/slot/post_spin/PostSpinEvents.h"

#include "game/bonuses/themed/ZandrelBonus.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/SlotsEngine.h"
#include "game/slot/BonusController.h"
#include "game/slot/SlotGame.h"
#include "game/wins/PaylineManager.h"

namespace Slots {

void ResetWinPanelSpinEvent::StartEvent(std::function<void()> finished) {
    PostSpinEvent::StartEvent(std::move(finished));
    if (const auto view = GameViewUIController::Instance()) view->StartResetWinPanel();
    FinishEvent();
}

void ShowAllPaylinesSpinEvent::StartEvent(std::function<void()> finished) {
    PostSpinEvent::StartEvent(std::move(finished));
    const auto slotGame = SlotsEngineGetCurrentGame();
    IBonus* bonus = slotGame ? slotGame->BonusController().ActiveBonus() : nullptr;
    // The exact type is required: without a bonus, or with one of another class, the event ends
    // here and the queue goes on.
    if (!bonus || !Engine::IsExactly<ZandrelBonus>(*bonus)) return FinishEvent();

    _countPaylinesFinished = 0;
    _zandrelBonus = static_cast<ZandrelBonus*>(bonus);
    _zandrelBonus->StateChanged.Add(this, [this](ZandrelBonus::FreeSpinStates state) {
        if (state == ZandrelBonus::FreeSpinStates::RewardPaylines) ShowPaylines();
    });
}

void ShowAllPaylinesSpinEvent::ShowPaylines() {
    // Unsubscribed first, so that a second `RewardPaylines` cannot play the lines again and
    // disturb the count.
    _zandrelBonus->StateChanged.RemoveListenersOf(this);
    const auto machines = _zandrelBonus->ActiveSlotGames();
    if (machines.empty()) return FinishEvent();
    for (SlotGame* machine : machines) {
        PaylineManager& paylines = *machine->PaylineManager();
        paylines.PrepareActiveSymbols();
        paylines.PlayAllPaylinesNormal(machine->CurrentSpinResult()->PaylineResults,
                                       Engine::Tied(this, [this] { FinishPaylineCycle(); }));
    }
}

void ShowAllPaylinesSpinEvent::FinishPaylineCycle() {
    // With three machines, the first two reports only count and the third finishes the event.
    if (++_countPaylinesFinished == _zandrelBonus->ActiveSlotGames().size()) FinishEvent();
}

}  // namespace Slots
