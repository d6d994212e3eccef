/*
 * Adds the free spins' outro sounds to the dialog that shows the bonus total.
 */
#include "game/bonuses/doors/MysteryDoorPickemOutroDialog.h"

#include "engine/object/Described.h"
#include "game/free_spins/FreeSpinsDialog.h"
#include "game/reels/visuals/UIAudioData.h"
#include "game/slot/SlotGame.h"

namespace Slots {

DESCRIBED(MysteryDoorPickemOutroDialog, BonusTotalDialog);

void MysteryDoorPickemOutroDialog::Show() {
    BonusTotalDialog::Show();
    FreeSpinsDialog::PlaySound(_onShowUIAudioData, *_slotGame, SlotGameEventType::FreeSpinOutroShow);
}

// The sound is triggered before the base class finishes the hiding; the intro dialog does these
// two steps the other way round.
void MysteryDoorPickemOutroDialog::HidingFinished() {
    FreeSpinsDialog::PlaySound(_onHideUIAudioData, *_slotGame, SlotGameEventType::FreeSpinOutroHide);
    BonusTotalDialog::HidingFinished();
}

}  // namespace Slots
