/*
 * Shows the intro with the sounds of the free spins' dialogs, and calls back once it has been
 * closed by its button and is hidden.
 */
#include "game/bonuses/doors/MysteryDoorPickemIntroDialog.h"

#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "game/free_spins/FreeSpinsDialog.h"
#include "game/reels/visuals/UIAudioData.h"
#include "game/slot/SlotGame.h"

namespace Slots {

DESCRIBED(MysteryDoorPickemIntroDialog, BaseDialog);

void MysteryDoorPickemIntroDialog::Initialize(SlotGame* slotGame) {
    BaseDialog::Initialize(slotGame);
    closeButton->OnClick().Add(this, [this] {
        // A second press while the dialog is hiding would play the sound and start the hiding
        // again.
        if (IsHiding()) return;
        FreeSpinsDialog::PlaySound(_buttonUIAudioData, *_slotGame, SlotGameEventType::FreeSpinsOverlayClosed);
        Hide();
    });
}

void MysteryDoorPickemIntroDialog::Show(std::function<void()> onFinished) {
    Show();
    finished = std::move(onFinished);
    FreeSpinsDialog::PlaySound(_onShowUIAudioData, *_slotGame, SlotGameEventType::FreeSpinBeginDialogShow);
}

void MysteryDoorPickemIntroDialog::HidingFinished() {
    BaseDialog::HidingFinished();
    FreeSpinsDialog::PlaySound(_onHideUIAudioData, *_slotGame, SlotGameEventType::FreeSpinOutroHide);
    // Emptied before the call, so that the callback runs once for each `Show` and may itself show
    // the dialog again.
    if (const auto done = std::exchange(finished, nullptr)) done();
}

}  // namespace Slots
