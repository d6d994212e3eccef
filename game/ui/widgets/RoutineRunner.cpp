#include "game/ui/widgets/RoutineRunner.h"

#include "engine/object/Described.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"

namespace Slots {

using Engine::Component;
using Engine::Routine;

DESCRIBED(RoutineRunner, Component);

void RoutineRunner::RunRoutine(Routine routine, bool runDuringSceneChange, std::string objectName) {
    Engine::Scenes& scenes = Engine::TheScenes();
    Engine::SceneObject& home = runDuringSceneChange ? scenes.Persistent() : scenes.Active();
    auto& runner = home.AddChild(std::move(objectName)).Add<RoutineRunner>();
    runner.StartRoutine(runner.Monitor(std::move(routine)));
}

Routine RoutineRunner::Monitor(Routine routine) {
    // A destructor removes the object in every case, even if the routine throws or its owner is gone.
    struct Leaving {
        Engine::Ref<Engine::SceneObject> holder;
        ~Leaving() { Engine::Destroy(holder.Get()); }
    } leaving{&Host()};
    co_await std::move(routine);
}

}  // namespace Slots
