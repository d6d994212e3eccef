/*
 * Holds up the steps after a spin until the machines of a `ZandrelBonus` have shown their lines.
 * It waits for the bonus to enter `RewardPaylines`, starts the lines on each active machine, and
 * finishes when the last of them reports back. Without an active bonus of that type it finishes at
 * once.
 */
#include "game/bonuses/multi_machine/ShowAllPaylinesSpinEvent.h"

#include <boost/describe/enum_to_string.hpp>

#include "engine/object/Log.h"
#include "game/bonuses/multi_machine/ZandrelBonus.h"
#include "game/slot/BonusController.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotsEngine.h"
#include "game/slot/paylines/PaylineManager.h"

namespace Slots {

void ShowAllPaylinesSpinEvent::StartEvent(std::function<void()> finished) {
    PostSpinEvent::StartEvent(std::move(finished));
    const auto slotGame = SlotsEngineGetCurrentGame();
    IBonus* bonus = slotGame ? slotGame->BonusController().ActiveBonus() : nullptr;
    // The exact type is required, so a derived bonus does not count; this also makes the cast
    // below valid.
    if (!bonus || !Engine::IsExactly<ZandrelBonus>(*bonus)) return FinishEvent();

    _countPaylinesFinished = 0;
    _zandrelBonus = static_cast<ZandrelBonus*>(bonus);
    _zandrelBonus->StateChanged.Add(this, [this](ZandrelBonus::FreeSpinStates state) {
        Engine::Log(Engine::LogLevel::Info, "ShowAllPaylinesSpinEvent",
                    std::string("zandrel bonus entered state ") + boost::describe::enum_to_string(state, ""));
        if (state == ZandrelBonus::FreeSpinStates::RewardPaylines) ShowPaylines();
    });
}

void ShowAllPaylinesSpinEvent::ShowPaylines() {
    // One showing is enough, so a later `RewardPaylines` state must not start the lines and the
    // count again.
    _zandrelBonus->StateChanged.RemoveListenersOf(this);
    const auto machines = _zandrelBonus->ActiveSlotGames();
    // With no machines, no callback would arrive to finish the event.
    if (machines.empty()) return FinishEvent();
    for (SlotGame* machine : machines) {
        PaylineManager& paylines = *machine->PaylineManager();
        paylines.PrepareActiveSymbols();
        paylines.PlayAllPaylinesNormal(machine->CurrentSpinResult()->PaylineResults,
                                       Engine::Tied(this, [this] { FinishPaylineCycle(); }));
    }
}

void ShowAllPaylinesSpinEvent::FinishPaylineCycle() {
    // With 3 machines, the third callback finishes the event. The size is read anew each time, so
    // the set of active machines must not change while the lines play.
    if (++_countPaylinesFinished == _zandrelBonus->ActiveSlotGames().size()) FinishEvent();
}

}  // namespace Slots
