/*
 * Shows the player's progress towards the next payout of ruror as a slider below the machine, and
 * passes a payout on to the top bar. The numbers come from the state that RealWorldRewardUtils
 * shares, so UpdateRDubValues has to run again after that state changes. A payout takes two steps:
 * its arrival at the chest is reported and starts the flight to the top bar, and the arrival there
 * animates the balance.
 */
#include "game/retention/rewards/meter/RUrorBottomBarController.h"

#include "engine/object/Described.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/core/text/Format.h"
#include "game/platform_services/AnalyticsDispatcher.h"
#include "game/retention/rewards/RealWorldRewards.h"
#include "game/retention/rewards/RewardTools.h"
#include "game/retention/rewards/meter/RUrorBarController.h"
#include "game/retention/rewards/meter/RUrorChest.h"
#include "game/retention/rewards/meter/RUrorStack.h"
#include "game/startup/state/GameState.h"

namespace Slots {

DESCRIBED(RUrorBottomBarController, Engine::Component);

void RUrorBottomBarController::OnEnabled() {
    // Nothing may follow the removal, hence the early return.
    if (!TheGameState().RealWorldRewardsEnabled) return Engine::Destroy(&Host());
    UpdateRDubValues();
}

void RUrorBottomBarController::UpdateRDubValues() {
    using namespace RealWorldRewardUtils;
    // Until there is progress to show, the slider and the text keep what they have.
    if (!CurrentProgress) return;
    const RewardsProgressEnvelope& progress = *CurrentProgress;
    // A payout that is due fills the bar whatever the spins say. Otherwise 30 of 40 spins give
    // 0.75. The lower bound of 1 avoids a division by zero: 3 spins of 0 required give 3, which
    // SetPercentage cuts to 1.
    SetPercentage(Dispersal > 0 ? 1 : float(progress.spins) / float(std::max(progress.spinsRequired, 1)));
    debugText->SetText(ShowGameSparksData ? Format("lvl={0} spin={1} req={2} coinIn={3}", progress.meterLevel,
                                                   progress.spins, progress.spinsRequired, progress.coinIn)
                                          : "");
}

void RUrorBottomBarController::SetPercentage(float share) { fillSlider->SetValue(std::min(share, 1.f)); }

void RUrorBottomBarController::SetRurorBetAmount(int number) { RUrorStack->SetNumberOfRuror(number, true); }

void RUrorBottomBarController::RefreshRuror() { RUrorStack->ResetNumberOfRUror(); }

void RUrorBottomBarController::OnRurorMovedToChest() {
    const std::int64_t paid = RealWorldRewardUtils::Dispersal;
    // Besides skipping an empty payout, this keeps a negative amount from wrapping to a huge one
    // in the unsigned conversion below.
    if (paid < 1) return;
    AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateGainRWBEvent("Spin", std::uint64_t(paid)));
    RewardTools::PlaySound("rwr_machine_bucks_meter_filled_event");
    SendRurorToTopBar();
}

void RUrorBottomBarController::OnRUrorReachingTopBar() {
    if (const auto balance = RUrorBarController::OfTheMachine()) balance->AnimateRdubCount(-1);
}

}  // namespace Slots
