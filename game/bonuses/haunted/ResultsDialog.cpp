/*
 * Fills in the number of spins and the symbol pictures, and closes on a click or after a delay.
 * `SetRewardData` needs the slot game from `Initialize` and belongs before `Show`, because hiding
 * wipes the contents again.
 */
#include "game/bonuses/haunted/ResultsDialog.h"

#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/slot/SlotGame.h"

namespace Slots {

DESCRIBED(ResultsDialog, HauntedDialog);

void ResultsDialog::Initialize(SlotGame* slotGame) {
    _slotGame = slotGame;
    _continueButton->OnClick().Add(this, [this] { Hide(); });
    CleanUp();
}

void ResultsDialog::SetRewardData(const RewardData& rewardData) {
    _freeSpinsAwardedText->SetText(std::to_string(rewardData.FreeSpinsCount));
    const std::size_t shown = rewardData.ShowSymbols(*_slotGame, _wildSymbols);
    // The other images stay inactive, as `CleanUp` left them: 2 symbols and 4 images activate only
    // the first two.
    for (std::size_t i = 0; i < shown; ++i) _wildSymbols[i]->Host().SetActive(true);
}

void ResultsDialog::Show() {
    HauntedDialog::Show();
    _closingCoroutine = StartRoutine(CloseLater());
}

Engine::Routine ResultsDialog::CloseLater() {
    co_await Engine::Seconds(_autoCloseTime);
    // `Hide` stops the routine in this handle, which is the one running here, so the handle is
    // emptied first.
    _closingCoroutine = {};
    Hide();
}

void ResultsDialog::Hide() {
    _closingCoroutine.Stop();
    HauntedDialog::Hide();
}

void ResultsDialog::CleanUp() {
    for (const auto& image : _wildSymbols) {
        image->SetPicture(nullptr);
        image->Host().SetActive(false);
    }
    _freeSpinsAwardedText->SetText("-1");
    Host().SetActive(false);
}

}  // namespace Slots
