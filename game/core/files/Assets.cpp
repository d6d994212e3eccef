/*
 * Looks up content by name and turns a missing entry into null, with a log line if the caller
 * wants one. Each kind of content has its own lookup, and only LoadAssetAndInstantiate builds on
 * another function here.
 */
#include "game/core/files/Assets.h"

#include "engine/object/Log.h"
#include "engine/render/Picture.h"
#include "engine/scene/Content.h"

namespace Slots::GameUtils {

// The typed overload casts this result, so an asset of another type becomes null there without a
// log line.
std::shared_ptr<Engine::Asset> LoadAsset(const std::string& path, bool errorMessage) {
    if (Engine::Resources::Find("data", path)) return Engine::Content::FindData(path);
    if (errorMessage) Engine::LogError("Couldn't find asset " + path);
    return nullptr;
}

Engine::Ref<Engine::SceneObject> LoadSceneObject(const std::string& name, bool errorMessage) {
    if (Engine::Content::HasTemplate(name)) return &Engine::Content::Prototype(name);
    if (errorMessage) Engine::LogError("Couldn't find asset " + name);
    return nullptr;
}

Engine::Ref<Engine::SceneObject> LoadAssetAndInstantiate(const std::string& path, bool errorMessage) {
    const auto original = LoadSceneObject(path, errorMessage);
    // A missing template was already reported by LoadSceneObject, so it is not logged again.
    return original ? &Engine::Content::Copy(*original) : nullptr;
}

std::shared_ptr<Engine::Picture> LoadSprite(const std::string& name, bool errorMessage) {
    const auto picture = Engine::Picture::Find(name);
    if (!picture && errorMessage) Engine::LogError("Couldn't find sprite \"" + name + "\"");
    return picture;
}

}  // namespace Slots::GameUtils
