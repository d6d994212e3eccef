#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/object/Vector.h"
#include "engine/scene/Component.h"

namespace Engine {
class ParticleSystem;
}

namespace Slots {

class AudioEvent;

// The effect over a reel that spins longer to keep the player in suspense.
class Anticipation : public Engine::Component {
public:
    bool HasOverridingAudio() const { return _audioEvent.has_value(); }
    // The sound for the `count`th reel that anticipates; null for the machine's usual sound.
    std::shared_ptr<AudioEvent> AudioFor(int count) const;

    void DisableEmission();  // lets the effect fade out, and then destroys it

    void OnStarted() override;

private:
    Engine::Routine FadeOut();

    std::vector<Engine::Ref<Engine::ParticleSystem>> _particleSystems;
    std::optional<std::vector<std::shared_ptr<AudioEvent>>> _audioEvent;
    Engine::Vector3 _positionOffset;

    AUTHORED(Anticipation, _particleSystems, _audioEvent, _positionOffset)
};

}  // namespace Slots
