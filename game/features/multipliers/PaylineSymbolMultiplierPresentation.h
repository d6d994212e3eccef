#pragma once

#include <cstdint>

#include "game/reels/symbols/PaylineSymbolPresentation.h"

namespace Slots {

// A wild that can carry a multiplier. Its animator shows that by the integer "multiplier" from its first win
// on, in place of the usual states of a win; or by a layer, the second for 2 and the third for 3.
class PaylineSymbolMultiplierPresentation : public PaylineSymbolPresentation {
public:
    void TriggerMultipliedAnimation(std::int32_t argMultiplier) { _multiplier = argMultiplier; }
    void PlayWildMultiplierAnimations();
    void SetAnimationLayer(std::int32_t argMultiplier);  // any other value: no badge
    void PlayFirstTimeAwardingAudio();
    void Reset();  // it has no multiplier

    void HandleActiveAwarding() override;
    void HandleInactiveAwarding() override;
    Engine::Event<> FirstTimeAwardingActive;  // once until `Reset`

private:
    std::int32_t _multiplier = 0;  // 0: none
    bool _hasPlayedFirstTimeAwardingAudio = false, _hasTriggeredFirstTimeAwardingActive = false;

    AUTHORED(PaylineSymbolMultiplierPresentation, PlayFirstTimeAwardingAudio)
};

void PlayWildMultiplierSound(const IMachine& machine, std::int32_t multiplier);

}  // namespace Slots
