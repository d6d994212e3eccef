#pragma once

#include <memory>

#include "engine/audio/AudioClip.h"
#include "engine/render/Listed.h"

namespace Engine {

struct Voice;

// Plays one sound at a time. It keeps its own time by the frames, from the clip's length and its pitch: in a
// run without a sound device, or faster than real time, sounds end at the same moments. They do not follow
// the time scale: slow motion does not lower their voices.
class SoundSource : Listed<SoundSource> {
public:
    SoundSource() = default;
    ~SoundSource();

    const std::shared_ptr<AudioClip>& Clip() const { return _clip; }
    void SetClip(std::shared_ptr<AudioClip> clip);  // another one, or none, stops it
    float ClipLength() const { return _clip ? _clip->Length() : 0; }

    // From the beginning, or from where it was paused or put.
    void Play() { PlayDelayed(0); }
    void PlayDelayed(float seconds);
    void Pause();
    void Resume();  // only what was paused
    void Stop();
    bool IsPlaying() const;  // also while it waits for its delay
    bool IsPaused() const { return _state == State::Paused; }

    float PlaybackTime() const;  // seconds into the clip; 0 when it has ended
    void SetPlaybackTime(float seconds);

    float Volume() const { return _volume; }
    void SetVolume(float volume) { _volume = volume; }
    float Pitch() const { return _pitch; }
    void SetPitch(float pitch);  // 2: twice as fast, an octave higher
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

    double Position() const;  // now, as if it had no end
    bool IsOver() const;
    void Settle();  // before something changes how fast time passes in it

    State _state = State::Stopped;
    // It is at `_from` in the clip at the moment `_since`, which is still to come while it is delayed. While
    // it is paused, `_since` is what remains of the delay.
    double _from = 0, _since = 0;
    std::shared_ptr<Voice> _voice;  // none: it cannot be heard
    bool _hasJumped = false;        // what is heard has to start anew
};

}  // namespace Engine
