/*
 * Counts and reports, after a spin, that the player's coins don't cover the current bet. Execute
 * raises the counters at once, while ReportSoon waits, sends the analytics event and then ends the
 * step. Report is static, so that InsufficientFundsPrompt can send the same event without this
 * component.
 */
#include "game/machine_view/InsufficientFundsPostSpinEvent.h"

#include "engine/object/Described.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/IVideoForVirtualCurrencyInformation.h"
#include "game/core/numbers/Numbers.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/GameViewWins.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotGod.h"
#include "game/slot/SlotsEngine.h"
#include "game/state/GameState.h"
#include "game/state/player/Credit.h"
#include "game/ui/dialogs/OverlayManager.h"

namespace Slots {

using Engine::Component;
DESCRIBED(InsufficientFundsPostSpinEvent, Component);

static std::int64_t CurrentBet() {
    const auto slotGame = SlotsEngineGetCurrentGame();
    // Without a machine the bet is 0, so a player with 0 coins doesn't count as short of money.
    return slotGame ? GameUtils::Convert(slotGame->CurrentBetAmount()) : 0;
}

bool InsufficientFundsPostSpinEvent::ShouldExecute() const {
    // Coins equal to the bet are enough: with a bet of 100, the step runs at 99 coins but not at
    // 100.
    return !SlotGod::IsNull() && TheGameState().w && CoinsToSpend() < CurrentBet();
}

void InsufficientFundsPostSpinEvent::Execute() {
    ++TheGameState().SessionInsufficientFundCount;
    ++TheGameState().RoundInsufficientFundCount;
    StartRoutine(ReportSoon());
}

Engine::Routine InsufficientFundsPostSpinEvent::ReportSoon() {
    constexpr float kWinDelay = 1, kNoWinDelay = 0.5f;  // in seconds; a win should be seen first
    const auto view = GameViewUIController::Instance();
    co_await Engine::Seconds(view && view->Wins()->PreviousReelsWin() > 0 ? kWinDelay : kNoWinDelay);
    Report();
    ExecutionCompleted(this);
}

// A smaller bet may still be open to the player. Auto-spin goes on to the prompt, whose end is reported
// again.
static bool IsSavedByAFilm() {
    // With a smallest bet of 50 and a current bet of 200, a player with 120 coins is reported with
    // needsFilm false.
    return CoinsToSpend() < SlotsEngineCurrentGameGetMinBetAmount() && !TheGameState().IsAutoSpinMode &&
           !OverlayManager::Instance()->ShowingOverlay() &&
           ExternalDataRepository::Instance().VideoForVirtualCurrencyInformation().IsVideoAvailable(
               V4VCSource::IAM);
}

void InsufficientFundsPostSpinEvent::Report() {
    AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateBasicEvent("outOfCoins")
                                      .AddParameter("betAmount", CurrentBet())
                                      .AddParameter("needsFilm", IsSavedByAFilm()));
}

}  // namespace Slots
