#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <vector>

#include "services/backend/Accounts.h"
#include "services/backend/Errand.h"
#include "services/backend/Fault.h"
#include "services/backend/OrderedWork.h"
#include "services/backend/client/GS.h"
#include "services/backend/events/Event.h"

namespace Services {

class Town;

struct BackendSettings {
    std::filesystem::path book;      // the file with the accounts
    std::filesystem::path offers;    // what the content build makes of content/backend
    std::filesystem::path machines;  // none: the folder "machines" in it
    std::optional<std::uint64_t> seed;
    std::optional<Coins> firstCoins;    // of new players; none: as the configuration says
    bool isTestAccount = false;         // whether debug events are answered
    std::string apiKey{}, apiSecret{};  // of the application that is let in
    std::optional<int> firstLevel{};    // of new players, who then have the tutorials up to it behind them
    bool hasTown = true;
};

// The cloud backend as the game's client library knows it, in this process. It answers on workers, one
// request after another, and keeps its accounts in a file.
class LocalBackend {
public:
    // Players prove who they are with tokens of this mint.
    LocalBackend(const BackendSettings& settings, std::shared_ptr<const TokenMint> mint);
    ~LocalBackend();

    // Whether one of these players has played, but is not in the book any more. Of nobody: whether the book
    // was damaged and has no player left.
    bool HasLostAccountOf(const std::vector<std::string>& players);

    GS::SocketMaker Lines();  // `GS::ConnectThrough(backend.Lines())`
    ErrandRunner Errands();   // for the services beside it

    // Who a Facebook access token belongs to, as for the identity service.
    void SetFacebook(std::function<std::string(const std::string& accessToken)> findUser);
    // Takes a person who is forgotten here off his social accounts at the identity service.
    void SetUnlinking(std::function<void(const std::string& person)> unlink);

    // ---- For tests and scripts ----

    // Of the next answer to an event, "GetSpin", or to a stock request, ".PropertySetRequest".
    void SetFault(const std::string& request, Fault fault);
    static constexpr const char* kAnyRequest = "*";
    void ForgetFaults();                         // that no request has met yet
    int TimesAsked(const std::string& request);  // for such an answer, since the backend runs
    void SetOutcome(std::string name);           // of the next spin: one that an author has named
    void Push(boost::json::object message);
    // Sends an event as one of the townsfolk, by his id in townsfolk.json, and waits for its script data, or
    // for
    // {"error": ...}. In the attributes "$me" stands for the player who was answered last.
    boost::json::object AskAs(const std::string& name, const std::string& event, std::string attributes);
    Balances BalancesInBook() const;  // of the player who was answered last
    Coins CoinsInBook() const { return BalancesInBook().coins; }

private:
    struct Connection;
    class Line;

    void Greet(Connection& connection);
    void Receive(Connection& connection, const GSData& message);
    void Introduce(Connection& connection, const GSData& introduction);
    void AnswerRequest(Connection& connection, const GSData& request);
    void SendReply(const Connection& connection, std::string reply);
    std::string Decide(Connection& connection, const std::string& name, const GSData& request,
                       std::vector<boost::json::object>& messages);
    boost::json::object LogIn(Connection& connection, const GSData& request);
    boost::json::object RunErrand(const std::string& personToken,
                                  const std::function<boost::json::object(Errand&)>& work);
    void NoteBalances(const std::string& player);
    std::optional<Fault> TakeFault(const std::string& name);

    bool _isTestAccount;
    Offers _offers;
    PlayerBook _book;
    Accounts _accounts;
    Chance _chance, _rewardChance;
    std::unique_ptr<Town> _town;
    std::string _lastPlayer;
    const std::string _apiKey, _apiSecret;
    std::map<std::string, std::string> _logins;  // the player, by the token that a login gave
    std::map<std::string, std::vector<boost::json::object>> _unsent;  // messages, by their player
    std::optional<DebugSpin> _nextSpin;
    std::vector<std::weak_ptr<Connection>> _connections;

    mutable std::mutex _faultMutex;  // for all that tests and scripts touch from outside
    Balances _balancesInBook;
    std::multimap<std::string, Fault> _faults;
    std::map<std::string, int> _timesAsked;

    OrderedWork _work;
};

}  // namespace Services
