/*
 * Turns the callbacks of the Facebook SDK into tasks. An operation creates a completion source,
 * posts the SDK call to the main thread and returns the source's task; the callback completes it
 * later. Both logins share `Complete`, and the graph requests share `Ask`. The plain queries, such
 * as `IsLoggedIn`, skip all this and read the SDK directly on the caller's thread.
 */
#include "game/core/facebook/FacebookWrapper.h"

#include "engine/tasks/MainThread.h"
#include "services/social/FacebookSdk.h"

namespace Slots {

namespace Sdk = Services::FacebookSdk;

bool FacebookWrapper::IsInitialized() const { return Sdk::IsInitialized(); }

Task<> FacebookWrapper::EnsureSDKIsInitialized() {
    // Once the SDK is ready, nothing is posted. Callers that come before that each post their own
    // `Sdk::Initialize`.
    if (IsInitialized()) return Task<>::Completed();
    const Engine::CompletionSource<> completion;
    // Both lambdas hold the completion by copy, since this function may have returned before they
    // run.
    Engine::MainThread::Post([completion] { Sdk::Initialize([completion] { completion.Succeed(); }); });
    return completion.Task();
}

// ---- Logging in ----

using LogIn = void (*)(const std::vector<std::string>&, Sdk::LoginCallback);

// Shared by both logins, which differ only in the SDK function and the texts. A token means
// success, whatever else the result holds; then a cancelled dialog is told apart from a failure by
// the exception's type, so callers can catch them separately. An error "timeout" while reading
// gives "Error encountered while trying to log in with read permissions: timeout".
static Task<std::string> Complete(LogIn logIn, const std::vector<std::string>& permissions,
                                  const char* cancelled, const char* failed) {
    const Engine::CompletionSource<std::string> completion;
    // The capture copies the list of permissions, but of `cancelled` and `failed` only the
    // pointers. Those texts must therefore outlive the login, as string literals do.
    Engine::MainThread::Post([=] {
        logIn(permissions, [=](const Sdk::LoginResult& result) {
            if (result.token)
                completion.Succeed(result.token->text);
            else if (result.isCancelled)
                completion.Fail(LogInCancelledException(cancelled));
            else
                completion.Fail(FailedToLogInToFacebookException(failed + result.error));
        });
    });
    return completion.Task();
}

Task<std::string> FacebookWrapper::LogInWithPublishPermissions(const std::vector<std::string>& permissions) {
    return Complete(&Sdk::LogInWithPublishPermissions, permissions, "Log in cancelled.",
                    "Error encountered while trying to log in with publish permissions: ");
}
Task<std::string> FacebookWrapper::LogInWithReadPermissions(const std::vector<std::string>& permissions) {
    return Complete(&Sdk::LogInWithReadPermissions, permissions, "Log in cancelled",
                    "Error encountered while trying to log in with read permissions: ");
}

Task<> FacebookWrapper::LogOut() {
    const Engine::CompletionSource<> completion;
    // The SDK's logout is called without a callback, so the task succeeds as soon as that call
    // returns.
    Engine::MainThread::Post([completion] {
        Sdk::LogOut();
        completion.Succeed();
    });
    return completion.Task();
}

bool FacebookWrapper::IsLoggedIn() const { return Sdk::IsLoggedIn(); }
std::string FacebookWrapper::GetFacebookId() const {
    const auto token = Sdk::CurrentAccessToken();
    return token ? token->userId : "";
}
std::string FacebookWrapper::GetAccessToken() const {
    const auto token = Sdk::CurrentAccessToken();
    return token ? token->text : "";
}

// ---- The graph ----

Task<std::string> FacebookWrapper::Ask(Sdk::GraphRequest request) {
    const Engine::CompletionSource<std::string> completion;
    // The request moves into the lambda, so its texts and picture bytes live on until the main
    // thread gets to it.
    Engine::MainThread::Post([completion, request = std::move(request)] {
        Sdk::Ask(request,
                 [completion](const Sdk::GraphResult& result) { completion.Succeed(result.rawText); });
    });
    return completion.Task();
}

Task<std::string> FacebookWrapper::GetUserInfo() {
    return Ask(
        {"/me?fields=id,name,link,birthday,email,age_range,first_name,gender,games,last_name,locale,"
         "timezone,likes,scores"});
}
Task<std::string> FacebookWrapper::GetUserPicture() { return Ask({"/me?fields=picture"}); }
Task<std::string> FacebookWrapper::GetFriendsListWithApp() { return Ask({"/me/friends?fields=id,name"}); }
// Asks for the members that `FacebookFriend` has: id, name and picture, the last at 128 by 128.
Task<std::string> FacebookWrapper::GetFriendsListWithoutApp() {
    return Ask({"/me/invitable_friends?fields=id,name,picture.height(128).width(128)"});
}

Task<std::string> FacebookWrapper::SharePicture(std::string imageBytes, std::string imageName) {
    // The fields travel beside the path here, whereas the requests above put everything into the
    // path itself.
    return Ask({"me/photos", {{{"image", std::move(imageBytes)}, {"filename", std::move(imageName)}}}});
}
Task<std::string> FacebookWrapper::FeedShare(std::string linkName, std::string linkCaption,
                                             std::string linkDescription, std::string linkAddress,
                                             std::string pictureAddress) {
    // An empty argument is still passed on as an empty field, not left out.
    return Ask({"me/feed",
                {{{"name", std::move(linkName)},
                  {"caption", std::move(linkCaption)},
                  {"description", std::move(linkDescription)},
                  {"link", std::move(linkAddress)},
                  {"picture", std::move(pictureAddress)}}}});
}

}  // namespace Slots
