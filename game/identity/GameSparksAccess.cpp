/*
 * Logs the player in to GameSparks, links the Facebook account and turns the backend's error
 * replies into typed exceptions. The public methods start LogIn or ConnectFacebook on a worker
 * thread, because both wait in Ask until the reply arrives. Ask reports no errors itself:
 * CheckLogin or CheckFacebookConnection has to look at each reply before its data is used. The
 * award of a link and the consent to a damaged account are atomic, since callers set or read them
 * while a worker runs.
 */
#include "game/identity/GameSparksAccess.h"

#include "game/backend/IKorvanePlatform.h"
#include "game/core/logging/Logger.h"
#include "game/identity/AuthorizationToken.h"
#include "game/identity/FacebookAccess.h"
#include "game/identity/IdentityErrors.h"
#include "game/identity/SingleFlight.h"
#include "game/identity/storage/IDataStoreHandler.h"
#include "services/backend/client/GSRequests.h"

namespace Slots {
namespace {

const Logger loginLogger("GameSparksAccess");

// ---- Reasons why the backend refuses a login ----

template <class Error>
void Throw(const std::string& message) {
    // Gives each error type a function of the same signature, so that the table below can hold its
    // address.
    throw Error(message);
}

// A row without `log` raises its error silently.
struct Refusal {
    std::string_view sign;  // searched for in the text of the errors; the first match counts
    void (*raise)(const std::string& message);
    const char* message;
    void (Logger::*log)(std::string_view) const = nullptr;
    const char* logged = nullptr;  // null if the message itself is logged
};

// The order matters: the first sign found wins, so a reply with both "timeout" and "TOKEN_EXPIRED"
// counts as a timeout. The timeout must also stay in the first place, because
// CheckFacebookConnection takes its message from index 0.
constexpr Refusal kRefusals[] = {
    {"timeout", &Throw<TimeoutError>, "Timed out when trying to authenticate with GameSparks",
     &Logger::Error},
    {"TOKEN_EXPIRED", &Throw<ExpiredTokenException>, "Sent and expired authorization token to GameSparks",
     &Logger::Warn, "Sent GameSparks an expired authorization token."},
    {"FINISHED_MERGE", &Throw<GameSparksAccountsMergedException>,
     "Finished merging GameSparks Account. Change to new (non-deactivated) person Id by using "
     "AccountManager.CompleteResolutionOfUserDataConflict()."},
    {"ACCOUNT_DEACTIVATED", &Throw<GameSparksAccountDeactivatedException>,
     "GameSparks account deactivated. Change to new (non-deactivated) person Id  by using "
     "AccountManager.CompleteResolutionOfUserDataConflict().",
     &Logger::Error, "Trying to log in to deactivated GameSparks account."},
    {"ACCOUNT_DAMAGED", &Throw<GameSparksAccountDamagedException>,
     "The backend cannot read all of the player's account"},
    {"PERSON_ID_PERSON_TOKEN_MISMATCH", &Throw<GameSparksMismatchedPersonIdAndTokenException>,
     "Trying to authenticate with GameSparks with mismatching personId and person token. Swapping of "
     "personId most likely occured right after making a get person token request",
     &Logger::Warn},
};

void CheckLogin(const Services::GSResponse& response) {
    if (!response.HasErrors()) return;
    // Searches the whole JSON text, so a sign is found under whatever key it stands.
    // {"error":"timeout"} ends in a TimeoutError, for example.
    const std::string errors = response.Errors().Json();
    for (const auto& [sign, raise, message, log, logged] : kRefusals) {
        if (errors.find(sign) == errors.npos) continue;
        if (log) (loginLogger.*log)(logged ? logged : message);
        // Does not return, as each function in the table throws; the loop goes no further.
        raise(message);
    }
    loginLogger.Error("Unknown exception when trying to log in to GameSparks: " + errors);
    throw CouldNotAuthenticateWithGameSparksException(errors);
}

// Reads the "accessToken" error first, and looks at a switch of accounts or a timeout only if that
// is absent. With any other value under "accessToken", the reply ends in the general runtime_error
// with the full text.
void CheckFacebookConnection(const Services::GSResponse& response) {
    if (!response.HasErrors()) return;
    const std::string errors = response.Errors().Json();
    const auto accessToken = response.Errors().GetString("accessToken");
    if (accessToken == "ACCOUNT_ALREADY_LINKED")
        throw GameSparksAccountAlreadyLinkedWithADifferentFacebookAccountException(errors);
    if (accessToken == "NOTAUTHENTICATED") throw FacebookAccountNotFoundException(errors);
    if (!accessToken && response.Errors().GetString("errorOnSwitch") == "ACCOUNT_SWITCH") {
        loginLogger.Error(
            "Facebook account already linked to a different GameSparks account. This should never happen: " +
            errors);
        throw FacebookLinkedToDifferentGameSparksAccount(errors);
    }
    if (!accessToken && errors.find("timeout") != errors.npos) {
        loginLogger.Error(kRefusals[0].message);
        throw TimeoutError(kRefusals[0].message);
    }
    loginLogger.Error("Unknown exception encountered when authorizating with GameSparks: " + errors);
    throw std::runtime_error(errors);
}

}  // namespace

// ---- The client library ----

bool GameSparksWrapper::ConnectionIsAuthenticated() const { return Services::GS::Authenticated(); }
void GameSparksWrapper::MakeGameSparksRequest(const Services::GSRequest& request, BackendReply callBack) {
    Services::GS::Send(request, std::move(callBack));
}

// ---- Login ----

GameSparksAccess::GameSparksAccess(std::shared_ptr<IGameSparksWrapper> gameSparksWrapper,
                                   std::shared_ptr<IKorvanePlatform> platform,
                                   std::shared_ptr<IDataStoreHandler> dataStoreHandler,
                                   std::shared_ptr<IFacebookAccess> facebookAccess)
    : _gameSparksWrapper(std::move(gameSparksWrapper)),
      _platform(std::move(platform)),
      _dataStoreHandler(std::move(dataStoreHandler)),
      _facebookAccess(std::move(facebookAccess)) {
    // `facebookAccess` may be null, which is its default: LogIn then skips the check of the link,
    // and an explicit request to link throws.
    if (!_gameSparksWrapper) throw ArgumentNullError("gameSparksWrapper", "gameSparksWrapper cannot be null");
    if (!_dataStoreHandler) throw ArgumentNullError("dataStoreHandler", "_dataStoreHandler cannot be null");
}

bool GameSparksAccess::ConnectionIsAuthenticated() const {
    return _gameSparksWrapper->ConnectionIsAuthenticated();
}

// Returns a finished task if the connection is already authenticated; the Facebook link is not
// checked in that case. Otherwise the worker holds a shared pointer to this object and a copy of
// the authorization, so both outlive the caller.
Task<> GameSparksAccess::EnsureAuthenticatedConnectionWithGameSparks(const Authorization& authorization,
                                                                     bool enforceFacebookMatch) {
    if (ConnectionIsAuthenticated()) return Task<>::Completed();
    return Engine::WorkerPool::Run([self = shared_from_this(), authorization, enforceFacebookMatch] {
        self->LogIn(authorization, enforceFacebookMatch);
    });
}

void GameSparksAccess::LogIn(const Authorization& authorization, bool enforceFacebookMatch) {
    // User name and password are no secrets: the person token in the script data proves who the player is.
    const Guid person = _dataStoreHandler->GetIdentityRecord().PersonId;
    auto request = Services::AuthenticationRequest().SetUserName(person).SetPassword(person);
    if (_goesOnWithDamagedAccount)
        request.SetScriptData(boost::json::object{{"GoesOnWithDamagedAccount", true}});
    const auto response = Ask(request, authorization);
    CheckLogin(response);
    // Cleared only after CheckLogin has let the reply pass. If the login times out or is refused,
    // the player's consent still holds for the next attempt.
    _goesOnWithDamagedAccount = false;
    if (!response.ScriptData() || !_facebookAccess || !enforceFacebookMatch) return;

    const std::optional<bool> isLinked = response.ScriptData().GetBoolean("HasLinkedWithFacebook");
    if (!isLinked)
        loginLogger.Warn(
            "AuthenticationResponse did not indicate whether GameSparks is Facebook linked. Will not verify "
            "this is the case. Is this intended behavior?");
    // A missing flag counts as linked, so only an explicit false goes on, and only if the identity
    // record names a Facebook account. False with a stored id leads to ConnectFacebook; false
    // without one, or no flag at all, ends here.
    if (isLinked.value_or(true) || !_dataStoreHandler->GetIdentityRecord().LinkedFacebookId) return;
    loginLogger.Warn(
        "We are linked with Facebook, but GameSparks has not registered this yet. Attempting to fix.");
    ConnectFacebook(authorization);
}

void GameSparksAccess::InvalidateGameSparksAuthenticationToken() { _platform->SetAuthToken(std::nullopt); }

// ---- Facebook ----

Task<> GameSparksAccess::LinkFacebookAccountToGameSparksAccount(const Authorization& authorization) {
    // Checked before the worker starts, so this error reaches the caller directly and not through
    // the task.
    if (!_facebookAccess)
        throw std::logic_error(
            "Linking a facebook account to GameSparks cannot occur when the application is not configured to "
            "use facebook");
    return Engine::WorkerPool::Run(
        [self = shared_from_this(), authorization] { self->ConnectFacebook(authorization); });
}

// Blocks, so it must run on a worker. The steps build on each other: the SDK has to be ready
// before the login state is asked for, and the access token is empty until somebody is logged in.
void GameSparksAccess::ConnectFacebook(const Authorization& authorization) {
    Await(_facebookAccess->EnsureSDKIsInitialized());
    if (!_facebookAccess->IsLoggedIn()) Await(_facebookAccess->Login());
    // Asks for an error instead of a change to another player if the Facebook account belongs to
    // one; CheckFacebookConnection finds it under "errorOnSwitch".
    const auto request = Services::FacebookConnectRequest()
                             .SetAccessToken(_facebookAccess->GetAccessToken())
                             .SetErrorOnSwitch(true);
    auto response = Ask(request, authorization);
    // If only the answer was lost, the backend may have paid already. It answers a repeated request in the
    // same way, and pays once.
    if (response.HasErrors() && response.Errors().GetString("error") == "timeout")
        response = Ask(request, authorization);
    // Sees the second reply if there was one, so a second timeout becomes a TimeoutError.
    CheckFacebookConnection(response);
    // Reached only if the link succeeded. A reply without coins stores 0; after one with 500,
    // TakeFacebookAward returns 500 once and then 0.
    _facebookAward = response.ScriptData().GetLong("coinsAwarded").value_or(0);
}

// ---- Requests ----

namespace {

// Cancels the task when the client drops the request without a reply, as it does when the game ends.
// Otherwise a worker would wait forever.
struct AwaitedReply {
    ~AwaitedReply() { source.Cancel(); }
    Engine::CompletionSource<Services::GSData> source;
};

}  // namespace

// Sends the request and waits for the reply, so it must run on a worker thread.
Services::AuthenticationResponse GameSparksAccess::Ask(const Services::GSRequest& request,
                                                       const Authorization& authorization) {
    // Shared, because a std::function has to be copyable.
    auto awaited = std::make_shared<const AwaitedReply>();
    // Taken before `awaited` moves into the callback. From then on the callback is the sole owner,
    // so dropping it runs the destructor and cancels the task. A copy kept here would prevent that
    // while this thread waits.
    const auto reply = awaited->source.Task();
    MakeGameSparksRequest(
        ComposeAuthorizedRequest(request, authorization),
        [awaited = std::move(awaited)](const Services::GSData& data) { awaited->source.Succeed(data); });
    return Services::AuthenticationResponse(Await(reply));
}

// Sends the request as it is, without logging in first; callers that need a login have to ensure
// it beforehand.
void GameSparksAccess::MakeGameSparksRequest(const Services::GSRequest& request, BackendReply callBack) {
    _gameSparksWrapper->MakeGameSparksRequest(request, std::move(callBack));
}

// Only pairs the two; nothing is sent.
AuthorizedGameSparksRequest GameSparksAccess::ComposeAuthorizedRequest(
    const Services::GSRequest& clientRequest, const Authorization& authorization) {
    return {clientRequest, authorization};
}

}  // namespace Slots
