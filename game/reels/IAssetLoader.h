#pragma once

#include "game/core/content/BundleManager.h"

namespace Slots {

// Finds what belongs to a machine: in the bundle of that name, by the last part of the path, or else among
// what the game ships with. What there is not is none. The machine's view offers it to all parts of the
// machine.
class IAssetLoader {
public:
    virtual ~IAssetLoader() = default;

    // A data asset, a picture, a sound: shared, not copied.
    template <class T>
    std::shared_ptr<T> LoadAsset(std::string_view bundleName, std::string_view path,
                                 bool fallbackOnResources = true, bool allowError = true) const {
        return BundleManager::Instance()->LoadAsset<T>(bundleName, path, fallbackOnResources, allowError);
    }

    // A component of a template, which must not be changed; and a copy of its whole object.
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
