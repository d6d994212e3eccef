#include "engine/audio/SoundStream.h"

namespace Engine {
namespace {

// Enough to continue while the computer is busy, and few enough to start at once.
constexpr std::size_t kBuffers = 4, kFrames = 4096;

// The device changes the volume gradually while it mixes the next period, which comes within so many calls of
// `Feed`.
constexpr int kFadingFeeds = 10;

// Samples for a short fade at the start. A place within a clip is within a wave, and even the beginning of a
// loop has the end of its last notes.
constexpr std::size_t kFadeIn = 256;

void FadeIn(std::vector<std::int16_t>& samples, std::size_t channels) {
    for (std::size_t i = 0; i < std::min(samples.size(), kFadeIn * channels); ++i)
        samples[i] = std::int16_t(samples[i] * int(i / channels) / int(kFadeIn));
}

}  // namespace

SoundStream::SoundStream(std::shared_ptr<Voice> voice)
    : _voice(std::move(voice)), _file(_voice->sound), _buffers(kBuffers) {
    _file.Seek(_voice->from);
    alGenSources(1, &_source);
    alGenBuffers(ALsizei(kBuffers), _buffers.data());
    _free = _buffers;
}

SoundStream::~SoundStream() {
    alSourceStop(_source);
    alSourcei(_source, AL_BUFFER, 0);
    alDeleteSources(1, &_source);
    alDeleteBuffers(ALsizei(kBuffers), _buffers.data());
}

bool SoundStream::Feed(bool isPaused) {
    const bool isWanted = _voice->isWanted;
    if ((!isWanted && !_isBegun) || alGetError() != AL_NO_ERROR) return false;
    ALint state = 0, played = 0;
    alGetSourcei(_source, AL_SOURCE_STATE, &state);

    const bool isHeard = isWanted && !isPaused;
    _silentFeeds = isHeard ? 0 : _silentFeeds + 1;
    if (_silentFeeds > kFadingFeeds || (!isHeard && state != AL_PLAYING)) {
        if (state == AL_PLAYING) alSourcePause(_source);
        return isWanted;
    }
    alSourcef(_source, AL_GAIN, isHeard ? std::max(0.f, _voice->gain.load()) : 0);
    alSourcef(_source, AL_PITCH, std::max(0.01f, _voice->pitch.load()));

    alGetSourcei(_source, AL_BUFFERS_PROCESSED, &played);
    for (; played > 0; --played) {
        ALuint buffer = 0;
        alSourceUnqueueBuffers(_source, 1, &buffer);
        _free.push_back(buffer);
    }
    while (!_free.empty() && Queue(_free.back())) _free.pop_back();
    if (_free.size() == kBuffers) return false;
    if (state != AL_PLAYING) alSourcePlay(_source);
    return true;
}

bool SoundStream::Queue(ALuint buffer) {
    if (_file.Length() == 0) return false;
    std::vector<std::int16_t> samples = _file.Read(kFrames);
    if (samples.empty() && _voice->loop) {
        _file.Seek(0);
        samples = _file.Read(kFrames);
    }
    if (samples.empty()) return false;
    if (!std::exchange(_isBegun, true) && (_voice->from > 0 || _voice->loop))
        FadeIn(samples, std::size_t(_file.Channels()));
    alBufferData(buffer, _file.Channels() == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16, samples.data(),
                 ALsizei(samples.size() * sizeof samples[0]), _file.SampleRate());
    alSourceQueueBuffers(_source, 1, &buffer);
    return true;
}

}  // namespace Engine
