/*
 * Opens and closes the row of wheels with two dialogs whose animators share the EntryIdle flag:
 * showing clears it, hiding sets it. The first takes its sounds from the config of the active
 * bonus. The second counts up to the prize, waits a second and counts on to the multiplied total,
 * unless the player collects earlier.
 */
#include "game/bonuses/wheels/advancing/AdvancingWheelBonusDialogs.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/audio/AudioManager.h"
#include "game/bonuses/wheels/advancing/AdvancingWheelBonus.h"
#include "game/slot/BonusController.h"
#include "game/slot/SlotGame.h"
#include "game/ui/widgets/AnimateLabelCounting.h"

namespace Slots {

DESCRIBED(AdvancingWheelBonusDialogBegin, BaseDialog);
DESCRIBED(AdvancingWheelBonusEndDialog, BaseDialog);

constexpr Engine::NameHash kEntryIdle = "EntryIdle";
constexpr float kSecondsOfEndCount = 1.5f;

// ---- The beginning ----

void AdvancingWheelBonusDialogBegin::Initialize(SlotGame* slotGame) {
    BaseDialog::Initialize(slotGame);
    CloseButton->OnClick().Add(this, &AdvancingWheelBonusDialogBegin::Close);
}

const AdvancingWheelBonusConfig* AdvancingWheelBonusDialogBegin::GetConfig() const {
    // The cast gives null while another bonus is active, and the dialog then shows and closes
    // without these sounds.
    const auto* bonus = dynamic_cast<AdvancingWheelBonus*>(_slotGame->BonusController().ActiveBonus().Get());
    return bonus ? bonus->Config.get() : nullptr;
}

void AdvancingWheelBonusDialogBegin::Show() {
    animator->SetBool(kEntryIdle, false);
    if (const auto* config = GetConfig()) AudioManager::Instance()->Trigger(config->BeginDialogShowAudio);
    BaseDialog::Show();
}

void AdvancingWheelBonusDialogBegin::Close() {
    // A second click while the dialog is leaving would play the button's sound again.
    if (hiding) return;
    if (const auto* config = GetConfig()) AudioManager::Instance()->Trigger(config->BeginDialogButtonAudio);
    Hide();
}

void AdvancingWheelBonusDialogBegin::Hide() {
    animator->SetBool(kEntryIdle, true);
    BaseDialog::Hide();
}

// ---- The end ----

void AdvancingWheelBonusEndDialog::Initialize(SlotGame* argSlotGame) {
    BaseDialog::Initialize(argSlotGame);
    _multiplierText->Host().SetActive(false);
    _collectButton->OnClick().Add(this, &AdvancingWheelBonusEndDialog::Hide);
}

void AdvancingWheelBonusEndDialog::Show(std::int64_t argPrizeValue,
                                        std::optional<std::int64_t> argMutliplierValue) {
    Show();
    AudioManager::Instance()->FadeMusicOut();
    _multiplierText->Host().SetActive(false);
    animator->SetBool(kEntryIdle, false);
    for (const auto& sound : _onDialogShowAudioEvent) AudioManager::Instance()->Trigger(sound);

    _prize = argPrizeValue;
    _multiplier = argMutliplierValue.value_or(0);
    // With a prize of 500 and a multiplier of 3, the label runs from 0 to 500 in 1.5 seconds,
    // rests for one, then runs from 500 to 1500 in another 1.5.
    _countBonusWins->StartAnimatingWithCallback(
        0, _prize, kSecondsOfEndCount, Tied(this, [this] { _multiplying = StartRoutine(MultiplySoon()); }));
}

Engine::Routine AdvancingWheelBonusEndDialog::MultiplySoon() {
    co_await Engine::Seconds(1);
    ShowMultiplied();
}

void AdvancingWheelBonusEndDialog::ShowMultiplied() {
    if (_multiplier <= 0) return;
    _multiplierText->SetText(std::to_string(_multiplier) + "X");
    _multiplierText->Host().SetActive(true);
    _countBonusWins->StartAnimatingWithCallback(_prize, _prize * _multiplier, kSecondsOfEndCount, [] {});
}

void AdvancingWheelBonusEndDialog::Hide() {
    if (hiding) return;
    // Has to come before StopAnimating, so that the count being stopped is the one towards the
    // multiplied total.
    ShowMultiplied();
    _countBonusWins->StopAnimating();  // who collects early sees the total, too
    // A wait that is still running would otherwise call ShowMultiplied during the closing and
    // restart the count from the bare prize.
    _multiplying.Stop();
    animator->SetBool(kEntryIdle, true);
    AudioManager::Instance()->StopAudioLoops();
    AudioManager::Instance()->Trigger(_onCollectButtonPressedAudioEvent);
    BaseDialog::Hide();
}

}  // namespace Slots
