/*
 * Runs the award dialog from opening to callback. Show fills in the figures and keeps the
 * callback; the close button leads to Hide, which also sends the genie away; HidingFinished then
 * stops the coin sounds, switches the object off and calls back. Initialize has to come before
 * Show, because it connects the button.
 */
#include "game/bonuses/genie/GenieAwardDialog.h"

#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/audio/AudioManager.h"
#include "game/bonuses/genie/GenieCharacterFeature.h"
#include "game/core/text/Format.h"
#include "game/free_spins/FreeSpinsDialog.h"
#include "game/reels/visuals/UIAudioData.h"
#include "game/slot/SlotGame.h"

namespace Slots {

DESCRIBED(GenieAwardDialog, BaseDialog);
DESCRIBED(GenieBetMultiplierDialog, GenieAwardDialog);
DESCRIBED(GeniePickemOutroDialog, GenieAwardDialog);

void GenieAwardDialog::Initialize(SlotGame* slotGame) {
    BaseDialog::Initialize(slotGame);
    closeButton->OnClick().Add(this, &GenieAwardDialog::OnCloseButtonPressed);
}

void GenieAwardDialog::Show(std::int64_t bet, std::int64_t multiplier, std::int64_t win,
                            std::function<void()> onFinished) {
    // HidingFinished switches the object off, so it has to be switched on again before the base
    // class shows it.
    Host().SetActive(true);
    Show();
    finished = std::move(onFinished);
    BetText->SetText(ToText(bet, "n0"));
    // A multiplier of 5 reads "5x". The win is displayed as given, not calculated from the bet and
    // the multiplier.
    MultiplierText->SetText(Format("{0}x", multiplier));
    WinText->SetText(ToText(win, "n0"));
    FreeSpinsDialog::PlaySound(_onShowUIAudioData, *_slotGame, SlotGameEventType::FreeSpinOutroShow);
    if (_onShowUIAudioData) AudioManager::Instance()->TriggerLoopedSFX("scatter_pay_coin_event");
}

void GenieAwardDialog::OnCloseButtonPressed() {
    // A second press while the dialog is hiding would repeat the sound and start hiding again.
    if (IsHiding()) return;
    FreeSpinsDialog::PlaySound(_buttonUIAudioData, *_slotGame, SlotGameEventType::FreeSpinsOverlayClosed);
    Hide();
}

void GenieAwardDialog::Hide() {
    BaseDialog::Hide();
    // There may be no genie, in which case only the dialog hides.
    if (const auto genie = GenieCharacterFeature::GenieCharacter()) genie->Hide();
}

void GenieAwardDialog::HidingFinished() {
    BaseDialog::HidingFinished();
    for (const char* coins : {"scatter_pay_coin_loop_event", "scatter_pay_coin_event"})
        AudioManager::Instance()->StopSound(coins);
    FreeSpinsDialog::PlaySound(_onHideUIAudioData, *_slotGame, SlotGameEventType::FreeSpinOutroHide);
    Host().SetActive(false);
    // The callback is taken out before it is called, so it runs once, and it may show this dialog
    // again: the new callback is not overwritten, and the object is already off.
    if (const auto done = std::exchange(finished, nullptr)) done();
}

}  // namespace Slots
