/*
 * Decides whether a player must be asked for consent, stores the answer, and carries requests
 * about personal data to a data-protection service and the game's backend. Calls to the service
 * collect the player's identifiers, run with an application token and are judged by HasSucceeded.
 * The routines wait for completion without blocking and then report through a callback. Two
 * preferences hold the lasting state: the consent, and a pending deletion that also counts as
 * consent. A pending deletion is resumed after the next update of the player's state.
 */
#include "game/platform_services/gdpr/GDPRUtil.h"

#include <boost/describe/enum_from_string.hpp>

#include "engine/app/Application.h"
#include "engine/http/Http.h"
#include "engine/object/Log.h"
#include "engine/object/OfThisRun.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/tasks/MainThread.h"
#include "game/backend/events/AskBackend.h"
#include "game/backend/events/LogEventRequests.h"
#include "game/core/device/DeviceManager.h"
#include "game/core/facebook/Facebook.h"
#include "game/core/facebook/PlayerInformation.h"
#include "game/core/facebook/ProfileImageCaching.h"
#include "game/core/json/RecordType.h"
#include "game/core/rest/IAuthorizationManager.h"
#include "game/core/rest/WebAddresses.h"
#include "game/core/text/Format.h"
#include "game/platform_services/gdpr/GameApi.h"
#include "game/state/SlotsGlobals.h"
#include "game/state/player/IAccountManager.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/SlotsUtils.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "services/analytics/AnalyticsSdk.h"
#include "services/attribution/AttributionSdk.h"
#include "services/backend/client/GSMessage.h"

