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
    BundleResultType ResultType{};  // `Failed`, or `AlreadyLoaded` for one that can be used now
};

// Brings the content that is downloaded: machines, and the pictures and sounds of single screens. It comes in
// bundles, one after another. One that has not changed since it was last here comes from the device.
//
//     const auto& bundles = BundleManager::Instance();
//     co_await StartRoutine(bundles->UpdateExistingAndRequiredBundles({"store"}));
//     const auto sounds = bundles->LoadAsset<AudioEventSet>("store", "Audio/AES_0_Store");
class BundleManager : public VexelSingleton<BundleManager> {
public:
    // False: all content came with the game. Then every bundle counts as loaded.
    bool LoadFromAssetBundles() const { return _loadFromAssetBundles; }
    void SetLoadFromAssetBundles(bool load) { _loadFromAssetBundles = load; }

    // ---- Loading ----

    // Ends when all that is on its way has come, or at once if somebody else has begun already: his run takes
    // these bundles too.
    Engine::Routine UpdateExistingAndRequiredBundles(std::vector<std::string> allBundleRequests);
    void LoadTheseSpecificBundles(std::vector<std::string> bundles);

    Engine::Event<const BundleUpdateResult&> BundleFinished;  // one bundle, good or bad
    Engine::Event<bool> BundleQueueFinished;                  // false: not even the manifest has come

    // False: the pictures that are on the screen stay there.
    void UnloadBundles(const std::vector<std::string>& bundles, bool argUnloadAllLoadedObjects = true);

    // ---- What is there ----

    bool HasBundleBeenLoaded(std::string_view bundleId) const;     // on this device, at some time
    bool IsBundleLoadedRightNow(std::string_view bundleId) const;  // it can be used
    // `progress` goes from 0 to 1 over all of them.
    bool AreBundlesLoadedRightNow(const std::vector<std::string>& bundleIds, float& progress) const;
    float DownloadProgressForBundle(std::string_view bundleId) const;
    bool MachineBundleOnDevice(const std::string& machineId) const;  // with its scene

    // ---- Taking something out of a bundle ----

    // A picture, a sound or a data asset. Without its bundle it is looked for among all that is there.
    template <class T>
    std::shared_ptr<T> LoadAsset(std::string_view bundleName, std::string_view path,
                                 bool fallbackOnResources = true, bool allowError = true) const;
    // A template or one of its components, which must not be changed; and a copy of its whole object.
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

    bool ClearCDS();  // forgets all bundles; false, and nothing happens, while some are on their way
    static void CleanCachedFiles();
    static void RemoveFromDeviceCache(const std::string& argCachePath);

    // ---- Where the content comes from ----

    static std::string BaseURL();
    static std::string GetVersion();  // of the content, not of the game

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
    // Asks `take` for the bundle, then for all that is there, until it has found something.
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
    std::map<std::string, std::shared_ptr<std::atomic<float>>, std::less<>> allDownloads;  // their progress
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

// Without a source everything is asked.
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
