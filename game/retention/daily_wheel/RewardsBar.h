/*
 * Defines the rewards of a spin and the bar that shows them. The base class handles the button,
 * the delay and the single collection, while the subclass fills in the texts and reacts to the
 * animation. Both work on `_container`, which `Show` sets.
 */
#pragma once

#include "engine/object/Event.h"
#include "engine/object/Routine.h"
#include "game/retention/daily_wheel/DailySpinManager.h"

namespace Engine {
class Animator;
class Button;
class Label;
struct StateInfo;
}  // namespace Engine

namespace Slots {

class AudioEventSet;

// The rewards of a spin of the wheel.
struct RewardsBarContainer {
    // The types are qualified with `Slots::` because members of the same name hide them inside the
    // struct.
    Engine::Ref<Slots::DailySpinManager> DailySpinManager;
    bool Premium = false;
    std::int64_t LoginBonus = 0;
    Slots::DailySpinWedge DailySpinWedge;
    float Multiplier = 1;
    int NumberOfActiveFriends = 0, CoinBonusFromFriends = 0;
    std::int64_t CoinBonusFromLeague = 0;
    std::function<void()> Finished;  // called when the player has collected the rewards
};

// Shows the rewards, and waits for the player to collect them.
class RewardsBar : public Engine::Component {
public:
    // An override has to call this version, which stores the container and enables the button.
    virtual void Show(RewardsBarContainer container);

    void OnCreated() override;

protected:
    // Receives the states that `Animator` enters, so an implementation has to test the name of the
    // state.
    virtual void AnimationFinished(const Engine::StateInfo& state) = 0;

    Engine::Ref<Engine::Animator> Animator;
    RewardsBarContainer _container;

private:
    void Collect();
    Engine::Routine CollectAfterDelay();

    Engine::Ref<Engine::Button> CollectButton;
    float Delay = 0;  // seconds
    AUTHORED(RewardsBar, Animator, CollectButton, Delay)

    bool _isHidden = false;
};

// Adds the rewards up, line by line.
class SlotsRewardsBar : public RewardsBar {
public:
    void Show(RewardsBarContainer container) override;

    // False until `Show` has stored a container, as the bonus begins with 0.
    bool LeaguesActive() const { return _container.CoinBonusFromLeague > 0; }

protected:
    void AnimationFinished(const Engine::StateInfo& state) override;

private:
    void ShowFriends();

    // Private, but authored below, so that content can call these four with the name of a sound.
    void PlayLeagueRewardsAudioOneShot(std::string name);
    void PlayRewardsAudioOneShot(std::string name);
    void PlayRewardsAudioLooped(std::string name);
    void StopRewardsLoopingAudio(std::string name);

    std::shared_ptr<AudioEventSet> aes;
    Engine::Ref<Engine::Label> Value1Text, Value2Text, ValueTotalText;
    // If one of the two is missing, `ShowFriends` writes neither.
    Engine::OptionalRef<Engine::Label> FriendBonusText, FriendBonusBreakdownText;
    // The first carries `_totalCoins`, the second adds the league's bonus. Both are sent when the
    // bar has appeared.
    Engine::Event<std::int64_t> _rewardSubtotalEvent, _rewardFinishedEvent;
    AUTHORED(SlotsRewardsBar, aes, Value1Text, Value2Text, ValueTotalText, FriendBonusText,
             FriendBonusBreakdownText, _rewardSubtotalEvent, _rewardFinishedEvent,
             PlayLeagueRewardsAudioOneShot, PlayRewardsAudioOneShot, PlayRewardsAudioLooped,
             StopRewardsLoopingAudio)

    std::int64_t _totalCoins = 0;  // without the league's bonus
};

}  // namespace Slots
