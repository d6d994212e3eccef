/*
 * Keeps one socket to the backend, sends requests over it and brings each reply to the callback
 * that waits for it. Connect opens a line, Introduce answers the greeting, and after the welcome
 * BeginTalk sends what has piled up. A request stays in openRequests until Answer or ShutDown
 * removes it, so it survives the loss of a line. WatchTheClock runs every frame to find late
 * requests and to reconnect when that is due. Initialise must come before Send.
 */
#include "services/backend/client/GS.h"

#include <list>
#include <mutex>

#include "engine/object/Clock.h"
#include "engine/object/Log.h"
#include "engine/storage/Cryptography.h"
#include "services/backend/client/GSMessage.h"
#include "services/backend/client/GSRequest.h"

namespace Services::GS {
namespace {

constexpr double kSecondsUntilReconnection = 2;
constexpr const char* kDomain = "backend.lantern-quay.test";  // unless the platform has another one
// Goes through Answer like a reply. As it has no authToken, it leaves the platform's token alone.
const GSData kTimeout(boost::json::object{{"error", {{"error", "timeout"}}}});

struct OpenRequest {
    std::string id;
    std::string message;
    std::function<void(GSData)> answer;
    double seconds = 0;              // how long the answer may take
    std::optional<double> deadline;  // is set in the first frame after sending
};

// Guards all variables below. No callback is called while it is held.
std::mutex mutex;
IGSPlatform* platform = nullptr;
std::shared_ptr<IGSSocket> line;
std::unique_ptr<IGSTimer> timer;
std::list<OpenRequest> openRequests;
SocketMaker maker;
int lineNumber = 0;  // events of earlier lines are ignored
bool isConnected = false;
// Empty while no new attempt is planned.
std::optional<double> reconnection;

// A static inside the function exists from the first call on, so RegisterMessage can fill it while
// globals are still being initialised, in whatever order that happens.
std::map<std::string, MessageFactory, std::less<>>& Factories() {
    static std::map<std::string, MessageFactory, std::less<>> factories;
    return factories;
}

void Handle(const GSData& message);

// Events of a line come on any thread, and are handled on the main thread.
void PostFromLine(int number, std::function<void()> action) {
    const std::scoped_lock lock(mutex);
    if (!platform || number != lineNumber) return;
    // The number is checked again on the main thread, because Connect or Disconnect may have
    // raised it while the action was queued. The inner lock ends before the action, whose handlers
    // lock the mutex themselves. As the outer lock is held here, the platform has to queue the
    // action and not run it at once.
    platform->ExecuteOnMainThread([number, action = std::move(action)] {
        {
            const std::scoped_lock inner(mutex);
            if (!platform || number != lineNumber) return;
        }
        action();
    });
}

// A line that fails and then closes comes here twice, which merely sets the time anew. After a
// loss at 10.0, the first frame at 12.0 or later connects.
void HandleClosed() {
    const std::scoped_lock lock(mutex);
    isConnected = false;
    reconnection = Engine::Time().real + kSecondsUntilReconnection;
}

void Connect() {
    std::unique_lock lock(mutex);
    if (!platform) return;
    // The number is raised before the previous line is closed, so whatever that line still
    // reports, even from within Close, is ignored.
    const int number = ++lineNumber;
    isConnected = false;
    reconnection.reset();
    IGSPlatform& owner = *platform;
    const auto previous = std::move(line);
    lock.unlock();

    if (previous) previous->Close();
    const auto key = owner.ApiKey();
    const auto url = fmt::format("wss://{}-{}.{}/ws/{}/{}", owner.ApiStage(), key,
                                 owner.ApiDomain().value_or(kDomain), owner.ApiCredential(), key);
    const std::shared_ptr<IGSSocket> next = owner.GetSocket(
        url,
        [number](const std::string& text) {
            PostFromLine(number, [message = GSData::Parse(text)] { Handle(message); });
        },
        [number] { PostFromLine(number, HandleClosed); }, [] {},
        [number](const std::string& error) {
            Engine::LogError("The line to the backend failed: " + error);
            PostFromLine(number, HandleClosed);
        });
    lock.lock();
    // While the mutex was free, another Connect or a Disconnect may have raised the number. This
    // socket is then dropped unopened.
    if (number != lineNumber) return;
    // Stored before Open, so that Introduce finds the line when the greeting arrives.
    line = next;
    lock.unlock();
    if (next) next->Open();
}

void Transmit(const std::string& message) {
    std::unique_lock lock(mutex);
    // The copied pointer keeps the socket alive during its Send, even if another thread replaces
    // the line. Without a line nothing goes out, but a request is still in openRequests for the
    // next welcome.
    const auto current = line;
    lock.unlock();
    if (current) current->Send(message);
}

// The backend greets with a random number. By signing it, the application proves that it knows the secret.
void Introduce(const GSData& greeting) {
    std::unique_lock lock(mutex);
    if (!platform) return;
    IGSPlatform& owner = *platform;
    lock.unlock();
    // isConnected is still false here, so Send holds new requests back until the welcome.
    boost::json::object introduction = {
        {"@class", ".Connect"},
        {"apiKey", owner.ApiKey()},
        {"signature", owner.MakeHmac(greeting.GetString("nonce").value_or(""), owner.ApiSecret())},
        {"deviceId", owner.DeviceId()},
        {"deviceOS", owner.DeviceOS()},
        {"deviceType", owner.DeviceType()},
        {"platform", owner.Platform()},
        {"deviceStats", owner.DeviceStats().Members()}};
    if (const auto token = owner.AuthToken()) introduction["authToken"] = *token;
    Transmit(boost::json::serialize(introduction));
}

// After a reconnection, open requests are sent again. The backend recognises the ids that it has already
// answered.
void BeginTalk(const GSData& welcome) {
    std::vector<std::string> messages;
    {
        const std::scoped_lock lock(mutex);
        if (!platform) return;
        // A token that the backend did not accept is withdrawn from the platform. The text "0"
        // counts as no token.
        if (!welcome.GetBoolean("authenticated").value_or(false) &&
            platform->AuthToken().value_or("0") != "0")
            platform->SetAuthToken(std::nullopt);
        // Set under the same lock that copies the list. A request added before is copied here, and
        // one added afterwards finds the flag set and is transmitted by Send, so none is left out.
        isConnected = true;
        for (const auto& request : openRequests) messages.push_back(request.message);
    }
    for (const auto& message : messages) Transmit(message);
}

void Answer(const std::string& id, const GSData& reply) {
    std::unique_lock lock(mutex);
    const auto request = std::ranges::find(openRequests, id, &OpenRequest::id);
    if (request == openRequests.end()) return;  // its time-out has already been answered
    // Replies and time-outs both come here. Whichever is first takes the request out of the list,
    // and the other finds nothing.
    const auto answer = std::move(request->answer);
    openRequests.erase(request);
    if (const auto token = reply.GetString("authToken"); token && platform) {
        platform->SetAuthToken(*token);
        platform->SetUserId(reply.GetString("userId").value_or(""));
    }
    // The callback may send its next request, which locks the mutex again.
    lock.unlock();
    answer(reply);
}

void Handle(const GSData& message) {
    // A request id decides first, whatever the class. Only messages without one are looked up by
    // class.
    if (const auto id = message.GetString("requestId")) return Answer(*id, message);
    const auto className = message.GetString("@class").value_or("");
    if (className == ".Greeting") return Introduce(message);
    if (className == ".Welcome") return BeginTalk(message);
    const auto factory = Factories().find(className);
    if (factory != Factories().end())
        factory->second(message)->NotifyListeners();
    else
        Engine::LogWarning("The backend has sent something that nobody expects: " + className);
}

void WatchTheClock() {
    const double now = Engine::Time().real;
    std::vector<std::string> late;
    bool isReconnectionDue = false;
    {
        const std::scoped_lock lock(mutex);
        for (auto& request : openRequests) {
            // With 10 seconds allowed and a first frame at 100.0, the deadline is 110.0. Sending
            // again does not extend it, and it also runs while there is no connection.
            if (!request.deadline) request.deadline = now + request.seconds;
            if (*request.deadline <= now) late.push_back(request.id);
        }
        isReconnectionDue = reconnection && *reconnection <= now;
    }
    // Answer locks the mutex itself, so the ids are collected first and answered after the lock
    // has ended.
    for (const auto& id : late) Answer(id, kTimeout);
    if (isReconnectionDue) Connect();
}

// Calls a function again and again by posting itself to the main thread anew each time. This needs
// a platform that runs a posted action later, not inside ExecuteOnMainThread.
class FrameTimer : public IGSTimer {
public:
    explicit FrameTimer(IGSPlatform& platform) : _platform(platform) {}
    ~FrameTimer() override { Stop(); }

