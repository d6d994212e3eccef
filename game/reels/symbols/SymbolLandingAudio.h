#pragma once

#include <memory>
#include <vector>

#include "game/reels/symbols/BaseSymbolPresentation.h"

namespace Slots {

class AudioEvent;

// Lets its symbol sound when it lands. Each that lands after another sounds the next event, up to the last.
class SymbolLandingAudio : public BaseSymbolPresentation {
public:
    void OnCreated() override;

private:
    void HandleBouncing();
    void HandleOffReel();

    static inline std::size_t _hitCount = 0;  // of all symbols, until one of them leaves the window

    std::vector<std::shared_ptr<AudioEvent>> _audioEvents;
    bool _hasLanded = false;

    AUTHORED(SymbolLandingAudio, _audioEvents)
};

}  // namespace Slots
