/*
 * Mixes voices on an OpenAL loopback device, which renders on request and not in real time, and
 * writes the result to a sound file. Each step feeds the streams, notes which began or ceased to
 * be heard, and then renders as many samples as the frame lasted. The context is set for the
 * calling thread only, so the thread that plays keeps its own.
 */
#include "engine/audio/SoundRecorder.h"

#include <fmt/format.h>

#include "engine/audio/SoundStream.h"

namespace Engine {
namespace {

constexpr int kRate = 44100;
// Matters for the labels only: a quieter voice is still recorded.
constexpr float kSilence = 0.001f;

}  // namespace

SoundRecorder::SoundRecorder(std::filesystem::path file) {
    if (file.has_parent_path()) std::filesystem::create_directories(file.parent_path());
    SF_INFO info{0, kRate, 2, SF_FORMAT_WAV | SF_FORMAT_PCM_16, 0, 0};
    _file = sf_open(file.c_str(), SFM_WRITE, &info);
    // Changes `file` itself, so the sound file has to be opened before.
    _labels.open(file.replace_extension(".txt"));
    const ALCint format[] = {ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT,
                             ALC_SHORT_SOFT,           ALC_FREQUENCY,   kRate,
                             ALC_OUTPUT_LIMITER_SOFT,  ALC_TRUE,        0};
    _device = alcLoopbackOpenDeviceSOFT(nullptr);
    _context = _device ? alcCreateContext(_device, format) : nullptr;
    if (!_file || !_labels || !_context) throw std::runtime_error("the sound cannot be recorded");
}

SoundRecorder::~SoundRecorder() {
    alcSetThreadContext(_context);
    // Closes the labels of sounds still being heard. The streams are then destroyed while the
    // context is current, because they delete their OpenAL sources and buffers.
    for (Heard& heard : _playing) Note(heard, false);
    _playing.clear();
    alcSetThreadContext(nullptr);
    alcDestroyContext(_context);
    alcCloseDevice(_device);
    sf_close(_file);
}

void SoundRecorder::Play(std::shared_ptr<Voice> voice) {
    alcSetThreadContext(_context);
    _playing.push_back({std::make_unique<SoundStream>(std::move(voice)), {}});
}

void SoundRecorder::Step(double seconds) {
    alcSetThreadContext(_context);
    std::erase_if(_playing, [&](Heard& heard) {
        const bool isPlaying = heard.stream->Feed(false);
        const Voice& voice = heard.stream->Played();
        // Noted before the stream is erased, so that its label gets an end.
        Note(heard, isPlaying && voice.isWanted && voice.gain > kSilence);
        return !isPlaying;
    });

    _time += seconds;
    // Counted from the whole time, so that rounding does not add up: steps of 0.016 s are 705.6
    // samples each and give 705, 706, 705.
    const std::int64_t count = std::int64_t(_time * kRate) - _samples;
    std::vector<std::int16_t> heard(std::size_t(count) * 2);
    alcRenderSamplesSOFT(_device, heard.data(), ALCsizei(count));
    sf_writef_short(_file, heard.data(), count);
    _samples += count;
}

void SoundRecorder::Note(Heard& heard, bool isHeard) {
    // Only a change matters: `since` has a value just while the sound is heard.
    if (isHeard == heard.since.has_value()) return;
    if (isHeard)
        heard.since = _time;
    else
        _labels << fmt::format("{:.3f}\t{:.3f}\t{}\n", *std::exchange(heard.since, {}), _time,
                               heard.stream->Played().name);
}

}  // namespace Engine
