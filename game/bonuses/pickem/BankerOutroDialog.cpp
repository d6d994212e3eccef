/*
 * Tells the machine that the free spins overlay has closed, and only then starts to hide.
 */
#include "game/bonuses/pickem/BankerOutroDialog.h"

#include "engine/object/Described.h"
#include "game/slot/SlotGame.h"

namespace Slots {

DESCRIBED(BankerOutroDialog, BonusTotalDialog);

void BankerOutroDialog::BeginHiding() {
    _slotGame->TriggeredEvent(SlotGameEvent(SlotGameEventType::FreeSpinsOverlayClosed));
    Hide();
}

}  // namespace Slots
