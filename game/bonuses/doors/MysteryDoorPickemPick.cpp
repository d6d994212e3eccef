/*
 * Shows one door of the board and decides when it can be pressed. The state set through `Enter`
 * and the permission given through `EnableInput` must both allow a press. `Select` opens the door
 * that the player chose and `Reveal` one that was left closed, and both write the prize into the
 * icons and the label first.
 */
#include "game/bonuses/doors/MysteryDoorPickemPick.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/bonuses/doors/MysteryDoorPickemBonus.h"
#include "game/core/text/ShortTexts.h"

namespace Slots {

DESCRIBED(MysteryDoorPickemPick, LevelPick);

// A WIN looks and sounds like an ordinary PRIZE; the difference lies in what the board does next.
static bool IsPlainDoorPrize(const MysteryDoorPickemPick::Prize& prize) {
    return prize.PrizeType == MysteryDoorPickemBonus::PickType_Prize ||
           prize.PrizeType == MysteryDoorPickemBonus::PickType_Win;
}

void MysteryDoorPickemPick::Enter(State state) {
    LevelPick::Enter(state);
    if (state == State::Enabled || state == State::Disabled)
        Animator->SetBool("bool_Enabled", state == State::Enabled);
    // Leaving the enabled state also clears the permission, so a pick that is enabled again takes
    // no press until the board calls `EnableInput(true)`.
    EnableInput(inputEnabled && state == State::Enabled);
}

void MysteryDoorPickemPick::EnableInput(bool isEnable) {
    inputEnabled = isEnable;
    Button->SetInteractable(isEnable && CurrentState() == State::Enabled);
}

void MysteryDoorPickemPick::SetValue(const Prize& prize) {
    constexpr std::uint64_t kAbbreviatedFrom = 10'000;
    IconRootPrize->SetActive(IsPlainDoorPrize(prize));
    IconRootCollect->SetActive(prize.PrizeType == MysteryDoorPickemBonus::PickType_Collect);
    IconRootStop->SetActive(prize.PrizeType == MysteryDoorPickemBonus::PickType_Stop);
    // A place without a prize matches none of the types, so it shows neither icon nor value.
    LabelRootValue->SetActive(IconRootPrize->IsActive() || IconRootCollect->IsActive() ||
                              IconRootStop->IsActive());
    TextValue->SetText(GameUtils::AbbreviateValue(std::uint64_t(prize.Payout.value_or(0)), kAbbreviatedFrom));
}

void MysteryDoorPickemPick::Select(const Prize& prize) {
    SetValue(prize);
    if (CurrentState() != State::Enabled) return;
    Enter(State::Selected);
    Animator->SetTrigger("trg_Select");
    PlaySound("select");
}

void MysteryDoorPickemPick::PlaySelectSound(const Prize& prize) const {
    if (IsPlainDoorPrize(prize)) PlaySound("prize");
    if (prize.PrizeType == MysteryDoorPickemBonus::PickType_Collect) PlaySound("collect");
    if (prize.PrizeType == MysteryDoorPickemBonus::PickType_Stop) PlaySound("stop");
}

void MysteryDoorPickemPick::Reveal(const Prize& prize) {
    // The value is written even if the pick is already open, so the board must pass the same prize
    // that was shown when it was selected.
    SetValue(prize);
    if (CurrentState() != State::Disabled) return;
    Enter(State::Revealed);
    Animator->SetTrigger("trg_Reveal");
}

}  // namespace Slots
