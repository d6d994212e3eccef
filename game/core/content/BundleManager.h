#pragma once

#include <atomic>
#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Event.h"
#include "engine/object/Routine.h"
#include "engine/scene/Content.h"
#include "game/core/content/Manifest.h"
#include "game/core/objects/VexelSingleton.h"

namespace Engine {
class ResourceBundle;
}

namespace Slots {

enum class BundleResultType { Failed, Cached, Downloaded, AlreadyLoaded };

struct BundleUpdateResult {
    std::string Id;
    BundleResultType ResultType{};  // `Failed`, or `AlreadyLoaded` if the bundle can be used now
};

// Downloads content: machines, and the pictures and sounds of single screens. It comes in bundles, which are
// loaded one after another. A bundle that has not changed since its last download is read from the device.
//
//     const auto& bundles = BundleManager::Instance();
//     co_await StartRoutine(bundles->UpdateExistingAndRequiredBundles({"store"}));
//     const auto sounds = bundles->LoadAsset<AudioEventSet>("store", "Audio/AES_0_Store");
class BundleManager : public VexelSingleton<BundleManager> {
public:
    // False if all content came with the game. Then every bundle counts as loaded.
    bool LoadFromAssetBundles() const { return _loadFromAssetBundles; }
    void SetLoadFromAssetBundles(bool load) { _loadFromAssetBundles = load; }

    // ---- Loading ----

    // Ends when the whole queue is loaded. If a load is running already, it ends at once, and that load takes
    // these bundles too.
    Engine::Routine UpdateExistingAndRequiredBundles(std::vector<std::string> allBundleRequests);
    void LoadTheseSpecificBundles(std::vector<std::string> bundles);

    Engine::Event<const BundleUpdateResult&> BundleFinished;  // one bundle, loaded or failed
    // False if not even the manifest could be loaded.
    Engine::Event<bool> BundleQueueFinished;

    // With `argUnloadAllLoadedObjects` false, pictures that are on the screen stay there.
    void UnloadBundles(const std::vector<std::string>& bundles, bool argUnloadAllLoadedObjects = true);

    // ---- Which bundles are there ----

    bool HasBundleBeenLoaded(std::string_view bundleId) const;     // on this device, now or earlier
    bool IsBundleLoadedRightNow(std::string_view bundleId) const;  // its content can be used
    // `progress` goes from 0 to 1 over all these bundles.
    bool AreBundlesLoadedRightNow(const std::vector<std::string>& bundleIds, float& progress) const;
    float DownloadProgressForBundle(std::string_view bundleId) const;
    bool MachineBundleOnDevice(const std::string& machineId) const;  // true if its scene is there too

    // ---- Content of a bundle ----

    // A picture, a sound or a data asset. With `fallbackOnResources`, all loaded content is searched if the
    // bundle doesn't have it.
    template <class T>
    std::shared_ptr<T> LoadAsset(std::string_view bundleName, std::string_view path,
                                 bool fallbackOnResources = true, bool allowError = true) const;
    // A template or one of its components, which must not be changed. The `Instantiate` forms copy the
    // template's whole object into the scene.
    const Engine::SceneObject* LoadTemplate(std::string_view bundleName, std::string_view path,
                                            bool fallbackOnResources = true, bool allowError = true) const;
    template <class T>
    T* LoadComponent(std::string_view bundleName, std::string_view path, bool fallbackOnResources = true,
                     bool allowError = true) const;
    template <class T>
    T* LoadAndInstantiateComponent(std::string_view bundleName, std::string_view path,
                                   bool fallbackOnResources = true, bool allowError = true) const;
    Engine::SceneObject* LoadAndInstantiateAsset(std::string_view bundleName, std::string_view path,
                                                 bool fallbackOnResources = true,
                                                 bool allowError = true) const;

    std::optional<std::vector<std::string>> GetScenePaths(std::string_view bundleName) const;

    // ---- The device's storage ----

    bool ClearCDS();  // forgets all bundles; returns false, and does nothing, while a download is running
    static void CleanCachedFiles();
    static void RemoveFromDeviceCache(const std::string& argCachePath);

    // ---- Where the content comes from ----

    static std::string BaseURL();
    static std::string GetVersion();  // the content's version, not the game's

    BundleManager();

private:
    using Source = Engine::ResourceSource;

    void Enqueue(const std::vector<std::string>& bundles);
    Engine::Routine LoadQueue();
    Engine::Routine DownloadManifest();
    Engine::Routine LoadBundle(Bundle bundle);
    void GiveUpQueue();
    void Report(const std::string& id, BundleResultType result);
    void SaveToDisk() const;
    bool IsKnown(std::string_view bundleId, const char* question) const;

    Source* FindBundle(std::string_view name) const;
    // Calls `take` with the bundle, and then with null for all loaded content, until one call returns true.
    bool Search(std::string_view bundleName, std::string_view path, bool fallbackOnResources, bool allowError,
                bool isTemplate, const std::function<bool(Source* source)>& take) const;
    void Warn(const std::string& text) const;
    static Engine::SceneObject* TemplateFrom(Source* source, std::string_view path);
    static std::string AssetName(std::string_view path);

    template <class T>
    static std::shared_ptr<T> AssetFrom(Source* source, std::string_view path);

    bool _loadFromAssetBundles;
    std::optional<Manifest> loadedManifest;
    std::deque<std::string> queuedBundles;
    bool downloadInProgress = false;
    // Progress by bundle id.
    std::map<std::string, std::shared_ptr<std::atomic<float>>, std::less<>> allDownloads;
    std::map<std::string, std::shared_ptr<Engine::ResourceBundle>, std::less<>> loadedBundles;
    std::set<std::string, std::less<>> previouslyDownloadedBundles;
    mutable std::set<std::string> _warned;
};

template <class T>
std::shared_ptr<T> BundleManager::LoadAsset(std::string_view bundleName, std::string_view path,
                                            bool fallbackOnResources, bool allowError) const {
    std::shared_ptr<T> asset;
    Search(bundleName, path, fallbackOnResources, allowError, false,
           [&](Source* source) { return (asset = AssetFrom<T>(source, path)) != nullptr; });
    return asset;
}

template <class T>
T* BundleManager::LoadComponent(std::string_view bundleName, std::string_view path, bool fallbackOnResources,
                                bool allowError) const {
    T* component = nullptr;
    Search(bundleName, path, fallbackOnResources, allowError, true, [&](Source* source) {
        const Engine::SceneObject* object = TemplateFrom(source, path);
        component = object ? object->Get<T>() : nullptr;
        return component != nullptr;
    });
    return component;
}

template <class T>
T* BundleManager::LoadAndInstantiateComponent(std::string_view bundleName, std::string_view path,
                                              bool fallbackOnResources, bool allowError) const {
    const T* component = LoadComponent<T>(bundleName, path, fallbackOnResources, allowError);
    return component ? &Engine::Content::Copy(*component) : nullptr;
}

// A null source stands for all loaded content.
template <class T>
std::shared_ptr<T> BundleManager::AssetFrom(Source* source, std::string_view path) {
    const Engine::Resources::Preference preference(source);
    if constexpr (requires(const std::string& name) { T::Find(name); }) {
        return T::Find(AssetName(path));
    } else {
        const bool isThere = source ? source->Find("data", path) : Engine::Resources::Find("data", path);
        return isThere ? Engine::Content::FindData<T>(path) : nullptr;
    }
}

}  // namespace Slots
