/*
 * Prepares what the support needs to help a player, either as a mail or through the Helpshift
 * desk. For a mail, OpenEmailToSupport joins a topic's prompt with the report from GetEmailString,
 * which collects details of the build, device, account and session from global state. For the
 * desk, LoadHelpshift requests the player's support data from the server, TakeSupportData stores
 * it in the shared hsResponse, and StartHelpshift then opens the page. Without a connection the
 * player gets a prompt instead.
 */
#include "engine/object/Log.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Cryptography.h"
#include "game/backend/GSUtils.h"
#include "game/backend/ServerErrors.h"
#include "game/backend/events/LogEventRequests.h"
#include "game/backend/events/PurchaseRecords.h"
#include "game/core/device/DeviceManager.h"
#include "game/core/device/PerformanceDetection.h"
#include "game/core/json/JSON.h"
#include "game/core/json/MaskTokens.h"
#include "game/core/rest/WebAddresses.h"
#include "game/core/text/Format.h"
#include "game/core/text/Versions.h"
#include "game/platform_services/ads/AdControl.h"
#include "game/platform_services/support/HelpshiftDelegates.h"
#include "game/platform_services/support/SendMailCrossPlatform.h"
#include "game/state/GameState.h"
#include "game/state/MasterSceneNames.h"
#include "game/state/SlotsGlobals.h"
#include "game/state/player/IAccountManager.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/SlotsUtils.h"
#include "game/ui/dialogs/Overlays.h"
#include "services/analytics/AnalyticsSdk.h"

// Writes e-mails to the support, and opens its desk.
namespace Slots::SlotsUtils {

// ---- E-mails ----

void OpenEmailToSupport(EmailType type) {
    struct Topic {
        const char *subject = "", *prompt = "";
    };
    static const std::map<EmailType, Topic> topics = {
        {EmailType::Settings, {"General", "Let us know how we can make the game more enjoyable:"}},
        {EmailType::DisabledAccount, {"Disabled Account", "I need help restoring my account because:"}},
        {EmailType::Debug, {"Debug", ""}},
        {EmailType::LowRating, {"Rating", "My problem/comment is:"}},
    };
    const auto known = topics.find(type);
    // A type without an entry still opens a mail, with an empty topic and the report.
    const auto [subject, prompt] = known == topics.end() ? Topic() : known->second;
    // The blank lines leave the player room to write between the prompt and the report.
    SendMailCrossPlatform::SendEmail(std::string("Slots Support - ") + subject,
                                     std::string(prompt) + "\n\n\n" + GetEmailString(type),
                                     WebAddresses::Find()->supportMail);
}

// Each entry starts with a line break, so the report begins with one as well. Account and player
// may both be missing, which gives an empty person ID and a false Facebook entry.
std::string GetEmailString(EmailType type) {
    const GameState& state = TheGameState();
    const auto& account = SlotsGlobals::AccountManagerInstance;
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    AdControl& ads = AdControlController::Instance().AdControl;
    const auto orNone = [](std::string text) { return text.empty() ? "None" : text; };
    std::string report;
    const auto add = [&report](const char* label, const TextValue& value) {
        report += std::string("\n") + label + ToText(value);
    };
    add("Lantern Quay Slots Version ", GameUtils::GetVersionNumber());
    add("", DeviceManager::DisplayOperatingSystemDescription());
    add("Device: ", DeviceManager::DeviceModel());
    add("Locale: ", GetLocale());
    add("IDFV: ", DeviceManager::IDFV());
    add("IDFA: ", DeviceManager::IDFA());
    add("Account: ", AccountString());
    add("Person ID: ", account ? account->PersonId().Text() : "");
    add("DeltaDNA ID: ", Services::AnalyticsSdk::Instance().UserId());
    add("Min Version: ", orNone(SlotsGlobals::MinVersion));
    add("Spin Records: ", state.SpinRecordString());
    add("Last Ad Played: ", orNone(ads.getLastAdNets()));
    // The empty text is what boost returns for a value that the enum's description does not list.
    add("Performance: ",
        boost::describe::enum_to_string(PerformanceDetection::Instance()->GetDevicePerformance(), ""));
    add("Gamesparks Session ID: ", SessionReference());
    add("AdControl Version: ", ads.getVersion());
    add("Facebook", player && player->facebookAuthenticated);
    add("Server Result: ",
        state.ServerResultString(type == EmailType::Debug ? std::nullopt : std::optional(3)));
    return report;
}

// A missing account manager also counts as a guest.
std::string AccountString() {
    const auto& account = SlotsGlobals::AccountManagerInstance;
    return account && account->HasLinkedWithFacebook() ? "Facebook" : "Guest";
}

// The mail carries the first 8 hexadecimal digits of the session ID's SHA-256 hash instead of the
// ID itself. The same session always gives the same reference, so it can be matched against a
// known ID.
std::string SessionReference() {
    const std::string& session = SlotsGlobals::GamesparksSessionID;
    return session.empty() ? "null" : Engine::Hexadecimal(Engine::Sha256(session)).substr(0, 8);
}

// ---- The support desk ----

static void TakeSupportData(const Services::LogEventResponse* response) {
    // A missing response is treated like a failed one and logged with an empty error object.
    if (!response || response->HasErrors()) {
        boost::json::value errors = response ? response->Errors().Members() : boost::json::object();
        // Works on a local copy of the errors and has to come before the log call, or tokens in
        // them would be written to the log as they are.
        MaskTokens(errors);
        Engine::LogError("HELPSHIFTS RESPONSE ERROR GameSparks Request Failed response = " +
                         JsonText(errors, false) + " request = GetHelpshiftData");
    } else if (const auto data =
                   JSON::GetTemplatedTypeForJson<GSHelpshiftResponse>(response->ScriptData().Json())) {
        *hsResponse = *data;
    }
}

Engine::Routine LoadHelpshift(DeskPage page) {
    HelpshiftDelegates::Instance()->HideIndicatorWithSession();
    Overlays::ShowLoadingIndicatorOverlay();
    if (DeviceManager::HasInternetConnection()) {
        // A fresh, empty response is created before the request, so data from an earlier visit
        // cannot remain if this request fails.
        hsResponse = std::make_shared<GSHelpshiftResponse>();
        GSUtils::SendGSRequest(LogEventRequest_GetHelpshiftData(),
                               [page](const Services::LogEventResponse* response) {
                                   TakeSupportData(response);
                                   StartHelpshift(page);
                               });
        // The routine ends here without waiting for the answer. The callback runs later and so
        // holds its own copy of the page.
        co_return;
    }
    Engine::LogWarning("SlotsUtil.LoadHelpshift(): internet connection FAILED.");
    // The loading indicator was shown before the connection was checked, so this path has to take
    // it down before the prompt appears.
    Overlays::HideLoadingIndicatorOverlay();
    Overlays::ShowLoadingFailedPrompt(ServerErrors::GeneralInternetConnection, true, "",
                                      [] { Engine::TheScenes().Load(MasterSceneNames::s_LoadingView); });
}

}  // namespace Slots::SlotsUtils
