/*
 * Gets requests to the identity service and to the backend through with valid tokens, and renews
 * the tokens once when a reply refuses them as expired. An identity request runs on a worker,
 * which checks for a 401 and repeats the request itself. A backend request waits in a Delivery:
 * SendAfter waits for the login, Send adds the tokens and sends, and a refusal leads back to
 * SendAfter by way of LogIn, this time without a further repeat. A full refresh fetches new tokens
 * and compares the Facebook login with the stored link.
 */
#include "game/identity/AuthorizationManager.h"

#include "game/core/json/MaskTokens.h"
#include "game/core/logging/Logger.h"
#include "game/identity/FacebookAccess.h"
#include "game/identity/GameSparksAccess.h"
#include "game/identity/IIdentityBroadcaster.h"
#include "game/identity/ISessionManager.h"
#include "game/identity/IdentityErrors.h"
#include "game/identity/IdentityTokenHandler.h"
#include "game/identity/storage/IDataStoreHandler.h"

namespace Slots {
namespace {

const Logger authorizationLogger("AuthorizationManager");

bool HasAll(std::string_view text, std::initializer_list<std::string_view> parts) {
    return std::ranges::all_of(parts, [text](std::string_view part) { return text.find(part) != text.npos; });
}

// Returns whether the request may succeed with new tokens.
bool NeedsNewTokens(const Services::GSData& reply) {
    // Searches the text of the error object for words in any order. An error of
    // {"accessToken":"REQUIRED"} contains both words of the third rule and gives true, while
    // TOKEN_EXPIRED alone fits no rule and gives false.
    if (!reply.ContainsKey("error")) return false;
    const std::string errors = reply.GetGSData("error").Json();
    return HasAll(errors, {"APPLICATION_TOKEN_EXCEPTIONS", "TOKEN_EXPIRED"}) ||
           HasAll(errors, {"PERSON_TOKEN_EXCEPTIONS", "TOKEN_EXPIRED"}) ||
           HasAll(errors, {"accessToken", "REQUIRED"});
}

}  // namespace

AuthorizationManager::AuthorizationManager(std::shared_ptr<IIdentityTokenHandler> identityTokenHandler,
                                           std::shared_ptr<IIdentityBroadcaster> identityBroadcaster,
                                           std::shared_ptr<ISessionManager> sessionManager,
                                           std::shared_ptr<IDataStoreHandler> dataStoreHandler,
                                           std::shared_ptr<IFacebookAccess> facebookAccess,
                                           std::shared_ptr<IGameSparksAccess> gameSparksAccess)
    : _tokenHandler(std::move(identityTokenHandler)),
      _broadcaster(std::move(identityBroadcaster)),
      _sessionManager(std::move(sessionManager)),
      _dataStoreHandler(std::move(dataStoreHandler)),
      _facebookAccess(std::move(facebookAccess)),
      _gameSparksAccess(std::move(gameSparksAccess)) {
    if (!_tokenHandler)
        throw ArgumentNullError("identityTokenHandler", "IdentityTokenHandler cannot be null");
    if (!_broadcaster) throw ArgumentNullError("identityBroadcaster", "IdentityBroadcaster cannot be null");
    if (!_sessionManager) throw ArgumentNullError("sessionManager", "SessionManager cannot be null");
    // CheckFacebookAccount reads the linked id from the store without a null test and relies on
    // this check.
    if (!_dataStoreHandler && _facebookAccess)
        throw ArgumentNullError("dataStoreHandler",
                                "DataStoreHandler cannot be null if FacebookAccess is provided");
    if (!_dataStoreHandler && _gameSparksAccess)
        throw ArgumentNullError("dataStoreHandler",
                                "DataStoreHandler cannot be null if GameSparksAccess is provided");
}

TokenProvider AuthorizationManager::WayToEnsureAuthorizedApplicationToken() {
    // The lookup happens on each call of the provider, not now, so a request that is repeated
    // after a renewal asks for the token again. The call blocks until the token is there.
    // Capturing the handler instead of this object lets the provider outlive the manager.
    return [handler = _tokenHandler] { return Await(handler->GetApplicationToken(false)).TokenString; };
}

TokenProvider AuthorizationManager::WayToEnsureAuthorizedPersonToken() {
    // The session is read when the token is wanted, so a provider that was made before a change of
    // session follows that change.
    return [handler = _tokenHandler, sessions = _sessionManager] {
        return Await(handler->GetPersonToken(sessions->GetSession(), false)).TokenString;
    };
}

// ---- A full refresh ----

// Always completes all parts. If several fail, the login screen shows the last error, which is that of the
// login.
Task<> AuthorizationManager::RefreshAuthorizations() {
    // The session is read here, before the workers start, so a later change does not affect a
    // refresh that is under way.
    return _refresh.Join([self = shared_from_this(), session = _sessionManager->GetSession()] {
        std::vector<Task<>> parts;
        if (self->_facebookAccess)
            parts.push_back(Engine::WorkerPool::Run([self] { self->CheckFacebookAccount(); }));
        // Has to stay behind the Facebook part, as the order of the parts decides which error
        // counts as the last.
        parts.push_back(Engine::WorkerPool::Run([self, session] { self->RefreshLogin(session); }));
        Engine::WhenAll(parts).Result();
    });
}

void AuthorizationManager::RefreshLogin(const Guid& session) {
    // Fetched with or without a backend. If this throws, the connection is not touched.
    const Authorization tokens = _tokenHandler->GetNewTokens(session);
    if (_gameSparksAccess)
        Await(_gameSparksAccess->EnsureAuthenticatedConnectionWithGameSparks(tokens, true));
}

void AuthorizationManager::CheckFacebookAccount() {
    // The SDK has to be ready before it is asked about a login. With id "7" linked and nobody
    // logged in, the listeners are told and the check passes; with "8" logged in it throws a
    // mismatch. With nothing linked and nobody logged in, nothing happens.
    Await(_facebookAccess->EnsureSDKIsInitialized());
    const std::string linked = _dataStoreHandler->GetIdentityRecord().LinkedFacebookId.value_or("");
    if (!_facebookAccess->IsLoggedIn()) {
        if (!linked.empty()) _broadcaster->BroadcastUserHasLinkedWithFacebookButIsNotLoggedInToFacebook();
        return;
    }
    if (linked.empty()) throw LoggedInToFacebookButNotLinkedException();
    if (linked != _facebookAccess->GetFacebookId())
        throw FacebookAccountDataMismatchException(
            "Facebook and Identity library have mismatching FacebookIds. Has a second Facebook account been "
            "logged in?");
}

// ---- Requests to the other services of this company ----

Task<AuthorizationManager::AnyResponse> AuthorizationManager::MakeAuthorized(
    std::function<Task<AnyResponse>()> requestToMake) {
    return Engine::WorkerPool::Run([requestToMake = std::move(requestToMake), tokenHandler = _tokenHandler,
                                    session = _sessionManager->GetSession()] {
        const Task<AnyResponse> request = requestToMake();  // this call has fetched the tokens that it needs
        // Notes which tokens are in use before the wait, during which another request may renew
        // them. If none are known, both strings are empty.
        const Authorization used = tokenHandler->KnownTokens(session).value_or(Authorization());
        AnyResponse response = Await(request);
        // Other errors, such as a 403 or a 500, go back to the caller, whose reader decides about
        // them.
        if (response->StatusCode != 401) return response;

        const std::string& body = response->RawHttpResponseBody;
        // Both tokens can have expired at once. A 401 that reports neither as expired cannot be
        // cured by a renewal, so it throws without a second try.
        const bool application = IsExpired("ApplicationToken", body), person = IsExpired("PersonToken", body);
        if (!application && !person)
            throw AuthenticationError(
                "Unable to handle authorization problem specified in the following 401 response body: " +
                body);
        // Names the refused token rather than just asking for a new one, since another request may
        // have replaced it in the meantime.
        if (application) tokenHandler->GetApplicationTokenAfter(used.ApplicationToken);
        if (person) tokenHandler->GetPersonTokenAfter(used.PersonToken, session);
        // The only repeat. It calls the same function, which has to ask for its tokens again to
        // profit from the renewal. Another 401 ends in an error instead of a loop.
        response = Await(requestToMake());
        if (response->StatusCode == 401)
            throw AuthenticationError(
                "The following authorization error was encountered after refreshing Identity authorizations "
                "tokens and retrying your request: " +
                response->RawHttpResponseBody);
        return response;
    });
}

// ---- Requests to the backend ----

// A request that waits for its only reply.
struct AuthorizationManager::Delivery {
    Services::GSRequest request;
    std::function<void(const Services::GSData&)> callBack;
    // Completes the task that the caller holds: through Answer once there is a final reply, or
    // through SendAfter if the login or the sending fails.
    Engine::CompletionSource<> ended;

