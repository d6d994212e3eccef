/*
 * Follows two players who want the same Facebook account, from the conflict to the single player
 * that remains. Linking broadcasts a decision, resolving it broadcasts a transfer kit, and
 * completing that switches the device to the other player; the fixture stores what each event
 * brings, so Link, Merge and Complete build on each other in this order. The tests go all the way,
 * or break off by cutting the line or restarting the game, and check that the next attempt takes
 * up the matter again. A front before the backend can pretend that the player has changed.
 */
#include "tests/game/identity/PlayerTest.h"

#include "game/identity/GameSparksAccess.h"

namespace Slots {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Forwards requests to the backend. If `claimsMismatch` is set, it answers each request as if the device had
// just changed to another player.
struct Backend : GameSparksWrapper {
    bool ConnectionIsAuthenticated() const override {
        // While a mismatch is claimed, the connection must not count as authenticated. Otherwise
        // the login would be skipped and the false answer never seen.
        return !claimsMismatch && GameSparksWrapper::ConnectionIsAuthenticated();
    }
    void MakeGameSparksRequest(const Services::GSRequest& request, BackendReply callBack) override {
        if (!claimsMismatch) return GameSparksWrapper::MakeGameSparksRequest(request, std::move(callBack));
        // Posted to the main thread, so that the false answer comes after the call has returned,
        // as a real one does.
        Engine::MainThread::Post([callBack] {
            callBack(
                Services::GSData::Parse(R"({"error": {"PersonToken": "PERSON_ID_PERSON_TOKEN_MISMATCH"}})"));
        });
    }
    std::atomic<bool> claimsMismatch = false;
};

// Ada has linked her Facebook account on another device. Now she starts as a guest on this one.
class MergeTest : public PlayerTest {
protected:
    MergeTest() {
        // The base constructor has started the game without the front, so it is stopped before the
        // front is bound.
        StopGame();
        prepare = [this](Container& container) { container.Bind<IGameSparksWrapper>(front); };
        StartGame("other device");
        EXPECT_EQ(Outcome(Accounts().LinkAccountWithFacebook()), "");
        other = Accounts().PersonId();
        StopGame();
        // Logged out of Facebook, the next start makes a plain guest on this device, while the
        // account stays linked with the player of the other device.
        facebook->isLoggedIn = false;
        StartGame();
        EXPECT_EQ(LogIn(), "");
        guest = Accounts().PersonId();
        // Setting up has reported events of its own. They are dropped, so that a test sees just
        // what it causes.
        told.clear();
    }

    std::string Link() { return Outcome(Accounts().LinkAccountWithFacebook()); }
    std::string Merge() { return Outcome(Accounts().ResolveAccountLinkConflict(decision)); }
    std::string Complete() { return Outcome(Accounts().CompleteResolutionOfUserDataConflict(kit)); }

