#pragma once

#include "engine/scene/Scenes.h"

namespace Slots {

// A value that belongs to one run of the game. It is forgotten when the game begins anew, which also happens
// within the same program, after a long absence:
//
//     static OfThisRun<bool> hasGreeted;
//     if (!std::exchange(*hasGreeted, true)) Greet();
template <class T>
class OfThisRun {
public:
    T& operator*() {
        if (!_run) _value = T();
        _run = &Engine::TheScenes().Persistent();
        return _value;
    }

private:
    Engine::Ref<Engine::SceneObject> _run;  // becomes null when the run ends
    T _value{};
};

}  // namespace Slots
