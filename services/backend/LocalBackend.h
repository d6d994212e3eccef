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

struct AppStoreOrder;

class Town;

struct BackendSettings {
    std::filesystem::path book;      // the file with the accounts
    std::filesystem::path offers;    // the folder that the content build makes of content/backend
    std::filesystem::path machines;  // by default the folder "machines" in `offers`
    std::optional<std::uint64_t> seed;
    std::optional<Coins> firstCoins;    // of new players; by default as in the configuration
    bool isTestAccount = false;         // whether debug events are answered
    std::string apiKey{}, apiSecret{};  // of the only application that may connect
    std::optional<int> firstLevel{};    // of new players, who then skip the tutorials up to it
    bool hasTown = true;
};

// Stands in for the cloud backend, within this process. Answers requests on workers, one after another, and
// keeps the accounts in a file.
class LocalBackend {
public:
    // `mint` checks the tokens with which players prove who they are.
    LocalBackend(const BackendSettings& settings, std::shared_ptr<const TokenMint> mint);
    ~LocalBackend();

    // ---- What the book has lost. To be asked before anybody connects, because they read it at once ----

    // True if one of these players has played, but is no longer in the book. With an empty list: if the book
    // was damaged and has no player left.
    bool HasLostAccountOf(const std::vector<std::string>& players);
    bool HasLostRows() const { return _book.HasLostRows(); }
    // The one of these players whose account is the latest. Empty if none has one.
    std::string NewestAccountOf(const std::vector<std::string>& players);
    std::vector<std::string> BookedOrders();            // the ids of all
    bool HasLostBookingOf(const AppStoreOrder& order);  // see `HasLostBooking`

    // ---- Connections ----

    GS::SocketMaker Lines();  // `GS::ConnectThrough(backend.Lines())`
    ErrandRunner Errands();   // for other services that use the book
    void EmptyLog();          // of the book, after all that was asked so far
    void GoOn();  // for every few seconds: the town lives on while nobody asks, and the players get its news

    // `findUser` answers to whom a Facebook access token belongs.
    void SetFacebook(std::function<std::string(const std::string& accessToken)> findUser);
    // `unlink` lets the identity service forget the social accounts of a person whose data are deleted here.
    void SetUnlinking(std::function<void(const std::string& person)> unlink);

    // ---- For tests and scripts ----

    // Sets what goes wrong with the next answer to an event, such as "GetSpin", or to a request such as
    // ".PropertySetRequest".
    void SetFault(const std::string& request, Fault fault);
    static constexpr const char* kAnyRequest = "*";
    void ForgetFaults();                         // those that have not happened yet
    int TimesAsked(const std::string& request);  // how often such a request has come since the start
    void SetOutcome(std::string name);           // the next spin gets this named outcome
    void Push(boost::json::object message);
    // Sends an event as one of the townsfolk, named by the id in townsfolk.json. Waits for the script data,
    // or for
    // {"error": ...}. In the attributes, "$me" stands for the player who was answered last.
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
    void SendNews(const Connection& connection);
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
    std::map<std::string, std::string> _logins;                       // players by the token of their login
    std::map<std::string, std::vector<boost::json::object>> _unsent;  // messages by player
    std::optional<DebugSpin> _nextSpin;
    std::vector<std::weak_ptr<Connection>> _connections;

    mutable std::mutex _faultMutex;  // guards what tests and scripts set from outside
    Balances _balancesInBook;
    std::multimap<std::string, Fault> _faults;
    std::map<std::string, int> _timesAsked;

    OrderedWork _work;
};

}  // namespace Services
