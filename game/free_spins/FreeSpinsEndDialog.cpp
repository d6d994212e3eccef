/*
 * Shows the total of a bonus, with texts that depend on whether it is above 0. Show opens the
 * dialog, stores the callbacks, starts the sounds and lets ShowTexts fill the labels. A press of
 * the button runs onHideStarted, and HidingFinished stops the coin loop before it runs the
 * finished callback.
 */
#include "game/free_spins/FreeSpinsEndDialog.h"

#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/audio/AudioManager.h"
#include "game/core/text/Format.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/reels/visuals/UIAudioData.h"
#include "game/slot/SlotGame.h"
#include "game/ui/widgets/SafeWidgets.h"

namespace Slots {

DESCRIBED(FreeSpinsEndDialog, FreeSpinsDialog);
using TextLabelExtensions::SafeSetText;

static constexpr const char* kCoinLoop = "scatter_pay_coin_event";

void FreeSpinsEndDialog::Initialize(SlotGame* argSlotGame, std::string argOverrideText) {
    // The cast selects the overload that takes a bonus. As that is null, ShowTexts also returns
    // before the line that would replace the given description.
    Initialize(argSlotGame, static_cast<FreeSpinBonus*>(nullptr));
    _descriptionTextOverride = true;
    UpdateDialogDescriptionText(std::move(argOverrideText));
}
void FreeSpinsEndDialog::UpdateDialogDescriptionText(std::string argDescText) {
    SafeSetText(_descriptionText, std::move(argDescText));
}

void FreeSpinsEndDialog::Show(std::uint64_t value, Callback finished, Callback onHideStarted) {
    Show();
    _finished = std::move(finished);
    _onHidePressed = std::move(onHideStarted);
    if (!SkipOnShowAudio()) {
        PlaySound(OnShowUIAudioData(), *_slotGame, SlotGameEventType::FreeSpinOutroShow);
        // The loop accompanies only an authored sound, and it starts even when the value is 0.
        if (OnShowUIAudioData() && _playScatterPayCoinLoopOnAudioOverride)
            AudioManager::Instance()->TriggerLoopedSFX(kCoinLoop);
    }
    ShowTexts(value);
    for (const auto& object : _noWinObjects)
        if (object) object->SetActive(value > 0);
    if (_coinPanel) _coinPanel->SetActive(true);
}

void FreeSpinsEndDialog::ShowTexts(std::uint64_t value) {
    const bool hasWon = value > 0;
    SafeSetText(_valueText, Format("{0:n0}", value));
    SafeSetText(_headerText, hasWon ? "CONGRATULATIONS!" : "Free Spins Complete!");
    SafeSetText(_closeButtonText, hasWon ? "COLLECT" : "OK");
    if (!_descriptionTextOverride)
        UpdateDialogDescriptionText(hasWon ? "Your Free Spin winnings:" : "Better luck next time!");
    // The number of spins needs a win, a label and a free spin bonus. After 8 spins the default
    // text becomes "in 8 Free Spins!", and the description chosen above is replaced to lead into
    // it.
    if (!hasWon || !_countFreeSpinsText || !_freeSpinBonus) return;
    UpdateDialogDescriptionText("You Have Won");
    _countFreeSpinsText->SetText(Format(_countFreeSpinsTextString, _freeSpinBonus->SpinsPlayed()));
}

// Runs only for a press of the button; a direct call of Hide does not reach this callback.
void FreeSpinsEndDialog::ButtonPressed() {
    if (_onHidePressed) _onHidePressed();
}

void FreeSpinsEndDialog::HidingFinished() {
    // Taken before the base method, which would otherwise run it at once. It has to wait until the
    // loop is stopped and the closing sound is triggered.
    const Callback finished = std::exchange(_finished, nullptr);
    FreeSpinsDialog::HidingFinished();
    hiding = false;
    AudioManager::Instance()->StopSound(kCoinLoop);
    PlaySound(_onHideUIAudioData, *_slotGame, SlotGameEventType::FreeSpinOutroHide);
    if (finished) finished();
}

}  // namespace Slots
