/*
 * Hands out sounds by name and works out their bytes and lengths when first asked. `Find` shares
 * one clip for each file, `Bytes` reads the file, and `Length` and `HeardLength` decode those
 * bytes through a `SoundFile`. Each result is kept in a mutable field, so later calls cost
 * nothing.
 */
#include "engine/audio/AudioClip.h"

#include <numeric>

#include "engine/audio/SoundFile.h"
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/Content.h"
#include "engine/scene/ContentChecks.h"

namespace Engine {

DESCRIBED(AudioClip, Asset);

std::shared_ptr<AudioClip> AudioClip::Find(const std::string& name) {
    // The file entry refers to its clip weakly: once nobody holds the clip, the next search makes
    // a new one.
    ResourceFile* file = Resources::Find("sounds", name);
    if (file)
        if (const auto known = file->asset.lock()) return std::static_pointer_cast<AudioClip>(known);

    const auto clip = std::make_shared<AudioClip>();
    clip->SetName(file ? file->name : name);
    if (file) {
        clip->_source = file->source->Name();
        file->asset = clip;
        return clip;
    }
    // A length that is already set keeps `Length` from reading a file that does not exist.
    clip->_length = 0;
    Content::AddFault("there is no sound \"" + name + "\"");
    return clip;
}

std::shared_ptr<const std::string> AudioClip::Bytes() const {
    if (_bytes) return _bytes;
    std::string bytes;
    try {
        const ResourceSource* source = Resources::FindSource(_source);
        const ResourceFile* file = source ? source->Find("sounds", Name()) : nullptr;
        if (file) bytes = file->Read();
    } catch (...) {
        LogCurrentException("reading the sound \"" + Name() + "\"");
    }
    // A file that is gone or cannot be read gives an empty string, not null. It is kept as well,
    // so the failure is logged once and not tried again.
    return _bytes = std::make_shared<const std::string>(std::move(bytes));
}

float AudioClip::Length() const {
    if (!_length) {
        _length = float(SoundFile(Bytes()).Length());
        if (*_length == 0) LogWarning("The sound \"" + Name() + "\" cannot be played");
    }
    return *_length;
}

static bool IsLoud(const std::vector<std::int16_t>& samples) {
    constexpr double kEcho = 0.05 * 32767;
    const double energy = std::transform_reduce(samples.begin(), samples.end(), 0., std::plus(),
                                                [](double sample) { return sample * sample; });
    // Compares the mean square with that of 5% of full scale, about 1638, without dividing. An
    // empty block gives 0 > 0 and is not loud.
    return energy > kEcho * kEcho * double(samples.size());
}

// Searches from the end, because decoding the whole of a long piece would be felt as a late frame.
float AudioClip::HeardLength() const {
    if (_heardLength) return *_heardLength;
    constexpr double kMoment = 0.05;
    constexpr int kMomentsAtOnce = 10;
    SoundFile file(Bytes());
    const auto frames = std::size_t(kMoment * file.SampleRate());
    // Goes back by half a second at a time: for 3.2 s it hears 2.7 to 3.2 first, then 2.2 to 2.7.
    // Within a span it reads forwards, so the last loud moment overwrites those before it.
    for (double to = file.Length(); to > 0 && !_heardLength; to -= kMomentsAtOnce * kMoment) {
        const double from = std::max(0., to - kMomentsAtOnce * kMoment);
        file.Seek(from);
        for (double end = from + kMoment; end < to + kMoment; end += kMoment)
            if (IsLoud(file.Read(frames))) _heardLength = std::min(Length(), float(end));
    }
    if (!_heardLength) _heardLength = Length();  // a soft sound is heard as a whole
    return *_heardLength;
}

static const Content::Check check("sounds", [](ResourceFile& file) {
    if (AudioClip::Find(file.name)->Length() == 0) throw std::runtime_error("it cannot be played");
});

}  // namespace Engine
