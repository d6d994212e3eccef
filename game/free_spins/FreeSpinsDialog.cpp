/*
 * Runs the course that the free spin dialogs share, from the press of the close button to the last
 * callback. Initialize stores the machine and connects the button; OnClose then calls
 * ButtonPressed and Hide, and HidingFinished runs _finished. Derived dialogs set the callbacks and
 * texts in their own Show, and use PlaySound for their sounds.
 */
#include "game/free_spins/FreeSpinsDialog.h"

#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/audio/AudioManager.h"
#include "game/core/text/Format.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/free_spins/IFreeSpinsMultiplierFeature.h"
#include "game/reels/visuals/UIAudioData.h"
#include "game/slot/FeatureFactory.h"
#include "game/slot/SlotGame.h"
#include "game/ui/widgets/SafeWidgets.h"

namespace Slots {

DESCRIBED(FreeSpinsDialog, BaseDialog);

void FreeSpinsDialog::Initialize(SlotGame* slotGame, FreeSpinBonus* freeSpinBonus) {
    Initialize(slotGame);
    _freeSpinBonus = freeSpinBonus;
    ButtonExtensions::SafeAddOnClickListener(_closeButton, Tied(this, [this] { OnClose(); }), true, this);
}

// ---- Closing. While the dialog is hiding, further presses are ignored ----

void FreeSpinsDialog::OnClose() {
    if (IsHiding()) return;
    ButtonPressed();
    Hide();
}

void FreeSpinsDialog::ShowingFinished() {
    BaseDialog::ShowingFinished();
    // Unlike _finished, this callback is kept after the call and runs again at the next showing
    // unless it is replaced.
    if (_onShowFinished) _onShowFinished();
}
void FreeSpinsDialog::HidingFinished() {
    BaseDialog::HidingFinished();
    // Emptied before the call, so it runs once, and the callback may show the dialog again with a
    // new one without losing that.
    if (const auto finished = std::exchange(_finished, nullptr)) finished();
}

// ---- Sounds ----

void FreeSpinsDialog::PlaySound(const UIAudioData* sound, SlotGame& slotGame, SlotGameEventType otherwise) {
    if (sound)
        AudioManager::Instance()->Trigger(sound->AudioEvent());
    else
        slotGame.TriggeredEvent(SlotGameEvent(otherwise));
}
void FreeSpinsDialog::PlayAnimationEventAudio(std::shared_ptr<AudioEvent> audioEvent) {
    AudioManager::Instance()->Trigger(audioEvent);
}

// ---- The multiplier ----

void FreeSpinsDialog::DescribeMultiplier(float baseMultiplier, std::string_view text) const {
    const auto* feature = _slotGame->FeatureFactory().GetFeatureAs<IFreeSpinsMultiplierFeature>();
    // An inactive feature, or one with an empty text, falls back to the multiplier. At 2 the given
    // text is used, at 1 the description stays empty.
    std::string description = feature && feature->IsActive() ? feature->DescribeMultiplier() : "";
    if (description.empty() && baseMultiplier > 1) description = Format(text, baseMultiplier);
    TextLabelExtensions::SafeSetText(_freeSpinText, std::move(description), true, this);
}

}  // namespace Slots
