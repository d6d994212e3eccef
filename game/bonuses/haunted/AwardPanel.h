#pragma once

#include <functional>

#include "engine/object/Event.h"
#include "engine/object/Vector.h"
#include "game/bonuses/haunted/RewardData.h"
#include "game/bonuses/haunted/WildSymbolReveal.h"

namespace Engine {
class Label;
}  // namespace Engine

namespace Slots {

// The positions of the cards while a certain number of them is shown.
struct HauntedPositionGroup {
    std::vector<Engine::Vector> Positions;
};
BOOST_DESCRIBE_STRUCT(HauntedPositionGroup, (), (Positions))

// Counts up the award of a column tick by tick. Each tick raises the bar and the number of free spins, and
// some ticks add a card.
class AwardPanel : public Engine::Component {
public:
    void Initialize(SlotGame* slotGame);
    Slots::RewardData RewardData;

    void PrepForRewardAnimation();
    void TickReward(int maxTicks, bool isAwardingWildSymbol, std::function<void()> finishedCallback);
    Engine::Routine AnimateWildSymbolReveal();  // turns the cards face up
    void CleanUp();

    Engine::Event<> AwardedSpin, AwardedWildSymbol, RevealedWildSymbol;

    void OnEnabled() override;
    void OnDisabled() override;
    void CheckContent() override;

private:
    void ShowReward(bool isShown);
    Engine::Routine AnimateRewardTick(bool isAwardingWildSymbol, std::function<void()> finishedCallback);
    Engine::Routine AddCard();
    Engine::Routine LerpAnimatorFloat(float start, float end, float speedModifier);
    Engine::Routine LerpTransform(Engine::Vector end, Engine::Ref<Engine::SceneObject> transformToLerp);

    Engine::Ref<Engine::Animator> _animator;  // its parameter "Blend" is the height of the bar
    Engine::Ref<Engine::Label> _freeSpinsText;
    std::vector<Engine::Ref<WildSymbolReveal>> _wildSymbolReveals;
    // While the panel counts, the first ones are switched off and the second ones on.
    std::vector<Engine::Ref<Engine::SceneObject>> _disableObjects, _enableObjects;
    float _wildSymbolRevealDelay = 0;                                             // seconds
    float _progressBarSpeed = 1, _bounceSpeed = 1, _wildRevealAdditionSpeed = 1;  // moves per second
    float _bounceSize = 1;  // the bar overshoots by a tick divided by this
    std::vector<HauntedPositionGroup> _wildSymbolPositionGroups;
    AUTHORED(AwardPanel, _animator, _freeSpinsText, _wildSymbolReveals, _disableObjects, _enableObjects,
             _wildSymbolRevealDelay, _progressBarSpeed, _bounceSize, _bounceSpeed, _wildRevealAdditionSpeed,
             _wildSymbolPositionGroups)

    Engine::Ref<SlotGame> _slotGame;
    float _previousPercent = 0, _progressPercent = 0, _progressPercentBounce = 0;
    int _rewardTicksCount = 1;
    std::size_t _visibleSymbolRewards = 1, _finishedRevealAnimations = 0;
    // Set when the first added card has arrived; later cards are not waited for.
    bool _awardWildSymbolsFinished = false;
};

}  // namespace Slots
