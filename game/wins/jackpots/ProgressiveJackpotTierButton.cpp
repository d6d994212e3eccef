/*
 * Passes taps on a tier's button to its owner and switches the button between its animated states.
 * Both Initialize overloads register one tap listener, store the indices and show the bet. A tap
 * then calls whichever callbacks have been set. The looks follow two separate paths: the disabled
 * flag of the tap-to-play animator, and the selection states played on the button's own animator.
 */
#include "game/wins/jackpots/ProgressiveJackpotTierButton.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/core/text/Format.h"
#include "game/state/GameState.h"

namespace Slots {

using Engine::Component;
DESCRIBED(ProgressiveJackpotTierButton, Component);
DESCRIBED(ProgressiveJackpotButton, ProgressiveJackpotTierButton);

void ProgressiveJackpotTierButton::Initialize(int index, std::function<void(int)> onToggle) {
    Initialize(index, index, nullptr);
    _onToggle = std::move(onToggle);
}

void ProgressiveJackpotTierButton::Initialize(int jackpotIndex, int betIndex, OnButtonToggle onButtonToggle) {
    // Removing the old listener first lets Initialize run again without one tap being reported
    // twice.
    toggleButton->OnClick().RemoveListenersOf(this);
    toggleButton->OnClick().Add(this, &ProgressiveJackpotTierButton::TogglePressed);
    _jackpotIndex = jackpotIndex;
    _betIndex = betIndex;
    _onButtonToggle = std::move(onButtonToggle);
    ShowBet(betIndex);
}

// Also shows bets that are not open yet at the player's level.
void ProgressiveJackpotTierButton::ShowBet(int betIndex) {
    const auto& bets = TheGameState().AllBetAmounts;
    // An index outside the list, such as the -1 of an unset bet, leaves the labels as they are.
    if (betIndex < 0 || betIndex >= std::ssize(bets)) return;
    const std::string bet = ToText(bets[std::size_t(betIndex)].betAmount, "n0");
    if (jackpotTierCoinCount) jackpotTierCoinCount->SetText(bet);
    if (_tapToPlayText) _tapToPlayText->SetText(Format(_tapToPlayText->Text(), bet));
}

void ProgressiveJackpotTierButton::TogglePressed() {
    if (_onToggle) _onToggle(_jackpotIndex);
    if (_onButtonToggle) _onButtonToggle(_jackpotIndex, _betIndex);
}

void ProgressiveJackpotTierButton::SetDisabled(bool isDisabled) {
    if (_tapToPlayAnimator) _tapToPlayAnimator->SetBool("isDisabled", isDisabled);
}

// Each call moves one step on. From off, the first call plays "EnableJackpotCounter", the second
// selects the tier with "On", the third plays "DisableSelectionGlow", and after that the last two
// alternate.
void ProgressiveJackpotTierButton::EnableJackpotCounter() {
    if (!std::exchange(_isJackpotCounterOn, true)) return Show("EnableJackpotCounter", true);
    if (std::exchange(_isSelectionGlowOn, false)) return Show("DisableSelectionGlow", true);
    SimulateButtonPress(true);
}

// Selecting a tier also blocks further taps on it; switching it off allows them again.
void ProgressiveJackpotTierButton::SimulateButtonPress(bool on) {
    _isJackpotCounterOn = _isSelectionGlowOn = on;
    Show(on ? "On" : "Off", !on);
}

void ProgressiveJackpotTierButton::Show(const char* state, bool isInteractable) {
    toggleButton->SetInteractable(isInteractable);
    if (auto* animator = Get<Engine::Animator>()) animator->Play(state);
}

}  // namespace Slots
