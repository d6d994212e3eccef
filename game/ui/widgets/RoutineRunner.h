#pragma once

#include <string>

#include "engine/object/Routine.h"
#include "engine/scene/Component.h"

namespace Slots {

// Runs a routine on an object made for it, which goes with its end: for those who have no object of their
// own, or whose object will be switched off meanwhile.
class RoutineRunner : public Engine::Component {
public:
    static void RunRoutine(Engine::Routine routine, bool runDuringSceneChange, std::string objectName);

private:
    Engine::Routine Monitor(Engine::Routine routine);
};

}  // namespace Slots
