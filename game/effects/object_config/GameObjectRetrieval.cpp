/*
 * Looks for a template in one bundle and, if that load yields null or throws a standard exception,
 * in a second one; an empty path ends the search before either is tried.
 */
#include "game/effects/object_config/GameObjectRetrieval.h"

#include "game/core/content/BundleManager.h"

namespace Slots::GameObjectRetrieval {

Engine::Ref<const Engine::SceneObject> RetrieveCustomGameObject(
    std::string_view assetBundle, std::string_view path, std::string_view fallbackAssetBundle,
    std::optional<std::string_view> fallbackPath) {
    if (path.empty()) return nullptr;
    try {
        if (const Engine::SceneObject* custom = BundleManager::Instance()->LoadTemplate(assetBundle, path))
            return custom;
    } catch (const std::exception&) {  // a broken template counts as missing
    }
    if (!fallbackPath) return nullptr;
    // An exception from this second load reaches the caller.
    return BundleManager::Instance()->LoadTemplate(fallbackAssetBundle, *fallbackPath);
}

}  // namespace Slots::GameObjectRetrieval
