#pragma once

#include "engine/audio/SoundSource.h"
#include "engine/scene/Component.h"

namespace Engine {

// Plays a sound for an object. The sound begins when the object is switched on, unless content says
// otherwise, and ends with the object.
class AudioSource : public Component, public SoundSource {
public:
    void OnEnabled() override {
        if (_playOnEnable && _clip) Play();
    }
    void OnDisabled() override { Stop(); }

private:
    bool _playOnEnable = true;

    AUTHORED(AudioSource, _clip, _volume, _pitch, _loop, _mute, _playOnEnable, Play, PlayDelayed, Pause,
             Resume, Stop, SetVolume, SetMute)
};

}  // namespace Engine
