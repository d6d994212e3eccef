/*
 * Runs the jackpot counters of a machine: which tiers are lit for the bet, what each counter
 * shows, and whether the group is folded away. Buttons, counters, states and flags share one
 * index, the jackpot index of a tier's name, and a slot without a tier is hidden. Bet changes go
 * through OnJackpotCounterPressed, which refreshes each tier and then the current jackpot index.
 * OnFrame writes the counters from the progressive states. Initialize sizes those lists and sets
 * the machine, so it has to precede the bet methods.
 */
#include "game/wins/jackpots/ProgressiveJackpotController.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/audio/AudioManager.h"
#include "game/core/text/Format.h"
#include "game/core/text/Parse.h"
#include "game/effects/cameras/CameraIdentifier.h"
#include "game/effects/object_config/GameObjectConfigHandler.h"
#include "game/slot/SlotClientUtils.h"
#include "game/state/GameState.h"
#include "game/state/machines/SlotsGSMachineState.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/wins/jackpots/ProgressiveJackpotTierButton.h"

namespace Slots {

using Engine::Component;
DESCRIBED(ProgressiveJackpotController, Component);

static constexpr const char* kShowsCounters = "ShowJackpotCounter";
static constexpr float kSecondsToCountStep = 0.5f;

void ProgressiveJackpotController::Initialize(SlotGame& slotGame, std::function<void(int)> buttonCallback,
                                              std::vector<PersonalProgJackpotTier> jackpotTiers) {
    _slotGame = &slotGame;
    _buttonCallback = std::move(buttonCallback);
    _jackpotTiers = std::move(jackpotTiers);
    _progressiveStates.resize(_jackpotButtons.size());
    buttonStates.resize(_jackpotButtons.size());
    for (int index = 0; index < std::ssize(_jackpotButtons); ++index) {
        const auto* tier = TierAt(index);
        _jackpotButtons[index]->Host().SetActive(tier);
        _jackpotCounters[index]->Host().SetActive(tier);
        if (!tier) continue;
        // The player's state has no coins yet of a machine that is open for a while only.
        _progressiveStates[index].currentCoins = tier->min;
        _jackpotButtons[index]->Initialize(tier->minBetIndex,
                                           Tied(this, [this](int bet) { OnJackpotTickerPressed(bet); }));
    }
    // Runs after the loop, so that values from the player's state replace the minimum set there.
    if (const auto state = MachineState()) UpdateProgressiveStartTime(*state);

    slotGame.StateChanged.Add(this, &ProgressiveJackpotController::MachineStateChanged);
    _showJackpotButton->OnClick().Add(this, &ProgressiveJackpotController::OnShowJackpotButtonPressed);
    _jackpotAnimator->SetBool("ShowJackpotController", true);
    // Silent, so that no JackpotSelectedBetIndex event is sent for the bet the machine opens with.
    OnJackpotCounterPressed(slotGame.BetIndex(), true);
}

void ProgressiveJackpotController::CheckContent() {
    // Both lists are walked with the same index, so a shorter one would be read past its end.
    if (_jackpotButtons.size() != _jackpotCounters.size())
        throw std::runtime_error("each jackpot needs a button and a counter");
}

// ---- The bet ----

void ProgressiveJackpotController::DecrementBetIndex() {
    if (_jackpotBetIndex > 0) OnBetIndexArrowPressed(_jackpotBetIndex - 1, false);
}

void ProgressiveJackpotController::OnBetIndexArrowPressed(int betIndex, bool upwards) {
    // Has to come before OnJackpotCounterPressed, which replaces _currentJackpotIndex.
    if (!upwards && HighestQualified(betIndex) != _currentJackpotIndex)
        AudioManager::Instance()->TriggerOneShot("jackpot_bet_change_unqualify_event");
    OnJackpotCounterPressed(betIndex, !upwards);
}

void ProgressiveJackpotController::OnJackpotTickerPressed(int betIndex) {
    const auto isOpen = [](int index) { return index >= 0 && index < std::ssize(TheGameState().BetAmounts); };
    if (!_areButtonsInteractable || !isOpen(betIndex)) return;
    const int tapped = HighestQualified(betIndex), next = _jackpotBetIndex + 1;
    // Repeated taps step through the bets of a tier and then start again. With a tier for bets 4
    // to 6, a button that sends 4 leads from 4 to 5 and 6; bet 7 belongs to another tier, so the
    // next tap returns to 4.
    const bool stepsOn = tapped == _currentJackpotIndex && isOpen(next) && HighestQualified(next) == tapped;
    OnJackpotCounterPressed(stepsOn ? next : betIndex, false);
    // Read only after the call above has stored it; it may be the next bet and not the tapped one.
    _buttonCallback(_jackpotBetIndex);
}

void ProgressiveJackpotController::OnJackpotCounterPressed(int betIndex, bool isSilent) {
    _jackpotBetIndex = betIndex;
    for (int index = 0; index < std::ssize(_jackpotButtons); ++index) {
        const auto* tier = TierAt(index);
        if (!tier) continue;
        UpdateProgressiveCounter(index);
        // Tiers below the highest one stay lit too. The sound is muted strictly between the ends:
        // for bets 4 to 6 only 5 mutes it, while 4, 6 and higher bets do not.
        if (tier->minBetIndex <= betIndex)
            EnableJackpotCounter(index, tier->minBetIndex < betIndex && betIndex < tier->maxBetIndex);
        else
            DisableJackpotCounter(index);
    }
    // An index of -1 means that no tier is reached, and no event is sent for it.
    const int before = std::exchange(_currentJackpotIndex, HighestQualified(betIndex));
    if (!isSilent && _currentJackpotIndex != before && _currentJackpotIndex >= 0)
        _slotGame->TriggeredEvent(
            SlotGameEvent(SlotGameEventType::JackpotSelectedBetIndex, std::uint32_t(_currentJackpotIndex)));
}

void ProgressiveJackpotController::MachineStateChanged(SlotGame::SlotStates state) {
    if (state == SlotGame::SlotStates::Idle) EnableButtons(true);
    if (state == SlotGame::SlotStates::Spinning) EnableButtons(false);
}

// ---- Switching tiers on and off ----

// The button of a lit tier is enabled only if the tier has several bets, through which the player can step.
void ProgressiveJackpotController::EnableJackpotCounter(int jackpotIndex, bool mute) {
    _jackpotButtons[jackpotIndex]->OnButtonEnabled();
    // The frame state and its sound change only when the tier goes from unlit to lit, not at each
    // bet change.
    if (buttonStates[jackpotIndex]) return;
    buttonStates[jackpotIndex] = true;
    const auto& tier = *TierAt(jackpotIndex);
    SetFrameState(tier.name + "On", mute);
    _jackpotButtons[jackpotIndex]->toggleButton->SetEnabled(tier.maxBetIndex > tier.minBetIndex);
}

void ProgressiveJackpotController::DisableJackpotCounter(int jackpotIndex) {
    _jackpotButtons[jackpotIndex]->OnButtonDisabled();
    if (!buttonStates[jackpotIndex]) return;
    buttonStates[jackpotIndex] = false;
    // Only the tier at index 0 is heard, so several tiers that go out together do not sound at
    // once.
    SetFrameState(TierAt(jackpotIndex)->name + "Off", jackpotIndex > 0);
    // Unlike a lit tier, an unlit one gets its button enabled even if it has a single bet.
    _jackpotButtons[jackpotIndex]->toggleButton->SetEnabled(true);
}

void ProgressiveJackpotController::SetFrameState(const std::string& state, bool mute) {
    auto* const frame = Get<GameObjectConfigHandler>();
    if (!frame) return;
    frame->MuteAudioEvents(mute);
    frame->SetState(state);
}

// ---- The values ----

// If the current bet does not reach a tier, the counter shows what the tier's lowest bet would win.
void ProgressiveJackpotController::UpdateProgressiveCounter(int jackpotIndex) {
    const auto& tier = *TierAt(jackpotIndex);
    const auto level = std::uint32_t(std::max(_jackpotBetIndex, tier.minBetIndex));
    SlotsProgressiveState& value = _progressiveStates[jackpotIndex];
    const auto& bets = TheGameState().AllBetAmounts;
    // If 10 bets are open and level is 12, open is 9; bet amounts of 5000 and 1000 then give a
    // scale of 5, so 200 coins become 1000. For an open bet both indices agree and the scale is 1.
    const std::uint32_t open = std::min<std::uint32_t>(level, TheGameState().BetAmounts.size() - 1);
    // The machine has values only for bets that are open. For other bets they are scaled in proportion to the
    // bet.
    const double scale = level < bets.size() && tier.minMult != 0
                             ? double(bets[level].betAmount) / double(bets[open].betAmount)
                             : 1;
    value.minCoins = std::llround(double(tier.MinCoinValue(open)) * scale);
    value.maxCoins = std::llround(double(tier.MaxCoinValue(open)) * scale);
    // A tier with a coinInc of 1 or more keeps its rate unscaled.
    value.coinsPerSecond = tier.CoinsPerSecond(open) * (tier.coinInc >= 1 ? 1 : scale);

    // Not during a spin, because the state may already contain the result of the spin.
    if (const auto state = _areButtonsInteractable ? MachineState() : nullptr;
        state && tier.accRate == SlotsGSMachineState::PER_SPIN)
        UpdateProgressiveJackpotValue(state->GetJackpotValueFromName(tier.name, tier.accRate), jackpotIndex);
}

void ProgressiveJackpotController::UpdatePersonalProgressiveIncrementingJackpotValue() {
    for (int index = 0; index < std::ssize(_progressiveStates); ++index) {
        const auto* tier = TierAt(index);
        if (!tier || _jackpotBetIndex < 0 || _jackpotBetIndex >= std::ssize(tier->coinIncArray)) continue;
        SlotsProgressiveState& value = _progressiveStates[index];
        // With 1000 current coins and increments of 10, 20 and 50, bet index 1 leads to 1020
        // within half a second.
        value.AnimateToValue(value.currentCoins + tier->coinIncArray[_jackpotBetIndex], kSecondsToCountStep);
    }
}

void ProgressiveJackpotController::UpdateProgressiveStartTime(const SlotsGSMachineState& machineState) {
    for (int index = 0; index < std::ssize(_progressiveStates); ++index) {
        const auto* tier = TierAt(index);
        if (!tier) continue;
        // The same look-up yields coins for a PER_SPIN tier and a start time for the others; an
        // empty start time keeps the old one.
        const std::string told = machineState.GetJackpotValueFromName(tier->name, tier->accRate);
        if (tier->accRate == SlotsGSMachineState::PER_SPIN)
            UpdateProgressiveJackpotValue(told, index);
        else if (!told.empty())
            _progressiveStates[index].startTime = told;
    }
}

void ProgressiveJackpotController::UpdateProgressiveJackpotValue(const std::string& coins, int jackpotIndex) {
    // Text that holds no number, zero or a negative one leaves the coins as they were, since an
    // empty optional is not greater than 0.
    if (const auto value = ParseNumber<std::int64_t>(coins); value > 0)
        _progressiveStates.at(jackpotIndex).currentCoins = *value;
}

void ProgressiveJackpotController::OnFrame() {
    // Before Initialize the list is empty, so nothing is written.
    for (std::size_t index = 0; index < _progressiveStates.size(); ++index)
        _jackpotCounters[index]->SetText(ToText(_progressiveStates[index].ComputeProgressiveValue(), "n0"));
}

// ---- Folding ----

void ProgressiveJackpotController::OnEnabled() { Unfold(_jackpotAnimator->GetBool(kShowsCounters)); }

// Moves the camera back, because bonuses expect the machine in its original position.
void ProgressiveJackpotController::HideJackpotCounters() {
    if (_cameraIdentifier) _cameraIdentifier->TriggerVirtualCamera(false);
    Host().SetActive(false);
}

void ProgressiveJackpotController::OnShowJackpotButtonPressed() {
    // The animator's flag serves as the record of whether the counters are unfolded.
    const bool show = !_jackpotAnimator->GetBool(kShowsCounters);
    Unfold(show);
    AudioManager::Instance()->TriggerOneShot(show ? "jackpot_counters_popout_event"
                                                  : "jackpot_counters_hide_event");
}

void ProgressiveJackpotController::HideJackpotController() { Unfold(false); }

void ProgressiveJackpotController::Unfold(bool show) {
    _jackpotAnimator->SetBool(kShowsCounters, show);
    if (_cameraIdentifier) _cameraIdentifier->TriggerVirtualCamera(show);
    // The group is switched on at once, but when folding it stays active until
    // OnHideJackpotFinished, so that the animation can play out.
    if (show) return _jackpotGroupObject->SetActive(true);
    for (const auto& sparks : _jackpotParticleSystems) sparks->Stop();
}

void ProgressiveJackpotController::OnShowJackpotFinished() {
    for (const auto& sparks : _jackpotParticleSystems) sparks->Play();
}

// The player may have unfolded them again in the very frame in which they have gone.
void ProgressiveJackpotController::OnHideJackpotFinished() {
    if (!_jackpotAnimator->GetBool(kShowsCounters)) _jackpotGroupObject->SetActive(false);
}

// ---- Look-ups ----

const PersonalProgJackpotTier* ProgressiveJackpotController::TierAt(int jackpotIndex) const {
    // The position in the list does not matter. The pointer leads into _jackpotTiers and is valid
    // until that list changes.
    const auto found = std::ranges::find(_jackpotTiers, jackpotIndex, [](const auto& tier) {
        return SlotClientUtils::GetJackpotIndexFromName(tier.name);
    });
    return found == _jackpotTiers.end() ? nullptr : &*found;
}

int ProgressiveJackpotController::HighestQualified(int betIndex) const {
    // Takes the first tier that qualifies, so the list has to run from the highest to the lowest:
    // with Minor in front, a bet good for both Minor and Major would count as Minor.
    const auto found =
        std::ranges::find_if(_jackpotTiers, [&](auto& tier) { return tier.Qualifies(betIndex); });
    return found == _jackpotTiers.end() ? -1 : SlotClientUtils::GetJackpotIndexFromName(found->name);
}

std::shared_ptr<SlotsGSMachineState> ProgressiveJackpotController::MachineState() const {
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    // Null as long as there is no player, so callers check the result.
    return player ? player->GetMachineState(_slotGame->MachineName()) : nullptr;
}

}  // namespace Slots
