#pragma once

#include "game/core/content/BundleManager.h"

namespace Slots {

// Loads what belongs to a machine: from the bundle of this name, by the last part of the path, or else from
// the content that the game ships with. Returns null if neither has it. The machine's view provides this
// object for all parts of the machine.
class IAssetLoader {
public:
    virtual ~IAssetLoader() = default;

    // Loads a data asset, a picture or a sound, which is shared and not copied.
    template <class T>
    std::shared_ptr<T> LoadAsset(std::string_view bundleName, std::string_view path,
                                 bool fallbackOnResources = true, bool allowError = true) const {
        return BundleManager::Instance()->LoadAsset<T>(bundleName, path, fallbackOnResources, allowError);
    }

    // `LoadComponent` returns a component of a template, which must not be changed. The functions with
    // "Instantiate" copy the whole object.
    template <class T>
    T* LoadComponent(std::string_view bundleName, std::string_view path, bool fallbackOnResources = true,
                     bool allowError = true) const {
        return BundleManager::Instance()->LoadComponent<T>(bundleName, path, fallbackOnResources, allowError);
    }
    template <class T>
    T* LoadAndInstantiateComponent(std::string_view bundleName, std::string_view path,
                                   bool fallbackOnResources = true, bool allowError = true) const {
        return BundleManager::Instance()->LoadAndInstantiateComponent<T>(bundleName, path,
                                                                         fallbackOnResources, allowError);
    }
    Engine::SceneObject* LoadAndInstantiateAsset(std::string_view bundleName, std::string_view path,
                                                 bool fallbackOnResources = true,
                                                 bool allowError = true) const {
        return BundleManager::Instance()->LoadAndInstantiateAsset(bundleName, path, fallbackOnResources,
                                                                  allowError);
    }
};

}  // namespace Slots
