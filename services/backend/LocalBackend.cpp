/*
 * Answers the game's requests within the process, from a book of players. Lines, errands and
 * scripted questions post their work to one queue, so that each piece sees the book as the one
 * before left it. A connection is greeted with a nonce, proves itself with a signature, and needs
 * a player before it may send game requests. `Decide` carries a request out and keeps its changes
 * together with the reply, and `AnswerRequest` undoes them if something throws. Faults, counts and
 * noted balances have a mutex, because they are also used outside the queue.
 */
#include "services/backend/LocalBackend.h"

#include <future>

#include "engine/object/Clock.h"
#include "engine/object/Log.h"
#include "engine/storage/Cryptography.h"
#include "engine/tasks/MainThread.h"
#include "engine/tasks/WorkerPool.h"
#include "services/backend/events/Features.h"
#include "services/backend/store/Goods.h"
#include "services/backend/town/Town.h"

namespace Services {
namespace {

using boost::json::object;

constexpr std::string_view kCustomEvent = ".LogEventRequest";
constexpr Personal<object> kDevice{"device"};  // on which the player plays, for operators

// With a seed in the settings every call gives the same number, so a run can be repeated. Without
// one, each call draws two numbers of 32 bits and joins them into 64.
std::uint64_t SeedOf(const BackendSettings& settings) {
    return settings.seed ? *settings.seed
                         : std::uint64_t(std::random_device{}()) << 32 | std::random_device{}();
}

// Replaces all values by texts.
std::string Broken(const std::string& written) {
    object reply = GSData::Parse(written).Members();
    // `contains` is asked first, because `operator[]` would add a missing member. If there is
    // script data, only its members are broken: {"coins": 5} becomes {"coins": "broken"}.
    // Otherwise the id and the class stay, so that the game can still match the reply to its
    // request.
    const bool hasScriptData = reply.contains("scriptData") && reply["scriptData"].is_object();
    for (auto& [name, value] : hasScriptData ? reply["scriptData"].as_object() : reply)
        if (name != "requestId" && name != "@class") value = "broken";
    return boost::json::serialize(reply);
}

// Looks at the game's clock anew each time the posted work runs. Even work that is already due
// waits for the main thread once.
void SendAt(double gameTime, std::function<void()> send) {
    Engine::MainThread::Post([gameTime, send = std::move(send)] {
        if (Engine::Time().game >= gameTime)
            send();
        else
            SendAt(gameTime, send);
    });
}

}  // namespace

// The connection to one application. Used only within the ordered work.
struct LocalBackend::Connection : std::enable_shared_from_this<Connection> {
    std::function<void(std::string)> send;
    // Cleared by `Close`. Requests still in the queue are then ignored, and answers are dropped.
    bool isOpen = true;
    std::string nonce;  // the random number to sign; empty once the application has done so
    // Empty until a login, or an introduction with the token of an earlier login. It decides whose
    // requests these are.
    std::string player;
    // Comes with the introduction, before the player is known, and is written to the player's data
    // at login.
    object device;

    void Send(const object& message) const { SendText(boost::json::serialize(message)); }
    void SendText(std::string message) const {
        if (isOpen) send(std::move(message));
    }
};

// The application's end of a connection. Its methods only post work and return at once. Queued
// work shares the connection, which may therefore outlive the line.
class LocalBackend::Line : public IGSSocket {
public:
    Line(LocalBackend& backend, std::function<void(std::string)> messageReceived,
         std::function<void()> opened)
        : _backend(backend), _work(backend._work), _opened(std::move(opened)) {
        _connection->send = std::move(messageReceived);
    }
    ~Line() override { Close(); }

