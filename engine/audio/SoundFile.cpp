/*
 * Lets libsndfile decode a sound that lies in memory, by giving it callbacks in place of a file.
 * The object passes itself to these callbacks, and they share `_bytes` and the reading position
 * `_at`. If the sound could not be opened, `_file` is null: then the length is 0, and seeking does
 * nothing.
 */
#include "engine/audio/SoundFile.h"

#include <algorithm>
#include <cstring>

namespace Engine {

SoundFile::SoundFile(std::shared_ptr<const std::string> bytes) : _bytes(std::move(bytes)) {
    SF_VIRTUAL_IO access = Access();
    _file = sf_open_virtual(&access, SFM_READ, &_info, this);
}

SoundFile::~SoundFile() {
    if (_file) sf_close(_file);
}

// The callbacks stand in the order libsndfile expects: length, seek, read, write, tell. Writing is
// null because the file is opened only for reading.
SF_VIRTUAL_IO SoundFile::Access() {
    static const auto the = [](void* user) -> SoundFile& { return *static_cast<SoundFile*>(user); };
    return {[](void* user) { return sf_count_t(the(user)._bytes->size()); },
            [](sf_count_t offset, int whence, void* user) {
                SoundFile& file = the(user);
                const auto size = sf_count_t(file._bytes->size());
                const sf_count_t from = whence == SEEK_SET ? 0 : whence == SEEK_CUR ? file._at : size;
                // The position stays within the bytes, so the read callback never gets a negative
                // count or copies beyond the end.
                return file._at = std::clamp<sf_count_t>(from + offset, 0, size);
            },
            [](void* to, sf_count_t count, void* user) {
                SoundFile& file = the(user);
                count = std::min(count, sf_count_t(file._bytes->size()) - file._at);
                std::memcpy(to, file._bytes->data() + file._at, std::size_t(count));
                file._at += count;
                return count;
            },
            nullptr, [](void* user) { return the(user)._at; }};
}

double SoundFile::Length() const {
    // More than two channels count as unplayable, since `SoundStream` only knows mono and stereo
    // buffers.
    if (!_file || _info.samplerate <= 0 || _info.channels < 1 || _info.channels > 2) return 0;
    return double(std::max<sf_count_t>(_info.frames, 0)) / _info.samplerate;
}

void SoundFile::Seek(double seconds) {
    if (_file) sf_seek(_file, sf_count_t(seconds * _info.samplerate), SEEK_SET);
}

// Decoded samples may be slightly louder than the largest number. They are limited, because they would change
// their sign otherwise.
std::vector<std::int16_t> SoundFile::Read(std::size_t frames) {
    std::vector<float> heard(frames * std::size_t(_info.channels));
    const sf_count_t read = _file ? sf_readf_float(_file, heard.data(), sf_count_t(frames)) : 0;
    // Sized by the frames that were really decoded, so a short or empty result tells the caller
    // that the sound has ended.
    std::vector<std::int16_t> samples(std::size_t(std::max<sf_count_t>(read, 0)) *
                                      std::size_t(_info.channels));
    for (std::size_t i = 0; i < samples.size(); ++i)
        samples[i] = std::int16_t(std::clamp(heard[i] * 32767.f, -32767.f, 32767.f));
    return samples;
}

}  // namespace Engine
