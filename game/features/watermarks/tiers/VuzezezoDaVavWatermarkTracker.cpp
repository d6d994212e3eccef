/*
 * Shows the running total of watermarks and marks the tier that comes next. Initialize has to run
 * first, as it supplies the tiers and the sounds. Show then starts a round at 0, SetWatermarkCount
 * takes each new total and decides whether a tier has changed, and Hide ends the round. The
 * current tier and the completed flag are what keep a change from being presented twice.
 */
#include "game/features/watermarks/tiers/VuzezezoDaVavWatermarkTracker.h"

#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/object/Described.h"
#include "engine/render/VirtualCamera.h"
#include "engine/ui/Image.h"
#include "game/audio/AudioManager.h"
#include "game/features/watermarks/tiers/VuzezezoDaVavFeatureConfig.h"
#include "game/reels/visuals/ImageCounter.h"

namespace Slots {

DESCRIBED(VuzezezoDaVavWatermarkTrackerItem, Engine::Component);
DESCRIBED(VuzezezoDaVavWatermarkTracker, Engine::Component);

// ---- A tier ----

void VuzezezoDaVavWatermarkTrackerItem::Initialize(const SpinModel::VuzezezoDaVavBonus& tier) {
    SetWatermarkCount(tier.RequiredObservedWatermarks.value_or(0));
}
void VuzezezoDaVavWatermarkTrackerItem::SetWatermarkCount(int argCount) { _imageCounter->SetCount(argCount); }
void VuzezezoDaVavWatermarkTrackerItem::TransformWatermarkCounterSymbol() {
    _symbolAniamtor->SetLayerWeight(1, 1);
}
void VuzezezoDaVavWatermarkTrackerItem::Reset() { _symbolAniamtor->SetLayerWeight(1, 0); }

Engine::Routine VuzezezoDaVavWatermarkTrackerItem::WaitAFrame(std::function<void()> argCallback) {
    co_await Engine::EndOfFrame();
    argCallback();
}

// ---- The tracker ----

void VuzezezoDaVavWatermarkTracker::Initialize(const SpinModel::VuzezezoDaVavEvaluation& evalation,
                                               std::shared_ptr<VuzezezoDaVavFeatureConfig> argconfig) {
    _featureConfig = std::move(argconfig);
    if (evalation.WatermarkBonuses) _vuzezezoDaVavBonuses = *evalation.WatermarkBonuses;
    for (std::size_t tier = 0; tier < std::min(_vuzezezoDaVavBonuses.size(), _watermarkTrackerItems.size());
         ++tier)
        _watermarkTrackerItems[tier]->Initialize(*_vuzezezoDaVavBonuses[tier]);
}

void VuzezezoDaVavWatermarkTracker::CheckContent() {
    // Checks the authored trigger name against the animator, so a misspelt name is reported here
    // and not when a total is shown.
    if (_animator && !_animator->HasParameter(_updateTriggerName))
        throw std::runtime_error("its animator needs the trigger " + _updateTriggerName);
}

ImageCounter& VuzezezoDaVavWatermarkTracker::WatermarkCounter() const { return *_watermarkCounter; }

void VuzezezoDaVavWatermarkTracker::Show() {
    _watermarkCounterContent->SetActive(true);
    _virtualCamera->Host().SetActive(true);
    // Show relies on Hide having set the current tier to -1. Only then does a total of 0 count as
    // a change to tier 0 and bring up the frame.
    _hasCompletedLastCounter = false;
    SetWatermarkCount(0, false);
}

void VuzezezoDaVavWatermarkTracker::Hide() {
    _move.Stop();
    _watermarkCounterContent->SetActive(false);
    _virtualCamera->Host().SetActive(false);
    _highlightImage->Host().SetActive(false);
    _currentWatermarkTier = -1;
    for (const auto& item : _watermarkTrackerItems) item->Reset();
}

int VuzezezoDaVavWatermarkTracker::TierAfter(int total) const {
    // Finds the first tier that needs more than the total. With tiers at 4, 8 and 15, a total of 3
    // gives 0, a total of 4 gives 1, and 15 gives -1. A tier without a number counts as reached,
    // since an empty optional compares as smaller than any number.
    for (int tier = 0; tier < std::ssize(_vuzezezoDaVavBonuses); ++tier)
        if (_vuzezezoDaVavBonuses[tier]->RequiredObservedWatermarks > total) return tier;
    return -1;
}

void VuzezezoDaVavWatermarkTracker::SetWatermarkCount(int argWatermarkCount, bool playQualifyAudio) {
    _watermarkCounter->SetCount(argWatermarkCount);
    if (argWatermarkCount > 0) _animator->SetTrigger(_updateTriggerName);

    const int tier = TierAfter(argWatermarkCount);
    const bool isComplete = tier < 0;
    // Goes on only when the tier rises, or the first time that all are reached. With tiers at 4
    // and 8, a total of 5 moves from tier 0 to 1 and turns item 0. A total of 9 then turns item 1
    // and removes the frame, and 10 returns here, because the flag is already set.
    if (isComplete ? std::exchange(_hasCompletedLastCounter, true) : tier <= _currentWatermarkTier) return;
    if (playQualifyAudio)
        AudioManager::Instance()->Trigger(_featureConfig->CounterWatermarkQualifyToChangeAudioEvent);
    _highlightImage->Host().SetActive(!isComplete);
    TurnItem(isComplete ? _currentWatermarkTier : tier - 1);
    if (isComplete) return;

    _currentWatermarkTier = tier;
    // There may be more tiers than items on the screen. The tier is still recorded, but the frame
    // has no place to go.
    if (tier >= std::ssize(_watermarkTrackerItems)) return;
    const Engine::Vector place = _watermarkTrackerItems[tier]->Host().WorldPosition();
    _move.Stop();
    if (tier == 0)
        _highlightImage->Host().SetWorldPosition(place);
    else
        _move = StartRoutine(MoveHighlight(place));
}

void VuzezezoDaVavWatermarkTracker::TurnItem(int tier) {
    if (tier >= 0 && tier < std::ssize(_watermarkTrackerItems))
        _watermarkTrackerItems[tier]->TransformWatermarkCounterSymbol();
}

Engine::Routine VuzezezoDaVavWatermarkTracker::MoveHighlight(Engine::Vector targetPosition) {
    // Read when the move begins, so a frame that was stopped on its way goes on from where it is.
    const Engine::Vector start = _highlightImage->Host().WorldPosition();
    AudioManager::Instance()->Trigger(_featureConfig->CounterWatermarkFrameMoveAudioEvent);
    const auto move = [=, this](float part) {
        _highlightImage->Host().SetWorldPosition(start + (targetPosition - start) * part);
    };
    co_await Engine::Tween(0.5f, Engine::Curve::Linear(), move);
}

}  // namespace Slots
