#pragma once

#include "game/slot/BaseMachineConfig.h"

namespace Slots {

class AudioEvent;

// How a machine shows its free spins.
class FreeSpinBonusConfig : public BaseMachineConfig {
public:
    const std::shared_ptr<AudioEvent>& IntroTransitionAudioEvent() const {  // or none: the bonus's music
        return _introTransitionAudioEvent;
    }
    bool FreeSpinUIControlOverride() const {
        return _freeSpinUIControlOverride;
    }  // it shows its own counters

private:
    std::shared_ptr<AudioEvent> _introTransitionAudioEvent;
    bool _freeSpinUIControlOverride = false;
};

}  // namespace Slots