    // The try block spans the whole function, so an exception from the callback is logged and
    // moved into the task instead of travelling back into the backend client.
    void Answer(const Services::GSData& reply) const try {
        callBack(reply);
        ended.Succeed();
    } catch (...) {
        authorizationLogger.Error("Client call back threw an exception when responding to: " +
                                  TextWithoutTokens(reply.Members()) + ". From request: " + request.Name());
        ended.Fail(std::current_exception());
    }
};

Task<> AuthorizationManager::MakeAuthorizedGameSparksRequest(
    const Services::GSRequest& request, std::function<void(const Services::GSData&)> callBack) {
    // Thrown directly to the caller, not through the task.
    if (!_gameSparksAccess) throw std::logic_error("the game is not configured to use the backend");
    const auto delivery = std::make_shared<const Delivery>(Delivery{request, std::move(callBack), {}});
    const Guid session = _sessionManager->GetSession();
    const std::optional<Authorization> known = _tokenHandler->KnownTokens(session);
    // Known tokens alone are not enough, as the connection must be authenticated too. Otherwise
    // LogIn runs first, with empty strings as the refused tokens because no reply has refused any
    // yet.
    const bool canGo = known && _gameSparksAccess->ConnectionIsAuthenticated();  // the usual case
    SendAfter(
        canGo ? Task<Authorization>::Completed(*known)
              : _login.Join([self = shared_from_this(), session] { return self->LogIn({"", "", session}); }),
        delivery, true);
    return delivery->ended.Task();
}

// Must run on a worker thread. Replaces the tokens that were refused.
Authorization AuthorizationManager::LogIn(const Authorization& refused) {
    Authorization tokens = _tokenHandler->GetTokensAfter(refused);
    try {
        Await(_gameSparksAccess->EnsureAuthenticatedConnectionWithGameSparks(tokens, true));
    } catch (const ExpiredTokenException&) {
        // The tokens were new already, so further ones would not help.
        if (!refused.PersonToken.empty()) throw;
        // Reached only by a first login, whose refused person token is empty: the tokens at hand
        // turned out to be expired and are replaced once. A second ExpiredTokenException leaves
        // the method.
        tokens = _tokenHandler->GetTokensAfter(tokens);
        Await(_gameSparksAccess->EnsureAuthenticatedConnectionWithGameSparks(tokens, true));
    }
    return tokens;
}

void AuthorizationManager::SendAfter(const Task<Authorization>& login, const SharedDelivery& delivery,
                                     bool mayRepeat) {
    const Task<> sent = ThenTryWith(
        login, [self = shared_from_this(), delivery, mayRepeat](const Authorization& authorization) {
            self->Send(delivery, authorization, mayRepeat);
        });
    // Covers a failed login as well as an exception from Send. Without it the caller's task would
    // never end in these cases.
    ThenCatchWith(sent, [delivery](const AggregateError& error) { delivery->ended.Fail(error.Causes()); });
}

void AuthorizationManager::Send(const SharedDelivery& delivery, const Authorization& authorization,
                                bool mayRepeat) {
    // The tokens go into a composed request, while the one in the delivery stays unchanged and can
    // serve for a repeat.
    _gameSparksAccess->MakeGameSparksRequest(
        _gameSparksAccess->ComposeAuthorizedRequest(delivery->request, authorization),
        [self = shared_from_this(), delivery, authorization, mayRepeat](const Services::GSData& reply) {
            // On the first attempt a refusal for expired tokens is kept from the callback and
            // starts a renewal. The second attempt has mayRepeat set to false, so its reply
            // reaches the callback whatever it says, and a request is sent twice at most.
            if (!mayRepeat || !NeedsNewTokens(reply)) return delivery->Answer(reply);
            self->SendAfter(self->_renewal.Join([self, authorization] { return self->LogIn(authorization); }),
                            delivery, false);
        });
}

}  // namespace Slots
