#pragma once

#include <memory>
#include <string>

#include "engine/object/Object.h"

namespace Engine {
class SceneObject;
}

namespace Slots {

class Container;
class IKorvanePlatform;

// Sets up the connection to the cloud backend.
class GameSparksInstaller {
public:
    static std::shared_ptr<IKorvanePlatform> ComposeDefaultKorvanePlatform(std::string apiKey,
                                                                           std::string apiSecret,
                                                                           bool isProduction);

    // The object has to outlive every scene, because the backend's work in each frame runs on it.
    GameSparksInstaller(std::shared_ptr<IKorvanePlatform> platform, Engine::SceneObject* persistentObject);

    void InstallBindings(Container& container);

private:
    std::shared_ptr<IKorvanePlatform> _platform;
    Engine::Ref<Engine::SceneObject> _persistentObject;
};

}  // namespace Slots
