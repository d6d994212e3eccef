/*
 * Keeps the reward meter in step with the progress of spins and passes a pending payout on. After
 * a spin, the stack flies to the chest, the bar is updated, and an amount in `Dispersal` is
 * reported and sent to the top bar, whose count starts on arrival. Events and methods that content
 * connects join these steps, so their order is not enforced here.
 */
#include "game/machine_view/rewards/RUrorBottomBarController.h"

#include "engine/object/Described.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/audio/AudioManager.h"
#include "game/core/text/Format.h"
#include "game/machine_view/rewards/RUrorBarController.h"
#include "game/machine_view/rewards/RUrorChest.h"
#include "game/machine_view/rewards/RUrorStack.h"
#include "game/state/GameState.h"
#include "game/state/rewards/RealWorldRewards.h"

namespace Slots {

DESCRIBED(RUrorBottomBarController, Engine::Component);

void RUrorBottomBarController::OnEnabled() {
    // With the rewards switched off, the whole host object goes, not just this component.
    if (!TheGameState().RealWorldRewardsEnabled) return Engine::Destroy(&Host());
    UpdateRDubValues();
}

void RUrorBottomBarController::UpdateRDubValues() {
    using namespace RealWorldRewardUtils;
    if (!CurrentProgress) return;
    const RewardsProgressEnvelope& progress = *CurrentProgress;
    // A pending payout shows a full bar whatever the spins say; otherwise 30 of 120 spins give
    // 0.25. The lower bound of 1 prevents a division by zero.
    SetPercentage(Dispersal > 0 ? 1 : float(progress.spins) / float(std::max(progress.spinsRequired, 1)));
    debugText->SetText(ShowGameSparksData ? Format("lvl={0} spin={1} req={2} coinIn={3}", progress.meterLevel,
                                                   progress.spins, progress.spinsRequired, progress.coinIn)
                                          : "");
}

void RUrorBottomBarController::SetPercentage(float share) { fillSlider->SetValue(std::min(share, 1.f)); }

void RUrorBottomBarController::SetRurorBetAmount(int number) { RUrorStack->SetNumberOfRuror(number, true); }

void RUrorBottomBarController::RefreshRuror() { RUrorStack->ResetNumberOfRUror(); }

void RUrorBottomBarController::OnRurorMovedToChest() {
    // The amount is read but not cleared here, because RUrorChest::AnimateMoveToTopBar takes it
    // and sets it to 0.
    const std::int64_t paid = RealWorldRewardUtils::Dispersal;
    if (paid < 1) return;
    AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateGainRWBEvent("Spin", std::uint64_t(paid)));
    AudioManager::Instance()->TriggerOneShot("rwr_machine_bucks_meter_filled_event");
    SendRurorToTopBar();
}

void RUrorBottomBarController::OnRUrorReachingTopBar() {
    if (const auto balance = RUrorBarController::OfTheMachine()) balance->AnimateRdubCount(-1);
}

}  // namespace Slots
