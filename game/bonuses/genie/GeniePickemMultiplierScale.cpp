/*
 * Builds the ladder from the prizes of the math model and slides it step by step. Init makes the
 * items and must run before Show, which puts the ladder on its first step. Advance only raises
 * _targetIndex; a single routine moves _currentIndex after it.
 */
#include "game/bonuses/genie/GeniePickemMultiplierScale.h"

#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/ui/Label.h"
#include "game/audio/AudioManager.h"
#include "game/core/text/Format.h"
#include "game/reels/MathModelExtensions.h"
#include "game/slot/SlotGame.h"
#include "game/spin_service/model/GenieGateway.h"

namespace Slots {

using Engine::Component;
DESCRIBED(GeniePickemMultiplierScaleItem, Component);
DESCRIBED(GeniePickemMultiplierScale, Component);

void GeniePickemMultiplierScaleItem::Init(int multiplier) {
    for (const auto& label : ValueText) label->SetText(Format("{0}x", multiplier));
}
void GeniePickemMultiplierScaleItem::Activate() { Animator->SetTrigger("trg_Hltd"); }
void GeniePickemMultiplierScaleItem::Deactivate() { Animator->SetTrigger("trg_Inactive"); }
void GeniePickemMultiplierScaleItem::OnEnabled() { Animator->Rebind(); }

void GeniePickemMultiplierScale::Init(const SlotGame& slotGame,
                                      const GeniePickemMultiplierScaleItem& itemPrefab) {
    _machineName = slotGame.MachineName();
    const auto genie =
        MathModelExtensions::GetEvaluation<SpinModel::GenieGatewayEvaluation>(*slotGame.MathModel());
    // There may be more positions than prizes but not fewer, as each item needs a place. An empty
    // list is refused because Show activates the first item.
    if (!genie || !genie->PickemPrizes || genie->PickemPrizes->empty() ||
        genie->PickemPrizes->size() > ItemPositions.size())
        throw std::runtime_error("the genie's ladder does not fit the prizes of its math model");
    for (const auto& prize : *genie->PickemPrizes) {
        // The size before the item is added is the index of the next unused position.
        _itemList.emplace_back(&Engine::Content::Copy(itemPrefab, ItemPositions[_itemList.size()]));
        _itemList.back()->Init(prize.value_or(0));
    }
}

void GeniePickemMultiplierScale::Show() {
    _currentIndex = _targetIndex = 0;
    _itemList[0]->Activate();
    ScaleRoot->SetPosition(PositionFor(0));
}

void GeniePickemMultiplierScale::Advance() {
    // Held at the last step: with 5 items the target goes no higher than 4.
    _targetIndex = std::min(_targetIndex + 1, int(_itemList.size()) - 1);
    // A routine that is already running reads the target again after each step, so it needs no
    // second one, which would move the same strip.
    if (!IsMoving()) _movement = StartRoutine(SeqAdvance());
}

Engine::Routine GeniePickemMultiplierScale::SeqAdvance() {
    constexpr float kSecondsAStep = 1;
    AudioManager& audio = *AudioManager::Instance();
    // With the current step at 1 and the target at 3, the strip makes two slides of a second each.
    while (_currentIndex < _targetIndex) {
        _itemList[_currentIndex]->Deactivate();
        audio.TriggerThemedOneShot("pick_em_bar", _machineName, "IN");
        const Engine::Vector from = PositionFor(_currentIndex), to = PositionFor(_currentIndex + 1);
        co_await Engine::Tween(kSecondsAStep, MovementCurve,
                               [&](float part) { ScaleRoot->SetPosition(from + (to - from) * part); });
        // Sets the exact end position, whatever value the authored curve ends on.
        ScaleRoot->SetPosition(to);
        _itemList[++_currentIndex]->Activate();
        // The index has already gone up, so the first advance plays "hltd_01".
        audio.TriggerThemedOneShot("pick_em_bar", _machineName, Format("hltd_{0:00}", _currentIndex));
    }
}

Engine::Vector GeniePickemMultiplierScale::PositionFor(int index) const {
    // Moves the strip by the opposite of the step's own position: a step at x = 300 puts the root
    // at x = -300.
    return Engine::Vector() - ItemPositions[index]->place.position;
}

}  // namespace Slots
