/*
 * Computes where a sound is from the frame clock, without asking the output. The place follows
 * from `_from`, `_since` and the pitch, so whatever changes the speed calls `Settle` first.
 * `_hasJumped` tells `SoundOutput` to replace its voice.
 */
#include "engine/audio/SoundSource.h"

#include <cmath>

#include "engine/audio/Voice.h"
#include "engine/object/Clock.h"

namespace Engine {

SoundSource::~SoundSource() {
    if (_voice) _voice->isWanted = false;
}

double SoundSource::Position() const {
    // From 2 s at pitch 1.5, the place is 5 s after two seconds. During a delay the elapsed time
    // is negative and counts as 0.
    return _state == State::Playing ? _from + std::max(0., Time().real - _since) * _pitch : _from;
}

bool SoundSource::IsOver() const {
    const float length = ClipLength();
    return length == 0 || (!_loop && Position() + kTimeRounding >= length);
}

// Makes the present place the new starting point. Otherwise, raising the pitch from 1 to 2 after 3
// s would jump to 6 s. A delay keeps its later `_since`.
void SoundSource::Settle() {
    if (_state != State::Playing) return;
    if (IsOver()) return Stop();
    _from = Position();
    _since = std::max(_since, Time().real);
}

void SoundSource::SetClip(std::shared_ptr<AudioClip> clip) {
    if (clip == _clip) return;
    Stop();
    _clip = std::move(clip);
}

void SoundSource::PlayDelayed(float seconds) {
    ClipLength();  // reads the clip now, because the bundle of a machine may be gone before its sound has
                   // ended
    if (_state == State::Playing) _from = 0;
    _state = State::Playing;
    _since = Time().real + std::max(0.f, seconds);
    _hasJumped = true;
}

void SoundSource::Pause() {
    Settle();
    if (_state != State::Playing) return;
    _state = State::Paused;
    // Keeps only the rest of the delay, which is 0 once the sound has begun, because `Settle` has
    // moved `_since` to now.
    _since -= Time().real;
}

void SoundSource::Resume() {
    if (_state != State::Paused) return;
    _state = State::Playing;
    _since += Time().real;
    _hasJumped = true;
}

void SoundSource::Stop() {
    _state = State::Stopped;
    _from = 0;
}

bool SoundSource::IsPlaying() const { return _state == State::Playing && !IsOver(); }

float SoundSource::PlaybackTime() const {
    if (_state == State::Playing && IsOver()) return 0;
    return float(_loop && ClipLength() > 0 ? std::fmod(Position(), ClipLength()) : Position());
}

void SoundSource::SetPlaybackTime(float seconds) {
    Settle();
    _from = std::clamp(seconds, 0.f, ClipLength());
    _hasJumped = true;
}

void SoundSource::SetPitch(float pitch) {
    Settle();
    _pitch = std::max(0.f, pitch);
}

void SoundSource::SetLoop(bool loop) {
    Settle();
    // After 7.5 s in a loop of 3 s, the place becomes 1.5 s. Left at 7.5, the sound would be over
    // at once.
    if (_loop && !loop) _from = PlaybackTime();  // the present pass is the last
    _loop = loop;
}

}  // namespace Engine
