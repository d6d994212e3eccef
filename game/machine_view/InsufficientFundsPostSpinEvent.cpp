#include "game/machine_view/InsufficientFundsPostSpinEvent.h"

#include "engine/object/Described.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/core/numbers/Numbers.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotGod.h"
#include "game/slot/SlotsEngine.h"
#include "game/state/GameState.h"
#include "game/state/player/Credit.h"

namespace Slots {

using Engine::Component;
DESCRIBED(InsufficientFundsPostSpinEvent, Component);

static std::int64_t CurrentBet() {
    const auto slotGame = SlotsEngineGetCurrentGame();
    return slotGame ? GameUtils::Convert(slotGame->CurrentBetAmount()) : 0;
}

bool InsufficientFundsPostSpinEvent::ShouldExecute() const {
    return !SlotGod::IsNull() && TheGameState().w && CoinsToSpend() < CurrentBet();
}

void InsufficientFundsPostSpinEvent::Execute() {
    constexpr float kWinDelay = 1, kNoWinDelay = 0.5f;  // in seconds; a win should be seen first
    ++TheGameState().SessionInsufficientFundCount;
    ++TheGameState().RoundInsufficientFundCount;

    const auto view = GameViewUIController::Instance();
    const float delay = view && view->PreviousReelsWin() > 0 ? kWinDelay : kNoWinDelay;
    StartRoutine(AnalyticsDispatcher::DispatchAfterDelay(
        AnalyticsDispatcher::CreateBasicEvent("outOfCoins").AddParameter("betAmount", CurrentBet()), delay));
    StartRoutine(CompleteAfter(delay));
}

Engine::Routine InsufficientFundsPostSpinEvent::CompleteAfter(float seconds) {
    co_await Engine::Seconds(seconds);
    ExecutionCompleted(this);
}

}  // namespace Slots
