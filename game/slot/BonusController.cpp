/*
 * Takes the bonuses of a spin through a queue, a single active place and a stack of paused ones.
 * `ActivateBonuses` fills the queue in order of priority, and `StartNextBonus` starts the chain.
 * From then on `HandleEnded` drives it: each end starts the next queued bonus, else resumes the
 * one paused last, else finishes the chain and reports the total.
 */
#include "game/slot/BonusController.h"

#include "game/slot/BonusFactory.h"
#include "game/slot/SlotGame.h"
#include "game/slot/UnstableSort.h"

namespace Slots {

void BonusController::ActivateBonuses(const std::shared_ptr<SpinModel::SpinResult>& argSpinResult) {
    for (IBonus* bonus : _slotGame.BonusFactory().GetPooledBonuses())
        if (bonus && bonus->ShouldActivate(argSpinResult)) AddBonus(bonus);
}

void BonusController::AddBonus(IBonus* bonus) {
    if (bonus) {
        // Compares identity, and only within the queue. The active bonus has left the queue, so it
        // can be queued again.
        if (std::ranges::count(_triggeredBonuses, bonus, &Engine::Ref<IBonus>::Get)) return;
        _triggeredBonuses.emplace_back(bonus);
    }
    SortByPriority();
}

void BonusController::SortByPriority() {
    // The highest priority comes first: 5, 20 and 10 play as 20, 10, 5. Nothing here settles the
    // order of equal priorities.
    UnstableSort(_triggeredBonuses,
                 [](const IBonus* a, const IBonus* b) { return a->Priority() > b->Priority(); });
}

void BonusController::StartNextBonus() {
    if (_triggeredBonuses.empty()) return;

    // Has to be a copy, because `pop_front` destroys the element.
    const Engine::Ref<IBonus> bonus = _triggeredBonuses.front();
    _triggeredBonuses.pop_front();
    _activeBonus = bonus;
    StartNewBonus(bonus);
    // Subscribed before the start, so that a bonus which ends within `BonusStart` is still
    // handled.
    bonus->Ended.Add(this, &BonusController::HandleEnded);
    bonus->BonusStart();
}

void BonusController::PauseActiveBonus() {
    if (!_activeBonus) return;
    // The hold at an index belongs to the bonus at the same index of `_pausedStack`, so both
    // vectors must grow and shrink together.
    _holdsOfPaused.push_back(std::make_unique<Hold>());
    _holdsOfPaused.back()->Take(*_activeBonus);
    _pausedStack.push_back(std::exchange(_activeBonus, {}));
}

void BonusController::ResumeLastPausedBonus() {
    if (_pausedStack.empty()) return;
    _activeBonus = _pausedStack.back();
    _pausedStack.pop_back();
    // Taken off both vectors before the release: a pause during `Release` pushes new entries,
    // which a later `pop_back` would remove instead.
    const auto hold = std::move(_holdsOfPaused.back());
    _holdsOfPaused.pop_back();
    hold->Release();  // the bonus may be paused again at once
}

Engine::Ref<IBonus> BonusController::NextOrActiveBonus() const {
    if (_activeBonus) return _activeBonus;
    return _triggeredBonuses.empty() ? nullptr : _triggeredBonuses.front().Get();
}

void BonusController::HandleEnded(std::uint64_t totalReward) {
    if (const Engine::Ref<IBonus> bonus = _activeBonus) {
        Hold::Forget(*bonus);
        BonusEnded(bonus);
        ++BonusesCompleted;
        // `StartNextBonus` subscribes each time, so without this a bonus that plays twice would be
        // handled twice at its second end.
        bonus->Ended.Remove(this, &BonusController::HandleEnded);
        _totalReward += totalReward;
    }
    // Queued bonuses go before paused ones. If A is paused while B plays and C is queued, the
    // order is B, C, then A again. The ended bonus stays in `_activeBonus` until the next one
    // replaces it or the chain finishes.
    if (!_triggeredBonuses.empty()) return StartNextBonus();
    if (!_pausedStack.empty()) return ResumeLastPausedBonus();
    if (_activeBonus) FinishChain();
}

void BonusController::FinishChain() {
    // Cleared first, so listeners to `PlayedAllBonuses` find no active bonus. The pool is reset
    // only after they have run, and the total is zeroed once it has been passed on: wins of 100
    // and 50 are reported as 150.
    _activeBonus = nullptr;
    PlayedAllBonuses(_totalReward);
    _slotGame.BonusFactory().ResetPool();
    BonusesCompleted = 0;
    _totalReward = 0;
}

}  // namespace Slots
