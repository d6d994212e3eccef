#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include <boost/json/object.hpp>

#include "engine/object/Event.h"

namespace Services {

class ImageMessage;

// What was received and what was spent. Amounts of real money are in the smallest unit of the currency.
struct AnalyticsTransaction {
    struct Currency {
        std::string name, type;  // "PREMIUM", or the code of a real currency
        std::int64_t amount = 0;
    };
    std::string name, type;
    std::vector<Currency> received;
    Currency spent;
    std::string transactionId, server, productId, receipt, receiptSignature;
};

// The analytics service's client library. On this machine the events lie in "services/analytics/events.jsonl"
// among the game's files. The service may answer an event with a campaign, as backend/campaigns.json of the
// content says:
//
//     [{"event": "navigationEvent", "where": {"destination": "Lobby"},
//       "gameParameters": {"gp_deeplink": "lqs://..."}},
//      {"event": "outOfCoins", "message": "HarbourSale", "parameters": {"promoPriority": 1}}]
//
// Each campaign comes once until the game is closed, unless it has "repeats": true. In a parameter that is an
// object, "timer": "endOfOffer" is replaced by the "endTime" that the event names, and "endOfVoucher" by the
// end of the days on which its voucher can be had. All events are raised on the main thread.
class AnalyticsSdk : public Engine::Object {
public:
    static AnalyticsSdk& Instance();

    struct Configuration {
        std::string environmentKey;
        std::string collectAddress, engageAddress;
        std::string clientVersion;
    };
    void Start(Configuration configuration,
               const std::string& userId);  // empty if the player is new to the service
    void Stop();                            // nothing is recorded until the next start
    Engine::Event<> SessionConfigured, SessionConfigurationFailed;  // one of them is raised after each start
    Engine::Event<> ImageCachePopulated;
    Engine::Event<const std::string&> ImageCachingFailed;  // with the reason; never raised here, because the
                                                           // pictures are part of the content

    std::string UserId() const;             // empty before the first start
    std::string ClientCountryCode() const;  // "DE"; empty while the session is not configured

    void RecordEvent(const std::string& name, const boost::json::object& parameters);
    void RecordTransaction(const AnalyticsTransaction& transaction);
    void ForgetMe();  // the service deletes the player's data, and gets no more

    // ---- What comes back ----

    std::function<void(const boost::json::object&)> GameParameterHandler;
    std::function<void(std::shared_ptr<ImageMessage>)> ImageMessageHandler;
    Engine::Event<const std::string&> LaunchedWithPushNotification;
    void RegisterForPushNotifications() {}  // no other program sends any to this machine

private:
    void Write(const std::string& name, boost::json::object parameters) const;
    void AnswerWithCampaigns(const std::string& name, const boost::json::object& parameters);

    Configuration _configuration;
    bool _isRunning = false, _isConfigured = false;
    std::string _sessionId;
    std::vector<boost::json::object> _campaigns;  // that can still come
};

}  // namespace Services
