#pragma once

#include <atomic>
#include <memory>
#include <string>

namespace Engine {

// What is heard of one source: set by the frames, followed by the thread that plays it.
struct Voice {
    Voice(std::shared_ptr<const std::string> sound, double from) : sound(std::move(sound)), from(from) {}

    const std::shared_ptr<const std::string> sound;  // the file
    const double from;                               // seconds
    std::atomic<float> gain = 1, pitch = 1;
    std::atomic<bool> loop = false;
    std::atomic<bool> isWanted = true;  // false: silence at once
};

}  // namespace Engine
