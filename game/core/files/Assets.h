#pragma once

#include <memory>
#include <string>

#include "engine/object/Object.h"

namespace Engine {
class Picture;
class SceneObject;
}  // namespace Engine

// What the content has under a name. None if it has nothing of that kind; with `errorMessage` a line in the
// log tells so.
namespace Slots::GameUtils {

std::shared_ptr<Engine::Asset> LoadAsset(const std::string& path, bool errorMessage = true);  // of its data
template <class T>
std::shared_ptr<T> LoadAsset(const std::string& path, bool errorMessage = true) {
    return std::dynamic_pointer_cast<T>(LoadAsset(path, errorMessage));
}

// A template, and a copy of it in the running scene.
Engine::Ref<Engine::SceneObject> LoadSceneObject(const std::string& name, bool errorMessage = true);
Engine::Ref<Engine::SceneObject> LoadAssetAndInstantiate(const std::string& path, bool errorMessage = true);

std::shared_ptr<Engine::Picture> LoadSprite(const std::string& name, bool errorMessage = true);

}  // namespace Slots::GameUtils
