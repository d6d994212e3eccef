#pragma once

#include "engine/animation/Animator.h"
#include "game/features/random_symbols/VezIzevodAudio.h"

// The characters and objects in the view's presentations. Without an animator they do nothing, and are
// finished at once.
namespace Slots::VezIzevod {

class View;

// The dragon, which freezes the reels and breaks the ice. Its animation clips call the functions that do so,
// and those that play its sounds.
class VezIzevod : public Engine::Component {
public:
    void Initialize(Shake* cameraShake, AudioController audioController, View* argView);

    void PlayFreezeReelsAnimation();
    void PlayBreakIceAnimation();
    // Whether the tail has hit the ice in the animation that is being played.
    bool HasSlammedTail() const { return _hasSlammedTail; }
    void PlayScreenFeezeAnimation();  // at the end of free spins
    void PlayDragonRoar();

    // ---- Called by animation clips ----
    void ShowReelsCovered();
    void BreakIceSymbols() { _hasSlammedTail = true; }
    void PlayDragonRoarSFX() { _audioController.PlayDragonRoar(); }
    void PlayTailSlamSFX() { _audioController.PlayDragonTailSlam(); }
    void PlayTailLiftSFX() { _audioController.PlayDragonTailLift(); }
    void PlayIceBreathSFX();
    void PlayBonusStartDragonMovementSFX() { _audioController.PlayBonusStartDragonMovement(); }
    void PlayBonusEndIceBreathSFX() { _audioController.PlayBonusEndScreenFreeze(); }
    void ApplyCameraTrauma(float traumaValue);

    void OnEnabled() override;
    void OnDisabled() override;
    void CheckContent() override;

private:
    static constexpr std::size_t BreakIceStateHash = Engine::HashOf("Base Layer.BreakIce"),
                                 TriggerFreezeReelsHash = Engine::HashOf("triggerFreezeReels"),
                                 TriggerBreakIceHash = Engine::HashOf("triggerBreakIce"),
                                 TriggerFreezeScreenHash = Engine::HashOf("triggerFreezeScreen"),
                                 TriggerDragonRoar = Engine::HashOf("triggerRoar");

    void HandleBehaviourStateExit(const Engine::StateInfo& stateInfo);

    Engine::OptionalRef<Engine::Animator> _animator;
    Engine::Ref<Shake> _cameraShake;
    AudioController _audioController;
    Engine::Ref<View> _view;
    bool _hasSlammedTail = false, _isEndBonusFreeze = false;

    AUTHORED(VezIzevod, _animator, ShowReelsCovered, BreakIceSymbols, PlayDragonRoarSFX, PlayTailSlamSFX,
             PlayTailLiftSFX, PlayIceBreathSFX, PlayBonusStartDragonMovementSFX, PlayBonusEndIceBreathSFX,
             ApplyCameraTrauma)
};

// The sheet of ice that hides the reels while their symbols are being covered.
class IceSheet : public Engine::Component {
public:
    Engine::Routine PlayFreezeAnimation();
    Engine::Routine PlayBreakingAnimation();
    void ResetToDefaultAnimState();

    void CheckContent() override;

private:
    Engine::OptionalRef<Engine::Animator> _animator;
    AUTHORED(IceSheet, _animator)
};

// The background, which looks different in free spins.
class IceWorld : public Engine::Component {
public:
    void PlayDefaultAnimation();
    void PlayFreeSpinsAnimation();

    void OnEnabled() override { PlayDefaultAnimation(); }

private:
    static constexpr std::size_t TriggerDefaultHash = Engine::HashOf("triggerDefault"),
                                 TriggerFreeSpinsHash = Engine::HashOf("triggerFreeSpins");

    Engine::OptionalRef<Engine::Animator> _animator;
    AUTHORED(IceWorld, _animator)
};

}  // namespace Slots::VezIzevod
