/*
 * Adds sounds and an optional line with the number of picks to the total dialog, and raises the
 * closing event when the player collects.
 */
#include "game/bonuses/pickem/PickemOutroDialog.h"

#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/audio/AudioManager.h"
#include "game/core/text/Format.h"
#include "game/slot/SlotGame.h"

namespace Slots {

DESCRIBED(PickemOutroDialog, BonusTotalDialog);

void PickemOutroDialog::Show(std::int32_t argPickedCount, std::uint64_t argValue,
                             std::function<void()> _finished) {
    Show(argValue, std::move(_finished));
    if (_onDialogShowAudioEvent) AudioManager::Instance()->Trigger(_onDialogShowAudioEvent);
    // With the default text a count of 3 gives "From 3 Picks". The Show without a count leaves
    // this label as it is.
    if (_descriptionText) _descriptionText->SetText(Format(_defaultDescriptionString, argPickedCount));
}

void PickemOutroDialog::BeginHiding() {
    if (_onPressCloseAudioEvent) AudioManager::Instance()->Trigger(_onPressCloseAudioEvent);
    _slotGame->TriggeredEvent(SlotGameEvent(SlotGameEventType::PickemGameClosed));
    Hide();
}

}  // namespace Slots
