#pragma once

#include <atomic>
#include <memory>
#include <string>

namespace Engine {

// What is heard of one source: set by the frames, followed by whoever plays it.
struct Voice {
    Voice(std::string name, std::shared_ptr<const std::string> sound, double from)
        : name(std::move(name)), sound(std::move(sound)), from(from) {}

    const std::string name;                          // of the clip
    const std::shared_ptr<const std::string> sound;  // the file
    const double from;                               // seconds
    std::atomic<float> gain = 1, pitch = 1;
    std::atomic<bool> loop = false;
    std::atomic<bool> isWanted = true;  // false: it falls silent
};

}  // namespace Engine
