/*
 * Runs a row of steps that light up one after another as cascades follow each other, each step
 * showing its number of free spins. Initialize must come first, because it creates the steps from
 * the configured prefabs. IncrementCascadeCount then moves the light forward, and DropCascadeCount
 * takes it back step by step in the routine SeqDrop. All of them share _cascadeCounter, the index
 * of the lit step, which is negative when none is lit, and _isDropping, which is true while
 * SeqDrop runs.
 */
#include "game/features/cascades/CascadingFreeGamesCounterController.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/ui/Label.h"
#include "game/audio/AudioManager.h"
#include "game/core/text/Format.h"

namespace Slots {

DESCRIBED(CascadingFreeGamesCounterStepController, Engine::Component);
DESCRIBED(CascadingFreeGamesCounterFeatureConfig, BaseMachineConfig);
DESCRIBED(CascadingFreeGamesCounterController, Engine::Component);

// ---- A step ----

void CascadingFreeGamesCounterStepController::Initialize(int freeSpinCount, bool isMirror) {
    // A negative horizontal scale flips the sprite.
    for (const auto& sprite : MirriableSprites) sprite->SetScale({isMirror ? -1.f : 1.f, 1});
    ColdReset(false, freeSpinCount);
}

void CascadingFreeGamesCounterStepController::ColdReset(bool isFreeSpin, int freeSpinCount) {
    _count = freeSpinCount;
    // A positive count shows the counter and zero shows the other roots. A negative count would
    // hide both.
    for (const auto& root : RootsCounter) root->SetActive(_count > 0);
    for (const auto& root : RootsNothing) root->SetActive(_count == 0);
    for (const auto& label : CounterValues) label->SetText(_count > 0 ? ToText(_count) : "");
    Animator->SetInteger("int_GameState", isFreeSpin);
    SetIdle();
}

void CascadingFreeGamesCounterStepController::SetState(int state) { Animator->SetInteger("state", state); }

// ---- The row of steps ----

void CascadingFreeGamesCounterController::Initialize(
    std::shared_ptr<CascadingFreeGamesCounterFeatureConfig> config, std::string machineName) {
    _config = std::move(config);
    _machineName = std::move(machineName);
    for (std::size_t i = 0; i < StepTransforms.size(); ++i) {
        // StepPrefabs and the counter values need at least as many entries as StepTransforms,
        // because `at` throws for a missing one.
        _steps.emplace_back(&Engine::Content::Copy(*_config->StepPrefabs.at(i), StepTransforms[i]));
        // The second, fourth and further even steps are mirrored.
        _steps.back()->Initialize(_config->BaseGameCounterValues.at(i), i % 2 == 1);
    }
}

void CascadingFreeGamesCounterController::SetFreeSpinMode(bool isFreeSpin) {
    const auto& values = isFreeSpin ? _config->FreeSpinsCounterValues : _config->BaseGameCounterValues;
    for (std::size_t i = 0; i < _steps.size(); ++i) _steps[i]->ColdReset(isFreeSpin, values.at(i));
}

void CascadingFreeGamesCounterController::IncrementCascadeCount() {
    if (_isDropping) ResetCascadeCount();  // the steps still lit belong to the previous spin
    // At the maximum the current step stays lit and no sound plays.
    if (IsMaxValue()) return;
    // LitStep follows the counter: before the increment it is the old step, after it the new one.
    if (LitStep()) LitStep()->SetHidden();
    ++_cascadeCounter;
    LitStep()->SetActive();
    // The sounds are numbered from 1, so the first step, with index 0, plays "item_up_01".
    AudioManager::Instance()->TriggerThemedOneShot("casc_counter", _machineName,
                                                   Format("item_up_0{0}", _cascadeCounter + 1));
}

void CascadingFreeGamesCounterController::DropCascadeCount(bool isMute) {
    // A second call during a drop skips the rest of the animation and clears the remaining steps
    // at once.
    if (_isDropping) return ResetCascadeCount();
    if (!LitStep()) return;
    if (!isMute) AudioManager::Instance()->TriggerThemedOneShot("casc_counter", _machineName, "item_down");
    StartRoutine(SeqDrop());
}

Engine::Routine CascadingFreeGamesCounterController::SeqDrop() {
    _isDropping = true;
    for (; LitStep(); --_cascadeCounter) {
        LitStep()->SetIdle();
        // Higher steps go out faster: index 9 waits about 0.056 seconds, and index 5 and all below
        // it wait 0.1 seconds.
        co_await Engine::Seconds(0.5f / float(std::max(_cascadeCounter, 5)));
    }
    _isDropping = false;
}

void CascadingFreeGamesCounterController::ResetCascadeCount() {
    // SeqDrop must stop first, or it would go on lowering the same counter. It then cannot clear
    // _isDropping itself, so that is done here.
    StopRoutines();
    _isDropping = false;
    for (; LitStep(); --_cascadeCounter) LitStep()->SetIdle();
}

void CascadingFreeGamesCounterController::BonusTriggered() {
    if (LitStep()) LitStep()->Trigger();
}

CascadingFreeGamesCounterStepController* CascadingFreeGamesCounterController::LitStep() const {
    // Only the lower bound is checked. The upper one depends on IncrementCascadeCount asking
    // IsMaxValue before it raises the index.
    return _cascadeCounter < 0 ? nullptr : _steps[std::size_t(_cascadeCounter)].Get();
}
int CascadingFreeGamesCounterController::GetCurrentCount() const {
    // -1 means that no step is lit, while 0 is the count of a lit step without free spins.
    return LitStep() ? LitStep()->GetCount() : -1;
}
Engine::SceneObject* CascadingFreeGamesCounterController::GetCurrentPosition() const {
    return LitStep() ? &LitStep()->Host() : nullptr;
}

}  // namespace Slots
