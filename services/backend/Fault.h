#pragma once

#include <functional>

namespace Services {

// What goes wrong with an answer, for tests and scripts.
struct Fault {
    enum Kind {
        kRefuse,  // nothing happens, and the answer is an error
        kLate,    // it comes after so many seconds of game time
        kSilent,  // it is lost on its way
        kBroken   // its data is not what anybody expects
    };
    Kind kind = kRefuse;
    double seconds = 0;
};

// For late answers: on the main thread, in the first frame whose real time is this or later.
void RunAt(double realTime, std::function<void()> work);

}  // namespace Services
