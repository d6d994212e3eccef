/*
 * Puts the wheel's winnings on screen and passes the player's click on the collect button to its
 * listeners, which hear of it while the dialog is still hiding.
 */
#include "game/bonuses/wheels/VedozOvAzazovBonusDialogEnd.h"

#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/core/text/Format.h"

namespace Slots {

DESCRIBED(VedozOvAzazovBonusDialogEnd, BaseDialog);

void VedozOvAzazovBonusDialogEnd::Initialize(SlotGame* slotGame) {
    BaseDialog::Initialize(slotGame);
    _collectButton->OnClick().Add(this, [this] {
        // Drops further clicks while the dialog hides, so the same win isn't collected twice.
        if (IsHiding()) return;
        Hide();
        CollectButtonClicked();
    });
    OnHidingFinished.Add(this, [this] { Host().SetActive(false); });
}

void VedozOvAzazovBonusDialogEnd::SetRewardValue(std::uint64_t rewardValue) {
    _text->SetText(ToText(rewardValue, "n0"));
}

void VedozOvAzazovBonusDialogEnd::Show() {
    Host().SetActive(true);
    BaseDialog::Show();
    StartingToShow();
}

}  // namespace Slots
