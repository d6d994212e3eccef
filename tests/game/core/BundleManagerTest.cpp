/*
 * Drives the bundle manager from request to loaded asset, with a content server in memory behind
 * the "file:" addresses. The fixture packs bundles, offers them in a manifest with their hashes
 * and starts a manager; Load then queues ids and runs worker jobs and frames until the reports are
 * in. Reports gather in _told and requested names in the server's asked, and Finish and Asked
 * empty them, so a comparison covers only what is new. Begin gives a new manager but leaves the
 * device cache in place.
 */
#include "game/core/content/BundleManager.h"

#include "engine/http/Http.h"
#include "engine/object/Described.h"
#include "engine/storage/Cryptography.h"
#include "engine/storage/Preferences.h"
#include "engine/tasks/WorkerPool.h"
#include "tests/support/GameFolders.h"
#include "tests/support/WorldTest.h"

namespace Slots {
namespace {

class Harbour : public Engine::Asset {
public:
    std::string name;
    AUTHORED(Harbour, name)
};
DESCRIBED(Harbour, Engine::Asset);

class Crane : public Engine::Component {
public:
    std::string load;
    AUTHORED(Crane, load)
};
DESCRIBED(Crane, Engine::Component);

// Serves the files that the test has set, and records which ones were requested.
class ContentServer : public Engine::HttpExchange {
public:
    Engine::HttpReply Send(const Engine::HttpRequest& request) override {
        // Only the part after the last slash is looked up, so the folder in the address plays no
        // role.
        const std::string name = request.url.substr(request.url.rfind('/') + 1);
        asked += name + ' ';
        const auto file = files.find(name);
        if (file == files.end()) return {.status = 404};
        return {.status = 200, .body = file->second};
    }
    std::map<std::string, std::string> files;
    std::string asked;
};

const std::string kHash(32, 'a');

// The header gives the length of the index, the index gives size and path of each file, and the
// contents follow in the same order. Pack({{"a", "xyz"}}) has the 4-byte index "3 a\n" and gives
// "LQBUNDLE 1 4\n3 a\nxyz".
std::string Pack(const std::map<std::string, std::string>& files) {
    std::string index, all;
    for (const auto& [path, content] : files) {
        index += std::to_string(content.size()) + ' ' + path + '\n';
        all += content;
    }
    return "LQBUNDLE 1 " + std::to_string(index.size()) + '\n' + index + all;
}

class BundleManagerTest : public Engine::WorldTest {
protected:
    BundleManagerTest() {
        Engine::Http::Serve("file:", _server);
        _server->files["store"] = Pack({{"data/Quay.json", R"({"Harbour": "store"})"},
                                        {"templates/Loader.json", R"({"Crane": "coins"})"}});
        _server->files["pearldivers"] = Pack({{"data/Quay.json", R"({"Harbour": "pearls"})"}});
        Offer({{"store", HashOf("store")}, {"pearldivers", HashOf("pearldivers")}, {"lost", kHash}});
        Begin();
    }
    ~BundleManagerTest() override { Engine::Http::Serve("file:", nullptr); }

    std::string HashOf(const std::string& id) const {
        // The manifest carries the first 32 of the 64 hexadecimal digits. The id must already be
        // in files, as at throws otherwise.
        return Engine::Hexadecimal(Engine::Sha256(_server->files.at(id))).substr(0, 32);
    }
    // Writes the hashes as they are now; a bundle that is changed afterwards no longer matches
    // until it is offered again.
    void Offer(const std::map<std::string, std::string>& hashes, const std::string& protocol = "") {
        std::string list;
        for (const auto& [id, hash] : hashes)
            list += (list.empty() ? R"({"id": ")" : R"(,{"id": ")") + id + R"(", "Hash": ")" + hash + R"("})";
        _server->files["manifest.json"] = "{" + protocol + R"("bundles": [)" + list + "]}";
    }

