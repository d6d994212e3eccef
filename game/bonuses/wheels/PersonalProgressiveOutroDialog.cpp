/*
 * Shows a jackpot that has been won, then reports back and removes itself. A process for jackpots
 * copies the dialog from a template, initializes it and shows it with a callback. The close button
 * starts the hiding, and `HidingFinished` sends the closing events, runs the callback and destroys
 * the host. A dialog therefore serves one win, and nobody may keep a pointer to it beyond the
 * callback.
 */
#include "game/bonuses/wheels/PersonalProgressiveOutroDialog.h"

#include <random>

#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "game/core/numbers/Numbers.h"
#include "game/core/text/Format.h"
#include "game/effects/object_config/GameObjectConfigHandler.h"
#include "game/free_spins/FreeSpinsDialog.h"
#include "game/machine_view/JackpotAward.h"
#include "game/reels/visuals/UIAudioData.h"
#include "game/slot/SlotsEngine.h"
#include "game/state/machines/ProgressiveRecords.h"
#include "game/wins/jackpots/JackpotFanfare.h"

namespace Slots {

using Engine::Component;
DESCRIBED(PersonalProgressiveOutroDialog, BaseDialog);

// The tier is always "Grand", while the winnings can be any 64-bit number, however unlikely as a
// prize.
PersonalProgressiveJackpotMessage PersonalProgressiveJackpotStubUtilities::BuildPersonalProgressiveWin() {
    return {"Grand", std::mt19937_64(std::random_device()())()};
}

void PersonalProgressiveOutroDialog::Initialize(SlotGame* slotGame, Engine::SceneObject* introAnimation) {
    Initialize(slotGame);
    // Each call adds another listener to the button, so a dialog is to be initialized once.
    closeButton->OnClick().Add(this, [this, intro = Engine::Ref(introAnimation)] {
        // A second press while the dialog is hiding would repeat the sound and the call of `Hide`.
        if (IsHiding()) return;
        FreeSpinsDialog::PlaySound(_uiButtonAudioData, *_slotGame, SlotGameEventType::FreeSpinsOverlayClosed);
        Hide();
        // The intro goes as soon as hiding begins, not when it ends. The reference is tested
        // because the intro may be null.
        if (intro) Engine::Destroy(intro);
    });
}

void PersonalProgressiveOutroDialog::Show(const std::string& tierName, std::int64_t value,
                                          std::function<void()> onFinished) {
    Show();
    finished = std::move(onFinished);
    ValueText->SetText(ToText(value, "n0"));
    // Data and handler are both optional parts of the host. Only the first string and the first
    // number are filled, before the handler fires the event named after the tier.
    if (auto* data = Get<GameObjectDataConfig>()) {
        if (!data->DataStrings.empty()) data->DataStrings[0].value = tierName;
        if (!data->DataLongs.empty()) data->DataLongs[0].value = value;
    }
    if (auto* handler = Get<GameObjectConfigHandler>()) handler->FireAnimationEvent(tierName);
    PlayJackpotFanfare(tierName);
}

void PersonalProgressiveOutroDialog::ShowingFinished() {
    BaseDialog::ShowingFinished();
    _slotGame->TriggeredEvent(SlotGameEvent(SlotGameEventType::ProgressiveJackpotOutroOverlayShow));
}

void PersonalProgressiveOutroDialog::HidingFinished() {
    BaseDialog::HidingFinished();
    hiding = false;
    _slotGame->TriggeredEvent(SlotGameEvent(SlotGameEventType::FreeSpinOutroHide));
    _slotGame->TriggeredEvent(SlotGameEvent(SlotGameEventType::ProgressiveJackpotOutroOverlayHide));
    // The callback runs after both closing events and before the host is destroyed, so the dialog
    // still exists while it runs. It may be empty.
    if (finished) finished();
    Engine::Destroy(&Host());
}

// Celebrates the jackpots of a machine with this dialog.
class PersonalProgressiveOutroProcess : public JackpotSpinProcess {
protected:
    // Every jackpot gets a fresh copy under the dialog canvas of the current machine, because the
    // copy destroys itself. There is no intro to remove, hence the null.
    void Celebrate(const SpinResultProgressiveJackpot& jackpot, std::function<void()> collected) override {
        SlotGame& machine = *SlotsEngineGetCurrentGame();
        auto& dialog = Engine::Content::Copy(*_dialog, &machine.DialogCanvas()->Host());
        dialog.Initialize(&machine, nullptr);
        dialog.Show(jackpot.TierName, GameUtils::Convert(jackpot.Reward), std::move(collected));
    }

private:
    Engine::Ref<PersonalProgressiveOutroDialog> _dialog;  // a template
    AUTHORED(PersonalProgressiveOutroProcess, _dialog)
};
DESCRIBED(PersonalProgressiveOutroProcess, JackpotSpinProcess);

}  // namespace Slots