    void Open() override {
        _work.Post([&backend = _backend, connection = _connection, opened = _opened] {
            // The application hears that the line is open before the greeting reaches it.
            opened();
            // The list does not keep the connection alive, so whoever goes through it must lock
            // each entry first.
            backend._connections.push_back(connection);
            backend.Greet(*connection);
        });
    }
    void Send(std::string message) override {
        _work.Post([&backend = _backend, connection = _connection, message = std::move(message)] {
            backend.Receive(*connection, GSData::Parse(message));
        });
    }
    void Close() override {
        // Captures the connection but not the backend, because the destructor comes through here
        // as well.
        _work.Post([connection = _connection] { connection->isOpen = false; });
    }

private:
    LocalBackend& _backend;  // used only by its ordered work, which ends before it is deleted
    OrderedWork _work;
    std::function<void()> _opened;
    std::shared_ptr<Connection> _connection = std::make_shared<Connection>();
};

// The complement gives the rewards a sequence of their own. With a fixed seed, both generators
// would otherwise draw the same numbers.
LocalBackend::LocalBackend(const BackendSettings& settings, std::shared_ptr<const TokenMint> mint)
    : _isTestAccount(settings.isTestAccount),
      _offers(settings.offers, settings.machines.empty() ? settings.offers / "machines" : settings.machines),
      _book(settings.book),
      _accounts(_book, _offers, std::move(mint), settings.firstCoins, settings.firstLevel),
      _chance(SeedOf(settings)),
      _rewardChance(~SeedOf(settings)),
      _town(settings.hasTown ? std::make_unique<Town>(_book, _offers, _accounts, SeedOf(settings)) : nullptr),
      _apiKey(settings.apiKey),
      _apiSecret(settings.apiSecret) {}

// Queued work uses the members, so the queue is closed before they are destroyed.
LocalBackend::~LocalBackend() { _work.Close(); }

bool LocalBackend::HasLostAccountOf(const std::vector<std::string>& players) {
    const auto isOfTheTown = [](const Player* player) { return IsOfTheTown(player->Id()); };
    // With no known players, an account counts as lost only if the book was damaged and holds
    // nobody but the town's people, or nobody at all.
    if (players.empty()) return _book.WasDamaged() && std::ranges::all_of(_book.Everybody(), isOfTheTown);
    // In a sound book a missing player only means that the first login was interrupted, unless the book
    // belongs to somebody else.
    const bool isForeign =
        NewestAccountOf(players).empty() && !std::ranges::all_of(_book.Everybody(), isOfTheTown);
    const bool isIncomplete = _book.WasDamaged() || _book.WasEmpty() || isForeign;
    // If A and B are known and a sound book has only A, then B is not lost, unless the book has
    // traces of B. If it has neither, but some other player, the book is foreign and both are
    // lost.
    return std::ranges::any_of(players, [&](const std::string& player) {
        return !_book.Has(player) && (isIncomplete || _book.HasTracesOf(player));
    });
}

// Of two accounts with the same `created` the first in the list wins. One with a `created` of 0 is
// not chosen.
std::string LocalBackend::NewestAccountOf(const std::vector<std::string>& players) {
    std::string newest;
    Seconds latest = 0;
    for (const std::string& id : players)
        if (const Player* player = _book.FindPlayer(id); player && player->Details().created > latest) {
            newest = id;
            latest = player->Details().created;
        }
    return newest;
}

// The qualified name reaches the free function, which the member of the same name hides.
std::vector<std::string> LocalBackend::BookedOrders() { return Services::BookedOrders(_book); }
bool LocalBackend::HasLostBookingOf(const AppStoreOrder& order) { return HasLostBooking(_book, order); }

GS::SocketMaker LocalBackend::Lines() {
    // The unnamed parameters are not used. The maker holds `this`, so it must not be called after
    // the backend is gone.
    return [this](const std::string&, std::function<void(std::string)> messageReceived, std::function<void()>,
                  std::function<void()> opened, std::function<void(std::string)>) {
        return std::make_unique<Line>(*this, std::move(messageReceived), std::move(opened));
    };
}

// ---- Who is there ----

void LocalBackend::Greet(Connection& connection) {
    // While the nonce is not empty, `Receive` carries out no requests of this connection.
    connection.nonce = Engine::Hexadecimal(Engine::RandomBytes(16));
    connection.Send({{"@class", ".Greeting"}, {"nonce", connection.nonce}});
}

void LocalBackend::Receive(Connection& connection, const GSData& message) {
    if (!connection.isOpen) return;
    if (message.GetString("@class") == ".Connect") return Introduce(connection, message);
    if (connection.nonce.empty()) return AnswerRequest(connection, message);
    // The request gets no reply, not even an error.
    Engine::LogWarning("The local backend was asked by an application that it does not know");
}

void LocalBackend::Introduce(Connection& connection, const GSData& introduction) {
    // The application has made the same HMAC from the nonce it was sent, so the secret itself
    // never travels over the line.
    const auto signature = GS::Hmac(connection.nonce, _apiSecret);
    if (introduction.GetString("apiKey") != _apiKey || introduction.GetString("signature") != signature)
        return Engine::LogError("The local backend does not accept the application's key and secret");
    // Opens the way to `AnswerRequest`.
    connection.nonce.clear();
    connection.device = introduction.GetGSData("deviceStats").Members();
    // A known token brings its player back without a login. An unknown one is no error: the
    // welcome says that nobody is authenticated, and the game has to log in.
    const auto login = _logins.find(introduction.GetString("authToken").value_or(""));
    if (login != _logins.end()) connection.player = login->second;
    connection.Send({{"@class", ".Welcome"}, {"authenticated", login != _logins.end()}});
}

object LocalBackend::LogIn(Connection& connection, const GSData& request) {
    Player& player = _accounts.LogIn(request);
    if (_town) _town->Welcome(player, _book.Now(Engine::SecondsNow()));
    connection.player = player.Id();
    // Compared first, so that a login from the same device does not change the book for nothing.
    if (player.Read(kDevice) != connection.device) player.Change(kDevice) = connection.device;
    const auto token = Engine::Hexadecimal(Engine::RandomBytes(16));
    _logins[token] = player.Id();
    return {{"authToken", token},
            {"userId", player.Id()},
            {"displayName", player.Details().displayName},
            {"scriptData", {{"HasLinkedWithFacebook", !player.Details().facebookId.empty()}}}};
}

// ---- Requests ----

void LocalBackend::AnswerRequest(Connection& connection, const GSData& request) {
    const auto id = request.GetString("requestId").value_or("");
    const auto type = request.GetString("@class").value_or("");
    const auto name = type == kCustomEvent ? request.GetString("eventKey").value_or("") : type;
    // Taken before anything is decided, so the request is counted even if it is refused.
    const auto fault = TakeFault(name);
    if (_town) _town->CatchUp(_book.Now(Engine::SecondsNow()));

    std::vector<object> messages;
    std::string reply;
    // A refused request leaves nothing behind: its changes are undone and its messages dropped,
    // and the reply has only the id and the errors.
    const auto refuse = [&](const object& errors) {
        _book.Undo();
        messages.clear();
        reply = boost::json::serialize(object{{"requestId", id}, {"error", errors}});
    };
    try {
        // Thrown like a real refusal, so that it takes the same way through `refuse`.
        if (fault && fault->kind == Fault::kRefuse) throw Refusal("error", "refused");
        reply = Decide(connection, name, request, messages);
    } catch (const Refusal& refusal) {
        refuse(refusal.Errors());
    } catch (...) {
        Engine::LogCurrentException("the local backend, answering " + name);
        refuse({{"error", "internal"}});
    }
    // Noted before the reply goes out, so that whoever has seen the reply finds balances at least
    // as new.
    NoteBalances(connection.player);

    // Done before the other faults are looked at: with `kSilent` the reply is lost, but its
    // messages wait for the player's next one.
    if (!messages.empty()) std::ranges::move(messages, std::back_inserter(_unsent[connection.player]));
    if (!fault || fault->kind == Fault::kRefuse) return SendReply(connection, std::move(reply));
    if (fault->kind == Fault::kBroken) return SendReply(connection, Broken(reply));
    if (fault->kind == Fault::kSilent) return;
    // Holds the connection until the late answer is due, even if its line is deleted meanwhile.
    const auto send = [this, line = connection.shared_from_this(), reply] { SendReply(*line, reply); };
    // The clock is read on the main thread, but sending belongs to the ordered work, so the answer
    // goes there and back. With 3 seconds at game time 10 it is sent at 13 or soon after.
    Engine::MainThread::Post([seconds = fault->seconds, work = _work, send] {
        SendAt(Engine::Time().game + seconds, [work, send] { work.Post(send); });
    });
}

// Messages may tell of rewards, so they must not be lost. They are sent after the next reply to their player,
// on any connection.
void LocalBackend::SendReply(const Connection& connection, std::string reply) {
    // Leaves the messages where they are, for the player's next connection.
    if (!connection.isOpen) return;
    connection.SendText(std::move(reply));
    // `extract` takes the messages out of the map, so each is sent once. It gives an empty handle
    // if none are waiting.
    if (const auto waiting = _unsent.extract(connection.player))
        for (const object& message : waiting.mapped()) connection.Send(message);
}

// Answers the reply as it is sent and kept in the book.
std::string LocalBackend::Decide(Connection& connection, const std::string& name, const GSData& request,
                                 std::vector<object>& messages) {
    const bool isCustom = request.GetString("@class") == kCustomEvent;
    const auto id = request.GetString("requestId").value_or("");
    object reply = {{"@class", isCustom ? ".LogEventResponse" : name}, {"requestId", id}};
    // The answer to a custom event goes into "scriptData" as a whole, while the members of other
    // answers are laid into the reply itself.
    const auto finish = [&](object answer) {
        if (isCustom)
            reply["scriptData"] = std::move(answer);
        else
            for (auto& [member, value] : answer) reply[member] = std::move(value);
    };

    // These requests check the tokens themselves.
    if (name == ".AuthenticationRequest" || name == "GetDataForMerge" || name == "MergeAccountData") {
        finish(name == "GetDataForMerge"    ? _accounts.DataForMerge(request)
               : name == "MergeAccountData" ? _accounts.Merge(request)
                                            : LogIn(connection, request));
        // Kept without a reply, so one of these requests is carried out anew if it is sent again.
        // `Merge` recognises a repetition by itself.
        if (_book.IsChanged()) _book.Keep({}, {});
        return boost::json::serialize(reply);
    }

    if (connection.player.empty()) throw Refusal("authentication", "NOTAUTHORIZED");
    // Custom events carry the tokens at the top, other requests in "scriptData". They must belong
    // to the player of this connection, not just to some player.
    if (_accounts.Check(isCustom ? request : request.GetGSData("scriptData")) != connection.player)
        throw Refusal("PersonToken", "PERSON_ID_PERSON_TOKEN_MISMATCH");
    // The account may have been merged on another connection since this one logged in.
    if (!_book.Open(connection.player).Details().mergedInto.empty())
        throw Refusal("account", "ACCOUNT_DEACTIVATED");
    // Request "7" of player "p1" is booked as "p1 7". If its reply was lost and it comes again,
    // the first reply is sent once more and the handler does not run, so nothing is paid twice.
    const auto booked = connection.player + " " + id;
    if (auto known = _book.FindAnswer(booked)) return *std::move(known);

    if (const auto handler = FindEvent(name, _isTestAccount)) {
        EventCall call{{.player = _book.Open(connection.player),
                        .book = _book,
                        .offers = _offers,
                        .chance = _chance,
                        .rewardChance = _rewardChance,
                        .now = _book.Now(Engine::SecondsNow()),
                        .isTestAccount = _isTestAccount},
                       request,
                       _accounts,
                       _nextSpin};
        finish(handler(call));
        // Not reached if the handler throws, so a failed event sends no messages.
        messages = std::move(call.messages);
    } else {
        throw Refusal("eventKey", "UNKNOWN");
    }
    auto written = boost::json::serialize(reply);
    // The changes and the reply are kept in one step, so that neither is in the book without the
    // other. A request that changed nothing is not booked, and a repetition is worked out anew.
    if (_book.IsChanged()) _book.Keep(booked, written);
    return written;
}

void LocalBackend::SetFacebook(std::function<std::string(const std::string&)> findUser) {
    // Posted because requests in the queue use the accounts.
    _work.Post([this, findUser = std::move(findUser)] { _accounts.SetFacebook(findUser); });
}

void LocalBackend::SetUnlinking(std::function<void(const std::string&)> unlink) {
    _work.Post([this, unlink = std::move(unlink)] { _accounts.SetUnlinking(unlink); });
}

// ---- Other services ----

ErrandRunner LocalBackend::Errands() {
    return [this, ordered = _work](std::string personToken, std::function<object(Errand&)> work) {
        const Engine::CompletionSource<object> answer;
        ordered.Post([=, this] {
            try {
                // `RunErrand` has kept the changes before the task succeeds. Whatever it throws
                // makes the task fail instead of escaping into the queue.
                answer.Succeed(RunErrand(personToken, work));
            } catch (...) {
                answer.Fail(std::current_exception());
            }
        });
        return answer.Task();
    };
}

object LocalBackend::RunErrand(const std::string& personToken,
                               const std::function<object(Errand&)>& work) try {
    // A wrong token does not stop the errand. It runs with a null `player` and has to deal with
    // that itself.
    const std::string player = _accounts.PlayerProvenBy(personToken);
    Errand errand{_book, _offers, _book.Now(Engine::SecondsNow()),
                  player.empty() ? nullptr : &_book.Open(player)};
    object answer = work(errand);
    if (_book.IsChanged()) _book.Keep({}, {});
    NoteBalances(player);
    return answer;
} catch (...) {
    // Takes back what the errand has changed, before the next piece of work can keep it by
    // accident.
    _book.Undo();
    throw;
}

void LocalBackend::EmptyLog() {
    // Posted, so that the log is emptied between two requests and not during one.
    _work.Post([this] { _book.EmptyLog(); });
}

void LocalBackend::GoOn() {
    _work.Post([this] {
        // The town goes first, so that the news can tell what its people have just done.
        if (_town) _town->CatchUp(_book.Now(Engine::SecondsNow()));
        for (const auto& entry : _connections)
            if (const auto connection = entry.lock(); connection && !connection->player.empty())
                SendNews(*connection);
    });
}

void LocalBackend::SendNews(const Connection& connection) try {
    Player* player = connection.isOpen ? _book.FindPlayer(connection.player) : nullptr;
    if (!player) return;
    Act act{*player, _book, _offers, _chance, _rewardChance, _book.Now(Engine::SecondsNow()), _isTestAccount};
    TellFeatures(&Feature::tellNews, act);
    // Kept before anything is sent, so the player hears of no change that is then undone. An error
    // ends here, and the other connections still get their news.
    if (_book.IsChanged()) _book.Keep({}, {});
    for (const object& message : act.messages) connection.Send(message);
} catch (...) {
    Engine::LogCurrentException("the local backend, telling news");
    _book.Undo();
}

// ---- Tests and scripts ----

void LocalBackend::NoteBalances(const std::string& player) try {
    if (player.empty()) return;
    // Belongs to the ordered work and needs no lock. `AskAs` puts it in place of "$me".
    _lastPlayer = player;
    const Balances balances = _book.Open(player).balances;
    // Locked only for the copy, after the book has been read, so that a caller of `BalancesInBook`
    // does not wait for the book.
    const std::scoped_lock lock(_faultMutex);
    _balancesInBook = balances;
} catch (const std::exception&) {
    // The answer already says that the account cannot be read.
}

Balances LocalBackend::BalancesInBook() const {
    const std::scoped_lock lock(_faultMutex);
    return _balancesInBook;
}

void LocalBackend::SetFault(const std::string& request, Fault fault) {
    const std::scoped_lock lock(_faultMutex);
    _faults.emplace(request, fault);
}

void LocalBackend::ForgetFaults() {
    const std::scoped_lock lock(_faultMutex);
    _faults.clear();
}

std::optional<Fault> LocalBackend::TakeFault(const std::string& name) {
    const std::scoped_lock lock(_faultMutex);
    ++_timesAsked[name];
    // A fault for this very request goes before one for any request. If both are set, the first
    // such request takes its own and the next takes the general one.
    const auto found = _faults.find(_faults.contains(name) ? name : kAnyRequest);
    if (found == _faults.end()) return std::nullopt;
    const Fault fault = found->second;
    // A fault strikes once.
    _faults.erase(found);
    return fault;
}

int LocalBackend::TimesAsked(const std::string& request) {
    const std::scoped_lock lock(_faultMutex);
    // `operator[]` adds a missing name with 0, which is the right answer for a request that never
    // came.
    return _timesAsked[request];
}

void LocalBackend::SetOutcome(std::string name) {
    // Takes its place in the queue: requests sent earlier are decided without it.
    _work.Post([this, name = std::move(name)] { _nextSpin = DebugSpin{.outcome = name}; });
}

object LocalBackend::AskAs(const std::string& name, const std::string& event, std::string attributes) {
    // The references to parameters and locals hold because this function does not return before
    // the task is done.
    std::packaged_task<object()> ask([&]() -> object {
        if (!_town) throw std::runtime_error("there is no town");
        // If "p1" was the last player, {"to": "$me"} becomes {"to": "p1"}.
        for (auto at = attributes.find("$me"); at != std::string::npos; at = attributes.find("$me", at))
            attributes.replace(at, 3, _lastPlayer);
        const Seconds now = _book.Now(Engine::SecondsNow());
        _town->CatchUp(now);
        try {
            auto answer = _town->AnswerAs(std::string(kTownPrefix) + name, event,
                                          boost::json::parse(attributes).as_object(), now);
            _book.Keep({}, {});
            return answer;
        } catch (const Refusal& refusal) {
            // A refusal is an answer that a script can look at. Other errors travel through the
            // future and are thrown by `get` below.
            _book.Undo();
            return {{"error", refusal.Errors()}};
        } catch (...) {
            _book.Undo();
            throw;
        }
    });
    auto answer = ask.get_future();
    // A `packaged_task` can only be moved, and the shared pointer makes the posted function
    // copyable.
    _work.Post([task = std::make_shared<decltype(ask)>(std::move(ask))] { (*task)(); });
    Engine::WorkerPool::WaitUntilIdle();  // in a scripted run, workers run only inside this call
    return answer.get();
}

void LocalBackend::Push(object message) {
    _work.Post([this, message = std::move(message)] {
        // Goes to every connection that still exists, with or without a player. `Send` passes over
        // the closed ones.
        for (const auto& entry : _connections)
            if (const auto connection = entry.lock()) connection->Send(message);
    });
}

}  // namespace Services
