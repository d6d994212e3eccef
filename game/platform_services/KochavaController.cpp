/*
 * Passes game events to the attribution SDK and hands the SDK's attribution result on to the
 * analytics. Creating the controller registers two listeners, one for an arriving attribution and
 * one for purchases, so neither is handled before Instance() has first been called. Outgoing
 * events go through SendEvent, which applies the on/off list. An attribution text is parsed into a
 * cached record first, and a separate attempt turns that record into one analytics event. Stored
 * preferences remember the start date, the day events already claimed and whether the attribution
 * is done, so these survive a restart.
 */
#include "game/platform_services/KochavaController.h"

#include "engine/object/Log.h"
#include "engine/object/OfThisRun.h"
#include "engine/storage/Preferences.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/core/device/DeviceManager.h"
#include "game/core/json/Record.h"
#include "game/core/json/RecordType.h"
#include "game/core/numbers/Times.h"
#include "game/core/stores/PrefsAdditions.h"
#include "game/platform_services/DeltaDNAController.h"
#include "game/state/GameState.h"
#include "game/state/store/StoreProduct.h"
#include "services/attribution/AttributionSdk.h"

namespace Slots {

namespace AttributionSdk = Services::AttributionSdk;

RECORD(ConfigureKochavaEvent, (), (eventName, isOn));
RECORD(InstallMeta, (), (DeviceId));
RECORD(Install, (), (Meta));
RECORD(KochavaAttribution, (),
       (Install, AttributionAction, Id, DateProcessed, Identifiers, IdType, InstallCreative, Network, Date,
        Campaign, Creative, AgencyNetworkId, InstallMatchedBy, CampaignId, Tier, Price, SiteId,
        AttributionPrompt, Country, KoClickId, InstallNetwork, DeviceVer, InstallCampaign, InstallSite,
        Tracker));

namespace {

constexpr const char *START_DATE_KEY = "KVNS_USER_ACQUISITION_MANAGER_START_DATE",
                     *DAY_KEY = "KVNS_USER_ACQUISITION_MANAGER_DAY_",
                     *ATTRIBUTION_SENT = "ATTRIBUTION_DATA_SENT_STATUS";

struct DayEvent {
    int day;
    const char* name;
};
// The day number also ends the preference key that marks the event as claimed, so changing a
// number here starts a new mark.
constexpr DayEvent kDayEvents[] = {
    {1, "First Day"}, {7, "Seventh Day"}, {14, "Fourteenth Day"}, {30, "Thirtieth Day"}};

// Gives no value for an empty text and, after a warning, for one that raises JsonError. Other
// exceptions pass through to the caller.
std::optional<KochavaAttribution> Read(const std::string& attribution) try {
    return attribution.empty() ? std::nullopt : std::optional(FromJson<KochavaAttribution>(attribution));
} catch (const JsonError& error) {
    Engine::LogWarning(std::string("The attribution cannot be read: ") + error.what());
    return std::nullopt;
}

// Works the other way round from its name: an empty text becomes the word "null", and other text
// is returned unchanged.
std::string SetToEmptyIfNull(const std::string& text) { return text.empty() ? "null" : text; }

}  // namespace

KochavaController& KochavaController::Instance() {
    // The optional is checked at each call, so an emptied one gets a new controller. It is built
    // in place because the constructor hands out its own address to the listeners.
    static auto& controller = Engine::OfThisRun<std::optional<KochavaController>>();
    return controller ? *controller : controller.emplace();
}

KochavaController::KochavaController() {
    AttributionSdk::SetAttributionCallback(
        Tied(this, [this](const std::string& attribution) { SendAttributionToDeltaDna(attribution); }));
    GameState::Purchased.Add(this, [this](const IAPStoreItem& item) {
        SendPurchaseEvent({{"price", item.PriceNumber}, {"currency", item.PriceCurrencyCode}});
    });
}

// ---- Events ----

void KochavaController::SendEvent(const std::string& eventName,
                                  const AnalyticsEvent::Values& parametersDictionary) {
    if (!KochavaEnabled) return;
    // An event missing from the list is logged as an error but still sent. Only a listed event
    // with isOn false is held back.
    const auto known =
        std::ranges::find(ConfigureKochavaEvents, eventName, &ConfigureKochavaEvent::eventName);
    if (known == ConfigureKochavaEvents.end())
        Engine::LogError("Kochava unknown event: " + eventName);
    else if (!known->isOn)
        return;
    AttributionSdk::SendEvent(eventName,
                              parametersDictionary.empty() ? "" : JsonText(parametersDictionary, false));
}

void KochavaController::SendPurchaseEvent(const AnalyticsEvent::Values& parametersDictionary) {
    SendEvent("Purchase", parametersDictionary);
}

void KochavaController::SendDayEvent() {
    for (const auto& [day, name] : kDayEvents)
        if (ShouldSendDayEvent(day)) SendEvent(name);
}

// A true result uses up the day: the mark is stored before returning, so the caller has to send
// the event then, and asking merely to look would lose it.
bool KochavaController::ShouldSendDayEvent(int day) {
    // An Instant() with no value means that no start has been stored. The count therefore begins
    // with the first call of this method.
    if (PrefsAdditions::GetDateTime(START_DATE_KEY) == Engine::Instant())
        PrefsAdditions::SetDateTime(START_DATE_KEY, Engine::Now());
    const double elapsed =
        GameUtils::TotalSeconds(Engine::Now() - PrefsAdditions::GetDateTime(START_DATE_KEY));
    const std::string key = DAY_KEY + std::to_string(day);
    // For day 7 the window runs from 7 to 8 times DAY after the start, both ends included. A
    // player who does not come back within it never gets that event.
    if (elapsed < day * GameUtils::DAY || elapsed > (day + 1) * GameUtils::DAY ||
        Engine::Preferences::Has(key))
        return false;
    PrefsAdditions::SetBool(key, true);
    return true;
}

// ---- The attribution ----

bool KochavaController::AttributionAlreadySent() const { return Engine::Preferences::Has(ATTRIBUTION_SENT); }

// Besides answering, this replaces the cached record with whatever the SDK holds now. A text that
// cannot be read still counts as ready, but leaves the cache empty.
bool KochavaController::AttributionIsReady() {
    const std::string attribution = AttributionSdk::Attribution();
    SendAttributionToDeltaDna(attribution);
    return !attribution.empty();
}

bool KochavaController::AttemptToSendAttributionResults() {
    // The order matters: AttributionIsReady fills the cache that the next line sends, and it is
    // not asked at all once the attribution is marked as sent.
    if (AttributionAlreadySent() || !AttributionIsReady()) return false;
    SendAttributionToDeltaDna(cachedKochavaAttributionResults);
    return true;
}

void KochavaController::SendAttributionToDeltaDna(const std::string& attributionResponse) {
    // Only stores the record; the overload that takes a record does the sending.
    cachedKochavaAttributionResults = Read(attributionResponse);
}

void KochavaController::SendAttributionToDeltaDna(const std::optional<KochavaAttribution>& ka) {
    if (ka && ka->AttributionAction == "install") {
        // Both the install part and its meta part may be absent, in which case the device ID is
        // reported as "null".
        const auto meta = ka->Install ? ka->Install->Meta : nullptr;
        const std::pair<const char*, std::string> values[] = {
            {"acquisitionChannel", ka->Campaign},
            {"kvAttrClickID", ka->KoClickId},
            {"kvAttrAdID", ka->Id},
            {"kvAttrAction", ka->AttributionAction},
            {"kvAttrDateProcessed", ka->DateProcessed},
            {"kvAttrIdentifiers", ka->Identifiers},
            {"kvAttrIdType", ka->IdType},
            {"kvAttrInstallCreative", ka->InstallCreative},
            {"kvAttrNetwork", ka->Network},
            {"kvAttrDate", ka->Date},
            {"kvAttrCampaign", ka->Campaign},
            {"kvAttrCreative", ka->Creative},
            {"kvAttrAgencyNetworkId", ka->AgencyNetworkId},
            {"kvAttrInstallMatchedBy", ka->InstallMatchedBy},
            {"kvAttrCampaignId", ka->CampaignId},
            {"kvAttrTier", ka->Tier},
            {"kvAttrDeviceID", meta ? meta->DeviceId : ""},
            {"kvAttrPrice", ka->Price},
            {"kvAttrPrompt", ka->AttributionPrompt},
            {"kvAttrInstallNetwork", ka->InstallNetwork},
            {"kvAttrInstallCampaign", ka->InstallCampaign},
            {"kvAttrInstallTracker", ka->Tracker},
            {"kvAttrCountry", ka->Country},
            {"kvAttrSiteID", ka->SiteId},
            {"kvAttrDevice", ka->DeviceVer},
            {"kvAttrInstallSite", ka->InstallSite},
        };
        AnalyticsEvent event = AnalyticsDispatcher::CreateBasicEvent("kochavaAttribution");
        for (const auto& [name, value] : values) event.AddParameter(name, SetToEmptyIfNull(value));
        AnalyticsDispatcher::Dispatch(event);
    }
    // Set even if the record was empty or its action was not "install", so later attempts stop in
    // those cases too.
    Engine::Preferences::SetText(ATTRIBUTION_SENT, "true");
}

void KochavaController::SetIdentityLinksForDeltaDNAAndIDFV() {
    // Both identifiers are read at this moment; a later change reaches the SDK only with another
    // call.
    AttributionSdk::SetIdentityLinks(
        {{"idfv", DeviceManager::IDFV()}, {"deltadna_Id", DeltaDNAController::GetUserId()}});
}

}  // namespace Slots
