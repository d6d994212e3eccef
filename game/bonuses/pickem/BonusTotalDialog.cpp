/*
 * Shows a total and waits for the close button. A derived class then begins the hiding, and the
 * stored callback can run when the dialog has hidden.
 */
#include "game/bonuses/pickem/BonusTotalDialog.h"

#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/core/text/Format.h"

namespace Slots {

DESCRIBED(BonusTotalDialog, BaseDialog);

void BonusTotalDialog::Initialize(SlotGame* slotGame) {
    BaseDialog::Initialize(slotGame);
    CloseButton->OnClick().Add(this, [this] {
        if (!hiding) BeginHiding();
    });
}

void BonusTotalDialog::Show(std::uint64_t value, std::function<void()> _finished) {
    Show();
    finished = std::move(_finished);
    ValueText->SetText(ToText(value, "n0"));
}

void BonusTotalDialog::HidingFinished() {
    BaseDialog::HidingFinished();
    ReportFinished();
}

void BonusTotalDialog::ReportFinished() {
    // Emptied before the call, so a second report does nothing, and the callback itself may store
    // a new one through Show.
    if (const auto done = std::exchange(finished, nullptr)) done();
}

}  // namespace Slots
