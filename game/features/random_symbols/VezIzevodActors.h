#pragma once

#include "engine/animation/Animator.h"
#include "game/features/random_symbols/VezIzevodAudio.h"

// Who plays in the view's presentations. Without an animator an actor does nothing, and is done at once.
namespace Slots::VezIzevod {

class View;

// The dragon: it freezes the reels and breaks the ice. Its clips say when that happens, and what is heard.
class VezIzevod : public Engine::Component {
public:
    void Initialize(Shake* cameraShake, AudioController audioController, View* argView);

    void PlayFreezeReelsAnimation();
    void PlayBreakIceAnimation();
    bool HasSlammedTail() const { return _hasSlammedTail; }  // in the break that is being played
    void PlayScreenFeezeAnimation();                         // when free spins end
    void PlayDragonRoar();

    // ---- For its clips ----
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

// What hides the reels while their symbols are covered.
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

// The backdrop, which has another look in free spins.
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
