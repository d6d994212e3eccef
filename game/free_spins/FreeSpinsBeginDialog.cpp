/*
 * Fills and opens the dialog that precedes free spins, and reports its course through three
 * callbacks. The base class runs onShowFinished when showing is over and finished when hiding is
 * over, while Hide here runs onHideStarted before the base begins to hide.
 */
#include "game/free_spins/FreeSpinsBeginDialog.h"

#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/audio/AudioManager.h"
#include "game/core/text/Format.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/reels/visuals/UIAudioData.h"
#include "game/slot/SlotGame.h"
#include "game/ui/widgets/SafeWidgets.h"

namespace Slots {

DESCRIBED(FreeSpinsBeginDialog, FreeSpinsDialog);

void FreeSpinsBeginDialog::Show(std::optional<std::int32_t> freeSpins, float baseMultiplier,
                                Callback finished, Callback onShowFinished, Callback onHideStarted) {
    Show();
    _finished = std::move(finished);
    _onShowFinished = std::move(onShowFinished);
    _onDialogClosingStarted = std::move(onHideStarted);
    // A missing number empties the text, so the count of an earlier showing does not remain.
    TextLabelExtensions::SafeSetText(_valueText, freeSpins ? ToText(*freeSpins) : "", true, this);
    // At a multiplier of 1 or less, and without a text from an active feature, the description
    // becomes empty.
    DescribeMultiplier(baseMultiplier, "FREE SPINS AT {0}x");
    if (_freeSpinBonus) _freeSpinBonus->RemoveFreeSpinCounter();
    if (!SkipOnShowAudio())
        PlaySound(OnShowUIAudioData(), *_slotGame, SlotGameEventType::FreeSpinBeginDialogShow);
}

void FreeSpinsBeginDialog::Hide() {
    // Emptied before the call, so a repeated Hide does not report the closing twice.
    if (const auto started = std::exchange(_onDialogClosingStarted, nullptr)) started();
    FreeSpinsDialog::Hide();
    if (_onHideUIAudioData) AudioManager::Instance()->Trigger(_onHideUIAudioData->AudioEvent());
}

Engine::Ref<UIAudioData> FreeSpinsBeginDialog::OnResultWindowDisplayAudioData() const {
    return _onResultWindowDisplayAudioData;
}

void FreeSpinsBeginDialog::TriggerWindowShowAudio() {
    if (_onResultWindowDisplayAudioData)
        AudioManager::Instance()->Trigger(_onResultWindowDisplayAudioData->AudioEvent());
}

}  // namespace Slots
