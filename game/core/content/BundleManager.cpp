/*
 * Downloads asset bundles, keeps them in a cache on the device and finds templates and scenes in
 * them. Requested ids wait in a queue that one `LoadQueue` routine empties: it gets the manifest
 * first, then has a worker fetch each bundle, mounts the result and reports it through
 * `BundleFinished`. `BundleQueueFinished` follows at the end. Lookups go through `Search`, which
 * tries the mounted bundle and then, if allowed, the built-in resources. Ids are put in lower case
 * before they are used as keys.
 */
#include "game/core/content/BundleManager.h"

#include <boost/algorithm/string.hpp>

#include "engine/app/Application.h"
#include "engine/http/Http.h"
#include "engine/object/Described.h"
#include "engine/render/Picture.h"
#include "engine/storage/DownloadCache.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/ResourceBundle.h"
#include "engine/tasks/WorkerPool.h"
#include "game/core/content/CDSUtility.h"
#include "game/core/files/TextAssets.h"
#include "game/core/json/Record.h"
#include "game/core/logging/Logger.h"
#include "game/core/rest/WebAddresses.h"
#include "game/core/text/Format.h"
#include "services/backend/client/GSData.h"

namespace Slots {

using boost::algorithm::to_lower_copy;
using Engine::Component;
using Engine::LogError;
using Engine::ResourceBundle;
DESCRIBED(BundleManager, Component);

namespace {

const Logger bundleLogger("BundleManager");

constexpr const char *CDS_DOWNLOADED_BUNDLES = "CDS.downloaded_bundles", *CDS_SEPARATOR = ";";
constexpr const char* kCacheFolder = "KVNAssetBundles";
constexpr std::chrono::seconds DownloadManifestWaitTime(30);
constexpr int NUMBER_OF_RETRIES = 1;

Engine::DownloadCache Cache() { return Engine::DownloadCache(Engine::Files::Cache().Below(kCacheFolder)); }

std::string Lower(std::string_view id) { return to_lower_copy(std::string(id)); }

// Throws if the download fails. The address may name a folder of this machine, because the content server can
// be one.
std::string Download(Engine::HttpRequest request) {
    // Reading files is allowed only for an address that itself begins with "file:".
    request.mayReadFiles = request.url.starts_with("file:");
    Engine::HttpReply reply = Engine::Http::Send(request);
    // A file has no HTTP status, so a completed read with status 0 also counts as a success.
    const bool hasCome = reply.outcome == Engine::HttpReply::kCompleted &&
                         (reply.IsSuccess() || (request.mayReadFiles && reply.status == 0));
    if (hasCome) return std::move(reply.body);
    throw std::runtime_error((reply.error.empty() ? std::to_string(reply.status) : reply.error) +
                             " from URL: " + request.url);
}

// Runs on a worker. The cache refuses malformed ids and hashes before they become a part of an address.
std::shared_ptr<ResourceBundle> Fetch(const Bundle& bundle, const std::string& baseUrl,
                                      const std::shared_ptr<std::atomic<float>>& progress) {
    const std::string id = Lower(bundle.Id);
    const Engine::DownloadCache cache = Cache();
    auto file = cache.Find(id, bundle.Hash);
    if (!file) {
        // The hash is part of the address, so a changed bundle has a new one: id "farm" with hash
        // "ab12" gives "bundles/farm_ab12/farm" below the base address.
        const std::string url = Format("{0}bundles/{1}_{2}/{1}", baseUrl, id, bundle.Hash);
        file = cache.Store(id, bundle.Hash, Download({.url = url, .progress = progress}));
    }
    try {
        return std::make_shared<ResourceBundle>(id, *file);
    } catch (...) {
        // The cached file is damaged. Without it the next attempt downloads the bundle anew.
        cache.Remove(id);
        throw;
    }
}

}  // namespace

// Without a content folder bundles are not used: any id that is not empty counts as loaded, and
// `FindBundle` finds nothing, which leaves the resources.
BundleManager::BundleManager() : _loadFromAssetBundles(!Engine::TheApplication().ContentFolder().empty()) {
    const std::string saved = Engine::Preferences::GetText(CDS_DOWNLOADED_BUNDLES);
    bundleLogger.Debug("Previously Downloaded Bundles: " + saved);
    boost::split(previouslyDownloadedBundles, saved, boost::is_any_of(CDS_SEPARATOR));
}

// ---- Loading ----

Engine::Routine BundleManager::UpdateExistingAndRequiredBundles(std::vector<std::string> allBundleRequests) {
    Enqueue(allBundleRequests);
    // Only one routine works on the queue. If it is already running, it also takes the new ids,
    // and this call ends without waiting for them; `BundleFinished` tells when they are done.
    if (!std::exchange(downloadInProgress, true)) co_await LoadQueue();
}

void BundleManager::LoadTheseSpecificBundles(std::vector<std::string> bundles) {
    StartRoutine(UpdateExistingAndRequiredBundles(std::move(bundles)));
}

// Skips ids that are still waiting. One that is just being loaded has left the queue and can be
// added again; `LoadBundle` then finds it loaded and only reports it.
void BundleManager::Enqueue(const std::vector<std::string>& bundles) {
    for (const std::string& id : bundles)
        if (!std::ranges::count(queuedBundles, Lower(id))) queuedBundles.push_back(Lower(id));
}

Engine::Routine BundleManager::LoadQueue() {
    // A manifest is kept once it has come. After a failure the next queue tries again.
    if (!loadedManifest) co_await DownloadManifest();
    if (!loadedManifest) {
        LogError("Failed to load an asset bundle manifest");
        GiveUpQueue();
        co_return;
    }

    // Requests made during the waits below join the same queue, so it is checked anew after each
    // bundle.
    while (!queuedBundles.empty()) {
        const std::string id = queuedBundles.front();
        queuedBundles.pop_front();
        if (const Bundle* bundle = loadedManifest->GetBundleForId(id)) {
            co_await LoadBundle(*bundle);
        } else {
            LogError("Bundle not found: " + id);
            Report(id, BundleResultType::Failed);
        }
    }
    // Cleared before the event, so that a listener that requests more bundles starts a new queue.
    // Otherwise its ids would wait with no routine to load them.
    downloadInProgress = false;
    SaveToDisk();
    // This says that the queue was worked through, not that each bundle was loaded.
    BundleQueueFinished(true);
}

Engine::Routine BundleManager::DownloadManifest() {
    const std::string url = Format("{0}manifests/manifest.json", BaseURL());
    try {
        const std::string text = co_await Engine::WorkerPool::Run(
            [url] { return Download({.url = url, .timeOut = DownloadManifestWaitTime}); });
        const auto manifest = FromJson<Manifest>(text);
        // Handled by the catch below like a failed download, so an unusable manifest is never
        // stored.
        if (manifest.ProtocolMismatch()) throw std::runtime_error("protocol version out of date");
        loadedManifest = manifest;
    } catch (const std::exception& failure) {
        LogError(std::string("Error downloading manifest: ") + failure.what());
    }
}

// Reports each queued bundle as failed, because others may be waiting for it.
void BundleManager::GiveUpQueue() {
    // The queue is emptied and the flag cleared before anything is reported, because a listener
    // may request bundles again at once. Those must go to a new queue and not be dropped with the
    // old ones.
    const auto dropped = std::exchange(queuedBundles, {});
    downloadInProgress = false;
    for (const std::string& id : dropped) Report(id, BundleResultType::Failed);
    SaveToDisk();
    BundleQueueFinished(false);
}

// Takes the bundle by value, so that the waits do not depend on the manifest's entry staying where
// it is.
Engine::Routine BundleManager::LoadBundle(Bundle bundle) {
    const std::string id = Lower(bundle.Id);
    std::shared_ptr<ResourceBundle> loaded;
    if (const auto known = loadedBundles.find(id); known != loadedBundles.end()) loaded = known->second;

    // One retry makes two attempts at most. A bundle that is already loaded skips the loop.
    for (int attempt = 0; !loaded && attempt <= NUMBER_OF_RETRIES; ++attempt) {
        // The worker writes the progress while `AreBundlesLoadedRightNow` and
        // `DownloadProgressForBundle` read it, hence the atomic. Shared ownership keeps it alive
        // for the worker. Each attempt starts again at 0.
        const auto progress = allDownloads[id] = std::make_shared<std::atomic<float>>(0.f);
        try {
            loaded = co_await Engine::WorkerPool::Run(
                [bundle, baseUrl = BaseURL(), progress] { return Fetch(bundle, baseUrl, progress); });
            Engine::Resources::Mount(loaded);
            loadedBundles[id] = loaded;
            previouslyDownloadedBundles.insert(id);
            // A new bundle can change what lookups find, so earlier warnings may be logged again.
            _warned.clear();
        } catch (const std::exception& failure) {
            LogError(std::string("Could not get asset bundle: ") + failure.what());
        }
        // The entry must go after success and failure alike, since `AreBundlesLoadedRightNow`
        // prefers it to the loaded state.
        allDownloads.erase(id);
    }
    // A bundle that was loaded just now is reported as `AlreadyLoaded` too.
    Report(id, loaded ? BundleResultType::AlreadyLoaded : BundleResultType::Failed);
}

void BundleManager::Report(const std::string& id, BundleResultType result) { BundleFinished({id, result}); }

void BundleManager::UnloadBundles(const std::vector<std::string>& bundles, bool argUnloadAllLoadedObjects) {
    for (const std::string& id : bundles) {
        const auto loaded = loadedBundles.find(Lower(id));
        if (loaded == loadedBundles.end()) {
            bundleLogger.Warn("Couldn't find loaded bundle to unload : " + id);
            continue;
        }
        // If loaded objects are to survive, their pictures must be kept before the bundle is
        // unmounted.
        if (!argUnloadAllLoadedObjects) Engine::Picture::KeepThoseInUse(*loaded->second);
        Engine::Resources::Unmount(*loaded->second);
        // The id stays in `previouslyDownloadedBundles`, so `HasBundleBeenLoaded` still returns
        // true while `IsBundleLoadedRightNow` does not.
        loadedBundles.erase(loaded);
        bundleLogger.Debug(Format("Unloaded bundle:{0}", id));
    }
    for (const auto& [id, bundle] : loadedBundles)
        bundleLogger.Debug(Format("Bundles still held onto:{0}", id));
}

// ---- Which bundles are there ----

bool BundleManager::IsKnown(std::string_view bundleId, const char* question) const {
    if (bundleId.empty()) return false;
    if (loadedManifest) return true;
    LogError(std::string("loadedManifest is null when ") + question + " is called");
    return false;
}

// True also for a bundle downloaded in an earlier session, even if it is not mounted now.
bool BundleManager::HasBundleBeenLoaded(std::string_view bundleId) const {
    if (!bundleId.empty() && !_loadFromAssetBundles) return true;
    return IsKnown(bundleId, "HasBundleBeenLoaded") && previouslyDownloadedBundles.contains(Lower(bundleId));
}

bool BundleManager::IsBundleLoadedRightNow(std::string_view bundleId) const {
    if (!bundleId.empty() && !_loadFromAssetBundles) return true;
    return IsKnown(bundleId, "IsBundleLoadedRightNow") && loadedBundles.contains(Lower(bundleId));
}

// The progress is the average over the ids: one loaded bundle and one half downloaded give (1 +
// 0.5) / 2 = 0.75. An empty list counts as loaded, with a progress of 0.
bool BundleManager::AreBundlesLoadedRightNow(const std::vector<std::string>& bundleIds,
                                             float& progress) const {
    bool areAllLoaded = true;
    progress = 0;
    for (const std::string& id : bundleIds) {
        const bool isLoaded = IsBundleLoadedRightNow(id);
        const auto download = allDownloads.find(Lower(id));
        areAllLoaded &= isLoaded;
        progress += download != allDownloads.end() ? download->second->load() : float(isLoaded);
    }
    if (!bundleIds.empty()) progress /= float(bundleIds.size());
    return areAllLoaded;
}

// A bundle remembered from an earlier session counts as complete, even if it is just being fetched
// again.
float BundleManager::DownloadProgressForBundle(std::string_view bundleId) const {
    if (HasBundleBeenLoaded(bundleId) || loadedBundles.contains(Lower(bundleId))) return 1;
    const auto download = allDownloads.find(Lower(bundleId));
    return download == allDownloads.end() ? 0 : download->second->load();
}

// A machine needs two bundles: "farm" is there only if "farm-scene" is loaded as well.
bool BundleManager::MachineBundleOnDevice(const std::string& machineId) const {
    return loadedBundles.contains(Lower(machineId)) &&
           loadedBundles.contains(Lower(Format("{0}-scene", machineId)));
}

// ---- Taking something out of a bundle ----

BundleManager::Source* BundleManager::FindBundle(std::string_view name) const {
    const auto loaded = _loadFromAssetBundles ? loadedBundles.find(Lower(name)) : loadedBundles.end();
    return loaded == loadedBundles.end() ? nullptr : loaded->second.get();
}

// Calls `take` with the bundle and then, if that fails and resources are allowed, with null for
// the resources; the first success ends the search. `allowError` and `isTemplate` affect only
// which warnings are logged, not what is found.
bool BundleManager::Search(std::string_view bundleName, std::string_view path, bool fallbackOnResources,
                           bool allowError, bool isTemplate,
                           const std::function<bool(Source* source)>& take) const {
    Source* const bundle = FindBundle(bundleName);
    if (bundle && take(bundle)) return true;
    const bool usesBundles = _loadFromAssetBundles && !bundleName.empty();
    if (usesBundles && !bundle && !allowError && !isTemplate)
        Warn(Format("Bundle [{0}] was not found for asset {1}", bundleName, path));
    if (fallbackOnResources && take(nullptr)) {
        if (usesBundles && !isTemplate)
            Warn(Format("Bundle [{0}] was loaded from Resources {1}", bundleName, path));
        return true;
    }
    if (!allowError) return false;
    if (!bundle)
        Warn(Format("Unable to find bundle: {0}, path={1}", bundleName, path));
    else if (isTemplate)
        Warn(Format("Bundle [{0}] doesn't contain asset {1}", bundleName, path));
    else
        Warn(Format("Bundle [{0},{1}] doesn't contain asset {2} == {3}", bundleName, bundle->Name(), path,
                    AssetName(path)));
    return false;
}

// Logs each text once, because the same question may be asked in every frame.
void BundleManager::Warn(const std::string& text) const {
    if (_warned.insert(text).second) bundleLogger.Warn(text);
}

std::string BundleManager::AssetName(std::string_view path) {
    // Without a slash `rfind` returns `npos`, and adding 1 wraps to 0, so the whole path is the
    // name. "symbols/farm/Cow" gives "Cow".
    return std::string(path.substr(path.rfind('/') + 1));
}

Engine::SceneObject* BundleManager::TemplateFrom(Source* source, std::string_view path) {
    // Stays alive until the function returns, so it also covers the making of the prototype and
    // not just the search for the file.
    const Engine::Resources::Preference preference(source);
    Engine::ResourceFile* file =
        source ? source->Find("templates", path) : Engine::Resources::Find("templates", path);
    return file ? &Engine::Content::Prototype(*file) : nullptr;
}

// Returns the prototype itself, not a copy; `LoadAndInstantiateAsset` copies it for use in a
// scene.
const Engine::SceneObject* BundleManager::LoadTemplate(std::string_view bundleName, std::string_view path,
                                                       bool fallbackOnResources, bool allowError) const {
    const Engine::SceneObject* object = nullptr;
    Search(bundleName, path, fallbackOnResources, allowError, true,
           [&](Source* source) { return (object = TemplateFrom(source, path)) != nullptr; });
    return object;
}

Engine::SceneObject* BundleManager::LoadAndInstantiateAsset(std::string_view bundleName,
                                                            std::string_view path, bool fallbackOnResources,
                                                            bool allowError) const {
    const Engine::SceneObject* object = LoadTemplate(bundleName, path, fallbackOnResources, allowError);
    return object ? &Engine::Content::Copy(*object) : nullptr;
}

// No value means that there is no bundle to ask, whereas an empty list means that the bundle has
// no scenes.
std::optional<std::vector<std::string>> BundleManager::GetScenePaths(std::string_view bundleName) const {
    if (bundleName.empty() || !_loadFromAssetBundles) return std::nullopt;
    const Source* bundle = FindBundle(bundleName);
    if (!bundle) {
        Warn(Format("Bundle [{0}] was not found for scene paths.", bundleName));
        return std::nullopt;
    }
    std::vector<std::string> scenes;
    for (const Engine::ResourceFile* file : bundle->All("scenes")) scenes.push_back(file->name);
    if (scenes.empty()) Warn(Format("Bundle [{0},{1}] does not contain scenes.", bundleName, bundle->Name()));
    return scenes;
}

// ---- The device's storage ----

void BundleManager::SaveToDisk() const {
    Engine::Preferences::SetText(CDS_DOWNLOADED_BUNDLES,
                                 boost::join(previouslyDownloadedBundles, CDS_SEPARATOR));
    Engine::Preferences::Flush();
}

bool BundleManager::ClearCDS() {
    // A running queue would go on adding bundles and files to what is cleared here, so the call is
    // refused and the caller has to try again later.
    if (downloadInProgress) return false;
    // Unmounting comes first, because clearing the map gives up its hold on the bundles.
    for (const auto& [id, bundle] : loadedBundles) Engine::Resources::Unmount(*bundle);
    loadedBundles.clear();
    previouslyDownloadedBundles.clear();
    SaveToDisk();
    CleanCachedFiles();
    return true;
}

void BundleManager::CleanCachedFiles() try { Cache().Clear(); } catch (const std::exception& failure) {
    LogError(Format("The bundles cannot be deleted, {0} bytes: {1}", std::int64_t(Cache().OccupiedBytes()),
                    failure.what()));
}

// A file that cannot be deleted does no harm but for its space.
void BundleManager::RemoveFromDeviceCache(const std::string& argCachePath) try {
    Cache().Remove(Lower(argCachePath));
} catch (...) {
    Engine::LogCurrentException("removing " + argCachePath + " from the cache");
}

// ---- Where the content comes from ----

std::string BundleManager::BaseURL() {
    std::string address = WebAddresses::Find()->contentServer;
    // Without a content server the local folder "remote" takes its place. Its file address is what
    // `Download` allows to be read.
    if (address.empty()) address = Engine::FileUrl(Engine::TheApplication().ContentFolder() / "remote");
    // The slash at the end is needed, because callers append "bundles/" or "manifests/" directly.
    return Format("{0}/{1}/{2}/", address, GetVersion(), CDSUtility::GetPlatformName());
}

// If the file or its "ver" is missing, a marker text takes the place of the version. It becomes
// part of the address, so it appears in the message of a failed download.
std::string BundleManager::GetVersion() {
    const auto text = GameUtils::LoadTextAsset("CDS/Config", false);
    if (!text) {
        LogError(R"(Missing Resources/CDS/Config.txt JSON file, conetnt should be like { "ver" : "1" })");
        return "MISSING_CDS_CONFIG_TXT_WITH_VER";
    }
    const Services::GSData config = Services::GSData::Parse(*text);
    return config.GetString("ver").value_or("BAD_CDS_VER_IN_CONFIG");
}

}  // namespace Slots
