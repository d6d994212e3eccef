/*
 * Shows what a spin has won and hands control back after the player collects it. `Show` stores the
 * container, fills in the texts and the total, and starts the animation. The end of the animation
 * sends the totals to the listeners, while the button starts the delayed collection. Both read
 * `_container`, so it has to be stored before either happens.
 */
#include "game/retention/daily_wheel/RewardsBar.h"

#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/audio/AudioEventSet.h"
#include "game/audio/AudioManager.h"
#include "game/core/events/AnimatorStates.h"
#include "game/core/text/Format.h"
#include "game/state/GlobalData.h"
#include "game/ui/dialogs/LobbyNews.h"

namespace Slots {

DESCRIBED(RewardsBar, Engine::Component);
DESCRIBED(SlotsRewardsBar, RewardsBar);

void RewardsBar::OnCreated() {
    CollectButton->OnClick().Add(this, &RewardsBar::Collect);
    // `Finished` is empty until `Show` stores a container, so the button stays off until then.
    CollectButton->SetInteractable(false);
    HearStateEntries(*Animator, this, &RewardsBar::AnimationFinished);
}

void RewardsBar::Show(RewardsBarContainer container) {
    _container = std::move(container);
    CollectButton->SetInteractable(true);
}

void RewardsBar::Collect() {
    // `_isHidden` lets the first press through and drops the later ones, so the rewards are
    // collected once.
    if (!std::exchange(_isHidden, true)) StartRoutine(CollectAfterDelay());
}

Engine::Routine RewardsBar::CollectAfterDelay() {
    co_await Engine::Seconds(Delay);
    _container.DailySpinManager->EventOccurred(DailySpinEvent::CollectReward, {_container.Premium});
    _container.Finished();
}

// ---- `SlotsRewardsBar` ----

void SlotsRewardsBar::Show(RewardsBarContainer container) {
    // `container` is moved away here, so the code below has to read `_container`.
    RewardsBar::Show(std::move(container));
    const std::int64_t wedge = _container.DailySpinWedge.value;
    if (_container.Premium) {
        Value1Text->SetText(ToText(wedge, "n0"));
        Value2Text->SetText(ToText(_container.Multiplier, "#.#"));
        // A wedge of 1500 with the multiplier 2.5 gives 3750. A fraction of a coin is cut off.
        _totalCoins = std::int64_t(float(wedge) * _container.Multiplier);
    } else {
        Value1Text->SetText(ToText(_container.LoginBonus, "n0"));
        Value2Text->SetText(ToText(wedge, "n0"));
        ShowFriends();
        // A login bonus of 300, a wedge of 1000 and 200 coins from friends give 1500.
        // `AnimationFinished` adds the league's bonus later.
        _totalCoins = _container.LoginBonus + wedge + _container.CoinBonusFromFriends;
    }
    ValueTotalText->SetText(ToText(_totalCoins, "n0"));
    LobbyNews::Instance()->Seen();
    if (aes) AudioManager::Instance()->LoadAudioEventSet(aes, true);
    Animator->Play("ShowBar");
}

void SlotsRewardsBar::ShowFriends() {
    const auto rule =
        GlobalData::Instance()->GetData<DailySpinFriendsConfig>(GlobalData::s_DailySpinFriendsConfig);
    // Without the rule or one of the labels just this text is left out; the total counts
    // `CoinBonusFromFriends` all the same.
    if (!rule || !FriendBonusText || !FriendBonusBreakdownText) return;
    // With 100 coins per friend and a cap of 5, 7 friends are shown as 500 and `5 Friends (Max) x
    // 100 Coins`.
    const int friends = std::min(_container.NumberOfActiveFriends, rule->friendsForBonusCap);
    FriendBonusText->SetText(ToText(std::int64_t(rule->coinsPerFriend) * friends, "n0"));
    FriendBonusBreakdownText->SetText(
        Format("{0} {1}{2} x {3} Coins", friends, friends == 1 ? "Friend" : "Friends",
               friends < rule->friendsForBonusCap ? "" : " (Max)", rule->coinsPerFriend));
}

void SlotsRewardsBar::AnimationFinished(const Engine::StateInfo& state) {
    if (!state.IsName("ShowBarFinished")) return;
    _rewardSubtotalEvent(_totalCoins);
    // Without a league bonus both events carry the same sum.
    _rewardFinishedEvent(_totalCoins + (LeaguesActive() ? _container.CoinBonusFromLeague : 0));
}

void SlotsRewardsBar::PlayLeagueRewardsAudioOneShot(std::string name) {
    if (LeaguesActive()) PlayRewardsAudioOneShot(std::move(name));
}
void SlotsRewardsBar::PlayRewardsAudioOneShot(std::string name) {
    AudioManager::Instance()->TriggerOneShot(name);
}
void SlotsRewardsBar::PlayRewardsAudioLooped(std::string name) {
    AudioManager::Instance()->TriggerLoopedSFX(name);
}
void SlotsRewardsBar::StopRewardsLoopingAudio(std::string name) { AudioManager::Instance()->StopSound(name); }

}  // namespace Slots
