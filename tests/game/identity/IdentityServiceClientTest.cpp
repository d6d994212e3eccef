/*
 * Runs the client classes of the identity service against an exchange inside the test program,
 * which is registered for a made-up address. The fixture registers it, a test calls an operation
 * through the shared transport, and ReplyOf waits for the worker pool before it takes the result.
 * Requests are compared as one line of text each, and the handling of replies is checked by
 * changing the status of one prepared reply. The remaining tests cover the models and the
 * signature, and send nothing.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/http/Http.h"
#include "game/identity/CryptoUtils.h"
#include "game/identity/service_client/IdentityServiceApi.h"

namespace Slots {
namespace {

using Engine::HttpReply;
using Engine::HttpRequest;
using testing::ElementsAre;

constexpr const char* kAddress = "https://identity.test/";
constexpr const char* kId = "6f9c2f0e-3a4b-4c5d-8e6f-7a8b9c0d1e2f";

// Records all requests, and always gives the same reply.
struct Service : Engine::HttpExchange {
    HttpReply Send(const HttpRequest& request) override {
        std::string shown = request.method + " " + request.url.substr(std::string(kAddress).size() - 1);
        if (!request.query.empty()) shown += "?" + Engine::Escaped(request.query);
        // Just the names of the headers are noted, in the order of the request. The expected lines
        // thus show which tokens were attached, not what they contain.
        for (const auto& [name, value] : request.headers)
            if (name != "User-Agent") shown += " " + name;
        requests.push_back(shown + (request.body ? " " + *request.body : ""));
        return reply;
    }
    HttpReply reply{.status = 200};
    std::vector<std::string> requests;
};

class IdentityServiceClientTest : public testing::Test {
protected:
    // The members are initialised before this body runs, so the service already exists when it is
    // registered.
    IdentityServiceClientTest() { Engine::Http::Serve(kAddress, service); }
    ~IdentityServiceClientTest() override { Engine::Http::Serve(kAddress, nullptr); }

    template <class Response>
    static Response ReplyOf(const Task<Response>& task) {
        // Service has no lock. Waiting here lets the workers finish writing before a test reads
        // the requests or changes the reply.
        Engine::WorkerPool::WaitUntilIdle();
        return task.Result();
    }

    std::shared_ptr<Service> service = std::make_shared<Service>();
    std::shared_ptr<const RestServiceClient> transport =
        std::make_shared<const RestServiceClient>(kAddress, 1000);
    const std::optional<Guid> id = Guid::Parse(kId);
    const TokenProvider token = [] { return "secret"; };
};

// An empty argument must vanish from the query instead of being sent without a value, and a null
// token provider must add no header: the guest call without arguments becomes "GET
// /PersonToken/Guest Accept".
TEST_F(IdentityServiceClientTest, EachOperationSendsWhatItIsGiven) {
    ReplyOf(ApplicationTokenApi(transport).GetApplicationToken(id, "1.0", id, {}, "a+b="));
    ReplyOf(PersonTokenApi(transport).GetFacebookPersonToken("f", id, {}, {}, token));
    ReplyOf(PersonTokenApi(transport).GetGooglePersonToken("g", {}, token));
    ReplyOf(PersonTokenApi(transport).GetGuestPersonToken({}, {}, {}, {}, nullptr));
    ReplyOf(PersonApi(transport).PatchFromPerson(id, IdentityModel::PersonPatch{false}, token));
    // The first text goes into the query as the successor's token. The two providers fill the
    // PersonToken and ApplicationToken headers.
    ReplyOf(PersonApi(transport).DeletePerson("other", token, token, id));
    ReplyOf(CredentialApi(transport).DeleteFromCredential(id, token));
    ReplyOf(CredentialApi(transport).GetCredential({}, token));
    ReplyOf(LineageApi(transport).DeleteLineageFromPerson(id, token));
    ReplyOf(LineageApi(transport).GetLineageFromPerson(id, token));
    ReplyOf(ProviderApi(transport).GetProvider(token));
    const std::string text = kId;
    EXPECT_THAT(
        service->requests,
        ElementsAre(
            "GET /ApplicationToken?applicationId=" + text + "&semanticVersion=1.0&sharedKey=" + text +
                "&signature=a%2Bb%3D Accept",
            "GET /PersonToken/Facebook?facebookAccessToken=f&sessionId=" + text + " Accept ApplicationToken",
            "GET /PersonToken/Google?googleIdToken=g Accept ApplicationToken",
            "GET /PersonToken/Guest Accept",
            "PATCH /Person/" + text + R"( Accept ApplicationToken {"enabled":false})",
            "DELETE /Person?successorPersonToken=other&sessionId=" + text + " PersonToken ApplicationToken",
            "DELETE /Credential/" + text + " ApplicationToken", "GET /Credential Accept ApplicationToken",
            "DELETE /Person/" + text + "/Lineage ApplicationToken",
            "GET /Person/" + text + "/Lineage Accept ApplicationToken",
            "GET /Provider Accept ApplicationToken"));

    // A missing id or patch is refused by an exception from the call itself. The count is still
    // that of the eleven calls above, so neither attempt was sent.
    EXPECT_THROW(LineageApi(transport).GetLineageFromPerson({}, token), std::runtime_error);
    EXPECT_THROW(PersonApi(transport).PatchFromPerson(id, {}, token), std::runtime_error);
    EXPECT_EQ(service->requests.size(), 11u);
}

TEST_F(IdentityServiceClientTest, TheStatusOfAPersonTokenSaysWhatTheBodyIs) {
    // One body serves for each status. The member in capitals must still be found, the null must
    // become an empty value, and the unknown member "new" must do no harm.
    service->reply.body = R"({"token": "t", "OTHERPERSONID": ")" + std::string(kId) +
                          R"(", "otherPersonToken": "o", "expiresAt": null, "new": 1})";
    const auto ask = [this](int status) {
        service->reply.status = status;
        return ReplyOf(PersonTokenApi(transport).GetGuestPersonToken(id, id, id, id, token));
    };
    for (const int status : {200, 201}) {
        const auto reply = ask(status);
        EXPECT_EQ(reply.TokenResponseDTOSlot.value().Token, "t");
        EXPECT_EQ(reply.TokenResponseDTOSlot->ExpiresAt, std::nullopt);
        EXPECT_FALSE(reply.AccountMovedDTOSlot || reply.PersonConflictDTOSlot);
    }
    // The status alone picks the slot that is filled: 200 and 201 give the token, 301 the moved
    // account, 409 the conflict, and 401 none of the three.
    EXPECT_EQ(ask(301).AccountMovedDTOSlot.value().OtherPersonId, id);
    EXPECT_EQ(ask(409).PersonConflictDTOSlot.value().OtherPersonToken, "o");
    const auto refused = ask(401);
    EXPECT_FALSE(refused.TokenResponseDTOSlot || refused.AccountMovedDTOSlot ||
                 refused.PersonConflictDTOSlot);
}

TEST_F(IdentityServiceClientTest, ModelsAreComparedAndShownMemberByMember) {
    using namespace IdentityModel;
    // The two differ in their first member only, where one has nothing and the other a list of one
    // person.
    const Lineage alone{{}, Person{id, true, {}}},
        family{std::vector<Person>{{id, {}, {}}}, Person{id, true, {}}};
    EXPECT_TRUE(alone == alone);
    EXPECT_FALSE(alone == family);
    EXPECT_EQ(GetHashCode(PersonPatch{}), 41u);
    // The text form keeps a member without a value and prints nothing behind its name, whereas the
    // JSON form below leaves such a member out.
    EXPECT_EQ(ToString(PersonConflict{}), "class PersonConflict {\n  OtherPersonToken: \n  ExpiresAt: \n}\n");
    EXPECT_EQ(ToString(Person{id, false, {}}), "class Person {\n  Id: " + std::string(kId) +
                                                   "\n  Enabled: False\n  MergedIntoPersonId: \n}\n");
    EXPECT_EQ(ToJson(PersonPatch{}, {.indented = false}), "{}");
}

// The expected values come from `openssl dgst -sha256 -hmac key -binary | base64`, for the texts in UTF-16.
TEST(CryptoUtilsTest, SignsTheTextsInTheirOrder) {
    EXPECT_EQ(CryptoUtils::GenerateSignature("key", {"a", "b", "c", "d"}),
              "1a3L6C27QFLeS+p/9qDJro7gqmmQs0UVaMlF0OJGzkI=");
    // A letter outside ASCII shows the encoding: its bytes in UTF-8 differ from those in UTF-16,
    // so signing the UTF-8 text would give another result.
    EXPECT_EQ(CryptoUtils::GenerateSignature("key", {"é"}), "RV41r2u/p0UXg6qmf3HIgNARCaU4PCktQwc+3P5lBlc=");
}

}  // namespace
}  // namespace Slots
