/*
 * Shows the bonus's first and last dialog, each built around one number: the public `Show` turns
 * it into text, and `ShowWith` writes the label, switches the object on and starts the base
 * dialog's `Show`. The close button starts the hiding, and `HidingFinished` switches the object
 * off before `Hidden` tells the listeners.
 */
#include "game/bonuses/multi_machine/ZandrelDialogs.h"

#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/core/text/Format.h"
#include "game/machine_view/BottomBarController.h"

namespace Slots {

DESCRIBED(ZandrelBonusDialog, BaseDialog);
DESCRIBED(ZandrelBonusBeginDialog, ZandrelBonusDialog);
DESCRIBED(ZandrelBonusEndDialog, ZandrelBonusDialog);

void ZandrelBonusDialog::Initialize(SlotGame* slotGame) {
    BaseDialog::Initialize(slotGame);
    _closeButton->OnClick().Add(this, [this] {
        if (!IsHiding()) Hide();
    });
}

void ZandrelBonusDialog::ShowWith(Engine::Label& label, std::string text) {
    label.SetText(std::move(text));
    Host().SetActive(true);
    Show();
}

void ZandrelBonusDialog::HidingFinished() {
    BaseDialog::HidingFinished();
    Host().SetActive(false);
    Hidden();
}

void ZandrelBonusBeginDialog::Show(std::int32_t freeSpinsAwarded) {
    ShowWith(*_freeSpinsAwardedText, std::to_string(freeSpinsAwarded));
}

void ZandrelBonusEndDialog::Show(std::uint64_t totalPayout) {
    ShowWith(*_totalPayout, ToText(totalPayout, "n0"));
    // The button stays off until `HandleZandrelBonusEnded` enables it again.
    BottomBarController::Instance()->SetSpinButtonEnabled(false);
}

}  // namespace Slots
