/*
 * Replaces the usual states of a win by a multiplier animation while a multiplier is stored.
 * `TriggerMultipliedAnimation` only stores the number, and the next active awarding shows it. Two
 * flags limit the first win's event and sound to one time each until `Reset` clears them together
 * with the number.
 */
#include "game/features/multipliers/PaylineSymbolMultiplierPresentation.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "game/audio/AudioManager.h"
#include "game/reels/IMachine.h"

namespace Slots {

DESCRIBED(PaylineSymbolMultiplierPresentation, PaylineSymbolPresentation);

void PaylineSymbolMultiplierPresentation::PlayWildMultiplierAnimations() {
    if (_animator && _animator->HasParameter("multiplier")) _animator->SetInteger("multiplier", _multiplier);
}

// Sets both layers, because a wild from the pool may still show the other badge.
void PaylineSymbolMultiplierPresentation::SetAnimationLayer(std::int32_t argMultiplier) {
    if (!_animator) return;
    // Badge 2 has layer index 1 and badge 3 index 2. For a multiplier of 3, layer 1 gets weight 0
    // and layer 2 weight 1.
    for (const int badge : {2, 3})
        if (badge - 1 < _animator->LayerCount()) _animator->SetLayerWeight(badge - 1, badge == argMultiplier);
}

void PaylineSymbolMultiplierPresentation::PlayFirstTimeAwardingAudio() {
    // Without a game the flag stays untouched, so a later call can still play the sound.
    if (_slotGame && !std::exchange(_hasPlayedFirstTimeAwardingAudio, true))
        PlayWildMultiplierSound(*_slotGame, _multiplier);
}

void PaylineSymbolMultiplierPresentation::Reset() {
    _multiplier = 0;
    _hasPlayedFirstTimeAwardingAudio = _hasTriggeredFirstTimeAwardingActive = false;
    // Runs after the multiplier is cleared, so that the animator receives 0.
    PlayWildMultiplierAnimations();
    HandleReset();
}

void PaylineSymbolMultiplierPresentation::HandleActiveAwarding() {
    if (_multiplier < 1) return PaylineSymbolPresentation::HandleActiveAwarding();
    Show("Idle", 1);  // above the lines, like every winning symbol
    PlayWildMultiplierAnimations();
    // The flag is set before the event goes out, so a listener that causes another awarding does
    // not receive it twice.
    if (!std::exchange(_hasTriggeredFirstTimeAwardingActive, true)) FirstTimeAwardingActive();
}

void PaylineSymbolMultiplierPresentation::HandleInactiveAwarding() {
    if (_multiplier == 0) PaylineSymbolPresentation::HandleInactiveAwarding();
}

void PlayWildMultiplierSound(const IMachine& machine, std::int32_t multiplier) {
    AudioManager::Instance()->TriggerThemedOneShot("bonus_scatter", machine.MachineName(),
                                                   "06_wild_transform" + std::to_string(multiplier) + "x");
}

}  // namespace Slots
