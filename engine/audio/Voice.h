#pragma once

#include <atomic>
#include <memory>
#include <string>

namespace Engine {

// The sound of a source, shared with the thread that plays it. Frames set the values, and the thread follows
// them.
struct Voice {
    Voice(std::string name, std::shared_ptr<const std::string> sound, double from)
        : name(std::move(name)), sound(std::move(sound)), from(from) {}

    const std::string name;                          // of the clip
    const std::shared_ptr<const std::string> sound;  // the bytes of the file
    const double from;                               // where it begins, in seconds
    std::atomic<float> gain = 1, pitch = 1;
    std::atomic<bool> loop = false;
    std::atomic<bool> isWanted = true;  // false to stop it
};

}  // namespace Engine
