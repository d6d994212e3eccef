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
    const auto* bonus = dynamic_cast<AdvancingWheelBonus*>(_slotGame->BonusController().ActiveBonus().Get());
    return bonus ? bonus->Config.get() : nullptr;
}

void AdvancingWheelBonusDialogBegin::Show() {
    animator->SetBool(kEntryIdle, false);
    if (const auto* config = GetConfig()) AudioManager::Instance()->Trigger(config->BeginDialogShowAudio);
    BaseDialog::Show();
}

void AdvancingWheelBonusDialogBegin::Close() {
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

    const std::int64_t multiplier = argMutliplierValue.value_or(0);
    const auto counted = [=, this] {
        if (multiplier > 0)
            StartRoutine(WaitForTime([=, this] { ShowMultiplied(argPrizeValue, multiplier); }));
    };
    _countBonusWins->StartAnimatingWithCallback(0, argPrizeValue, kSecondsOfEndCount, Tied(this, counted));
}

Engine::Routine AdvancingWheelBonusEndDialog::WaitForTime(std::function<void()> argCallback) {
    co_await Engine::Seconds(1);
    argCallback();
}

void AdvancingWheelBonusEndDialog::ShowMultiplied(std::int64_t prize, std::int64_t multiplier) {
    _multiplierText->SetText(std::to_string(multiplier) + "X");
    _multiplierText->Host().SetActive(true);
    _countBonusWins->StartAnimatingWithCallback(prize, prize * multiplier, kSecondsOfEndCount, [] {});
}

void AdvancingWheelBonusEndDialog::Hide() {
    if (hiding) return;
    animator->SetBool(kEntryIdle, true);
    AudioManager::Instance()->StopAudioLoops();
    AudioManager::Instance()->Trigger(_onCollectButtonPressedAudioEvent);
    BaseDialog::Hide();
}

}  // namespace Slots
