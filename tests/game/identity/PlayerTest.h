/*
 * Sets up a device with the login part of the game and the services it talks to, in a single
 * program. StartGame builds a new container from the installers and connects the broadcaster's
 * events with the fields that tests read; StopGame takes it down but leaves services and files, so
 * that a test can restart the game or use another device. Calls to the identity service pass
 * through IdentityLine, which counts them and can fail them. Time passes in Frames, which lets the
 * workers finish and then runs one frame, and Outcome repeats this until a task has ended.
 */
#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/http/Http.h"
#include "engine/scene/World.h"
#include "engine/tasks/MainThread.h"
#include "engine/tasks/WorkerPool.h"
#include "game/backend/GameSparksInstaller.h"
#include "game/core/Container.h"
#include "game/core/facebook/IFacebookWrapper.h"
#include "game/core/rest/IAuthorizationManager.h"
#include "game/core/stores/DataStores.h"
#include "game/core/tasks/AsyncManagerInstaller.h"
#include "game/identity/IIdentityBroadcaster.h"
#include "game/identity/IdentityErrors.h"
#include "game/identity/IdentityInstaller.h"
#include "game/identity/storage/IDataStoreHandler.h"
#include "game/state/player/IAccountManager.h"
#include "services/backend/LocalBackend.h"
#include "services/backend/client/GSRequests.h"
#include "services/identity/IdentityService.h"
#include "tests/support/GameFolders.h"

namespace Slots {

// A Facebook account into which any user can log in.
class TestFacebook : public IFacebookWrapper {
public:
    Task<> EnsureSDKIsInitialized() override { return Task<>::Completed(); }
    Task<std::string> LogInWithPublishPermissions(const std::vector<std::string>&) override {
        return LogIn();
    }
    Task<std::string> LogInWithReadPermissions(const std::vector<std::string>&) override { return LogIn(); }
    Task<> LogOut() override {
        isLoggedIn = false;
        return Task<>::Completed();
    }
    bool IsLoggedIn() const override { return isLoggedIn; }
    std::string GetFacebookId() const override { return isLoggedIn ? user : ""; }
    // The token carries the user's name, as in "access of Ada", and the fixture gives the services
    // a function that reads it back.
    std::string GetAccessToken() const override { return isLoggedIn ? "access of " + user : ""; }

    std::string user = "Ada";
    std::atomic<bool> isLoggedIn = false;

private:
    Task<std::string> LogIn() {
        // The flag has to be set first, because GetAccessToken returns an empty text while nobody
        // is logged in.
        isLoggedIn = true;
        return Task<std::string>::Completed(GetAccessToken());
    }
};

// The connection to the identity service. It counts the requests, and can be interrupted.
class IdentityLine : public Engine::HttpExchange {
public:
    explicit IdentityLine(std::shared_ptr<Engine::HttpExchange> service) : _service(std::move(service)) {}

    Engine::HttpReply Send(const Engine::HttpRequest& request) override {
        const std::string path = request.url.substr(request.url.find('/', 8));
        const std::lock_guard lock(_mutex);
        // Counted before the check for a cut, so a request that fails on the line is included.
        ++_requests[path];
        // The whole path must match. An empty text matches none, since a path begins with a slash.
        if (path == _cut) return {.outcome = Engine::HttpReply::kFailed, .error = "no connection"};
        // The lock is still held here, so the service answers one request at a time.
        return _service->Send(request);
    }

