#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/object/Object.h"

namespace Engine {

// A sound of the content: content/sounds/NAME.ogg or .wav. The file is read when it is first needed.
class AudioClip : public Asset {
public:
    // If there is no such sound, this is logged once as a fault of the content, and the clip is silent.
    static std::shared_ptr<AudioClip> Find(const std::string& name);

    float Length() const;  // in seconds; 0 if it is silent
    // Until it dies away. What follows is an echo, which is lost beneath any other sound.
    float HeardLength() const;

    // The bytes of the file, which the output decodes.
    std::shared_ptr<const std::string> Bytes() const;

private:
    std::string _source;  // the content source, which may be gone when the sound is needed
    mutable std::optional<float> _length, _heardLength;
    mutable std::shared_ptr<const std::string> _bytes;
};

}  // namespace Engine