namespace Slots {

struct UserFileModel {
    std::string FileId, FileName;
};
RECORD(UserFileModel, (), (FileId, FileName));

// The answer to a status check. Of the files only the first is looked at.
struct RequestResultModel {
    std::string RequestStatus;
    std::vector<UserFileModel> FileList;
    std::string Type;
};
RECORD(RequestResultModel, (), (RequestStatus, FileList, Type));

namespace {

const Logger consentLogger("GDPRUtil");

// Holds 1 for a consent that the service has stored. Anything else counts as no consent.
constexpr const char* GDPRConsentStatusKey = "GDPRConsentStatus";
constexpr const char* kDisplayNameKey = "_DISPLAY_NAME_";
// Stores the id of the player whose data has to be deleted.
constexpr const char* kDeletePendingKey = "GDPRDeletePending";
constexpr int ResponseCodeSuccess = 200;
// Ten seconds, both for the calls of the service and for the status check.
constexpr std::chrono::milliseconds kPatience(10'000);

// Written in lower case, so a country has to be converted before it is looked up.
constexpr std::string_view GDPRCountryCodes[] = {
    "at", "be", "bg", "hr", "cy", "cz", "dk", "ee", "fi", "fr", "de", "gr", "hu", "ie", "it", "lv", "lt",
    "lu", "mt", "nl", "pl", "pt", "ro", "sk", "si", "es", "se", "gb", "ic", "gf", "pf", "gp", "mf", "mq",
    "re", "yt", "nc", "wf", "pm", "bl", "ax", "bq", "fo", "gl", "aw", "sx", "cw", "im", "je", "gg", "ai",
    "ac", "bm", "io", "vg", "ky", "fk", "gi", "ms", "pn", "sh", "gs", "ta", "tc", "is", "li", "no"};

// Replaces the claim code in logs, because everybody who knows the code can read the player's data.
constexpr const char* kMask = "***";

// Used while an error is being logged. A body that is not the expected JSON therefore gives an
// empty text instead of a second error.
std::string MessageOf(const std::string& body) try {
    return FromJson<GdprModel::Error>(body).Message.value_or("");
} catch (const JsonError&) {
    return "";
}

}  // namespace

GDPRUtil::GDPRUtil(std::shared_ptr<IAuthorizationManager> authorizationManager)
    : _authorizationManager(std::move(authorizationManager)) {
    // Without an address _gameApi stays null, and each call to the service fails in
    // CallGdprGameApi.
    if (const std::string address = WebAddresses::Find()->dataProtectionService; !address.empty())
        _gameApi = std::make_shared<GameApi>(std::make_shared<const RestServiceClient>(
            address, int(kPatience.count()), "Korvane.GeneratedClient", JsonSettings()));
    // The stored order can be compared with the player only when the player's state has arrived,
    // so the deletion is not resumed right here.
    if (Engine::Preferences::Has(kDeletePendingKey))
        SlotsGSPlayerState::GameStateUpdatedDelegate.Add(this, &GDPRUtil::ResendDelete);
}
GDPRUtil::~GDPRUtil() = default;

// ---- Whether the player has to be asked ----

bool GDPRUtil::GDPREnabled() {
    if (!GDPRSystemActive) return false;
    std::string country = SlotsUtils::GetCountryCode();
    // Logs each country only once, because some callers ask in every frame.
    static auto& told = Engine::OfThisRun<std::string>();
    // Compares with the country of the previous call: "US", "US", "DE" writes two lines.
    if (std::exchange(told, country) != country) consentLogger.Info("CHECKING GDPR FOR COUNTRY: " + country);
    // The parameter is unsigned because std::tolower is undefined for negative values, which a
    // plain char can have.
    std::ranges::transform(country, country.begin(), [](unsigned char c) { return char(std::tolower(c)); });
    return std::ranges::find(GDPRCountryCodes, country) != std::end(GDPRCountryCodes);
}

bool GDPRUtil::ConsentGiven() {
    // A pending deletion counts because resuming it takes a login, which the question would
    // otherwise hold up.
    return Engine::Preferences::GetInteger(GDPRConsentStatusKey) == 1 ||
           Engine::Preferences::Has(kDeletePendingKey);
}
// Only the presence of the key matters, not its text.
bool GDPRUtil::ExistingUser() { return Engine::Preferences::Has(kDisplayNameKey); }

// Withdrawing the consent also clears the accepted answer, so that the player is asked again.
void GDPRUtil::SetClientConsent(bool consent) {
    // The reverse does not hold: storing a consent leaves _hasAccepted as it is.
    if (!consent) _hasAccepted = false;
    Engine::Preferences::SetInteger(GDPRConsentStatusKey, consent);
    // Written out at once, so the answer is not lost if the game ends abruptly.
    Engine::Preferences::Flush();
}

// ---- Asking the service ----

GdprModel::IdentifiersViewModel GDPRUtil::GatherIdentifiers() {
    GdprModel::IdentifiersViewModel model;
    const auto add = [&model](const std::string& idValue, const char* idType) {
        // Identifiers without a value are left out. Before the login, for example, there may be no
        // player state, and the list is then shorter.
        if (!idValue.empty()) model.Identifiers.push_back({idValue, idType});
    };
    const auto& account = SlotsGlobals::AccountManagerInstance;
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    const PlayerInformation* facebook = Facebook::Instance().PlayerProfile();
    add(DeviceManager::IDFA(), "IDFA");
    add(DeviceManager::IDFV(), "IDFV");
    add(account ? std::string(account->PersonId().Text()) : "", "PersonId");
    add(Services::AttributionSdk::DeviceId(), "KochavaId");
    add(player ? player->userId : "", "GameSparksId");
    add(facebook ? facebook->UserId() : "", "FBID");
    add(Services::AnalyticsSdk::Instance().UserId(), "DDNAID");
    return model;
}

// The identifiers are collected once, so a request that is repeated with a new token has the same content.
template <class Response>
Engine::Task<Response> GDPRUtil::CallGdprGameApi(Operation<Response> api) {
    // Returns a task that has already failed instead of throwing, so callers handle a missing
    // service like any other failed call.
    if (!_authorizationManager || !_gameApi) {
        const Engine::CompletionSource<Response> call;
        call.Fail(std::logic_error("there is no data-protection service"));
        return call.Task();
    }
    // The lambda holds its own pointer to the service and its own copy of the identifiers, so it
    // needs nothing from this object later. It passes on a way to get the token, not a token that
    // could have expired by the time of the call.
    return _authorizationManager->MakeAuthorizedRequest<Response>(
        [api, game = _gameApi, model = GatherIdentifiers(),
         token = _authorizationManager->WayToEnsureAuthorizedApplicationToken()] {
            return ((*game).*api)(token, model);
        });
}

// The call must have completed. There are two ways to fail: the task itself fails, or it succeeds
// with an answer whose status is not 200. An answer with 404 is a succeeded task, but still gives
// false. The result is read only after the first check, as a failed task has none. Both cases are
// logged here, so callers need not do it.
template <class Response>
bool GDPRUtil::HasSucceeded(const char* name, const Engine::Task<Response>& call) {
    if (call.Status() != Engine::TaskStatus::kSucceeded) {
        consentLogger.Error(Format("GDPR API faulted {0}: {1}", name, call.Error().Flattened().what()));
        return false;
    }
    const Response& response = call.Result();
    if (response.StatusCode == ResponseCodeSuccess) return true;
    consentLogger.Error(Format("Error response from GDPR API {0}: {1} - {2}", name, response.StatusCode,
                               MessageOf(response.RawHttpResponseBody)));
    return false;
}

void GDPRUtil::CheckRemoteConsentStatus(std::function<void(bool, bool)> finished) {
    CallGdprGameApi(&IGameApi::PostcheckConsentStatusapi)
        .ContinueWith([finished = std::move(finished)](const auto& call) {
            // The continuation may run on another thread, so the judging and the callback are
            // moved to the main thread.
            Engine::MainThread::Post([finished, call] {
                if (!HasSucceeded("PostcheckConsentStatusapi", call)) return finished(false, false);
                const auto& status = call.Result().ConsentStatusResultModelDTOSlot;
                // The first value tells whether the service answered, the second what it said. An
                // answer without a status is reported as (true, false), a failed call as (false,
                // false).
                finished(true, status && status->Granted.value_or(false));
            });
        });
}

// The callback is taken by value because the routine goes on after the caller's statement has
// ended. This object must also outlive the routine, which stores the consent after the wait.
Engine::Routine GDPRUtil::SendConsent(std::function<void(bool)> finished) {
    // Nothing is sent if the consent is already stored or a deletion is pending. This still counts
    // as success.
    if (ConsentGiven()) {
        if (finished) finished(true);
        co_return;
    }
    const auto call = CallGdprGameApi(&IGameApi::Postconsentapi);
    co_await Engine::Until([call] { return call.IsCompleted(); });
    const bool success = HasSucceeded("Postconsentapi", call);
    // Stored only after the service has confirmed it. After a failure ConsentGiven stays false,
    // and the consent can be sent again.
    if (success) SetClientConsent(true);
    if (finished) finished(success);
}

// ---- The player's deletion ----

// The order is kept until all of it is done, and given again at the next start. The consent lasts until then,
// too: whoever is asked and declines has been forgotten before.
Engine::Routine GDPRUtil::SendRTBF(Answer finished) {
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    // Stored before the first request, so an interruption at any later point leaves the order in
    // place. The early exits below keep it as well.
    Engine::Preferences::SetText(kDeletePendingKey, player ? player->userId : "");
    Engine::Preferences::Flush();
    const auto call = CallGdprGameApi(&IGameApi::Postrtbfapi);
    co_await Engine::Until([call] { return call.IsCompleted(); });
    if (!HasSucceeded("Postrtbfapi", call)) co_return finished(false, "");

    // A missing claim code does not stop the deletion. The caller then gets an empty one.
    const auto& activity = call.Result().ActivityResultModelDTOSlot;
    const std::string claimCode = activity ? activity->ClaimCode.value_or("") : "";
    // The backend may end the session before its answer arrives. So the end of the session counts as an
    // answer, too.
    const auto isDone = std::make_shared<std::optional<bool>>();
    // The shared value has three states: empty while waiting, false after a refusal, true when
    // done. It is shared because an answer may still arrive after the routine has ended.
    auto& listener = Services::SessionTerminatedMessage::Listener;
    // Replaces the usual listener, so the end of the session is noted as a success and not handled
    // in the usual way.
    const auto usual = std::exchange(listener, [isDone](const auto&) { *isDone = true; });
    GSUtils::SendGSRequest(LogEventRequest_GDPRRequestDelete(),
                           [isDone](const Services::LogEventResponse* response) {
                               // Does not overwrite a result that is already there: an error that
                               // arrives after the end of the session leaves it a success. An
                               // answer without a response counts as a refusal.
                               if (!*isDone) *isDone = response && !response->HasErrors();
                           });
    co_await Engine::Until([isDone] { return isDone->has_value(); });
    if (!**isDone) {
        listener = usual;
        co_return finished(false, "");
    }

    const auto account = SlotsGlobals::AccountManagerInstance;
    Try("forgetting the link with Facebook", [&] { account->ForgetFacebook(); });
    // The state of the account decides whether the link is gone, not whether the step before ran
    // through.
    if (account->HasLinkedWithFacebook()) co_return finished(false, "");
    co_await Engine::Until([] { return !Facebook::Instance().UserLoggedIn(); });
    // Comes last because it deletes the stored order. If it ran earlier, a failure in the steps
    // above could no longer be made up for at the next start.
    ForgetHere();
    finished(true, claimCode);
}

// Deletes what this device knows of the player beside the books of the services.
void GDPRUtil::ForgetHere() {
    // Each deletion of files has a Try of its own, so one that fails does not keep the others from
    // running.
    Services::AnalyticsSdk::Instance().ForgetMe();
    const Engine::Folder& files = Engine::Files::Persistent();
    Try("deleting damaged files", [&] { Engine::DeleteWhatWasPutAside(files.Path()); });
    Try("deleting portraits", [] { ProfileImageCaching::DeleteAll(); });
    for (const char* service : {"analytics", "attribution", "crash_reports", "support"})
        Try("deleting what a service was told", [&] { files.Below("services").Delete(service); });
    Engine::Preferences::SetText(kDisplayNameKey, "");
    // While this key exists, ConsentGiven is true whatever the stored consent says. Both have to
    // be cleared before the player is asked again.
    Engine::Preferences::Delete(kDeletePendingKey);
    // Also flushes the preferences, which writes out the two changes above.
    SetClientConsent(false);
}

// Checks the player's id first: after a change of player the stored order must not delete the new one.
void GDPRUtil::ResendDelete() {
    // Removed first, so further updates of the player's state do not start a second deletion.
    SlotsGSPlayerState::GameStateUpdatedDelegate.RemoveListenersOf(this);
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    // With no player or a different one the order is dropped for good, and nothing is requested.
    if (!player || player->userId != Engine::Preferences::GetText(kDeletePendingKey))
        return Engine::Preferences::Delete(kDeletePendingKey);
    // If the deletion fails again, the order remains stored, and the constructor picks it up at
    // the next start.
    OverlayManager::Instance()->StartRoutine(SendRTBF([](bool isDone, const std::string&) {
        if (isDone) Engine::TheApplication().BeginAnew();  // else the game would go on with what it has read
    }));
}

// ---- A copy of the player's data ----

Engine::Routine GDPRUtil::SendPortability(Answer finished) {
    // Happens before the request and is not undone if that fails. The player will be asked for
    // consent again in either case.
    SetClientConsent(false);
    const auto call = CallGdprGameApi(&IGameApi::Postportabilityapi);
    co_await Engine::Until([call] { return call.IsCompleted(); });
    const bool success = HasSucceeded("Postportabilityapi", call);
    // The result is touched only after a success. Otherwise the activity stays empty and takes the
    // same exit as an answer without a code.
    const auto activity = success ? call.Result().ActivityResultModelDTOSlot : std::nullopt;
    // Without the code the player could not follow the request.
    if (!activity || !activity->ClaimCode) co_return finished(false, "");

    const std::string claimCode = *activity->ClaimCode;
    if (const auto& player = SlotsGSPlayerState::CurPlayerState) player->GDPRClaimCode = claimCode;
    // The service has accepted the request by now, so the backend's answer is not examined: the
    // callback reports success with the code even if there is no response.
    GSUtils::SendGSRequest(LogEventRequest_GDPRRequestPortability().Set_ClaimCode(claimCode),
                           [finished = std::move(finished), claimCode](const Services::LogEventResponse*) {
                               finished(true, claimCode);
                           });
}

// Asks the service directly over HTTP, with the claim code as the last part of the address and
// without a token. Each failure ends in `fail`, which logs it and reports the status None.
Engine::Routine GDPRUtil::CheckPortabilityRequestStatus(
    std::string claimCode, std::function<void(bool, GDPRPortabilityStatus)> finished) {
    const std::string address = WebAddresses::Find()->dataProtectionService + "api/gdpr/";
    const auto request =
        Engine::Http::Start({.url = address + Engine::EscapeUrl(claimCode), .timeOut = kPatience});
    co_await Engine::Until([request] { return request.IsCompleted(); });
    const auto fail = [&](const std::string& text) {
        consentLogger.Error(text);
        finished(false, GDPRPortabilityStatus::None);
    };
    // A request can fail as a task or complete as a task with an unsuccessful outcome. Only the
    // latter has a result whose error can be logged.
    if (request.Status() != Engine::TaskStatus::kSucceeded ||
        request.Result().outcome != Engine::HttpReply::kCompleted)
        co_return fail(Format("Error sending GDPR status check ({0}): {1}", address + kMask,
                              request.Status() == Engine::TaskStatus::kSucceeded ? request.Result().error
                                                                                 : "the request has failed"));
    const Engine::HttpReply& reply = request.Result();
    if (reply.status != ResponseCodeSuccess)
        co_return fail(
            Format("Error response for GDPR status check ({0}): {1}", address + kMask, reply.status));

    // Declared outside the try block so that the error message can name the status. It is still
    // empty there if the body itself could not be read.
    std::string status;
    try {
        const auto result = FromJson<RequestResultModel>(reply.body);
        status = result.RequestStatus;
        // Makes "In Progress" match the name `InProgress`.
        std::erase_if(status, [](unsigned char c) { return std::isspace(c); });
        GDPRPortabilityStatus known;
        JsonForm<GDPRPortabilityStatus>::Read(known = {}, boost::json::string(status));
        // Cleared first, so a copy found by an earlier check is not offered for a request that has
        // none on this device.
        _copy = {};
        // Only an address that starts with "file:" lies on this device. With any other first file
        // _copy stays empty, and the player is sent to the page.
        if (!result.FileList.empty() && result.FileList[0].FileId.starts_with("file:"))
            _copy = {claimCode, result.FileList[0].FileId, result.FileList[0].FileName};
        // Called after _copy is set, so the callback can already use CopyOnThisDevice.
        finished(true, known);
    } catch (const JsonError& error) {
        fail(Format("Unable to parse requestStatus {0}: {1}", status, error.what()));
    }
}

void GDPRUtil::OpenPortabilityLink(const std::string& claimCode) const {
    // The copy belongs to the request checked last, so the codes must match. The empty code is
    // excluded because it would match a _copy that was never filled.
    if (!claimCode.empty() && claimCode == _copy.claimCode)
        return void(DeviceManager::LaunchApp(_copy.address));
    // Without a code the portal's start page opens. Otherwise the code is escaped and put behind
    // "check/".
    const std::string page = claimCode.empty() ? "" : "check/" + Engine::EscapeUrl(claimCode);
    DeviceManager::LaunchApp(WebAddresses::Find()->dataProtectionPortal + page);
}

void SlotsGlobals::InitializeGDPRUtil(std::shared_ptr<IAuthorizationManager> authorizationManager) {
    // Replaces an earlier object if there is one. The class needs its namespace here, because the
    // member of the same name hides it.
    GDPRUtil = std::make_shared<Slots::GDPRUtil>(std::move(authorizationManager));
}

}  // namespace Slots
