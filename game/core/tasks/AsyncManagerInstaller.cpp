/*
 * Creates the async manager, offers it through the container and has a component on the persistent
 * object drive it each frame.
 */
#include "game/core/tasks/AsyncManagerInstaller.h"

#include "engine/object/Described.h"
#include "game/core/Container.h"
#include "game/core/tasks/VexelSafeAsyncManager.h"

namespace Slots {

using Engine::Component;
DESCRIBED(AsyncPumpBehavior, Component);

void AsyncPumpBehavior::SetManager(std::shared_ptr<IVexelSafeAsyncManager> manager) {
    _vexelSafeAsyncManager = std::move(manager);
}

void AsyncPumpBehavior::OnFrame() {
    // The manager must be set before the first frame, as it isn't checked here.
    _vexelSafeAsyncManager->CheckForandExecuteTheCompletionInstructionsOfCompletedTasks();
}

AsyncManagerConfiguration::AsyncManagerConfiguration(Engine::SceneObject* persistentObject)
    : _persistentObject(persistentObject) {
    Validate();
}

void AsyncManagerConfiguration::Validate() const {
    if (!_persistentObject) throw ArgumentNullError("PersistentObject");
}

void AsyncManagerInstaller::InstallBindings(Container& container) {
    _configuration.Validate();
    // Container and component share this one instance. With two, callbacks added through the
    // container would never run.
    const auto manager = std::make_shared<VexelSafeAsyncManager>();
    container.Bind<IVexelSafeAsyncManager>(manager);
    _configuration.PersistentObject()->Add<AsyncPumpBehavior>().SetManager(manager);
}

}  // namespace Slots
