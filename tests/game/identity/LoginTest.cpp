/*
 * Checks how a request to the backend gets its authorization: tokens from the identity service,
 * then a login at the backend, then the request itself. LoginTest runs this chain on the services
 * of PlayerTest, and forces renewals and failures through the clock, the life of the tokens and
 * the line. RefusalTest puts a substitute in place of the backend that answers with a chosen
 * error, which makes the reason and the number of attempts visible. A count from the line starts
 * again when it is read, so each one covers the time since the previous reading of that path.
 */
#include "tests/game/identity/PlayerTest.h"

#include "engine/object/Log.h"
#include "game/identity/GameSparksAccess.h"

namespace Slots {
namespace {

using Services::GSData;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class LoginTest : public PlayerTest {
protected:
    // Sends this number of requests at once, and returns the backend's error for each.
    std::vector<std::string> Ask(int requests) {
        // The callbacks write here without a lock because they run on the main thread, as the
        // check inside confirms. Outcome below runs the frames in which they arrive, before the
        // vector is returned.
        std::vector<std::string> answers;
        std::vector<Task<>> sent;
        for (int i = 0; i < requests; ++i)
            sent.push_back(Authorizations().MakeAuthorizedGameSparksRequest(
                Services::LogEventRequest("EnterLobby"), [&](const Services::LogEventResponse& reply) {
                    EXPECT_TRUE(Engine::MainThread::IsCurrent());
                    answers.push_back(reply.HasErrors() ? reply.Errors().Json() : "");
                }));
        // No frame has run yet, so an answer at this point would mean that a callback was called
        // while the caller was still sending.
        EXPECT_TRUE(answers.empty()) << "answered inside the call";
        EXPECT_EQ(Outcome(Engine::WhenAll(sent)), "");
        return answers;
    }
};

TEST_F(LoginTest, AGuestIsKnownAtTheNextStart) {
    EXPECT_EQ(LogIn(), "");
    EXPECT_THAT(told, ElementsAre("new account"));
    const Guid person = Accounts().PersonId();
    EXPECT_EQ(PlayerAtBackend(), person.Text());

    StopGame();
    StartGame();
    EXPECT_EQ(LogIn(), "");
    // The list is not cleared by a restart. Still having one entry means that the second start
    // found the stored guest and made no new account.
    EXPECT_THAT(told, ElementsAre("new account"));
    EXPECT_EQ(PlayerAtBackend(), person.Text());

    StopGame();
    // Another device name means another data store, in which no guest is recorded yet.
    StartGame("other device");
    EXPECT_EQ(LogIn(), "");
    EXPECT_NE(PlayerAtBackend(), person.Text());
}

TEST_F(LoginTest, ManyRequestsShareTheirTokensAndTheLogin) {
    // Twenty empty texts stand for twenty answers without errors. The counts below show that the
    // requests waited for one common login instead of each fetching tokens.
    EXPECT_EQ(Ask(20), std::vector<std::string>(20));
    EXPECT_EQ(line->Requests("/ApplicationToken"), 1);
    EXPECT_EQ(line->Requests("/PersonToken/Guest"), 1);

    // Two hours later the tokens have to be renewed. The counters were reset by the reading above,
    // so 1 means a single renewal for the whole second batch.
    Engine::HoldClock(Engine::Now() + std::chrono::hours(2));
    EXPECT_EQ(Ask(20), std::vector<std::string>(20));
    EXPECT_EQ(line->Requests("/ApplicationToken"), 1);
    EXPECT_EQ(line->Requests("/PersonToken/Guest"), 1);
}

TEST_F(LoginTest, TokensThatNeverHoldEndTheRequest) {
    // A token without any life has run out as soon as it arrives. The request must give up after a
    // second guest token instead of fetching new ones for ever, and its callback must not be
    // called.
    identity->SetTokenLife(std::chrono::seconds(0));
    EXPECT_TRUE(FailsWith<AuthenticationError>(Authorizations().MakeAuthorizedGameSparksRequest(
        Services::LogEventRequest("EnterLobby"), [](const Services::LogEventResponse&) { ADD_FAILURE(); })));
    EXPECT_EQ(line->Requests("/PersonToken/Guest"), 2);
}

// An exception from the callback must end up in the task and must not be mistaken for a failed
// request, which would be sent again. The log reports it once, without the value of the token
// field.
TEST_F(LoginTest, ACallbackThatThrowsIsCalledOnce) {
    int calls = 0;
    EXPECT_EQ(Outcome(Authorizations().MakeAuthorizedGameSparksRequest(
                  Services::LogEventRequest("EnterLobby").AddString("PersonToken1", "secret"),
                  [&](const Services::LogEventResponse&) {
                      ++calls;
                      throw std::runtime_error("clumsy");
                  })),
              "clumsy");
    EXPECT_EQ(calls, 1);
    EXPECT_THAT(Engine::LoggedProblems(), ElementsAre(HasSubstr("Client call back threw an exception")));
    EXPECT_THAT(Engine::LoggedProblems().back(), Not(HasSubstr("secret")));
}

TEST_F(LoginTest, WhoIsLockedOutIsTold) {
    EXPECT_EQ(LogIn(), "");
    identity->SetPersonEnabled(std::string(Accounts().PersonId()), false);
    EXPECT_TRUE(FailsWith<UserDisabledException>(Authorizations().RefreshAuthorizations()));

    // The list still holds the new account from the first login, so it is emptied to leave just
    // the event that follows.
    told.clear();
    // The person is still disabled here, but the error about the game comes first.
    identity->SetGameEnabled(false);
    EXPECT_TRUE(FailsWith<ApplicationOrVersionDisabledException>(Authorizations().RefreshAuthorizations()));
    EXPECT_THAT(told, ElementsAre("disabled"));
}

TEST_F(LoginTest, AGameMayEndWhileItLogsIn) {
    // Stops the game after 0 to 7 frames, and so at different stages of the login.
    for (int frames = 0; frames < 8; ++frames) {
        const Task<> login = Authorizations().RefreshAuthorizations();
        Frames(frames);
        StopGame();
        Engine::WorkerPool::WaitUntilIdle();
        // The task outlives the game it came from. It must be completed even though its callbacks
        // were dropped, or a worker waiting for it would never be free.
        EXPECT_TRUE(login.IsCompleted()) << "a worker still waits for it";
        StartGame();
    }
    EXPECT_EQ(PlayerAtBackend(), Accounts().PersonId().Text());
}

TEST_F(LoginTest, WithoutTheIdentityServiceARequestFailsAndTheNextOneTriesAnew) {
    line->Cut("/ApplicationToken");
    const auto request = [this] {
        return Outcome(Authorizations().MakeAuthorizedGameSparksRequest(
            Services::LogEventRequest("EnterLobby"), [](const Services::LogEventResponse&) {}));
    };
    // The failure must not be remembered: once the line is restored, the same request succeeds
    // without a restart.
    EXPECT_EQ(request(), "no connection");
    line->Cut("");
    EXPECT_EQ(request(), "");
}

TEST_F(LoginTest, ARecordThatCannotBeReadIsNeverReplaced) {
    constexpr const char* kKey = "identity_record_v1";
    const std::string guest = R"({"GuestId":"6f9c2f0e-3a4b-4c5d-8e6f-7a8b9c0d1e2f")";
    const auto store = game->Resolve<IApplicationDataStore>();
    // The first text lacks its closing brace, the second is complete but has no PersonId, the
    // third has one that is no Guid, and the last has a Guid of zeros.
    for (const std::string& damaged : {guest, guest + "}", guest + R"(,"PersonId":"nobody"})",
                                       guest + R"(,"PersonId":"00000000-0000-0000-0000-000000000000"})"}) {
        store->Set(kKey, damaged);
        EXPECT_NE(LogIn(), "") << damaged;
        // The second attempt shows that the first has left nothing behind that would let a login
        // pass. The record must stay as it is, and no guest may be requested, since a new one
        // would take the place of the old player.
        EXPECT_NE(LogIn(), "") << damaged;
        EXPECT_EQ(store->GetString(kKey), damaged);
    }
    EXPECT_EQ(line->Requests("/PersonToken/Guest"), 0);
}

// ---- Logins that the backend refuses ----

class RefusalTest : public LoginTest {
protected:
    // Replaces the backend, and always gives the same answer.
    struct Backend : IGameSparksWrapper {
        bool ConnectionIsAuthenticated() const override { return isAuthenticated; }
        void MakeGameSparksRequest(const Services::GSRequest& request, BackendReply callBack) override {
            requests.push_back(*request.Data().at("@class").if_string());
            // The answer is posted, so it arrives in a later frame and not within the call. The
            // reply is built now, and a later change of the errors does not affect it.
            Engine::MainThread::Post(
                [=, reply = GSData::Parse(R"({"error": )" + errors + "}")] { callBack(reply); });
        }
        bool isAuthenticated = false;
        std::string errors;
        std::vector<boost::json::string> requests;
    };

