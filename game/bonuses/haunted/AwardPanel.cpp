/*
 * Animates an award as a bar that overshoots and settles, a number that counts up and a row of
 * cards that grows. PrepForRewardAnimation comes first and needs RewardData to be set; then
 * TickReward runs once for each tick, AnimateWildSymbolReveal turns the visible cards, and CleanUp
 * readies the panel for another round. The ticks share their counters through members, so a new
 * tick should wait for the callback of the one before.
 */
#include "game/bonuses/haunted/AwardPanel.h"

#include "engine/object/Described.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/core/collections/Lists.h"
#include "game/core/events/AnimatorStates.h"
#include "game/effects/CurvePhase.h"
#include "game/slot/SlotGame.h"

namespace Slots {

using Engine::Component;
DESCRIBED(AwardPanel, Component);

void AwardPanel::CheckContent() {
    // AddCard waits for the exit of this state, so without it the first added card would hold up
    // its tick forever.
    RequireStateExit(*_animator, "AwardWildSymbol");
    // Groups are indexed by the number of cards already visible: group 1 holds the places for two
    // cards, group 2 those for three.
    if (_wildSymbolPositionGroups.size() < _wildSymbolReveals.size())
        throw std::runtime_error("it needs a group of positions for each number of cards");
}

void AwardPanel::OnEnabled() {
    HearStateExits(*_animator, this, [this](const Engine::StateInfo& state) {
        if (state.IsName("Base Layer.AwardWildSymbol")) _awardWildSymbolsFinished = true;
    });
}
void AwardPanel::OnDisabled() {
    if (_animator) StopHearingStates(*_animator, this);
}

void AwardPanel::Initialize(SlotGame* slotGame) { _slotGame = slotGame; }

void AwardPanel::ShowReward(bool isShown) {
    // The count starts at one, in step with the text "1" and the one card that is visible from the
    // start. This happens on showing and on hiding alike.
    _rewardTicksCount = 1;
    _visibleSymbolRewards = 1;
    _freeSpinsText->SetText("1");
    for (const auto& object : _disableObjects) object->SetActive(!isShown);
    for (const auto& object : _enableObjects) object->SetActive(isShown);
}

void AwardPanel::PrepForRewardAnimation() {
    ShowReward(true);
    if (!RewardData.IsWinningReward) return;
    std::vector<Engine::Ref<Engine::Image>> faces;
    for (const auto& card : _wildSymbolReveals) faces.push_back(card->SymbolImage());
    RewardData.ShowSymbols(*_slotGame, faces);
}

void AwardPanel::CleanUp() {
    _previousPercent = _progressPercent = _progressPercentBounce = 0;
    _awardWildSymbolsFinished = false;
    // A count left over from the last round would end the wait in AnimateWildSymbolReveal too
    // early.
    _finishedRevealAnimations = 0;
    _animator->SetFloat("Blend", 0);
    ShowReward(false);
    for (const auto& card : _wildSymbolReveals) card->CleanUp();
    if (!_wildSymbolReveals.empty()) _wildSymbolReveals[0]->Host().SetActive(true);
}

// ---- A tick ----

void AwardPanel::TickReward(int maxTicks, bool isAwardingWildSymbol, std::function<void()> finishedCallback) {
    _previousPercent = _progressPercent;
    // The count starts at 1, so with maxTicks 4 the first tick gives 2 / 5 = 0.4 and the fourth 5
    // / 5 = 1. With _bounceSize 2 the first overshoot reaches 0.4 + 0.25 / 2 = 0.525.
    _progressPercent = float(++_rewardTicksCount) / float(maxTicks + 1);
    _progressPercentBounce = _progressPercent + 1 / float(maxTicks) / _bounceSize;
    StartRoutine(AnimateRewardTick(isAwardingWildSymbol, std::move(finishedCallback)));
}

Engine::Routine AwardPanel::AnimateRewardTick(bool isAwardingWildSymbol,
                                              std::function<void()> finishedCallback) {
    co_await LerpAnimatorFloat(_previousPercent, _progressPercentBounce, _progressBarSpeed);
    co_await LerpAnimatorFloat(_progressPercentBounce, _progressPercent, _bounceSpeed);
    AwardedSpin();
    _freeSpinsText->SetText(std::to_string(_rewardTicksCount));
    // The number of visible cards is also the index of the next one. With three cards, two can be
    // added; further card ticks only move the bar.
    if (isAwardingWildSymbol && _visibleSymbolRewards < _wildSymbolReveals.size()) co_await AddCard();
    SafeInvoke(finishedCallback);
}

Engine::Routine AwardPanel::AddCard() {
    _wildSymbolReveals[_visibleSymbolRewards]->Host().SetActive(true);
    // The index is used before it is raised, so the second card takes group 1. Cards already shown
    // move too, to make room.
    const auto& places = _wildSymbolPositionGroups[_visibleSymbolRewards++].Positions;
    for (std::size_t i = 0; i < std::min(places.size(), _wildSymbolReveals.size()); ++i)
        StartRoutine(LerpTransform(places[i], &_wildSymbolReveals[i]->Host()));
    _animator->SetTrigger("triggerWildSymbolAward");
    AwardedWildSymbol();
    while (!_awardWildSymbolsFinished) co_await Engine::NextFrame();
}

Engine::Routine AwardPanel::LerpAnimatorFloat(float start, float end, float speedModifier) {
    // The speed is turned into a duration: 4 moves per second take 0.25 seconds.
    co_await CurvePhase(1 / speedModifier, Engine::Curve::Linear(),
                        [&](float part) { _animator->SetFloat("Blend", std::lerp(start, end, part)); });
}

Engine::Routine AwardPanel::LerpTransform(Engine::Vector end,
                                          Engine::Ref<Engine::SceneObject> transformToLerp) {
    const Engine::Vector start = transformToLerp->place.position;
    co_await CurvePhase(1 / _wildRevealAdditionSpeed, Engine::Curve::Linear(),
                        [&](float part) { transformToLerp->SetPosition(Lerp(start, end, part)); });
}

// ---- The end ----

Engine::Routine AwardPanel::AnimateWildSymbolReveal() {
    std::size_t turned = 0;
    for (const auto& card : _wildSymbolReveals) {
        // Cards that were not awarded stay inactive and are not counted, or the wait at the end
        // would never finish.
        if (!card->Host().IsActive()) continue;
        ++turned;
        card->PlayReveal(Tied(this, [this] { ++_finishedRevealAnimations; }));
        RevealedWildSymbol();
        co_await Engine::Seconds(_wildSymbolRevealDelay);
    }
    while (_finishedRevealAnimations < turned) co_await Engine::NextFrame();
}

}  // namespace Slots
