/*
 * Plays the opening of a day's gift, lists its rewards and passes the player's first press on to
 * the caller's callback.
 */
#include "game/retention/week_of_wins/WelcomeBonusRewardOverlay.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "game/core/text/Format.h"
#include "game/state/rewards/WelcomeBonusData.h"

namespace Slots {

DESCRIBED(WelcomeBonusRewardItem, Engine::Component);
DESCRIBED(WelcomeBonusRewardOverlay, Engine::Component);

void WelcomeBonusRewardItem::Initialize(const WelcomeBonusReward& reward) {
    _rewardTextField->SetText(ToText(reward.RewardValue, "n0"));
}

void WelcomeBonusRewardOverlay::Show(const WelcomeBonusRewardData& rewards, int dayIndex,
                                     std::function<void()> onCollectPressed) {
    _onCollectPressed = std::move(onCollectPressed);
    // A day without a picture skips the opening, but its rewards are still listed: with seven
    // pictures, index 7 shows the list alone.
    if (dayIndex >= 0 && dayIndex < std::ssize(_rewardPictures))
        Engine::Content::Copy(*_rewardPictures[std::size_t(dayIndex)], _rewardLocator)
            .Get<Engine::Animator>()
            ->SetTrigger("TriggerOpen");
    for (const WelcomeBonusReward& reward : rewards.Rewards)
        Engine::Content::Copy(*_rewardItemTemplate, _contentLayoutGroup).Initialize(reward);
}

void WelcomeBonusRewardOverlay::OnCollectPressed() {
    // Emptying the member before the call makes a second press do nothing. The local copy also
    // keeps the callback alive if it destroys this overlay or calls `Show` again.
    if (const auto collect = std::exchange(_onCollectPressed, nullptr)) collect();
}

}  // namespace Slots
