/*
 * Moves the symbol counter and fills the texts of the dialog that announces added free spins.
 * Initialization comes first, since it records where the symbol starts. Showing then stores the
 * two callbacks, and hiding notifies the bonus before the base class closes the dialog.
 */
#include "game/free_spins/FreeSpinsRetriggerDialog.h"

#include "engine/object/Described.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/core/text/Format.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/free_spins/FreeSpinBonusContainer.h"
#include "game/free_spins/FreeSpinSymbolCounter.h"
#include "game/slot/SlotGame.h"
#include "game/slot/paylines/PaylineManager.h"
#include "game/ui/widgets/SafeWidgets.h"

namespace Slots {

DESCRIBED(FreeSpinsRetriggerDialog, FreeSpinsDialog);

void FreeSpinsRetriggerDialog::Initialize(SlotGame* slotGame, FreeSpinBonus* freeSpinBonus) {
    FreeSpinsDialog::Initialize(slotGame, freeSpinBonus);
    const auto counter = freeSpinBonus ? FreeSpinBonus::FreeSpinSymbolCounter() : nullptr;
    if (counter && freeSpinBonus->FreeSpinBonusContainer())
        counter->Host().SetWorldPosition(freeSpinBonus->FreeSpinBonusContainer()->SymbolEndpoint());
    if (_symbol) StartingPoint = _symbol->Host().WorldPosition();
}

void FreeSpinsRetriggerDialog::Show(std::uint32_t freeSpins, float baseMultiplier, Callback finished,
                                    Callback onShowingFinish) {
    // The callbacks are assigned after this call, so nothing that runs inside it can see the new
    // ones.
    Show();
    _finished = std::move(finished);
    _onShowFinished = std::move(onShowingFinish);
    TextLabelExtensions::SafeSetText(_valueText, ToText(freeSpins), true, this);
    if (_symbol) _symbol->Host().SetActive(true);
    _slotGame->PaylineManager()->StopPaylineCycle();
    DescribeMultiplier(baseMultiplier, "MORE FREE SPINS AT {0}x");
}

void FreeSpinsRetriggerDialog::Hide() {
    // A call while the dialog is already hiding skips the counter. The test stands before the base
    // call, because afterwards this very call could count as hiding.
    if (_freeSpinBonus && !IsHiding()) _freeSpinBonus->AddFreeSpinCounter();
    FreeSpinsDialog::Hide();
}

}  // namespace Slots
