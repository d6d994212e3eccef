#pragma once

#include <cstdint>

#include "game/reels/symbols/PaylineSymbolPresentation.h"

namespace Slots {

// A wild that can carry a multiplier. From its first win on, its animator shows the multiplier by the
// parameter "multiplier", instead of the usual states of a win. Other animators show a badge by a layer: the
// second one for 2, the third one for 3.
class PaylineSymbolMultiplierPresentation : public PaylineSymbolPresentation {
public:
    void TriggerMultipliedAnimation(std::int32_t argMultiplier) { _multiplier = argMultiplier; }
    void PlayWildMultiplierAnimations();
    void SetAnimationLayer(std::int32_t argMultiplier);  // 2 and 3 show a badge, other values none
    void PlayFirstTimeAwardingAudio();
    void Reset();  // removes the multiplier

    void HandleActiveAwarding() override;
    void HandleInactiveAwarding() override;
    Engine::Event<> FirstTimeAwardingActive;  // sent only once until `Reset`

private:
    std::int32_t _multiplier = 0;  // 0 for none
    bool _hasPlayedFirstTimeAwardingAudio = false, _hasTriggeredFirstTimeAwardingActive = false;

    AUTHORED(PaylineSymbolMultiplierPresentation, PlayFirstTimeAwardingAudio)
};

void PlayWildMultiplierSound(const IMachine& machine, std::int32_t multiplier);

}  // namespace Slots
