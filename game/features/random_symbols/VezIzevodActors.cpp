/*
 * Drives the animators of the dragon, the sheet of ice and the backdrop. The view starts the
 * dragon's animations, and the clips call back: ShowReelsCovered goes on to the view, and
 * BreakIceSymbols sets the flag that the view polls while it waits for the tail. The other
 * callbacks play sounds or shake the camera.
 */
#include "game/features/random_symbols/VezIzevodActors.h"

#include "engine/animation/AnimatorWait.h"
#include "engine/animation/SimpleStateMachineBehavior.h"
#include "engine/object/Described.h"
#include "game/features/random_symbols/VezIzevodView.h"

namespace Slots::VezIzevod {

using Engine::Component, Engine::SimpleStateMachineBehavior;
DESCRIBED(VezIzevod, Component);
DESCRIBED(IceSheet, Component);
DESCRIBED(IceWorld, Component);

static void Fire(Engine::Animator* animator, std::size_t trigger) {
    if (animator) animator->SetTrigger(trigger);
}

// ---- The dragon ----

void VezIzevod::Initialize(Shake* cameraShake, AudioController audioController, View* argView) {
    // Until this has run, ShowReelsCovered and ApplyCameraTrauma do nothing and the default audio
    // controller is silent.
    _cameraShake = cameraShake;
    _audioController = std::move(audioController);
    _view = argView;
}

void VezIzevod::PlayFreezeReelsAnimation() {
    _isEndBonusFreeze = false;
    Fire(_animator, TriggerFreezeReelsHash);
}
void VezIzevod::PlayBreakIceAnimation() {
    // Cleared before the trigger, so that an earlier hit does not count for this slam. Without an
    // animator no clip can report a hit, so the flag starts as true and the view's wait ends at
    // once.
    _hasSlammedTail = !_animator;
    Fire(_animator, TriggerBreakIceHash);
}
void VezIzevod::PlayScreenFeezeAnimation() {
    _isEndBonusFreeze = true;
    Fire(_animator, TriggerFreezeScreenHash);
}
void VezIzevod::PlayDragonRoar() {
    Fire(_animator, TriggerDragonRoar);
    if (_animator) PlayDragonRoarSFX();
}

void VezIzevod::ShowReelsCovered() {
    if (_view) _view->ShowReelsCovered();
}
void VezIzevod::PlayIceBreathSFX() {
    // Both freezes can share this clip callback, because the function that started the freeze has
    // set the flag that selects the sound.
    _isEndBonusFreeze ? PlayBonusEndIceBreathSFX() : _audioController.PlayDragonIceBreath();
}
void VezIzevod::ApplyCameraTrauma(float traumaValue) {
    if (_cameraShake) _cameraShake->ApplyTrauma(traumaValue);
}

void VezIzevod::OnEnabled() {
    _hasSlammedTail = false;
    if (!_animator) return;
    // Added at each enabling and removed in OnDisabled, so that listeners do not pile up.
    for (auto* behaviour : _animator->GetBehaviours<SimpleStateMachineBehavior>())
        behaviour->StateExit.Add(this, &VezIzevod::HandleBehaviourStateExit);
}
void VezIzevod::OnDisabled() {
    if (!_animator) return;
    for (auto* behaviour : _animator->GetBehaviours<SimpleStateMachineBehavior>())
        behaviour->StateExit.RemoveListenersOf(this);
}
void VezIzevod::HandleBehaviourStateExit(const Engine::StateInfo& stateInfo) {
    // Other states report their exit here too, but only the end of BreakIce withdraws the hit.
    if (stateInfo.fullPathHash == BreakIceStateHash) _hasSlammedTail = false;
}

// The view waits for a hit that comes from this animation. Without the state or the trigger that
// wait would not end, so the content is refused here.
void VezIzevod::CheckContent() {
    if (_animator &&
        !(_animator->HasState(BreakIceStateHash) && _animator->HasParameter(TriggerBreakIceHash)))
        throw std::runtime_error("its animator needs the state BreakIce and the trigger triggerBreakIce");
}

// ---- The ice ----

Engine::Routine IceSheet::PlayFreezeAnimation() {
    return Engine::TriggerToEnd(_animator, "triggerFreeze", "Base Layer.Freeze");
}
Engine::Routine IceSheet::PlayBreakingAnimation() {
    return Engine::TriggerToEnd(_animator, "triggerBreak", "Base Layer.Break");
}
void IceSheet::ResetToDefaultAnimState() {
    if (_animator) _animator->Play("Default", 0);
}

void IceSheet::CheckContent() {
    for (const char* state : {"Default", "Freeze", "Break"})
        if (_animator && !_animator->HasState(state))
            throw std::runtime_error(std::string("its animator needs the state ") + state);
}

// ---- The backdrop ----

void IceWorld::PlayDefaultAnimation() { Fire(_animator, TriggerDefaultHash); }
void IceWorld::PlayFreeSpinsAnimation() { Fire(_animator, TriggerFreeSpinsHash); }

}  // namespace Slots::VezIzevod
