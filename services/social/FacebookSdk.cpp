/*
 * Passes logins, graph requests and app requests to a replaceable site, and keeps the token of the
 * session. Site, token and readiness share one mutex. LogIn, Ask and AppRequest do their work in a
 * job for the main thread and use the site that is connected when the job runs; without one they
 * report an error, so the caller still hears back. After ConnectTo, Initialize has to run again.
 */
#include "services/social/FacebookSdk.h"

#include <mutex>

#include "engine/tasks/MainThread.h"

namespace Services::FacebookSdk {
namespace {

constexpr const char* kNoSite = "there is no connection to Facebook";

// Workers use it, too, so each access takes the lock.
struct State {
    std::mutex mutex;
    std::shared_ptr<Site> site;
    bool isInitialized = false;
    std::optional<AccessToken> token;
} state;

// The copy keeps the site alive if ConnectTo replaces it meanwhile, and lets callers use it
// without holding the lock.
std::shared_ptr<Site> CurrentSite() {
    const std::lock_guard lock(state.mutex);
    return state.site;
}
void SetToken(std::optional<AccessToken> token) {
    const std::lock_guard lock(state.mutex);
    state.token = std::move(token);
}

}  // namespace

void ConnectTo(std::shared_ptr<Site> site) {
    const std::lock_guard lock(state.mutex);
    state.site = std::move(site);
    state.isInitialized = false;
    // The token came from the former site, so it goes with it.
    state.token.reset();
}

// ---- Who is logged in ----

bool IsInitialized() {
    const std::lock_guard lock(state.mutex);
    return state.isInitialized;
}
bool IsLoggedIn() { return CurrentAccessToken().has_value(); }
std::optional<AccessToken> CurrentAccessToken() {
    const std::lock_guard lock(state.mutex);
    return state.token;
}

void Initialize(std::function<void()> completed) {
    const auto site = CurrentSite();
    // Set before the job is posted, so whoever sees isInitialized after this call finds the
    // restored session in place.
    SetToken(site ? site->OpenSession() : std::nullopt);
    Engine::MainThread::Post([completed = std::move(completed)] {
        {
            // Released before `completed` runs, which may well ask IsLoggedIn(). That takes the
            // same mutex, and a std::mutex can't be locked twice by one thread.
            const std::lock_guard lock(state.mutex);
            state.isInitialized = true;
        }
        if (completed) completed();
    });
}

static void LogIn(const std::vector<std::string>& permissions, LoginCallback callback) {
    Engine::MainThread::Post([permissions, callback = std::move(callback)] {
        const auto site = CurrentSite();
        // The player may take a while, so the site stays until then.
        const auto answer = [site, callback](const LoginResult& result) {
            // Stored before the callback, which can thus make requests at once. A login without a
            // token leaves an earlier session as it was.
            if (result.token) SetToken(result.token);
            if (callback) callback(result);
        };
        site ? site->LogIn(permissions, answer) : answer({{}, false, kNoSite});
    });
}
void LogInWithReadPermissions(const std::vector<std::string>& permissions, LoginCallback callback) {
    LogIn(permissions, std::move(callback));
}
void LogInWithPublishPermissions(const std::vector<std::string>& permissions, LoginCallback callback) {
    LogIn(permissions, std::move(callback));
}

void RefreshCurrentAccessToken(std::function<void()> callback) {
    const auto site = CurrentSite();
    // Only renews a session and never starts one. If the site has none any more, the player is
    // logged out.
    if (site && IsLoggedIn()) SetToken(site->OpenSession());
    if (callback) Engine::MainThread::Post(std::move(callback));
}

void LogOut() {
    if (const auto site = CurrentSite()) site->LogOut();
    // Also done without a site, so the token is gone in either case.
    SetToken({});
}

// ---- The graph ----

void Ask(GraphRequest request, std::function<void(const GraphResult&)> callback) {
    Engine::MainThread::Post([request = std::move(request), callback = std::move(callback)] {
        const auto site = CurrentSite();
        const auto token = CurrentAccessToken();
        // The pointer leads to the local copy and is valid only until Answer returns.
        const GraphResult result =
            site ? site->Answer(request, token ? &*token : nullptr) : GraphResult{kNoSite, "", {}, nullptr};
        if (callback) callback(result);
    });
}

void AppRequest(AppRequestForm form, std::function<void(const AppRequestResult&)> callback) {
    Engine::MainThread::Post([form = std::move(form), callback = std::move(callback)] {
        const auto site = CurrentSite();
        // The player may take a while, so the site stays until then.
        const auto answer = [site, callback](const AppRequestResult& result) {
            if (callback) callback(result);
        };
        // Without a login the form doesn't reach the site, and the caller gets the same error as
        // without a connection.
        if (site && IsLoggedIn()) return site->SendRequest(form, answer);
        answer({kNoSite});
    });
}

}  // namespace Services::FacebookSdk