    int Requests(const std::string& path) {  // the number of requests since the last call
        const std::lock_guard lock(_mutex);
        // Returns the count and sets it to zero in one step: after a single request the first call
        // gives 1 and the next 0. A path that was never used gives 0 as well.
        return std::exchange(_requests[path], 0);
    }
    void Cut(const std::string& path) {  // an empty path restores the connection
        const std::lock_guard lock(_mutex);
        _cut = path;
    }

private:
    std::shared_ptr<Engine::HttpExchange> _service;
    std::mutex _mutex;
    std::map<std::string, int> _requests;
    std::string _cut;
};

// A device with the game, which can be restarted, and the services that the game uses.
class PlayerTest : public testing::Test {
protected:
    PlayerTest() {
        // The clock stands still, so tokens age when a test moves it and not while the test runs.
        Engine::HoldClock(Engine::Instant(std::chrono::seconds(1'785'000'000)));
        Engine::TheWorld().Reset();
        // Turns an access token back into its user by cutting off the ten characters of "access of
        // ", which makes "Ada" out of "access of Ada". Any other token yields an empty text.
        const auto findUser = [](const std::string& token) {
            return token.starts_with("access of ") ? token.substr(10) : std::string();
        };
        identity->SetFacebook(findUser);
        backend.SetFacebook(findUser);
        Engine::Http::Serve(IdentityConfiguration::DefaultUriPathString, line);
        Services::GS::ConnectThrough(backend.Lines());
        // Comes last, because the game needs both connections from its start.
        StartGame();
    }
    ~PlayerTest() override {
        // The game goes first, so that none of its workers is still sending when the connections
        // are removed.
        StopGame();
        Services::GS::ConnectThrough({});
        Engine::Http::Serve(IdentityConfiguration::DefaultUriPathString, nullptr);
        Engine::ReleaseClock();
    }

    // The device name selects the data store. The same name finds the record of an earlier start,
    // and a new name begins without one.
    void StartGame(const std::string& device = "device") {
        game = std::make_unique<Container>();
        Engine::SceneObject& root = Engine::TheWorld().Root().AddChild("Root");
        AsyncManagerInstaller(AsyncManagerConfiguration(&root)).InstallBindings(*game);
        game->Bind<IApplicationDataStore>(std::make_shared<AndroidApplicationFileDataStore>(device));
        game->Bind<IFacebookWrapper>(facebook);
        GameSparksInstaller(GameSparksInstaller::ComposeDefaultKorvanePlatform(kApiKey, kApiSecret, true),
                            &root)
            .InstallBindings(*game);
        // Runs after the usual backend is installed, so that a test can replace its binding, and
        // before the identity part is installed.
        if (prepare) prepare(*game);
        const auto& [id, version, sharedKey, secret] = credentials;
        IdentityInstaller(IdentityConfiguration({*Guid::Parse(id), version, *Guid::Parse(sharedKey), secret},
                                                false, true, true, &root))
            .InstallBindings(*game);

        // The broadcaster belongs to the container, so a restart brings a new one and the events
        // must be connected again.
        auto& events = *game->Resolve<IIdentityBroadcaster>();
        events.NewKorvaneAccountCreated.Add(&root, [this] { told.push_back("new account"); });
        events.DiscoveredUserHasLinkedWithFacebookButIsNotLoggedInToFacebook.Add(
            &root, [this] { told.push_back("not logged in to Facebook"); });
        events.ApplicationOrVersionDisabled.Add(&root, [this] { told.push_back("disabled"); });
        events.AccountConflictEncountered.Add(
            &root, [this](const NonReversibleDecisionToDeleteThisAccountAndMergeData& found) {
                told.push_back("account conflict");
                // Kept because a test has to hand it back to resolve the conflict, as it does with
                // the kit below.
                decision = found;
            });
        events.UserDataConflictEncountered.Add(&root, [this](const UserDataTransferKit& found) {
            told.push_back("data conflict");
            kit = found;
        });
        Frames(1);
    }
    void StopGame() {
        // The order matters. Workers may still use the container and post calls, so they finish
        // first; then the scene and the posted calls go, and the container is destroyed when
        // nothing is left to reach into it.
        Engine::WorkerPool::WaitUntilIdle();
        Engine::TheWorld().Reset();
        Engine::MainThread::DropPosted();
        game.reset();
    }

    static void Frames(int count) {
        while (count-- > 0) {
            // Waiting before each frame makes the result independent of how fast the workers are.
            Engine::WorkerPool::WaitUntilIdle();
            Engine::TheWorld().Frame(1 / 60.f);
        }
    }

    // Returns the text of the task's error, or an empty text if it has succeeded.
    static std::string Outcome(const Task<>& task) {
        // Gives up after 2000 frames, about 33 seconds of game time, so that a task that never
        // ends makes a test fail with a text instead of running on.
        for (int i = 0; i < 2000 && !task.IsCompleted(); ++i) Frames(1);
        Frames(2);  // lets the broadcast events arrive
        if (!task.IsCompleted()) return "it has not ended";
        return task.Status() == Engine::TaskStatus::kFaulted ? task.Error().Flattened().what() : "";
    }
    template <class Error>
    static bool FailsWith(const Task<>& task) {
        Outcome(task);
        // Errors of combined tasks can be nested in each other. Flattening puts the causes into
        // one list.
        const AggregateError error = task.Error().Flattened();
        // Each cause is thrown again so that the catch clause can judge its type. A type derived
        // from Error counts too, and one match among several causes is enough.
        for (const std::exception_ptr& cause : error.Causes()) try {
                std::rethrow_exception(cause);
            } catch (const Error&) {
                return true;
            } catch (...) {
            }
        return false;
    }

    // Resolved anew for each call, because a restart replaces the container and a kept reference
    // would point into the old one.
    IAuthorizationManager& Authorizations() { return *game->Resolve<IAuthorizationManager>(); }
    IAccountManager& Accounts() { return *game->Resolve<IAccountManager>(); }
    std::string LogIn() { return Outcome(Authorizations().RefreshAuthorizations()); }

    // Returns the player whose account the backend has opened for this device.
    std::string PlayerAtBackend() {
        std::string player;
        // The request goes the usual way and thus logs in first if necessary. If the reply names
        // no user its JSON is returned, and if the task fails its error, so a failed comparison
        // shows the reason.
        const auto request = Authorizations().MakeAuthorizedGameSparksRequest(
            Services::AccountDetailsRequest(), [&](const Services::AccountDetailsResponse& reply) {
                player = reply.BaseData().GetString("userId").value_or(reply.Json());
            });
        const std::string fault = Outcome(request);
        return fault.empty() ? player : fault;
    }

    // The game and the local backend are given the same pair, in StartGame and in the initialiser
    // of the backend.
    static constexpr const char *kApiKey = "key of the game", *kApiSecret = "secret of the game";
    const Services::GameCredentials credentials{"11111111-1111-4111-8111-111111111111", "1.0.0.0",
                                                "22222222-2222-4222-8222-222222222222", "client secret"};

    // The order of these members counts, as they are created from top to bottom and destroyed the
    // other way round. The databases lie in the folders, and the line and the backend are built
    // from the identity service.
    Engine::GameFolders folders;
    std::shared_ptr<Services::IdentityService> identity =
        std::make_shared<Services::IdentityService>(folders.Path() / "identity.db", credentials);
    std::shared_ptr<IdentityLine> line = std::make_shared<IdentityLine>(identity);
    Services::LocalBackend backend{{.book = folders.Path() / "accounts.db",
                                    .offers = "build/content/backend",
                                    .machines = "content/machines",
                                    .seed = 1,
                                    .firstCoins = 1000,
                                    .isTestAccount = false,
                                    .apiKey = kApiKey,
                                    .apiSecret = kApiSecret},
                                   identity->Mint()};
    std::shared_ptr<TestFacebook> facebook = std::make_shared<TestFacebook>();
    // Empty unless a derived fixture sets it. The game has been started by then, so the fixture
    // must stop and start it for this to take effect.
    std::function<void(Container&)> prepare;
    std::unique_ptr<Container> game;

    // Neither StartGame nor StopGame empties the list, so it spans restarts until a test clears
    // it.
    std::vector<std::string> told;  // the events that the broadcaster has reported
    NonReversibleDecisionToDeleteThisAccountAndMergeData decision;
    UserDataTransferKit kit;
};

}  // namespace Slots
