#pragma once

#include <string>

#include "engine/object/Routine.h"
#include "engine/scene/Component.h"

namespace Slots {

// Runs a routine on an object that is made for it and destroyed afterwards. For code that has no object of
// its own, or whose object is switched off before the routine ends.
class RoutineRunner : public Engine::Component {
public:
    static void RunRoutine(Engine::Routine routine, bool runDuringSceneChange, std::string objectName);

private:
    Engine::Routine Monitor(Engine::Routine routine);
};

}  // namespace Slots
