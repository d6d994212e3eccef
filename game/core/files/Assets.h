#pragma once

#include <memory>
#include <string>

#include "engine/object/Object.h"

namespace Engine {
class Picture;
class SceneObject;
}  // namespace Engine

// Find content by its name. They return null if there is nothing of that kind; with `errorMessage` the log
// says so.
namespace Slots::GameUtils {

// Finds data assets.
std::shared_ptr<Engine::Asset> LoadAsset(const std::string& path, bool errorMessage = true);
template <class T>
std::shared_ptr<T> LoadAsset(const std::string& path, bool errorMessage = true) {
    return std::dynamic_pointer_cast<T>(LoadAsset(path, errorMessage));
}

// Returns the template itself, and `LoadAssetAndInstantiate` a copy of it in the running scene.
Engine::Ref<Engine::SceneObject> LoadSceneObject(const std::string& name, bool errorMessage = true);
Engine::Ref<Engine::SceneObject> LoadAssetAndInstantiate(const std::string& path, bool errorMessage = true);

std::shared_ptr<Engine::Picture> LoadSprite(const std::string& name, bool errorMessage = true);

}  // namespace Slots::GameUtils