    // Replaces the bundle manager, as a new start of the game does.
    void Begin() {
        // The old manager goes before the bundles are unmounted and the new one is made, so only
        // one manager reports to _told.
        if (_bundles) Engine::TheWorld().DestroyNow(_bundles->Host());
        Engine::Resources::UnmountAll();
        _bundles = &Engine::TheWorld().Root().AddChild("Bundles").Add<BundleManager>();
        _bundles->SetLoadFromAssetBundles(true);
        _bundles->BundleFinished.Add(&_listener, [this](const BundleUpdateResult& result) {
            _told += result.Id + (result.ResultType == BundleResultType::Failed ? " failed, " : ", ");
        });
        _bundles->BundleQueueFinished.Add(&_listener,
                                          [this](bool good) { _told += good ? "done" : "FAILED"; });
    }
    // Loads these bundles, and returns what the manager has reported when it is done.
    std::string Load(std::vector<std::string> ids) {
        _bundles->LoadTheseSpecificBundles(std::move(ids));
        return Finish();
    }
    std::string Finish() {
        // Waiting and frames alternate, because a finished job may need a frame to be taken up,
        // and that frame may start the next job.
        for (int i = 0; i < 20; ++i) {
            Engine::WorkerPool::WaitUntilIdle();
            Frames(1);
        }
        return std::exchange(_told, {});
    }
    std::string Asked() { return std::exchange(_server->asked, {}); }

