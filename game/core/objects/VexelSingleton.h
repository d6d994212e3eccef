#pragma once

#include <memory>

#include "engine/scene/World.h"

namespace Slots {

// Holds singletons that no scene has, and stays when the scene changes.
class SingletonContainer : public Engine::Component {
protected:
    using Quitting = Engine::Ref<Engine::SceneObject>;

    static Engine::Component& Place(std::unique_ptr<Engine::Component> singleton);
    static void ListenForQuitting(Engine::Component& singleton, Quitting& quitting);
};

// A component that exists exactly once. The first use finds it in the running scenes, or makes it:
//
//     class BundleManager : public VexelSingleton<BundleManager> { ... };
//     BundleManager::Instance()->Load("store");
template <class T>
class VexelSingleton : public SingletonContainer {
public:
    // Null after the game has been told to quit. Code that still runs then has to check it.
    static const Engine::Ref<T>& Instance() {
        static const Engine::Ref<T> none;
        if (_quitting) return none;
        if (!_instance) {
            _instance = Engine::TheWorld().FindComponent<T>();
            if (!_instance) _instance = &static_cast<T&>(Place(std::make_unique<T>()));
            ListenForQuitting(*_instance, _quitting);
        }
        return _instance;
    }

private:
    static inline Engine::Ref<T> _instance;
    static inline Quitting _quitting;  // becomes null when the world that quits is gone
};

}  // namespace Slots
