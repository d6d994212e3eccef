/*
 * Picks the sound for an anticipating reel, and ends the effect by letting its particles run out
 * before the host object is destroyed.
 */
#include "game/slot/anticipation/Anticipation.h"

#include <algorithm>

#include "engine/object/Described.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/scene/World.h"
#include "game/audio/AudioEvent.h"

namespace Slots {

using Engine::Component;
DESCRIBED(Anticipation, Component);

void Anticipation::OnStarted() {
    if (_audioEvent)
        Host().SetPosition(Host().place.position + Engine::Vector(_positionOffset.x, _positionOffset.y));
}

std::shared_ptr<AudioEvent> Anticipation::AudioFor(int count) const {
    // The count is the index itself: with 3 sounds, counts 0 to 2 find an entry and 3 gives null.
    return _audioEvent && std::size_t(count) < _audioEvent->size() ? (*_audioEvent)[std::size_t(count)]
                                                                   : nullptr;
}

void Anticipation::DisableEmission() {
    if (!_particleSystems.empty()) StartRoutine(FadeOut());
}

Engine::Routine Anticipation::FadeOut() {
    float duration = 0;
    for (const auto& particles : _particleSystems) {
        particles->SetEmission(false);
        particles->SetLoop(false);
        // The longest system decides: durations of 1.5 and 2 seconds make the routine wait for 2.
        duration = std::max(duration, particles->Duration());
    }
    co_await Engine::Seconds(duration);
    Engine::Destroy(&Host());
}

}  // namespace Slots
