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

// Brings the cloud backend into the game.
class GameSparksInstaller {
public:
    static std::shared_ptr<IKorvanePlatform> ComposeDefaultKorvanePlatform(std::string apiKey,
                                                                           std::string apiSecret,
                                                                           bool isProduction);

    // The object carries the backend's part of each frame, so it must outlive every scene.
    GameSparksInstaller(std::shared_ptr<IKorvanePlatform> platform, Engine::SceneObject* persistentObject);

    void InstallBindings(Container& container);

private:
    std::shared_ptr<IKorvanePlatform> _platform;
    Engine::Ref<Engine::SceneObject> _persistentObject;
};

}  // namespace Slots
