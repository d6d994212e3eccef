/*
 * Turns button presses and requests from other classes into changes of the machine's bet index,
 * which the slots engine holds rather than this class. `Change` is the common path: it sets the
 * index, logs the old and new total bet, shows the new amount and adjusts the buttons, in that
 * order. The steps and the jumps around it differ in their limits and in the sounds they add. The
 * display and the buttons read the index back from the engine, so they must be updated after it is
 * set.
 */
#include "game/machine_view/BetController.h"

#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/audio/AudioManager.h"
#include "game/core/text/Format.h"
#include "game/effects/SimpleBounce.h"
#include "game/machine_view/GameViewJackpots.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/IncreaseMaxBetGlow.h"
#include "game/reels/MachineConfigMessage.h"
#include "game/slot/SlotGameConfig.h"
#include "game/slot/SlotGod.h"
#include "game/slot/SlotsEngine.h"
#include "game/state/GameState.h"
#include "game/ui/widgets/AdvancedButton.h"
#include "game/wins/jackpots/ProgressiveJackpotController.h"

namespace Slots {

using Engine::Component;
DESCRIBED(BetController, Component);

static std::int32_t BetIndex() { return SlotsEngineCurrentGameGetBetIndex(); }
// Counts zero bets while the machine's configuration is null, so callers need no separate test for
// it.
static std::int32_t BetCount() {
    const auto& message = SlotGod::Instance()->MachineConfigMessage();
    return message ? std::int32_t(message->AvailableBets.size()) : 0;
}

// The result may be null, either because there is no view or because the view has no jackpot
// panel.
static ProgressiveJackpotController* JackpotPanel() {
    const auto view = GameViewUIController::Instance();
    return view ? view->Jackpots()->JackpotPanel().Get() : nullptr;
}

void BetController::OnStarted() {
    // Both events of a button run the same step, so holding needs no code of its own.
    const auto step = [this](AdvancedButton& button, void (BetController::*operation)()) {
        button.OnClick().Add(this, operation);
        button.OnHoldButtonEvent().Add(this, operation);
    };
    step(*_incrementBetButton, &BetController::IncreaseBetIndex);
    step(*_decrementBetButton, &BetController::DecreaseBetIndex);
    EnableBetting(true);
}

// ---- Steps ----

// At the highest bet, the machine is still told the same bet again, so that the notice of the bet's boost
// appears once more.
void BetController::IncreaseBetIndex() {
    const bool isHighest = SlotsEngineCurrentGameIsBettingMax();
    if (!isHighest)
        Change(BetIndex() + 1);
    else
        SlotsEngineCurrentGameSetBetIndex(BetIndex());
    const auto& message = SlotGod::Instance()->MachineConfigMessage();
    // At the highest bet, the bounce and the sound are kept only for a machine whose configuration
    // is progressive.
    if (!isHighest || (message && message->IsProgressive))
        Confirm(&SlotGameAudioConfig::BetIncreaseAudioEvent, "bet_increase_event");
}

void BetController::DecreaseBetIndex() {
    // At the lowest bet there is nothing to step down to, so only the buttons are brought in line
    // with the engine.
    if (SlotsEngineCurrentGameIsBettingMin()) return AdjustBetButtonStates();
    // The panel is stepped down first; `Change` then gives it the final index through
    // `UpdateBetValue`.
    if (auto* jackpots = JackpotPanel()) jackpots->DecrementBetIndex();
    Change(BetIndex() - 1);
    Confirm(&SlotGameAudioConfig::BetDecreaseAudioEvent, "bet_decrease_event");
}

// `sound` points to a getter of the audio configuration, so one method serves both directions.
// `usualSound` is played if the machine has no audio configuration.
void BetController::Confirm(Sound sound, const char* usualSound) {
    _simpleBounce->StartBounce();
    const auto& sounds = SlotsEngineGetCurrentGame()->Config()->SlotGameAudioConfig();
    if (sounds)
        AudioManager::Instance()->Trigger(((*sounds).*sound)());
    else
        AudioManager::Instance()->TriggerOneShot(usualSound);
}

// ---- Jumps ----

void BetController::SetBetIndex(std::int32_t betIndex) {
    // With 5 available bets, index 4 is applied, but 5 leaves the bet as it is. The current index
    // is then set again only if it belongs to the highest tier.
    if (betIndex < BetCount())
        Change(betIndex);
    else if (TheGameState().IsHighestBetTier(BetIndex()))
        SlotsEngineCurrentGameSetBetIndex(BetIndex());
}

bool BetController::AttemptBetMax() {
    // Without this test, a machine without bets would be given the index -1.
    if (!SlotsEngineGetCurrentGame() || BetCount() == 0) return false;
    Change(BetCount() - 1, true);
    return true;
}

void BetController::SetMaxBet() {
    // The sound also plays if the bet was already the highest, because `AttemptBetMax` reports
    // only whether there are bets.
    if (!AttemptBetMax()) return;
    if (const auto& sounds = SlotsEngineGetCurrentGame()->Config()->SlotGameAudioConfig())
        AudioManager::Instance()->Trigger(sounds->MaxBetAudioEvent());
}

void BetController::AutoAdjustBet() {
    // Walks down from the current bet and stops at index 0 even if that can't be paid either. With
    // bets of 10, 20, 50 and 100 and a balance of 30, index 3 becomes 1.
    std::int32_t index = BetIndex();
    const auto& bets = SlotGod::Instance()->MachineConfigMessage()->AvailableBets;
    while (index > 0 && !TheGameState().w->CheckCoins(bets.at(std::size_t(index)))) --index;
    // An affordable bet skips `Change`, so no event is logged for it.
    if (index != BetIndex()) Change(index);
}

void BetController::Change(std::int32_t betIndex, bool maxBetting) {
    // The old amount has to be read before the index is set, because the engine knows only the
    // current one.
    const std::int64_t before = SlotsEngineCurrentGameGetTotalbetAmount();
    SlotsEngineCurrentGameSetBetIndex(betIndex);
    LogBetChanged(before, maxBetting);
    UpdateBetValue();
    AdjustBetButtonStates();
}

// Reads the new amount from the engine, so it must run after the index is set.
void BetController::LogBetChanged(std::int64_t betBeforeChange, bool maxBetting) const {
    AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateBasicEvent("betChanged")
                                      .AddParameter("betFrom", betBeforeChange)
                                      .AddParameter("betTo", SlotsEngineCurrentGameGetTotalbetAmount())
                                      .AddParameter("pressedMaxBet", maxBetting));
}

// ---- Display ----

void BetController::UpdateBetValue() {
    if (_increaseMaxBetGlow) _increaseMaxBetGlow->Host().SetActive(!SlotsEngineCurrentGameIsBettingMax());
    _betCurrentText->SetText(ToText(SlotsEngineCurrentGameGetTotalbetAmount(), "n0"));
    if (auto* jackpots = JackpotPanel()) jackpots->SetBetIndex(BetIndex());
}

// Enabling doesn't simply turn both buttons on: at the lowest bet, for example, the decrement
// button stays disabled.
void BetController::EnableBetting(bool enabled) {
    if (enabled) return AdjustBetButtonStates();
    _incrementBetButton->SetInteractable(false);
    _decrementBetButton->SetInteractable(false);
}

void BetController::AdjustBetButtonStates() {
    // Changes of the bet and enabling both end here, which keeps the machine state's copy of the
    // index equal to the engine's.
    if (MachineState* machine = TheGameState().CurrentMachineState()) machine->BetIndex = BetIndex();
    _decrementBetButton->SetInteractable(!SlotsEngineCurrentGameIsBettingMin());
    _incrementBetButton->SetInteractable(!SlotsEngineCurrentGameIsBettingMax());
}

}  // namespace Slots
