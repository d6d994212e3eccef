/*
 * Plays a landing sound when the symbol's Bouncing event is raised, and picks it by a count that
 * all symbols share.
 */
#include "game/reels/symbols/SymbolLandingAudio.h"

#include "engine/object/Described.h"
#include "game/audio/AudioManager.h"
#include "game/reels/symbols/Symbol.h"

namespace Slots {

DESCRIBED(SymbolLandingAudio, BaseSymbolPresentation);

void SymbolLandingAudio::OnCreated() {
    BaseSymbolPresentation::OnCreated();
    _symbol->Bouncing.Add(this, &SymbolLandingAudio::HandleBouncing);
    _symbol->OffReel.Add(this, &SymbolLandingAudio::HandleOffReel);
}

void SymbolLandingAudio::HandleBouncing() {
    if (_audioEvents.empty()) return;
    const std::size_t last = _audioEvents.size() - 1;
    // Lists may differ in length, so the shared count is first cut to this one. With three events,
    // successive landings play 0, 1, 2, 2.
    _hitCount = std::min(_hitCount, last);
    AudioManager::Instance()->TriggerOneShot(_audioEvents[_hitCount]->id);
    if (_hitCount < last) ++_hitCount;
    _hasLanded = true;
}

void SymbolLandingAudio::HandleOffReel() {
    // Only a symbol that has landed restarts the count; symbols that just pass through the window
    // leave it alone.
    if (std::exchange(_hasLanded, false)) _hitCount = 0;
}

}  // namespace Slots
