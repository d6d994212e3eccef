/*
 * Declares the parts that set up the async manager: a checked configuration, an installer, and the
 * component that drives the manager once installed.
 */
#pragma once

#include <memory>

#include "engine/scene/Component.h"

namespace Slots {

class Container;
class IVexelSafeAsyncManager;

// Makes the async manager run its callbacks once a frame.
class AsyncPumpBehavior : public Engine::Component {
public:
    void SetManager(std::shared_ptr<IVexelSafeAsyncManager> manager);
    void OnFrame() override;

private:
    std::shared_ptr<IVexelSafeAsyncManager> _vexelSafeAsyncManager;
};

class AsyncManagerConfiguration {
public:
    // Throws `ArgumentNullError` for a null object, so a bad configuration fails before anything
    // is bound.
    explicit AsyncManagerConfiguration(Engine::SceneObject* persistentObject);
    void Validate() const;

    // Gets the `AsyncPumpBehavior`.
    Engine::SceneObject* PersistentObject() const { return _persistentObject; }

private:
    Engine::Ref<Engine::SceneObject> _persistentObject;
};

class AsyncManagerInstaller {
public:
    explicit AsyncManagerInstaller(AsyncManagerConfiguration configuration)
        : _configuration(std::move(configuration)) {}

    // Call it once: each call makes another manager and adds another component.
    void InstallBindings(Container& container);

private:
    AsyncManagerConfiguration _configuration;
};

}  // namespace Slots
