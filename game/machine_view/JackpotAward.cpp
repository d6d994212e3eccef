/*
 * Books and celebrates a progressive jackpot that a spin has won. JackpotSpinProcess takes it from
 * the view's Jackpots part and passes it to PresentJackpot, which asks for the player's current
 * jackpot state and then opens the celebration. The coins are booked when the player collects
 * them, and only then does the step end. The player can leave during either wait, so both
 * callbacks check that the view still exists.
 */
#include "game/machine_view/JackpotAward.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/backend/events/GSPlayerStateUtils.h"
#include "game/core/numbers/Numbers.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/CoinsBarController.h"
#include "game/machine_view/GameViewAudio.h"
#include "game/machine_view/GameViewJackpots.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/GameViewWins.h"
#include "game/machine_view/LastWinController.h"
#include "game/slot/SlotsEngine.h"
#include "game/state/GameState.h"
#include "game/state/machines/ProgressiveRecords.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"
#include "game/wins/jackpots/ProgressiveJackpotController.h"

namespace Slots {

using Engine::Component;
DESCRIBED(JackpotSpinProcess, Component);

static void BookJackpot(GameViewUIController& view, const SpinResultProgressiveJackpot& jackpot) {
    // Both flags are true, so the jackpot enters the wallet, the statistics and the win of the
    // spin: 200 booked before and a jackpot of 5000 make 5200. The win panel isn't touched by this
    // call and is raised separately below.
    view.Wins()->IncreaseTotalPayout(GameUtils::Convert(jackpot.Reward), true, true, "PersonalProgressive");
    view.BottomBarController()->LastWinController->IncrementTotalWin(GameUtils::Convert(jackpot.Reward));
    AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateBasicEvent("jackpot")
                                      .AddParameter("machineID", TheGameState().GetCurrentTheme())
                                      .AddParameter("coinOut", jackpot.Reward)
                                      .AddParameter("tier", jackpot.TierName));
}

using Celebration = std::function<void(const SpinResultProgressiveJackpot&, std::function<void()> collected)>;

// Resets the jackpot counters behind the dialog. If the backend does not answer, the values from the spin's
// reply are used.
static void PresentJackpot(GameViewUIController& view, SpinResultProgressiveJackpot jackpot,
                           const Celebration& celebrate, std::function<void()> collected) {
    // Without a panel there is no celebration, but collected still runs, because the step ends
    // through it.
    if (!view.Jackpots()->JackpotPanel()) {
        Engine::LogWarning(
            "Spin result has progressiveJackpot, but SlotsEngine cannot get ProgressiveJackpotFeature");
        BookJackpot(view, jackpot);  // the account includes the jackpot already
        return collected();
    }
    view.Audio()->PauseThemeMusic();
    // Booking comes first: it gives the coins bar the amount, and collected then starts the
    // animation of the coins.
    const std::function<void()> collect = Tied(&view, [&view, jackpot, collected] {
        BookJackpot(view, jackpot);
        collected();
    });
    GSPlayerStateUtils::UpdatePlayerGlobalProgressiveState(Tied(&view, [&view, jackpot, celebrate, collect] {
        // The player has left, and the wallet was set from the account.
        if (!GameViewUIController::Instance()) return;
        const auto& player = SlotsGSPlayerState::CurPlayerState;
        // If the player or the machine's state is missing, only this update is skipped; the
        // celebration still opens.
        if (const auto state = player ? player->GetMachineState(SlotsEngineMachineName()) : nullptr)
            view.Jackpots()->JackpotPanel()->UpdateProgressiveStartTime(*state);
        OverlayManager::Instance()->GoOnInView(view, [jackpot, celebrate, collect] {
            celebrate(jackpot, [collect] {
                // Checked again, since the player can leave while the celebration is open. Booking
                // then would add the jackpot to a wallet that includes it already.
                if (GameViewUIController::Instance()) collect();
            });
        });
    }));
}

bool JackpotSpinProcess::ShouldExecute() const {
    const auto view = GameViewUIController::Instance();
    return view && view->Jackpots()->JackpotToShow();
}

void JackpotSpinProcess::Execute() {
    const auto view = GameViewUIController::Instance();
    // Relies on ShouldExecute, which has found both a view and a jackpot. The copy is made before
    // the original is cleared, and the callbacks keep using it.
    const SpinResultProgressiveJackpot jackpot = *view->Jackpots()->JackpotToShow();
    // Cleared before the celebration, so that ShouldExecute doesn't find the same jackpot again.
    view->Jackpots()->ClearJackpotToShow();
    const auto celebrate =
        Tied(this, [this](const auto& won, auto collected) { Celebrate(won, std::move(collected)); });
    PresentJackpot(*view, jackpot, celebrate, Tied(this, [this, view] {
        view->GetCoinsBarController()->AnimateCoinsWithPayout();
        ExecutionCompleted(this);
    }));
}

void JackpotSpinProcess::Celebrate(const SpinResultProgressiveJackpot& jackpot,
                                   std::function<void()> collected) {
    Overlays::ShowJackpotAnimationOverlays(jackpot.TierName, jackpot.Reward, std::move(collected));
}

}  // namespace Slots
