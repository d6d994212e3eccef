/*
 * Shows a still copy of a pick until the close button is pressed, and calls the stored callback
 * when the dialog has hidden.
 */
#include "game/bonuses/pickem/PickemIntroDialog.h"

#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/ui/Button.h"
#include "game/bonuses/pickem/PickemSelection.h"
#include "game/slot/SlotGame.h"

namespace Slots {

DESCRIBED(PickemIntroDialog, BaseDialog);

void PickemIntroDialog::Initialize(SlotGame* slotGame) {
    BaseDialog::Initialize(slotGame);
    const std::string& machine = slotGame->MachineName();
    // A missing pick only leaves the picture out here, while PickemGame::Initialize throws. The
    // copy gets SetStatic and not Initialize, so a press on it reveals nothing.
    if (const auto* pick = slotGame->AssetLoader()->LoadComponent<PickemSelection>(
            machine, machine + "/Pickem/Prefabs/PickemSelection"))
        Engine::Content::Copy(*pick, PickemContainer).SetStatic(PickemSelection::StaticState::Unselected);
    closeButton->OnClick().Add(this, [this] {
        // Without this, another press during the hiding would raise the event again.
        if (hiding) return;
        _slotGame->TriggeredEvent(SlotGameEvent(SlotGameEventType::PickemGameTriggered));
        Hide();
    });
}

void PickemIntroDialog::Show(std::function<void()> _finished) {
    Show();
    finished = std::move(_finished);
}

void PickemIntroDialog::HidingFinished() {
    BaseDialog::HidingFinished();
    if (const auto done = std::exchange(finished, nullptr)) done();
}

}  // namespace Slots
