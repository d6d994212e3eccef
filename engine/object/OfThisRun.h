#pragma once

#include <functional>
#include <memory>

// A run of the game begins with its first scene. It ends with the program, or within it, when the player
// returns after a long absence and the game begins anew. Whatever a run has made or opened ends with it: all
// objects, the services on this machine, the content with its bundles, and the statics that are made below.
//
// Only this outlives a run:
// - the window, the sound output, the workers and the log, which the next run uses as they are
// - preferences and files, which belong to the player, and the device, for example its position
// - what was chosen for the whole program, for example on the command line
// - lists of classes, features and the like, which are complete before the program begins
// - statics that are empty once all objects are gone, such as a `Ref`, or an event's listeners
namespace Engine {

void AtEndOfRun(std::function<void()> end);  // of this run, and of each later one

// Makes a static that belongs to one run. It is used like any other:
//
//     static inline auto& IsInitialized = Engine::OfThisRun<bool>();
//
// When the run ends, it is destroyed, and made anew in the same place. What begins something when it is made
// belongs into an optional, which is empty until the next run needs it. For the main thread only.
template <class T>
T& OfThisRun() {
    T* const value = new T();
    AtEndOfRun([value] {
        std::destroy_at(value);
        std::construct_at(value);
    });
    return *value;
}

void EndStatics();  // called by `World`, when all objects are gone

}  // namespace Engine