    // The base constructor has already started the game with the usual backend. It has to be
    // stopped and started again for the replacement to be bound.
    RefusalTest() {
        StopGame();
        prepare = [this](Container& container) { container.Bind<IGameSparksWrapper>(substitute); };
        StartGame();
    }
    std::shared_ptr<Backend> substitute = std::make_shared<Backend>();
};

// Each case pairs an error object with the exception it must become. In the first, the timeout
// wins over the expired token beside it; the last holds no known reason and falls back to the
// general exception.
TEST_F(RefusalTest, ALoginFailsWithTheReason) {
    constexpr struct {
        const char* errors;
        bool (*failsWith)(const Task<>&);
    } kCases[] = {
        {R"({"error": "timeout", "other": "TOKEN_EXPIRED"})", &FailsWith<TimeoutError>},
        {R"({"PERSON_TOKEN_EXCEPTIONS": "TOKEN_EXPIRED"})", &FailsWith<ExpiredTokenException>},
        {R"({"account": "FINISHED_MERGE"})", &FailsWith<GameSparksAccountsMergedException>},
        {R"({"account": "ACCOUNT_DEACTIVATED"})", &FailsWith<GameSparksAccountDeactivatedException>},
        {R"({"PersonToken": "PERSON_ID_PERSON_TOKEN_MISMATCH"})",
         &FailsWith<GameSparksMismatchedPersonIdAndTokenException>},
        {R"({"DETAILS": "UNRECOGNISED"})", &FailsWith<CouldNotAuthenticateWithGameSparksException>},
    };
    for (const auto& [errors, failsWith] : kCases) {
        substitute->errors = errors;
        EXPECT_TRUE(failsWith(Authorizations().RefreshAuthorizations())) << errors;
    }
}

TEST_F(RefusalTest, OnceLoggedInARequestGoesWithinTheCall) {
    substitute->isAuthenticated = true;
    EXPECT_EQ(LogIn(), "");
    Authorizations().MakeAuthorizedGameSparksRequest(Services::LogEventRequest("GetSpin"),
                                                     [](const Services::LogEventResponse&) {});
    // No frame has run since the call, so the request was handed over directly. No authentication
    // request precedes it, because the connection already counts as authenticated.
    EXPECT_THAT(substitute->requests, ElementsAre(".LogEventRequest"));
}

TEST_F(RefusalTest, NewTokensAreTriedOnce) {
    // Written without spaces because it is compared below with the JSON text that Ask returns.
    substitute->errors = R"({"PERSON_TOKEN_EXCEPTIONS":"TOKEN_EXPIRED"})";
    EXPECT_TRUE(FailsWith<ExpiredTokenException>(Authorizations().MakeAuthorizedGameSparksRequest(
        Services::LogEventRequest("EnterLobby"), [](const Services::LogEventResponse&) { ADD_FAILURE(); })));
    // The login is refused, new tokens are fetched, and the second refusal is final. The player's
    // own request was never sent, so its callback must stay silent.
    EXPECT_THAT(substitute->requests, ElementsAre(".AuthenticationRequest", ".AuthenticationRequest"));
    EXPECT_EQ(line->Requests("/PersonToken/Guest"), 2);

    substitute->requests.clear();
    // Now the login is skipped and the request itself is refused. It is sent once more with one
    // new guest token, and then the error goes to the callback.
    substitute->isAuthenticated = true;
    EXPECT_THAT(Ask(1), ElementsAre(substitute->errors));
    EXPECT_THAT(substitute->requests, ElementsAre(".LogEventRequest", ".LogEventRequest"));
    EXPECT_EQ(line->Requests("/PersonToken/Guest"), 1);

    substitute->requests.clear();
    // A timeout says nothing against the tokens, so the request is not repeated.
    substitute->errors = R"({"error":"timeout"})";
    EXPECT_THAT(Ask(1), ElementsAre(substitute->errors));
    EXPECT_EQ(substitute->requests.size(), 1u);
}

}  // namespace
}  // namespace Slots
