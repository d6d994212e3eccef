/*
 * Keeps the dialogs of a simple bonus until the machine is left, and closes the bonus when it has
 * been played. Parts are remembered as they are made and destroyed together on the exit callback.
 * Finish clears the pause, restores the spin button if no bonus is waiting, and raises Ended last.
 */
#include "game/bonuses/SimpleBonus.h"

#include "engine/object/Described.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/GameViewWins.h"
#include "game/slot/BonusController.h"
#include "game/slot/SlotGod.h"
#include "game/state/GameState.h"

namespace Slots {

using Engine::Component;
DESCRIBED(SimpleBonus, Component);

Engine::SceneObject& SimpleBonus::DialogCanvas() const { return _slotGame->DialogCanvas()->Host(); }

void SimpleBonus::KeepPart(Engine::SceneObject& part) {
    // Only the first part subscribes, as one call destroys the whole list. The exit empties the
    // list, so a part made later subscribes anew.
    if (_parts.empty()) SlotGod::SlotMachineExitedCallback.Add(this, &SimpleBonus::SlotMachineExitedCallback);
    _parts.emplace_back(&part);
    part.SetActive(false);
}

void SimpleBonus::SlotMachineExitedCallback() {
    SlotGod::SlotMachineExitedCallback.RemoveListenersOf(this);
    for (const auto& part : std::exchange(_parts, {}))
        if (part) Engine::Destroy(part);
}

void SimpleBonus::Finish(std::int64_t payout) {
    _pause = false;
    const auto view = GameViewUIController::Instance();
    if (!view) return;  // the player is leaving the machine; the account has the win already
    if (_slotGame->BonusController().TriggeredBonuses().empty()) {
        view->BottomBarController()->SetSpinButtonState(
            TheGameState().IsAutoSpinMode ? SpinButtonState::AutoSpin : SpinButtonState::Normal);
    }
    // A negative payout is raised to 0 first: -5 cast straight to the unsigned type would become
    // an enormous win.
    Ended(std::uint64_t(std::max<std::int64_t>(payout, 0)));
}

}  // namespace Slots
