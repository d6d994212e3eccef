/*
 * Drives the identity service through its requests, with a database in a temporary folder and a
 * clock that stands still. The requests build on each other: a signed request yields a token for
 * the game, requests for a person carry that token in a header, and a merge needs the tokens of
 * two persons as well. Start closes the service and opens it again on the same file, so the tests
 * can tell what is stored from what is merely held in memory.
 */
#include <gtest/gtest.h>

#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <unistd.h>

#include "services/identity/Guid.h"
#include "services/identity/IdentityService.h"

namespace Services {
namespace {

using Engine::HttpReply;
using Engine::HttpRequest;

// Sends requests to the service like the game.
class IdentityServiceTest : public testing::Test {
protected:
    // The members have their initial values before this body runs, so the folder and the
    // credentials are ready for Start. The folder is removed first in case an earlier run has left
    // one with the same name.
    IdentityServiceTest() {
        std::filesystem::remove_all(_folder);
        Engine::HoldClock(Engine::Instant(std::chrono::seconds(1'785'000'000)));
        Start();
    }
    ~IdentityServiceTest() override {
        // The service is closed before the folder with its database is deleted. The clock is
        // shared by the whole process and has to run again for other tests.
        _service.reset();
        std::filesystem::remove_all(_folder);
        Engine::ReleaseClock();
    }
    void Start() {
        // Assigning alone would build the new service while the old one still had the database
        // open, so the old one is destroyed first.
        _service.reset();
        _service = std::make_unique<IdentityService>(_folder / "identity.db", _game);
    }

    struct Reply {
        int status;
        std::string text;
        boost::json::object body;
        // A missing member reads as an empty text, so a comparison with an expected value fails
        // without an exception. A member that is not a text throws.
        std::string operator[](const char* member) const {
            const auto* value = body.if_contains(member);
            return value ? std::string(value->as_string()) : std::string();
        }
    };
    Reply Send(const char* method, const std::string& path, std::vector<Engine::HttpField> query,
               std::vector<Engine::HttpField> headers = {}) {
        HttpRequest request;
        request.method = method;
        request.url = "https://identity.local" + path;
        request.query = std::move(query);
        request.headers = std::move(headers);
        const HttpReply reply = _service->Send(request);
        boost::system::error_code error;
        // The overload with an error code does not throw on a body that is empty or not JSON. Such
        // a reply keeps its text and gets an empty object.
        const auto body = boost::json::parse(reply.body, error);
        return {reply.status, reply.body, body.is_object() ? body.get_object() : boost::json::object()};
    }

    // The signature covers the texts, joined by commas, with two bytes for each letter.
    static std::string Sign(const std::string& secret, const std::string& content) {
        std::string wide;
        // The zero follows the letter, which is UTF-16 with the low byte first. This holds for
        // ASCII texts, which are the ones signed here. The secret itself is used as plain bytes.
        for (const char letter : content) wide.append({letter, '\0'});
        // The 32 bytes of the digest become 44 characters of Base64 and a closing zero, which fit
        // into 64.
        unsigned char digest[32], encoded[64];
        HMAC(EVP_sha256(), secret.data(), int(secret.size()),
             reinterpret_cast<const unsigned char*>(wide.data()), wide.size(), digest, nullptr);
        const int length = EVP_EncodeBlock(encoded, digest, sizeof digest);
        return {reinterpret_cast<char*>(encoded), std::size_t(length)};
    }
    Reply AskForGame(const std::string& secret) {
        const auto nonce = NewGuid();
        // The order of the four values belongs to the signature, and the nonce signed here must be
        // the one that is sent.
        const auto content =
            _game.applicationId + "," + _game.semanticVersion + "," + _game.sharedKey + "," + nonce;
        return Send("GET", "/ApplicationToken",
                    {{"applicationId", _game.applicationId},
                     {"semanticVersion", _game.semanticVersion},
                     {"sharedKey", _game.sharedKey},
                     {"nonce", nonce},
                     {"signature", Sign(secret, content)}});
    }
    // Each call asks for a fresh token, so the helpers below keep working after a test has moved
    // the clock.
    std::string GameToken() { return AskForGame(_game.clientSecret)["token"]; }

    Reply AskForGuest(const std::string& guest, const std::string& person,
                      const std::string& session = "one") {
        return Send("GET", "/PersonToken/Guest",
                    {{"guestId", guest}, {"sessionId", session}, {"personId", person}, {"nonce", NewGuid()}},
                    {{"ApplicationToken", GameToken()}});
    }
    Reply AskForFacebook(const std::string& token, const std::string& person,
                         const std::string& session = "one") {
        return Send("GET", "/PersonToken/Facebook",
                    {{"facebookAccessToken", token},
                     {"sessionId", session},
                     {"personId", person},
                     {"nonce", NewGuid()}},
                    {{"ApplicationToken", GameToken()}});
    }
    // The person who leaves is named by the token in the header, and the one who stays by the
    // token in the query. Swapping them would merge the wrong way round.
    Reply Merge(const std::string& leaving, const std::string& staying) {
        return Send("DELETE", "/Person", {{"successorPersonToken", staying}, {"sessionId", "one"}},
                    {{"PersonToken", leaving}, {"ApplicationToken", GameToken()}});
    }

    const GameCredentials _game{NewGuid(), "1.0.0.0", NewGuid(), "secret of the game"};
    // The process number keeps test processes that run at the same time out of each other's
    // database.
    const std::filesystem::path _folder =
        std::filesystem::path(testing::TempDir()) / ("identity-" + std::to_string(::getpid()));
    std::unique_ptr<IdentityService> _service;
};

TEST_F(IdentityServiceTest, KnowsTheGameByItsSignature) {
    const auto reply = AskForGame(_game.clientSecret);
    EXPECT_EQ(reply.status, 200);
    // The held clock stands at 17:20:00 UTC on that day, so a game token lasts one hour.
    EXPECT_EQ(reply["expiresAt"], "2026-07-25T18:20:00Z");
    EXPECT_EQ(AskForGame("another secret").status, 401);
    EXPECT_EQ(Send("GET", "/ApplicationToken", {{"applicationId", NewGuid()}}).status, 404);
    // The service is started again after the change, so the refusal has to come from the database.
    _service->SetGameEnabled(false);
    Start();
    EXPECT_EQ(AskForGame(_game.clientSecret).status, 403) << "also after a new start";
    _service->SetGameEnabled(true);
    EXPECT_EQ(AskForGame(_game.clientSecret).status, 200);
}

TEST_F(IdentityServiceTest, GivesAGuestTheSamePlayerAgain) {
    const auto guest = NewGuid(), person = NewGuid();
    // The first request creates the player and answers 201. After a new start the same guest is
    // found again, with 200 and a token for the same person.
    EXPECT_EQ(AskForGuest(guest, person).status, 201);
    Start();
    const auto again = AskForGuest(guest, person);
    EXPECT_EQ(again.status, 200);
    const auto token = _service->Mint()->Read(again["token"]);
    ASSERT_TRUE(token);
    EXPECT_EQ(token->id, person);

    // An unknown guest who names an existing person gets nothing, or a person's id would be enough
    // to take over the account.
    EXPECT_EQ(AskForGuest(NewGuid(), person).status, 401) << "a name is no proof";
    // A known guest who names a new person is told of the conflict and gets a token for the person
    // that the guest already belongs to.
    const auto other = AskForGuest(guest, NewGuid());
    EXPECT_EQ(other.status, 409);
    EXPECT_EQ(_service->Mint()->Read(other["otherPersonToken"])->id, person);

    _service->SetPersonEnabled(person, false);
    EXPECT_EQ(AskForGuest(guest, person).status, 403);
}

TEST_F(IdentityServiceTest, ADamagedRowLocksNobodyOut) {
    const auto guest = NewGuid(), person = NewGuid();
    AskForGuest(guest, person);
    // The social account gives the person a second credential, which is still there when the first
    // statement below deletes that of the guest.
    _service->SetFacebook([](const std::string&) { return "friend"; });
    AskForFacebook("token", person);
    // The statements run one after another on the same database, so each one meets what the
    // repairs before it have left. OR REPLACE lets rows give way to one another where their new
    // names collide.
    for (const char* damage :
         {"DELETE FROM credential WHERE name LIKE 'guest:%'", "DELETE FROM person", "DELETE FROM credential",
          "UPDATE credential SET person = 'nobody'",
          "UPDATE credential SET name = substr(name, 1, 20) || '~' || substr(name, 22)",
          "UPDATE OR REPLACE credential SET name = substr(name, 1, 30) || '000000000000'",
          "UPDATE OR REPLACE credential SET name = 'x'",
          "UPDATE person SET enabled = 'x'", "UPDATE person SET merged_into = 'nobody'",
          "UPDATE setting SET value = ''"}) {
        SCOPED_TRACE(damage);
        // The service lets go of the file before the statement is run on it directly, and it reads
        // the damage when it starts.
        _service.reset();
        Database(_folder / "identity.db").Execute(damage);
        Start();
        // Both 200 and 201 pass, as the player may have to be created anew. After another start it
        // must be 200, which shows that the repair was stored.
        EXPECT_LT(AskForGuest(guest, person).status, 202);
        Start();
        EXPECT_EQ(AskForGuest(guest, person).status, 200);
        EXPECT_EQ(AskForGuest(NewGuid(), person).status, 401) << "a name is still no proof";
    }
}

// The game looks for exactly this text, and then requests a new token.
TEST_F(IdentityServiceTest, SaysWhichTokenHasExpired) {
    // The token is fetched once and kept. AskForGuest would get a new one for each request, and
    // nothing would expire.
    const auto token = GameToken();
    const auto ask = [&] {
        return Send("GET", "/PersonToken/Guest", {{"guestId", NewGuid()}, {"personId", NewGuid()}},
                    {{"ApplicationToken", token}});
    };
    EXPECT_EQ(ask().status, 201);
    // Two hours are beyond the one hour that the token lasts.
    Engine::HoldClock(Engine::Now() + std::chrono::hours(2));
    const auto late = ask();
    EXPECT_EQ(late.status, 401);
    // The raw text is searched, since the spaces around the colon count and would be lost in the
    // parsed body.
    EXPECT_NE(late.text.find(R"("ApplicationToken" : "Token is expired.")"), std::string::npos);
}

TEST_F(IdentityServiceTest, MergesAPlayerIntoAnother) {
    const auto guest = NewGuid(), leaving = NewGuid(), staying = NewGuid();
    const auto leavingToken = AskForGuest(guest, leaving)["token"];
    const auto stayingToken = AskForGuest(NewGuid(), staying, "two")["token"];

    // A person cannot be merged into itself, and a forged token for the one who leaves is refused
    // before anything is changed, so the proper merge below still succeeds.
    EXPECT_EQ(Merge(leavingToken, leavingToken).status, 403);
    EXPECT_EQ(Merge("forged", stayingToken).status, 401);
    EXPECT_EQ(Merge(leavingToken, stayingToken).status, 204);
    const auto again = Merge(leavingToken, stayingToken);
    EXPECT_EQ(again.status, 400);
    EXPECT_NE(again.text.find("already merged"), std::string::npos);

    // After the merge the guest still asks for the old person. The reply points to the one who
    // stayed and adds a token that is marked as that of a former person.
    const auto moved = AskForGuest(guest, leaving);
    EXPECT_EQ(moved.status, 301);
    EXPECT_EQ(moved["otherPersonId"], staying);
    EXPECT_EQ(_service->Mint()->Read(moved["readOnlyPersonToken"])->kind, TokenMint::kFormerPerson);
    // The guest's credential has moved along with the merge, so the same guest now gets in as the
    // person who stayed.
    const auto switched = AskForGuest(guest, staying);
    EXPECT_EQ(switched.status, 200);
    EXPECT_EQ(_service->Mint()->Read(switched["token"])->id, staying);
}

TEST_F(IdentityServiceTest, LinksASocialAccountToOnePlayer) {
    const auto person = NewGuid(), other = NewGuid();
    AskForGuest(NewGuid(), person);
    EXPECT_EQ(AskForFacebook("token", person).status, 404) << "nobody vouches for it";

    // The function turns an access token into the name of the account, and an empty text means
    // that the token is not accepted.
    _service->SetFacebook([](const std::string& token) { return token == "token" ? "friend" : ""; });
    // The person signed in as a guest under session "one". From another session the account is not
    // linked, although its token is good.
    EXPECT_EQ(AskForFacebook("token", person, "another session").status, 401);
    EXPECT_EQ(AskForFacebook("token", person).status, 201);
    EXPECT_EQ(AskForFacebook("token", person).status, 200);
    AskForGuest(NewGuid(), other, "two");
    // The account is linked to the first person, so a second one gets a conflict and a token for
    // the person who holds it.
    const auto conflict = AskForFacebook("token", other, "two");
    EXPECT_EQ(conflict.status, 409);
    EXPECT_EQ(_service->Mint()->Read(conflict["otherPersonToken"])->id, person);
}

}  // namespace
}  // namespace Services