    void Start(std::function<void()> everyFrame) override {
        Stop();
        // Each start has its own flag, shared with its posts. After a restart, a leftover post
        // still sees its old flag as false and cannot run beside the new ones.
        _isRunning = std::make_shared<std::atomic<bool>>(true);
        Post(_platform, _isRunning, std::make_shared<std::function<void()>>(std::move(everyFrame)));
    }
    void Stop() override {
        if (_isRunning) *_isRunning = false;
    }

private:
    static void Post(IGSPlatform& platform, std::shared_ptr<std::atomic<bool>> isRunning,
                     std::shared_ptr<std::function<void()>> everyFrame) {
        platform.ExecuteOnMainThread([&platform, isRunning, everyFrame] {
            // Tested before the platform is touched, so a post that outlives the timer ends here.
            if (!*isRunning) return;
            Post(platform, isRunning, everyFrame);
            (*everyFrame)();
        });
    }

    IGSPlatform& _platform;
    std::shared_ptr<std::atomic<bool>> _isRunning;
};

// Serves while no maker is set. Its error makes Connect's handler plan another attempt, so a maker
// that is set meanwhile can be used two seconds later.
class DeadSocket : public IGSSocket {
public:
    explicit DeadSocket(std::function<void(std::string)> error) : _error(std::move(error)) {}
    void Open() override { _error("no backend is configured"); }
    void Send(std::string) override {}
    void Close() override {}

private:
    std::function<void(std::string)> _error;
};

}  // namespace

void Initialise(IGSPlatform& owner) {
    // A second call starts afresh: the former line, timer and open requests go first.
    ShutDown();
    auto frames = owner.GetTimer();
    frames->Start(WatchTheClock);
    {
        const std::scoped_lock lock(mutex);
        platform = &owner;
        timer = std::move(frames);
    }
    Connect();
}

bool HasPlatform() {
    const std::scoped_lock lock(mutex);
    return platform;
}

void Reconnect() { Connect(); }

void Disconnect() {
    std::unique_lock lock(mutex);
    // The raised number hides this line's own closing, which would otherwise plan a reconnection.
    ++lineNumber;
    isConnected = false;
    reconnection.reset();
    const auto closing = std::move(line);
    lock.unlock();
    if (closing) closing->Close();
}

void ShutDown() {
    Disconnect();
    // Declared before the lock and so destroyed after its release: the dropped callbacks are
    // destroyed without the mutex held, and are not called.
    std::list<OpenRequest> forgotten;
    const std::scoped_lock lock(mutex);
    platform = nullptr;
    timer.reset();
    forgotten.swap(openRequests);
}

std::string Version() { return "1.0.0"; }

bool Authenticated() {
    const std::scoped_lock lock(mutex);
    return platform && isConnected && platform->AuthToken().value_or("0") != "0";
}

int OpenRequests() {
    const std::scoped_lock lock(mutex);
    return int(openRequests.size());
}

void Send(const GSRequest& request, std::function<void(GSData)> answer) {
    auto message = request.Data();
    message["requestId"] = request.Id();
    auto text = boost::json::serialize(message);
    bool canGo = false;
    {
        const std::scoped_lock lock(mutex);
        if (!platform) throw std::logic_error("a request before the backend's client is initialised");
        // Zero or less selects the platform's limit: 0 with a platform limit of 20 gives 20
        // seconds.
        const int allowed = request.MaxResponseTimeInSeconds();
        openRequests.push_back({request.Id(),
                                text,
                                std::move(answer),
                                double(allowed > 0 ? allowed : platform->RequestTimeoutSeconds()),
                                {}});
        canGo = isConnected;
    }
    if (canGo) Transmit(text);
}

bool RegisterMessage(std::string className, MessageFactory factory) {
    // True for a new class, false if an earlier factory was replaced.
    return Factories().insert_or_assign(std::move(className), std::move(factory)).second;
}

// Affects sockets made from now on; a line that is already open stays.
void ConnectThrough(SocketMaker socketMaker) {
    const std::scoped_lock lock(mutex);
    maker = std::move(socketMaker);
}

std::unique_ptr<IGSTimer> NewTimer(IGSPlatform& owner) { return std::make_unique<FrameTimer>(owner); }

std::unique_ptr<IGSSocket> NewSocket(const std::string& url, std::function<void(std::string)> messageReceived,
                                     std::function<void()> closed, std::function<void()> opened,
                                     std::function<void(std::string)> error) {
    std::unique_lock lock(mutex);
    const auto make = maker;
    lock.unlock();
    if (!make) return std::make_unique<DeadSocket>(std::move(error));
    return make(url, std::move(messageReceived), std::move(closed), std::move(opened), std::move(error));
}

std::string Hmac(const std::string& text, const std::string& secret) {
    return Engine::Base64(Engine::HmacSha256(text, secret));
}

}  // namespace Services::GS

namespace Services {

void SessionTerminatedMessage::NotifyListeners() {
    if (Listener) Listener(*this);
}

namespace {
// The initialiser does the work, by registering the factory at start-up. The value itself is not
// needed.
[[maybe_unused]] const bool isRegistered = GS::RegisterMessage(
    ".SessionTerminatedMessage",
    [](GSData message) { return std::make_unique<SessionTerminatedMessage>(std::move(message)); });
}  // namespace

}  // namespace Services
