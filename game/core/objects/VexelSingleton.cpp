/*
 * Creates a host object for a singleton that VexelSingleton::Instance did not find, and records
 * when the application quits, after which Instance returns null as long as the recorded object
 * exists.
 */
#include "game/core/objects/VexelSingleton.h"

#include "engine/app/Application.h"
#include "engine/scene/Scenes.h"

namespace Slots {

using Engine::Component;
using Engine::Ref;
using Engine::SceneObject;

Component& SingletonContainer::Place(std::unique_ptr<Component> singleton) {
    static Ref<SceneObject> container;
    if (!container) container = &Engine::TheScenes().Persistent().AddChild("Singleton Container");
    SceneObject& host = container->AddChild("(singleton)");
    Component& placed = host.Add(std::move(singleton));
    // The name can only be set after adding, as `singleton` is moved from by then and `placed`
    // tells the actual class.
    host.SetName("(singleton) " + Engine::NameOf(typeid(placed)));
    return placed;
}

// Watches the world's first object, because it is the last one that the world destroys.
void SingletonContainer::ListenForQuitting(Component& singleton, Quitting& quitting) {
    Engine::TheApplication().Quitting.Add(
        &singleton, [&quitting] { quitting = Engine::TheWorld().Root().Children().front().get(); });
}

}  // namespace Slots
