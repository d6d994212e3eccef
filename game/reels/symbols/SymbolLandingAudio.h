#pragma once

#include <memory>
#include <vector>

#include "engine/object/OfThisRun.h"
#include "game/reels/symbols/BaseSymbolPresentation.h"

namespace Slots {

class AudioEvent;

// Plays a sound when its symbol lands. Each further symbol plays the next event of the list, up to the last
// one.
class SymbolLandingAudio : public BaseSymbolPresentation {
public:
    void OnCreated() override;

private:
    void HandleBouncing();
    void HandleOffReel();

    // Counts the landings of all symbols, and starts again when one of them leaves the window.
    static inline auto& _hitCount = Engine::OfThisRun<std::size_t>();

    std::vector<std::shared_ptr<AudioEvent>> _audioEvents;
    bool _hasLanded = false;

    AUTHORED(SymbolLandingAudio, _audioEvents)
};

}  // namespace Slots
