#pragma once

#include <memory>

#include "engine/audio/AudioClip.h"
#include "engine/render/Listed.h"

namespace Engine {

struct Voice;

// Plays one sound at a time. The source counts time by frames, with the length and the pitch of the clip, so
// sounds end at the same moments without a sound device, and in runs that are faster than real time. The time
// scale has no effect, because slow motion would lower the pitch.
class SoundSource : Listed<SoundSource> {
public:
    SoundSource() = default;
    ~SoundSource();

    const std::shared_ptr<AudioClip>& Clip() const { return _clip; }
    void SetClip(std::shared_ptr<AudioClip> clip);  // stops the sound if it is another clip or null
    float ClipLength() const { return _clip ? _clip->Length() : 0; }

    // Plays from the beginning, or from the place where the sound was paused or set to.
    void Play() { PlayDelayed(0); }
    void PlayDelayed(float seconds);
    void Pause();
    void Resume();  // does nothing unless the sound was paused
    void Stop();
    bool IsPlaying() const;  // also true during its delay
    bool IsPaused() const { return _state == State::Paused; }

    float PlaybackTime() const;  // in seconds from the beginning; 0 when it has ended
    void SetPlaybackTime(float seconds);

    float Volume() const { return _volume; }
    void SetVolume(float volume) { _volume = volume; }
    void SetPitch(float pitch);  // 2 is twice as fast and an octave higher
    bool Loop() const { return _loop; }
    void SetLoop(bool loop);
    bool Mute() const { return _mute; }
    void SetMute(bool mute) { _mute = mute; }

protected:
    std::shared_ptr<AudioClip> _clip;
    float _volume = 1, _pitch = 1;
    bool _loop = false, _mute = false;

private:
    friend class Listed<SoundSource>;
    friend class SoundOutput;
    enum class State { Stopped, Playing, Paused };

    double Position() const;  // the present place, as if the clip had no end
    bool IsOver() const;
    void Settle();  // called before the speed of the sound changes

    State _state = State::Stopped;
    // At the moment `_since`, the sound is at `_from` in the clip. This moment is in the future during a
    // delay. While the sound is paused, `_since` is the rest of the delay.
    double _from = 0, _since = 0;
    std::shared_ptr<Voice> _voice;  // null if it cannot be heard
    bool _hasJumped = false;        // the output has to start again at another place
};

}  // namespace Engine
