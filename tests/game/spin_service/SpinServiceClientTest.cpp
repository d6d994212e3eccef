/*
 * Drives the spin service's client and its api classes against a service in memory, from the
 * arguments of a call to the request that is sent, and from the prepared reply to the typed
 * response or error. The fixture registers that service for the base address, and its helpers wait
 * for the workers before they read a task. Each test first prepares the replies, then calls, then
 * looks at the recorded requests, the response or the log of problems, which all tests share.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/http/Http.h"
#include "engine/object/Log.h"
#include "game/spin_service/SpinServiceClient.h"
#include "game/spin_service/model/MathModel.h"
#include "game/spin_service/model/SpinConfiguration.h"
#include "game/spin_service/model/SpinResult.h"
#include "game/spin_service/model/Wins.h"

namespace Slots {
namespace {

using Engine::HttpReply;
using Engine::HttpRequest;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

// Replaces the spin service. It records the requests, and returns the replies that a test has prepared.
struct Service : Engine::HttpExchange {
    // The request is recorded even when the connection then fails, which is what happens while no
    // reply is prepared.
    HttpReply Send(const HttpRequest& request) override {
        requests.push_back(request);
        if (replies.empty()) return {.outcome = HttpReply::kFailed, .error = "no connection"};
        HttpReply reply = replies.front();
        // The last reply stays and answers all later requests. Of 401 and 200, the first request
        // gets 401, and the second and all after it get 200.
        if (replies.size() > 1) replies.erase(replies.begin());
        return reply;
    }
    std::vector<HttpRequest> requests;
    std::vector<HttpReply> replies;
};

// Sends a request again if its token has expired.
struct Authorization : IAuthorizationManager {
    // Each call of the provider gives another token, "token 1", then "token 2", so a test can see
    // whether a repeated request has asked for a new one. The provider refers to this object and
    // must not outlive it.
    TokenProvider WayToEnsureAuthorizedApplicationToken() override {
        return [this] { return "token " + std::to_string(++tokens); };
    }
    TokenProvider WayToEnsureAuthorizedPersonToken() override { return nullptr; }
    Task<> RefreshAuthorizations() override { return Task<>::Completed(); }
    // Repeats only after a 401, and only once: a second 401 would be handed on like any other
    // response.
    Task<AnyResponse> MakeAuthorized(std::function<Task<AnyResponse>()> requestToMake) override {
        return ThenTryWith(requestToMake(), [requestToMake](const AnyResponse& response) {
            return response->StatusCode == 401 ? requestToMake() : Task<AnyResponse>::Completed(response);
        });
    }
    Task<> MakeAuthorizedGameSparksRequest(const Services::GSRequest&,
                                           std::function<void(const Services::GSData&)>) override {
        return Task<>::Completed();
    }
    std::atomic<int> tokens = 0;
};

class SpinService : public testing::Test {
protected:
    // The members are initialized before this body runs, so the service exists when it is
    // registered. The log is emptied because tests count its entries.
    SpinService() {
        Engine::Http::Serve(SpinServiceClient::ServiceBaseUrl, service);
        Engine::LoggedProblems().clear();
    }
    // The registration is not part of the fixture and would otherwise last beyond the test.
    ~SpinService() override { Engine::Http::Serve(SpinServiceClient::ServiceBaseUrl, nullptr); }

    // Waits first, so that the result is there when it is read. A failed task throws here, which
    // ErrorOf relies on. The response is a reference, so a test that needs it for longer copies
    // it.
    template <class Response>
    static const Response& ReplyOf(const Task<Response>& task) {
        Engine::WorkerPool::WaitUntilIdle();
        return task.Result();
    }
    // Gives the text of the first cause, or "none" if the task succeeded, so that a missing error
    // shows up as a failed comparison. Exceptions of other types pass through.
    template <class Response>
    static std::string ErrorOf(const Task<Response>& task) {
        try {
            ReplyOf(task);
        } catch (const AggregateError& error) {
            return Engine::TextOf(error.Causes().front());
        }
        return "none";
    }
    // The question mark and the space before the body are written even if there is no query or
    // body, so the expected text of a GET ends with a space.
    static std::string Shown(const HttpRequest& request) {
        return request.method + " " + request.url + "?" + Engine::Escaped(request.query) + " " +
               request.body.value_or("");
    }

    std::shared_ptr<Service> service = std::make_shared<Service>();
    std::shared_ptr<const RestServiceClient> transport =
        std::make_shared<const RestServiceClient>(SpinServiceClient::ServiceBaseUrl, 1000);
    TokenProvider token = [] { return "secret"; };
};

TEST_F(SpinService, EachSpinOperationSendsWhatItIsGiven) {
    // The payout is above 4,294,967,295, so it would not survive in 32 bits. This single reply
    // serves all four calls.
    service->replies = {{.status = 200, .body = R"({"totalPayout": 5000000000})"}};
    SpinApi api(transport);
    const auto choice = std::make_shared<SpinModel::SpinChoice>();
    choice->ContinueState = std::make_shared<SpinModel::SpinContinueState>();
    choice->ContinueState->BetAmount = 20;
    choice->ChoiceIndex = 1;
    const auto forced = std::make_shared<SpinModel::SpinConfiguration>();
    // The stop without a value must be sent as null, so that each stop keeps its place in the
    // list.
    forced->Stops = {1, std::nullopt};

    // The slash in the id must be escaped, or it would split the path. The 0 for the lines is a
    // given value and is sent, while the batch call below leaves out what it is not given.
    EXPECT_EQ(ReplyOf(api.GetSpinFromMathModel("a/b", 20, token, 0, "Harbour Lights"))
                  .SpinResultDTOSlot->TotalPayout,
              5'000'000'000);
    EXPECT_TRUE(ReplyOf(api.GetBatchSpinFromMathModel("m", 20, token, {}, {}, {})).SpinResultDTOSlot);
    EXPECT_TRUE(ReplyOf(api.PutConfiguredSpinFromMathModel("m", 20, token, 5, forced)).SpinResultDTOSlot);
    EXPECT_TRUE(ReplyOf(api.PutContinuedSpinMathModel(token, choice)).SpinResultDTOSlot);

    std::vector<std::string> sent;
    for (const HttpRequest& request : service->requests) sent.push_back(Shown(request));
    const std::string address = SpinServiceClient::ServiceBaseUrl;
    EXPECT_THAT(
        sent,
        ElementsAre(
            "GET " + address + "MathModel/a%2Fb/Spin?betAmount=20&betLines=0&machineName=Harbour%20Lights ",
            "GET " + address + "MathModel/m/BatchSpin?betAmount=20 ",
            "PUT " + address + R"(MathModel/m/ConfiguredSpin?betAmount=20&betLines=5 {"stops":[1,null]})",
            "PUT " + address +
                R"(MathModel/ContinuedSpin? {"continueState":{"betAmount":20},"choiceIndex":1})"));
    EXPECT_EQ(service->requests[0].headers[0].value, "application/json");
    EXPECT_EQ(service->requests[0].headers[1].name, "ApplicationToken");
    EXPECT_EQ(service->requests[0].headers[1].value, "secret");
}

TEST_F(SpinService, ACallWithoutWhatIsRequiredSendsNothing) {
    SpinApi api(transport);
    // These errors are thrown by the call itself and not kept in its task, so ErrorOf would not
    // catch them.
    const auto errorOf = [](const auto& call) -> std::string {
        try {
            call();
        } catch (const std::runtime_error& error) {
            return error.what();
        }
        return "none";
    };
    // Both the id and the bet are missing here, and the id is named first.
    EXPECT_EQ(errorOf([&] { api.GetSpinFromMathModel({}, {}, token, {}, {}); }),
              "Missing required parameter 'mathModelId' when calling GetSpinFromMathModel");
    EXPECT_EQ(errorOf([&] { api.GetSpinFromMathModel("m", {}, token, {}, {}); }),
              "Missing required parameter 'betAmount' when calling GetSpinFromMathModel");
    EXPECT_EQ(errorOf([&] { MathModelApi(transport).PutMathModel({}, token); }),
              "Missing required parameter 'mathModelIds' when calling PutMathModel");
    EXPECT_EQ(errorOf([&] { MathModelApi(transport).GetMathModel(nullptr); }),
              "Missing required parameter 'applicationToken' when calling GetMathModel");
    EXPECT_TRUE(service->requests.empty());
}

TEST_F(SpinService, OnlyAnswersBelow500AreReplies) {
    MathModelApi api(transport);
    // No reply is prepared yet, so the connection fails.
    EXPECT_EQ(ErrorOf(api.GetMathModel(token)), "no connection");

    service->replies = {{.status = 404, .headers = {{"Server", "quay"}}, .body = "no such model"}};
    const auto missing = ReplyOf(api.GetFromMathModel("m", token));
    EXPECT_EQ(missing.StatusCode, 404);
    EXPECT_EQ(*missing.Headers.Find("Server"), "quay");
    EXPECT_EQ(missing.RawHttpResponseBody, "no such model");
    EXPECT_FALSE(missing.MathModelDTOSlot);
    // There is exactly one entry, so the failed connection above has logged nothing.
    EXPECT_THAT(Engine::LoggedProblems(), testing::ElementsAre(HasSubstr("GetFromMathModel was refused. {")));

    service->replies = {{.status = 204}};
    // A success without a body leaves the slot empty and is no problem: the log still has its one
    // entry.
    EXPECT_FALSE(ReplyOf(api.GetMathModel(token)).ListOfStringsDTOSlot);
    EXPECT_EQ(Engine::LoggedProblems().size(), 1u);

    // 0 is below 500 as well, but it counts as an error.
    service->replies = {{.status = 0}};
    EXPECT_THAT(ErrorOf(api.GetMathModel(token)),
                HasSubstr("Got a status code of 0 calling GetMathModel. {"));

    // The body is valid JSON, but with a number in place of a text. The status of 200 does not
    // prevent the error.
    service->replies = {{.status = 200, .body = "[1]"}};
    EXPECT_THAT(ErrorOf(api.GetMathModel(token)), HasSubstr("a text was expected"));

    // The tokens in the reply and the one sent with the request must appear neither in the error
    // nor in the log, while the rest of the body, such as the reason, must remain.
    service->replies = {{.status = 503,
                         .headers = {{"ApplicationToken", "stolen"}},
                         .body = R"({"personToken": "stolen", "reason": "busy"})"}};
    const std::string error = ErrorOf(api.GetMathModel(token));
    EXPECT_THAT(error, AllOf(HasSubstr("Error calling GetMathModel. {"), HasSubstr("busy")));
    for (const std::string& line : {error, Engine::LoggedProblems().back()})
        EXPECT_THAT(line, AllOf(Not(HasSubstr("stolen")), Not(HasSubstr("secret"))));
}

TEST_F(SpinService, TheClientAsksWithValidTokens) {
    SpinServiceClient client(std::make_shared<Authorization>());
    service->replies = {{.status = 401},
                        {.status = 200, .body = R"([{"evaluations": [{"$type": "ScatterEvaluation"}]}])"}};
    // Turns the callback into a task that ReplyOf can wait for. The callback holds a copy, which
    // completes the same task.
    const Engine::CompletionSource<PutMathModelResponse> models;
    client.GetMathModels({"a", "b"}, [models](const PutMathModelResponse& reply) { models.Succeed(reply); });
    const auto& model = *ReplyOf(models.Task()).ListOfMathModelsDTOSlot->front();
    // The "$type" in the body decides which class is created behind the pointer to the base.
    EXPECT_TRUE(dynamic_cast<SpinModel::ScatterEvaluation*>(model.Evaluations->front().get()));
    ASSERT_EQ(service->requests.size(), 2u);
    EXPECT_EQ(service->requests[0].headers[1].value, "token 1");
    // The repeated request must ask the provider again, since the first token was refused.
    EXPECT_EQ(service->requests[1].headers[1].value, "token 2");
    EXPECT_EQ(service->requests[1].body, R"(["a","b"])");

    // The text has no quotes and so is not JSON, yet it must arrive unchanged.
    service->replies = {{.status = 200, .body = "Healthy"}};
    const Engine::CompletionSource<GetHealthCheckResponse> health;
    client.GetHealthCheck([health](const GetHealthCheckResponse& reply) { health.Succeed(reply); });
    EXPECT_EQ(ReplyOf(health.Task()).StringDTOSlot, "Healthy");
}

TEST_F(SpinService, OfAFailureTheClientOnlyLogs) {
    SpinServiceClient client(std::make_shared<Authorization>());
    service->replies = {{.status = 500}};
    // The callback is for replies only, so calling it after a 500 fails the test.
    client.GetMathModels({"a"}, [](const PutMathModelResponse&) { ADD_FAILURE(); });
    Engine::WorkerPool::WaitUntilIdle();
    EXPECT_THAT(Engine::LoggedProblems().back(), HasSubstr("InnerException: Error calling PutMathModel. {"));
}

}  // namespace
}  // namespace Slots
