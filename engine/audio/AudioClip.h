#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/object/Object.h"

namespace Engine {

// A sound of the content: content/sounds/NAME.ogg or .wav. Nothing of it is read before it is needed.
class AudioClip : public Asset {
public:
    // A sound that the content does not have is silence; that is a warning, once, and a fault of the content.
    static std::shared_ptr<AudioClip> Find(const std::string& name);

    float Length() const;  // in seconds; 0: silence

    // The file as it is, for the output to decode.
    std::shared_ptr<const std::string> Bytes() const;

private:
    std::string _source;  // of the content; it may have left by the time that the sound is needed
    mutable std::optional<float> _length;
    mutable std::shared_ptr<const std::string> _bytes;
};

}  // namespace Engine
