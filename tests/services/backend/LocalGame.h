/*
 * Puts the client library and a backend into one process, where time moves and waiting answers are
 * delivered when the test asks for frames. Start builds the backend and the platform and then
 * joins the library to both; Stop takes them apart again. Requests leave through Ask, and their
 * answers come in while Frames empties two queues, the engine's and the platform's. Start has to
 * come before Frames and Ask, because both use the platform, and a fixture that has started a game
 * also stops it, since the destructor here only releases the clock.
 */
#pragma once

#include <gtest/gtest.h>

#include <filesystem>

#include "engine/object/Clock.h"
#include "engine/tasks/MainThread.h"
#include "engine/tasks/WorkerPool.h"
#include "services/identity/Guid.h"
#include "tests/services/backend/LocalPlatform.h"
#include "tests/support/ChangedContent.h"

namespace Services {

// The client library of the backend, connected to a backend of its own. The clock moves with the frames.
class LocalGame {
public:
    static constexpr Coins kCoins = 100'000;

    explicit LocalGame(std::filesystem::path folder) : _folder(std::move(folder)) {
        Engine::HoldClock(Engine::Instant(std::chrono::seconds(1'785'000'000)));
        Engine::ResetTime();
    }
    ~LocalGame() { Engine::ReleaseClock(); }

    // Reads the protected settings anew at each call, so a fixture that wants other first coins or
    // another content folder sets them before it. The book stays in the folder between calls,
    // which is how a restart finds the earlier accounts.
    void Start(std::uint64_t seed = 1) {
        BackendSettings settings;
        settings.book = _folder / "accounts.db";
        settings.offers = _offers;
        settings.machines = _machines;
        settings.seed = seed;
        settings.firstCoins = _firstCoins;
        settings.firstLevel = _firstLevel;
        settings.isTestAccount = true;
        settings.apiKey = "key of the game";
        settings.apiSecret = "secret of the game";
        _backend = std::make_unique<LocalBackend>(settings, _mint);
        _platform = std::make_unique<LocalPlatform>(settings.apiKey, settings.apiSecret);
        GS::ConnectThrough(_backend->Lines());
        GS::Initialise(*_platform);
    }
    LocalBackend& Backend() const { return *_backend; }
    // The library is shut down and loses its lines before the backend behind them goes. The
    // platform goes last, as the library was initialised with it.
    void Stop() {
        GS::ShutDown();
        GS::ConnectThrough({});
        _backend.reset();
        // Work that was posted but has not run is dropped, or it would run in the first frames
        // after the next Start.
        Engine::MainThread::DropPosted();
        _platform.reset();
    }

    void Frames(int count) {
        while (count-- > 0) {
            // Waiting first lets work that the pool posts run in this same frame, so results don't
            // depend on how fast the threads are. Sixty frames make one second.
            Engine::WorkerPool::WaitUntilIdle();
            Engine::AdvanceTime(1 / 60.f);
            Engine::MainThread::RunPosted();
            _platform->RunQueued();
        }
    }

    std::string Token(TokenMint::Kind kind, const std::string& id, int life = 3600) const {
        return _mint->Issue(kind, id, Engine::Now() + std::chrono::seconds(life));
    }
    boost::json::object TokensOf(const std::string& person) const {
        return {{"ApplicationToken", Token(TokenMint::kApplication, "game")},
                {"PersonToken", Token(TokenMint::kPerson, person)},
                {"SessionId", "session"}};
    }
    boost::json::object Tokens() const { return TokensOf(_person); }

    // Sends a request. Fails unless exactly one answer comes, after the call.
    template <class Request>
    auto Ask(const Request& request, int frames = 10) {
        std::optional<typename Request::Response> answer;
        int answers = 0;
        request.Send([&](const auto& reply) {
            answer.emplace(reply);
            ++answers;
        });
        // The callback writes to locals of this method, so the answer has to come within the given
        // frames; ten of them are a sixth of a second.
        EXPECT_EQ(answers, 0) << "answered inside the call";
        Frames(frames);
        EXPECT_EQ(answers, 1);
        // Without an answer the caller gets an empty response and goes on, with the failure
        // already noted.
        return answer ? *answer : typename Request::Response(GSData());
    }

    LogEventRequest Event(const char* key, const boost::json::object& attributes = {}) const {
        LogEventRequest request(key);
        for (const auto& [name, value] : Tokens()) request.AddString(name, value.as_string());
        for (const auto& [name, value] : attributes)
            if (value.is_string())
                request.AddString(name, value.as_string());
            else if (value.is_object())
                request.AddObject(name, value.as_object());
            else
                request.AddNumber(name, value.to_number<std::int64_t>());
        return request;
    }
    GSData AskEvent(const char* key, const boost::json::object& attributes = {}) {
        const auto reply = Ask(Event(key, attributes));
        EXPECT_FALSE(reply.HasErrors()) << key << " " << reply.Errors().Json();
        return reply.ScriptData();
    }

    AuthenticationRequest Login(const std::string& person, const boost::json::object& tokens) const {
        return AuthenticationRequest().SetUserName(person).SetPassword(person).SetScriptData(tokens);
    }
    void LogIn() {
        const auto reply = Ask(Login(_person, Tokens()));
        // A failed ASSERT leaves this method only; the test that called it runs on.
        ASSERT_FALSE(reply.HasErrors()) << reply.Errors().Json();
        ASSERT_TRUE(GS::Authenticated());
    }

protected:
    const std::filesystem::path _folder;
    std::filesystem::path _offers = ContentWithDaysOfTests() / "backend", _machines = "content/machines";
    Coins _firstCoins = kCoins;
    std::optional<int> _firstLevel;
    const std::shared_ptr<const TokenMint> _mint = std::make_shared<const TokenMint>("key");
    const std::string _person = "11111111-2222-4333-8444-555555555555";
    std::unique_ptr<LocalBackend> _backend;
    std::unique_ptr<LocalPlatform> _platform;
};

}  // namespace Services