    Engine::GameFolders _folders;
    std::shared_ptr<ContentServer> _server = std::make_shared<ContentServer>();
    Engine::Object _listener;
    std::string _told;
    Engine::Ref<BundleManager> _bundles;
};

TEST_F(BundleManagerTest, FetchesWhatIsNewOnceAndTellsOfEach) {
    // Ids are matched without regard to case and reported in small letters; "unknown" is not in
    // the manifest and fails without a request.
    EXPECT_EQ(Load({"Store", "unknown", "pearldivers"}), "store, unknown failed, pearldivers, done");
    EXPECT_EQ(Asked(), "manifest.json store pearldivers ");
    EXPECT_EQ(Load({"store"}), "store, done");
    EXPECT_EQ(Asked(), "");
    EXPECT_TRUE(_bundles->IsBundleLoadedRightNow("STORE"));
    EXPECT_FALSE(_bundles->IsBundleLoadedRightNow("lost"));

    Begin();
    // New contents give a new hash, so the kept download of pearldivers is outdated while that of
    // the store still fits.
    _server->files["pearldivers"] = Pack({{"data/Quay.json", R"({"Harbour": "more pearls"})"}});
    Offer({{"store", HashOf("store")}, {"pearldivers", HashOf("pearldivers")}});
    EXPECT_EQ(Load({"store", "pearldivers"}), "store, pearldivers, done");
    EXPECT_EQ(Asked(), "manifest.json pearldivers ") << "the store has not changed";
    EXPECT_TRUE(_bundles->HasBundleBeenLoaded("pearldivers"));
}

TEST_F(BundleManagerTest, TriesTwiceAndGoesOn) {
    EXPECT_EQ(Load({"lost", "store"}), "lost failed, store, done");
    EXPECT_EQ(Asked(), "manifest.json lost lost store ");
    float progress = 0;
    EXPECT_FALSE(_bundles->AreBundlesLoadedRightNow({"lost", "store"}, progress));
    // One of two bundles is loaded, hence 0.5. An empty list counts as loaded although its
    // progress is 0.
    EXPECT_EQ(progress, 0.5f);
    EXPECT_TRUE(_bundles->AreBundlesLoadedRightNow({}, progress));
    EXPECT_EQ(progress, 0);
}

TEST_F(BundleManagerTest, ADownloadWithOneWrongBitIsNotKept) {
    // The third character from the end is the s of "coins". With its lowest bit flipped it becomes
    // r and the JSON still parses, so it takes the hash to reveal the change.
    char& letter = _server->files["store"].end()[-3];
    letter ^= 1;
    EXPECT_EQ(Load({"store"}), "store failed, done");
    EXPECT_EQ(Asked(), "manifest.json store store ");
    letter ^= 1;
    EXPECT_EQ(Load({"store"}), "store, done");
    EXPECT_EQ(_bundles->LoadComponent<Crane>("store", "Loader")->load, "coins");
}

TEST_F(BundleManagerTest, WhoAsksDuringARunIsServedByIt) {
    _bundles->LoadTheseSpecificBundles({"store"});
    // The run takes up pearldivers and does not repeat the store, which it already has.
    _bundles->LoadTheseSpecificBundles({"pearldivers", "store"});
    EXPECT_FALSE(_bundles->ClearCDS());
    EXPECT_EQ(Finish(), "store, pearldivers, done");
    EXPECT_EQ(Asked(), "manifest.json store pearldivers ");
}

TEST_F(BundleManagerTest, WithoutAManifestEverybodyHearsOfItAndTheNextTimeItIsFetchedAgain) {
    const std::string good = _server->files["manifest.json"];
    for (const char* bad : {"", "no JSON", R"({"ProtocolVersion": 2, "Bundles": []})"}) {
        _server->files["manifest.json"] = bad;
        EXPECT_EQ(Load({"store", "lost"}), "store failed, lost failed, FAILED") << bad;
    }
    _server->files["manifest.json"] = good;
    EXPECT_EQ(Load({"store"}), "store, done");
}

TEST_F(BundleManagerTest, NamesFromOutsideLeadNowhere) {
    // One entry has a path as its id, the other as its hash. Both are turned down before any
    // bundle is requested.
    Offer({{"../../outside", kHash}, {"store", "../../../etc"}});
    EXPECT_EQ(Load({"../../outside", "store"}), "../../outside failed, store failed, done");
    EXPECT_EQ(Asked(), "manifest.json ");
    // Followed as a path from a neighbouring folder, this name would delete the persistent data,
    // so that folder must still exist afterwards.
    _bundles->RemoveFromDeviceCache("../persistent");
    EXPECT_TRUE(std::filesystem::exists(_folders.Path() / "persistent"));
}

TEST_F(BundleManagerTest, TakesAssetsOutOfTheirBundleOrFromWhatTheGameHas) {
    Write("data", R"({"Harbour": "game"})", "Plain");
    Load({"store", "pearldivers"});
    const auto nameOf = [](const std::shared_ptr<Harbour>& harbour) {
        return harbour ? harbour->name : "none";
    };
    EXPECT_EQ(nameOf(_bundles->LoadAsset<Harbour>("Store", "Some/Path/Quay")), "store");
    EXPECT_EQ(nameOf(_bundles->LoadAsset<Harbour>("pearldivers", "Quay")), "pearls");
    EXPECT_EQ(nameOf(_bundles->LoadAsset<Harbour>("store", "Plain")), "game");
    EXPECT_EQ(nameOf(_bundles->LoadAsset<Harbour>("store", "Plain", false)), "none");
    EXPECT_EQ(nameOf(_bundles->LoadAsset<Harbour>("lost", "Nothing")), "none");

    EXPECT_EQ(_bundles->LoadComponent<Crane>("store", "Loader")->load, "coins");
    EXPECT_EQ(_bundles->LoadComponent<Crane>("pearldivers", "Loader", false), nullptr);
    EXPECT_TRUE(_bundles->LoadAndInstantiateComponent<Crane>("store", "Loader")->IsActiveAndEnabled());

    _bundles->UnloadBundles({"store"});
    EXPECT_EQ(nameOf(_bundles->LoadAsset<Harbour>("store", "Quay", false)), "none");
    EXPECT_TRUE(_bundles->ClearCDS());
    EXPECT_EQ(Engine::Preferences::GetText("CDS.downloaded_bundles"), "");
}

}  // namespace
}  // namespace Slots
