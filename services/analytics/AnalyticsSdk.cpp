/*
 * Records the game's events as entries in a local file and answers them with campaigns read from
 * the content. `Start` fixes the user and session ids, loads the campaigns and posts the outcome
 * of the session to the main thread. `RecordEvent` writes the event and then looks for campaigns
 * that it fulfils, whose parameters and messages go to the two handlers; `RecordTransaction` only
 * writes. Both do nothing before `Start`, after `Stop` or once the player has asked to be
 * forgotten, a mark that lies in the preferences and so outlasts the run.
 */
#include "services/analytics/AnalyticsSdk.h"

#include <boost/json.hpp>

#include "engine/app/Application.h"
#include "engine/app/Device.h"
#include "engine/object/Clock.h"
#include "engine/object/Log.h"
#include "engine/object/OfThisRun.h"
#include "engine/storage/Cryptography.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/tasks/MainThread.h"
#include "services/analytics/ImageMessage.h"
#include "services/backend/events/Event.h"
#include "services/backend/offers/Occasion.h"
#include "services/storage/ServiceRecord.h"

namespace Services {
namespace {

namespace json = boost::json;

constexpr ServiceRecord kEvents("analytics/events.jsonl");

// The names under which the library keeps its state in the preferences. Without the last two the player is
// new to it.
constexpr const char *kUserId = "DDSDK_USER_ID", *kForgetMe = "DDSDK_FORGET_ME",
                     *kForgotten = "DDSK_FORGOTTEN";

// A missing file reads as an empty list; text that is not JSON throws.
json::value ReadOffers(const char* file) {
    return json::parse(
        Engine::ReadFile(Engine::TheApplication().ContentFolder() / "backend" / file).value_or("[]"));
}

// All or nothing: an error in one campaign is logged and leaves the service with no campaigns at
// all, while the game goes on.
std::vector<json::object> ReadCampaigns() try {
    std::vector<json::object> campaigns;
    const json::value all = ReadOffers("campaigns.json");
    for (const json::value& campaign : all.as_array()) {
        // Throws here, because a campaign without an event would never come.
        campaign.at("event").as_string();
        campaigns.push_back(campaign.as_object());
    }
    return campaigns;
} catch (...) {
    Engine::LogCurrentException("the analytics service's campaigns");
    return {};
}

// Receipts are not written to the file of events, which others may read, because a receipt could be used by
// somebody else. This hash stands for it.
std::string Fingerprint(const std::string& secret) {
    // An empty secret stays empty, so that a missing receipt can be told from a hashed one.
    return secret.empty() ? secret : Engine::Hexadecimal(Engine::Sha256(secret));
}

json::object Member(const json::object& campaign, std::string_view name) {
    // Gives a copy, empty if the member is missing or no object. So a campaign without "where"
    // sets no conditions, and one without "parameters" sends none.
    const auto* member = campaign.if_contains(name);
    return member && member->is_object() ? member->get_object() : json::object();
}

// The service sends only plain values as parameters, so objects are sent as JSON texts.
json::object ParametersOf(const json::object& campaign, const json::object& event) {
    // Works on a copy, so a campaign that repeats keeps its "endOfOffer" or "endOfVoucher" for the
    // next event.
    json::object parameters = Member(campaign, "parameters");
    for (auto& [name, value] : parameters) {
        if (!value.is_object()) continue;
        if (auto* timer = value.get_object().if_contains("timer")) {
            if (*timer == "endOfOffer") *timer = event.at("endTime");
            if (*timer == "endOfVoucher") {
                const Seconds now = Engine::SecondsNow();
                const json::value rewards = ReadOffers("rewards.json");
                const auto& voucher = rewards.at("vouchers").at(event.at("voucher").as_string());
                const Occasion days(voucher.at("when").as_object(), now);
                *timer = MomentText(days.isRunning ? days.end : now);  // no time is left between them
            }
        }
        // Must follow the replacement of the timer, which needs the object. With an "endTime" of
        // "T", {"timer": "endOfOffer"} becomes the text {"timer":"T"}.
        value = json::serialize(value);
    }
    return parameters;
}

bool Answers(const json::object& campaign, const std::string& event, const json::object& parameters) {
    if (campaign.at("event").as_string() != event) return false;
    // A parameter that the event lacks fails its condition, and kinds must agree: the text "1"
    // does not equal the number 1. Without conditions the name alone decides.
    return std::ranges::all_of(Member(campaign, "where"), [&](const auto& condition) {
        const auto* value = parameters.if_contains(condition.key());
        return value && *value == condition.value();
    });
}

}  // namespace

AnalyticsSdk& AnalyticsSdk::Instance() {
    static auto& sdk = Engine::OfThisRun<AnalyticsSdk>();
    return sdk;
}

void AnalyticsSdk::Start(Configuration configuration, const std::string& userId) {
    _configuration = std::move(configuration);
    // A new player gets 16 random bytes, written as 32 hexadecimal digits. The id is stored, so
    // `UserId` finds it in later runs even before `Start`.
    const std::string id = userId.empty() ? Engine::Hexadecimal(Engine::RandomBytes(16)) : userId;
    Engine::Preferences::SetText(kUserId, id);
    _sessionId = Engine::Hexadecimal(Engine::RandomBytes(8));
    _campaigns = ReadCampaigns();
    _isRunning = true;
    Engine::MainThread::Post(Tied(this, [this] {
        // Without a network the session fails, but `_isRunning` stays true: events are still
        // written and answered, and the country code stays empty.
        _isConfigured = Engine::TheDevice().Network() != Engine::Reachability::kNone;
        if (!_isConfigured) return SessionConfigurationFailed();
        SessionConfigured();
        ImageCachePopulated();
    }));
}

void AnalyticsSdk::Stop() { _isRunning = _isConfigured = false; }

std::string AnalyticsSdk::UserId() const { return Engine::Preferences::GetText(kUserId); }
std::string AnalyticsSdk::ClientCountryCode() const {
    return _isConfigured ? Engine::TheDevice().Country() : "";
}

void AnalyticsSdk::RecordEvent(const std::string& name, const json::object& parameters) {
    if (!_isRunning || Engine::Preferences::Has(kForgetMe)) return;
    Write(name, parameters);
    // Comes after `Write`, so that events which the handlers record in reply stand behind their
    // cause in the file.
    AnswerWithCampaigns(name, parameters);
}

void AnalyticsSdk::RecordTransaction(const AnalyticsTransaction& transaction) {
    if (!_isRunning || Engine::Preferences::Has(kForgetMe)) return;
    const auto written = [](const AnalyticsTransaction::Currency& currency) {
        return json::object{{"name", currency.name}, {"type", currency.type}, {"amount", currency.amount}};
    };
    json::array received;
    for (const auto& currency : transaction.received) received.push_back(written(currency));
    Write("transaction", {{"transactionName", transaction.name},
                          {"transactionType", transaction.type},
                          {"productsReceived", std::move(received)},
                          {"productsSpent", written(transaction.spent)},
                          {"transactionID", transaction.transactionId},
                          {"transactionServer", transaction.server},
                          {"productID", transaction.productId},
                          {"transactionReceipt", Fingerprint(transaction.receipt)},
                          {"transactionReceiptSignature", Fingerprint(transaction.receiptSignature)}});
}

void AnalyticsSdk::Write(const std::string& name, json::object parameters) const {
    kEvents.Add({{"eventName", name},
                 {"eventTimestamp", Engine::Now().time_since_epoch() / std::chrono::milliseconds(1)},
                 {"userID", UserId()},
                 {"sessionID", _sessionId},
                 {"clientVersion", _configuration.clientVersion},
                 {"eventParams", std::move(parameters)}});
}

void AnalyticsSdk::ForgetMe() {
    // Written first, while the user id is still there. `Write` does not look at the marks itself;
    // its other callers do.
    Write("ddnaForgetMe", {});
    for (const char* mark : {kForgetMe, kForgotten}) Engine::Preferences::SetInteger(mark, 1);
    Engine::Preferences::Delete(kUserId);
    Engine::Preferences::Flush();
}

// The game may react to a campaign with further events, which come back here.
void AnalyticsSdk::AnswerWithCampaigns(const std::string& name, const json::object& parameters) {
    // Handlers may call `RecordEvent`, which changes `_campaigns`, so they are run over copies
    // once the search is done. Campaigns that come once are already removed by then, and such an
    // event cannot bring them again.
    std::vector<json::object> due;
    std::erase_if(_campaigns, [&](const json::object& campaign) {
        if (!Answers(campaign, name, parameters)) return false;
        due.push_back(campaign);
        const auto* repeats = campaign.if_contains("repeats");
        // Only a plain true keeps the campaign; false or 1 lets it come once, like a missing
        // member.
        return !repeats || *repeats != true;
    });
    for (const json::object& campaign : due) {
        // One campaign may bring both, the parameters before the message. Without a handler the
        // step is skipped, but a campaign that comes once is used up all the same.
        if (const auto given = Member(campaign, "gameParameters"); !given.empty() && GameParameterHandler)
            GameParameterHandler(given);
        if (const auto* message = campaign.if_contains("message"); message && ImageMessageHandler)
            ImageMessageHandler(std::make_shared<ImageMessage>(std::string(message->as_string()),
                                                               ParametersOf(campaign, parameters)));
    }
}

}  // namespace Services