    std::shared_ptr<Backend> front = std::make_shared<Backend>();
    Guid other, guest;
};

TEST_F(MergeTest, AFreeFacebookAccountIsLinkedWithThePlayer) {
    facebook->user = "Ben";
    const Task<> link = Accounts().LinkAccountWithFacebook();
    // Both calls run at the same time and must share one request. The expected 2 consists of that
    // one and the one from the fixture, as the count has not been read before.
    EXPECT_EQ(Outcome(Engine::WhenAll({link, Accounts().LinkAccountWithFacebook()})), "");
    EXPECT_EQ(line->Requests("/PersonToken/Facebook"), 2) << "one of them by the other device";
    EXPECT_TRUE(Accounts().HasLinkedWithFacebook());
    EXPECT_EQ(Link(), "") << "again";
    EXPECT_EQ(LogIn(), "");
    EXPECT_THAT(told, IsEmpty());

    // Without Facebook a linked player can still log in as before, but the game is told of it.
    facebook->isLoggedIn = false;
    EXPECT_EQ(LogIn(), "");
    EXPECT_THAT(told, ElementsAre("not logged in to Facebook"));

    // The player is now linked with Ben, so logging in to Facebook as Ada must be refused in the
    // login and in a new attempt to link.
    facebook->user = "Ada";
    facebook->isLoggedIn = true;
    EXPECT_TRUE(FailsWith<FacebookAccountDataMismatchException>(Authorizations().RefreshAuthorizations()));
    EXPECT_TRUE(FailsWith<FacebookAccountDataMismatchException>(Accounts().LinkAccountWithFacebook()));
}

TEST_F(MergeTest, TwoPlayersBecomeOne) {
    EXPECT_EQ(Link(), "");
    EXPECT_THAT(told, ElementsAre("account conflict"));
    // The conflict is only reported at this stage. The device keeps its guest until the merge is
    // completed.
    EXPECT_EQ(Accounts().PersonId(), guest);

    EXPECT_EQ(Merge(), "");
    EXPECT_THAT(told, ElementsAre("account conflict", "data conflict"));
    EXPECT_EQ(kit.ThisAccountsPersonId, guest);
    EXPECT_EQ(kit.OtherAccountsPersonId, other);

    // The kit allows the game to move the data.
    std::optional<Services::LogEventResponse> answer;
    // Sent directly and not through the authorization manager, so the tokens of the kit have to be
    // sufficient by themselves.
    Services::LogEventRequest("GetDataForMerge")
        .AddString("ApplicationToken", kit.ApplicationToken)
        .AddString("PersonToken1", kit.ThisAccountsReadOnlyPersonToken)
        .AddString("PersonToken2", kit.OtherAccountsPersonToken)
        .Send([&](const Services::LogEventResponse& reply) { answer = reply; });
    Frames(10);
    const auto accounts = *answer->ScriptData().GetGSDataList("UserData");
    // The accounts come in the order of the tokens: PersonToken1 belongs to this device's guest,
    // PersonToken2 to the other player.
    EXPECT_EQ(accounts.at(0).GetString("userId"), guest.Text());
    EXPECT_EQ(accounts.at(1).GetString("userId"), other.Text());

    EXPECT_EQ(Complete(), "");
    EXPECT_EQ(Accounts().PersonId(), other);
    EXPECT_EQ(PlayerAtBackend(), other.Text());
    EXPECT_EQ(LogIn(), "");
}

TEST_F(MergeTest, AMergeThatBreaksOffGoesOn) {
    EXPECT_EQ(Link(), "");
    line->Cut("/PersonToken/Guest");
    // The failed attempt reports no data conflict, and the same decision can be used again once
    // the line is back.
    EXPECT_EQ(Merge(), "no connection");
    EXPECT_THAT(told, ElementsAre("account conflict"));
    line->Cut("");
    EXPECT_EQ(Merge(), "");
    EXPECT_THAT(told, ElementsAre("account conflict", "data conflict"));

    // The same after a restart of the game.
    StopGame();
    StartGame();
    // The backend has already moved the guest, so the login cannot succeed. It reports the data
    // conflict again, which gives the fixture a new kit after the restart.
    EXPECT_TRUE(FailsWith<AccountMovedException>(Authorizations().RefreshAuthorizations()));
    EXPECT_THAT(told, ElementsAre("account conflict", "data conflict", "data conflict"));

    line->Cut("/ApplicationToken");
    // Completing fails on the cut line, yet the choice is not lost: after the next start a normal
    // login leads to the other player.
    EXPECT_EQ(Complete(), "no connection");
    line->Cut("");
    StopGame();
    StartGame();
    EXPECT_EQ(LogIn(), "");
    EXPECT_EQ(PlayerAtBackend(), other.Text());
}

// The other player's Facebook id is stored on the device, but the two players are not merged yet.
TEST_F(MergeTest, AMergeThatHasNotBegunIsFoundAgainAtTheNextStart) {
    EXPECT_EQ(Link(), "");
    StopGame();
    StartGame();
    EXPECT_TRUE(
        FailsWith<FacebookLinkedToDifferentGameSparksAccount>(Authorizations().RefreshAuthorizations()));
    EXPECT_EQ(Link(), "");
    // The first entry comes from the link before the restart. The login and the second link
    // together add just one more.
    EXPECT_THAT(told, ElementsAre("account conflict", "account conflict"));
}

TEST_F(MergeTest, ADecisionWithoutAnAccountIsRefusedAtOnce) {
    // An empty decision or kit throws within the call and not through the task, and the device's
    // player stays the same.
    EXPECT_THROW(Accounts().ResolveAccountLinkConflict({}), ArgumentError);
    EXPECT_THROW(Accounts().CompleteResolutionOfUserDataConflict({}), ArgumentError);
    EXPECT_EQ(Accounts().PersonId(), guest);
}

TEST_F(MergeTest, AMovedPlayerIsFollowedOnce) {
    EXPECT_EQ(Link(), "");
    EXPECT_EQ(Merge(), "");
    told.clear();
    // Reading the count sets it back to zero, so the requests of the merge are not included below.
    line->Requests("/PersonToken/Guest");
    front->claimsMismatch = true;
    EXPECT_TRUE(FailsWith<AccountMovedException>(Authorizations().RefreshAuthorizations()));
    EXPECT_THAT(told, ElementsAre("data conflict"));
    // The claim of a mismatch never ends in this test, so the login has to stop following by
    // itself: after four guest tokens and one reported conflict it fails.
    EXPECT_EQ(line->Requests("/PersonToken/Guest"), 4);
}

}  // namespace
}  // namespace Slots
