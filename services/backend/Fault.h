#pragma once

#include <functional>

namespace Services {

// A fault that tests and scripts ask for: what goes wrong with an answer.
struct Fault {
    enum Kind {
        kRefuse,  // the request is not carried out, and answered with an error
        kLate,    // the answer comes after so many seconds of game time
        kSilent,  // the request is carried out, but its answer is lost
        kBroken   // the data of the answer have the wrong types
    };
    Kind kind = kRefuse;
    double seconds = 0;
};

// Runs late answers on the main thread, in the first frame at or after `realTime`.
void RunAt(double realTime, std::function<void()> work);

}  // namespace Services
