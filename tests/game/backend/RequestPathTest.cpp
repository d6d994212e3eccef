/*
 * Follows a request through GSUtils::SendGSRequest up to the caller's callback, with scripted
 * outcomes in place of login and network. Authorization notes the id of each sending and plays the
 * next Outcome, which delivers a reply on the main thread, ends the task without one, or throws.
 * RunAll then runs posted work and finished tasks in turn until the answer has arrived. GSUtils,
 * the retry manager and the problem log are shared by the whole process, so the fixture installs
 * its own parts first and removes its handlers afterwards. The last tests check the retry prompt,
 * the log texts and two helpers that need no request at all.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/object/Log.h"
#include "engine/tasks/MainThread.h"
#include "engine/ui/Label.h"
#include "game/backend/GSRetryManager.h"
#include "game/backend/GSUtils.h"
#include "game/backend/events/LogEventRequests.h"
#include "game/core/rest/IAuthorizationManager.h"
#include "game/core/tasks/VexelSafeAsyncManager.h"
#include "game/store/purchase/StoreErrors.h"
#include "game/ui/dialogs/RetryPrompt.h"
#include "tests/support/WorldTest.h"

namespace Slots {
namespace {

using Services::GSData;
using Services::LogEventResponse;
using testing::Each;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

using CallBack = std::function<void(const GSData&)>;
using Outcome = std::function<Task<>(CallBack)>;

// Replaces tokens, login and network. The test sets the outcome of each attempt; the last outcome is used for
// all further ones.
struct Authorization : IAuthorizationManager {
    TokenProvider WayToEnsureAuthorizedApplicationToken() override { return nullptr; }
    TokenProvider WayToEnsureAuthorizedPersonToken() override { return nullptr; }
    Task<> RefreshAuthorizations() override { return Task<>::Completed(); }
    Task<AnyResponse> MakeAuthorized(std::function<Task<AnyResponse>()>) override { return {}; }

    Task<> MakeAuthorizedGameSparksRequest(const Services::GSRequest& request, CallBack callBack) override {
        // The id is noted before the outcome runs, so a sending that throws is counted as well.
        sent.push_back(request.Id());
        // This must be a copy, because the next line may erase the element. The list must not be
        // empty here, so a test sets its outcomes before it sends.
        const Outcome outcome = outcomes.front();
        if (outcomes.size() > 1) outcomes.erase(outcomes.begin());
        return outcome(std::move(callBack));
    }

    std::vector<Outcome> outcomes;
    std::vector<std::string> sent;  // the ids of the requests
};

// The reply is posted and not delivered at once, so it reaches the callback only when RunAll runs
// the posted work.
Outcome Reply(const char* json) {
    return [json](CallBack callBack) {
        const Engine::CompletionSource<> ended;
        Engine::MainThread::Post([=] {
            // The reply comes before the end of the task. In the other order, the sending would
            // look like one that ended without a reply.
            callBack(GSData::Parse(json));
            ended.Succeed();
        });
        return ended.Task();
    };
}
template <class Error>
Outcome Failure(const Error& error) {
    // The task has already failed when it is returned, and the callback is never called. The error
    // is kept with its exact type, because the retry rules tell a time-out from other errors.
    return [error](CallBack) {
        const Engine::CompletionSource<> ended;
        ended.Fail(error);
        return ended.Task();
    };
}

// A refusal and a time-out both arrive as readable replies with an error in them. Only the text
// "timeout" makes the second one count for GSRequestTimeoutRetry.
const Outcome kSuccess = Reply(R"({"scriptData": {"answer": 42}})"),
              kRefusal = Reply(R"({"error": {"coins": "INSUFFICIENT_FUNDS"}})"),
              kTimeout = Reply(R"({"error": {"error": "timeout"}})");

class RequestPathTest : public Engine::WorldTest {
protected:
    RequestPathTest() {
        GSUtils::Initialize(async, authorization);
        // The handler is static but refers to this fixture, so the destructor has to remove it
        // before `failures` is gone.
        GSUtils::OnLogEventRequestFailure = [this](const std::string& text) { failures.push_back(text); };
    }
    ~RequestPathTest() override {
        GSUtils::OnLogEventRequestFailure = nullptr;
        // The fixture never sets this handler itself, but a test does, and it must not stay for
        // the next one.
        GSUtils::OnLogEventRequestSuccess = nullptr;
    }

    void Send(std::shared_ptr<const GSRequestRetry> retry = nullptr) {
        GSUtils::SendGSRequest(
            LogEventRequest_GetSpin().Set_MachineName("HarbourLights"),
            [this](const LogEventResponse* response) {
                // A null response means that the request ended without a reply that could be
                // passed on; the tests note it as "none".
                answers.push_back(response ? response->Json() : "none");
            },
            std::move(retry));
    }
    void RunAll() {
        // A retry is sent in one frame and answered in a later one, so a single frame is not
        // enough. 20 frames leave room for the four sendings of the longest case.
        for (int frame = 0; frame < 20; ++frame) {
            // Posted replies come first, so that a task they finish can be dealt with in the same
            // frame.
            Engine::MainThread::RunPosted();
            async->CheckForandExecuteTheCompletionInstructionsOfCompletedTasks();
        }
    }

    const std::shared_ptr<VexelSafeAsyncManager> async = std::make_shared<VexelSafeAsyncManager>();
    const std::shared_ptr<Authorization> authorization = std::make_shared<Authorization>();
    std::vector<std::string> answers, failures;
};

TEST_F(RequestPathTest, EveryRequestIsAnsweredOnceWhateverBecomesOfIt) {
    // For example, {1, 2, 4} for a time-out means one sending without retries, a second one with
    // GSRequestErrorRetry, and one plus three with GSRequestTimeoutRetry. A refusal has {1, 2, 1},
    // because it is not a time-out. The time-out of the login lies inside two AggregateErrors and
    // must still be recognised, so it has the same numbers as a plain one.
    const struct {
        const char* what;
        Outcome outcome;
        const char* answer;
        // Attempts without retries, with one after any error, and with retries after a time-out.
        int sendings[3];
    } cases[] = {
        {"success", kSuccess, "42", {1, 1, 1}},
        {"a refusal", kRefusal, "INSUFFICIENT_FUNDS", {1, 2, 1}},
        {"no answer in time", kTimeout, "timeout", {1, 2, 4}},
        {"an empty reply", Reply(""), "none", {1, 2, 1}},
        {"no token", Failure(std::runtime_error("no token")), "none", {1, 2, 1}},
        {"a login that takes too long",
         Failure(AggregateError(
             {std::make_exception_ptr(AggregateError({std::make_exception_ptr(TimeoutError("login"))}))})),
         "none",
         {1, 2, 4}},
        {"a cancelled login",
         [](CallBack) {
             // A cancelled task is an error but not a time-out, so only GSRequestErrorRetry sends
             // again.
             const Engine::CompletionSource<> ended;
             ended.Cancel();
             return ended.Task();
         },
         "none",
         {1, 2, 1}},
        {"a sending that ends without a reply",
         [](CallBack) { return Task<>::Completed(); },
         "none",
         {1, 2, 1}},
        {"an error inside the call",
         [](CallBack) -> Task<> { throw std::runtime_error("not composed"); },
         "none",
         {1, 2, 1}},
        {"two replies",
         [](CallBack callBack) {
             // Both replies are posted for the same sending. The first one answers the caller, and
             // the second must be dropped.
             kSuccess(callBack);
             return kSuccess(callBack);
         },
         "42",
         {1, 1, 1}},
        {"a fault after the reply",
         [](CallBack callBack) {
             // The reply is posted before the failure and therefore runs first. Once the caller
             // has its answer, a late error must neither answer again nor cause a retry, not even
             // with GSRequestErrorRetry.
             kSuccess(callBack);
             const Engine::CompletionSource<> ended;
             Engine::MainThread::Post([=] { ended.Fail(std::runtime_error("late")); });
             return ended.Task();
         },
         "42",
         {1, 1, 1}},
    };
    // The order must match the columns of `sendings`, since the same index is used for both.
    const std::shared_ptr<const GSRequestRetry> retries[] = {nullptr, std::make_shared<GSRequestErrorRetry>(),
                                                             std::make_shared<GSRequestTimeoutRetry>()};
    for (const auto& [what, outcome, answer, sendings] : cases)
        for (int i = 0; i < 3; ++i) {
            SCOPED_TRACE(std::string(what) + ", retry " + std::to_string(i));
            // A single outcome stays in the list, so every retry of this case meets the same one.
            authorization->outcomes = {outcome};
            Send(retries[i]);
            EXPECT_THAT(answers, testing::IsEmpty()) << "answered inside the call";
            RunAll();
            EXPECT_THAT(answers, ElementsAre(HasSubstr(answer)));
            EXPECT_EQ(authorization->sent.size(), sendings[i]);
            // A retry keeps the id of its request. The retry manager counts attempts by id, so a
            // new id would start the count again.
            EXPECT_THAT(authorization->sent, Each(authorization->sent.front())) << "it is the same request";
            answers.clear();
            authorization->sent.clear();
        }
}

TEST_F(RequestPathTest, ARetryThatSucceedsIsTheOnlyAnswer) {
    // The first two attempts time out in different ways, one by a reply and one during login. Both
    // use up a retry, and the caller hears of neither.
    authorization->outcomes = {kTimeout, Failure(TimeoutError("login")), kSuccess};
    Send(std::make_shared<GSRequestTimeoutRetry>());
    RunAll();
    EXPECT_THAT(answers, ElementsAre(HasSubstr("42")));
    EXPECT_EQ(authorization->sent.size(), 3u);

    // The count starts anew for the next request, even if it has the same content.
    authorization->outcomes = {kTimeout, kTimeout, kTimeout, kSuccess};
    Send(std::make_shared<GSRequestTimeoutRetry>());
    RunAll();
    EXPECT_EQ(answers.size(), 2u);
    // 3 sendings from before and 4 new ones make 7. The first request used two of its three
    // retries; if they still counted, the second could not reach its fourth sending, which is the
    // one that succeeds.
    EXPECT_EQ(authorization->sent.size(), 7u);
    // The two requests have the same content but different ids, which keeps their counts apart.
    EXPECT_NE(authorization->sent.front(), authorization->sent.back());
}

TEST_F(RequestPathTest, WhoeverThrowsOnTheWayChangesNothing) {
    // The handler for successes runs on the way to the caller. Its exception is reported as a
    // failure, yet the caller still gets the reply.
    GSUtils::OnLogEventRequestSuccess = [](const LogEventResponse&) { throw std::runtime_error("deaf"); };
    authorization->outcomes = {kSuccess};
    Send();
    RunAll();
    EXPECT_THAT(answers, ElementsAre(HasSubstr("42")));
    EXPECT_THAT(failures, ElementsAre(HasSubstr("SendGSRequest Failed: deaf")));

    GSUtils::OnLogEventRequestFailure = [](const std::string&) { throw std::runtime_error("deaf"); };
    authorization->outcomes = {kRefusal};
    Send(std::make_shared<GSRequestErrorRetry>());
    RunAll();
    // This is one answer more than before, although the failure handler throws and the request is
    // also retried.
    EXPECT_EQ(answers.size(), 2u);

    // If the caller's own callback throws, it has still had the answer.
    authorization->outcomes = {kSuccess};
    authorization->sent.clear();
    int calls = 0;
    GSUtils::SendGSRequest(
        LogEventRequest_EnterLobby(),
        [&](const LogEventResponse*) {
            ++calls;
            throw std::runtime_error("clumsy");
        },
        std::make_shared<GSRequestErrorRetry>());
    RunAll();
    EXPECT_EQ(calls, 1);
    // The error came from the caller and not from the request. Even GSRequestErrorRetry must not
    // send again, or the backend would carry out the operation twice.
    EXPECT_EQ(authorization->sent.size(), 1u);
    EXPECT_THAT(Engine::LoggedProblems().back(), HasSubstr("clumsy"));
}

TEST_F(RequestPathTest, AnUnreadableReplyIsAskedForOnceMore) {
    // No retry rule is passed here, so the second sending comes only from the UnreadableReply that
    // the callback throws. If the second reply is unreadable too, the caller gets a final null,
    // which gives "unreadable", "unreadable", "none". If the second sending fails, the null
    // follows directly.
    const struct {
        std::vector<Outcome> outcomes;
        std::vector<std::string> answers;
    } cases[] = {{{kRefusal, kSuccess}, {"unreadable", "42"}},
                 {{kRefusal, kRefusal}, {"unreadable", "unreadable", "none"}},
                 {{kRefusal, Failure(std::runtime_error("no token"))}, {"unreadable", "none"}}};
    for (const auto& [outcomes, expected] : cases) {
        authorization->outcomes = outcomes;
        std::vector<std::string> heard;
        GSUtils::SendGSRequest(LogEventRequest_EnterLobby(), [&](const LogEventResponse* response) {
            const bool isUnreadable = response && response->HasErrors();
            heard.push_back(isUnreadable ? "unreadable" : response ? "42" : "none");
            // Throwing this type is how a callback says that it could not use the reply. Other
            // exceptions are only logged, as the test before this one shows.
            if (isUnreadable) throw GSUtils::UnreadableReply();
        });
        RunAll();
        EXPECT_EQ(heard, expected);
        // All three cases end after two sendings, so asking again happens once at most. The
        // exchange also empties the list for the next case.
        EXPECT_EQ(std::exchange(authorization->sent, {}).size(), 2u);
    }
}

// The prompt counts the attempts of the first request that fails. Others are not shown until it has ended.
TEST_F(RequestPathTest, ThePlayerSeesOneRequestAtATime) {
    Engine::Resources::Mount(std::make_shared<Engine::ResourceFolder>("content"));
    // An empty text means that there is no prompt in the world.
    const auto shown = [] {
        const auto* prompt = Engine::TheWorld().FindComponent<RetryPrompt>();
        return prompt ? prompt->Host().Find("Panel/DescriptionText")->Get<Engine::Label>()->Text() : "";
    };
    const auto retry = std::make_shared<GSRequestTimeoutRetry>();
    GSRetryManager& retries = GSRetryManager::Instance();
    int sent = 0;
    const auto send = [&] { ++sent; };

    retries.RetryGSRequest("first", *retry, send);
    EXPECT_EQ(shown(), "Attempt 1 out of 3");
    // Retries of "second" are sent and counted while the prompt still belongs to "first"; they are
    // just not shown. This is why the prompt later begins with attempt 3 for it.
    retries.RetryGSRequest("second", *retry, send);
    retries.RetryGSRequest("second", *retry, send);
    EXPECT_EQ(shown(), "Attempt 1 out of 3");
    retries.RetryGSRequest("first", *retry, send);
    EXPECT_EQ(shown(), "Attempt 2 out of 3");

    retries.RetrySuccessful("first");
    // The prompt does not have to vanish at once, so it gets some frames to go.
    Frames(120);
    EXPECT_EQ(shown(), "");
    retries.RetryGSRequest("second", *retry, send);
    EXPECT_EQ(shown(), "Attempt 3 out of 3");
    // Two retries of "first" and three of "second" make 5. Setting the number back to 0 lets the
    // next check show that nothing more is sent.
    EXPECT_EQ(std::exchange(sent, 0), 5);
    // This would be the fourth retry, and three are allowed, so `send` is not called.
    retries.RetryGSRequest("second", *retry, send);
    EXPECT_EQ(sent, 0);

    // A request without attempts left gives the prompt free.
    Frames(120);
    EXPECT_EQ(shown(), "");
    retries.RetryGSRequest("third", *retry, send);
    EXPECT_EQ(shown(), "Attempt 1 out of 3");
}

TEST_F(RequestPathTest, ARequestBeforeTheGameHasStartedIsAnsweredToo) {
    // With neither a task manager nor an authorization, nothing can be sent. The caller must still
    // hear "none" instead of waiting forever.
    GSUtils::Initialize(nullptr, nullptr);
    Send();
    RunAll();
    EXPECT_THAT(answers, ElementsAre("none"));
}

TEST_F(RequestPathTest, NoRecordOfAFailureHoldsSecrets) {
    authorization->outcomes = {kRefusal};
    // Every value is the same word, so one search finds a leak from any field, whether it was set
    // by its own method or by AddString.
    GSUtils::SendGSRequest(LogEventRequest_MergeAccountData()
                               .Set_PersonToken1("secret")
                               .Set_ApplicationToken("secret")
                               .Set_UseDataFrom("secret")
                               .AddString("ClaimCode", "secret")
                               .AddString("SessionId", "secret"));
    RunAll();
    // The name of the request may appear in the record; its values may not.
    EXPECT_THAT(failures, ElementsAre(HasSubstr("request = MergeAccountData")));
    EXPECT_THAT(failures, Each(Not(HasSubstr("secret"))));
    EXPECT_THAT(Engine::LoggedProblems(), Each(Not(HasSubstr("secret"))));
}

TEST(ConnectionExceptions, AreExactlyTheKnownOnes) {
    // The comparison is by exact type: a class derived from TimeoutError does not count as a
    // connection exception.
    struct Derived : TimeoutError {
        using TimeoutError::TimeoutError;
    };
    EXPECT_TRUE(GSUtils::IsConnectionException(std::make_exception_ptr(TimeoutError(""))));
    EXPECT_TRUE(GSUtils::IsConnectionException(std::make_exception_ptr(StoreProductsRetrievalException())));
    EXPECT_FALSE(GSUtils::IsConnectionException(std::make_exception_ptr(Derived(""))));
    // Something thrown that is not an exception object, and an empty pointer, must both give false
    // without an error of their own.
    EXPECT_FALSE(GSUtils::IsConnectionException(std::make_exception_ptr(1)));
    EXPECT_FALSE(GSUtils::IsConnectionException(nullptr));
}

TEST(Dictionaries, AreFlattenedAndBuiltAnew) {
    const Dictionary nested =
        boost::json::parse(R"({"a": {"b": 1, "c": {"d": [2]}}, "e": null})").as_object();
    // Keys are joined with dots down to the first value that is not an object: "a", "c", "d"
    // become "a.c.d". The array [2] and the null are kept whole as values.
    const Dictionary flat = GSUtils::Flatten(nested);
    EXPECT_EQ(boost::json::serialize(flat), R"({"a.b":1,"a.c.d":[2],"e":null})");
    EXPECT_EQ(GSUtils::UnFlatten(flat), nested);
    // "a" cannot be a plain value and also the parent of "b". Both orders are tested, because the
    // clash shows at a different step depending on which key comes first.
    EXPECT_THROW(GSUtils::UnFlatten({{"a", 1}, {"a.b", 2}}), ArgumentError);
    EXPECT_THROW(GSUtils::UnFlatten({{"a.b", 2}, {"a", 1}}), ArgumentError);
}

}  // namespace
}  // namespace Slots
