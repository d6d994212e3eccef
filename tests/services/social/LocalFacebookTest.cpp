/*
 * Drives the Facebook SDK's interface against a LocalFacebook, which is given one JSON file of
 * people and another for its session. Logins and questions are answered through callbacks, so a
 * test makes its call, runs what was posted to the main thread and, for a login, presses a button
 * on the device sheet. Calling Start again on the same session file plays a restart of the game.
 */
#include "services/social/LocalFacebook.h"

#include <boost/json.hpp>

#include "engine/tasks/MainThread.h"
#include "services/device/DeviceSheet.h"
#include "tests/support/GameFolders.h"
#include "tests/support/WorldTest.h"

namespace Services {
namespace {

namespace Sdk = FacebookSdk;

// Uses the people that come with the game.
class LocalFacebookTest : public Engine::WorldTest {
protected:
    // The template holds nothing but a DeviceSheet, the component that Answer looks up when a
    // login asks the player.
    LocalFacebookTest() {
        Write("templates", R"({"DeviceSheet": {}})", "FacebookSheet");
        Start();
    }
    // The SDK's connection is no member of the fixture, so without this it would outlast the test.
    ~LocalFacebookTest() override { Sdk::ConnectTo(nullptr); }

    // A second call replaces the object, so the new one can know of an earlier login only through
    // session.json, whose path stays the same.
    void Start() {
        facebook = std::make_shared<LocalFacebook>("build/content/backend/facebook.json",
                                                   _folders.Path() / "session.json");
        Sdk::ConnectTo(facebook);
        Sdk::Initialize({});
        Engine::MainThread::RunPosted();
    }
    // Returns nothing because ASSERT_TRUE may only be used in a void function. The frame
    // afterwards lets the press take effect before the test looks at the outcome.
    static void Answer(bool allows) {
        auto* sheet = Engine::TheWorld().FindComponent<DeviceSheet>();
        ASSERT_TRUE(sheet);
        allows ? sheet->OnAllowPressed() : sheet->OnDenyPressed();
        Frames(1);
    }
    // The callback writes into a local variable, so it has to run within RunPosted, before this
    // returns.
    static Sdk::GraphResult Ask(const std::string& path) {
        Sdk::GraphResult answer;
        Sdk::Ask({path}, [&](const Sdk::GraphResult& result) { answer = result; });
        Engine::MainThread::RunPosted();
        return answer;
    }

    // Declared before `facebook` and so destroyed after it.
    const Engine::GameFolders _folders;
    std::shared_ptr<LocalFacebook> facebook;
};

TEST_F(LocalFacebookTest, ALoginLastsUntilThePlayerLogsOut) {
    EXPECT_FALSE(Sdk::IsLoggedIn());
    EXPECT_FALSE(Ask("/me?fields=email").error.empty());
    // Whoever asks meanwhile gets the same answer.
    int cancelled = 0;
    // Both logins are begun before anything posted runs, so a single Answer has to reach both
    // callbacks.
    for (int caller = 0; caller < 2; ++caller)
        Sdk::LogInWithReadPermissions({"email"},
                                      [&](const auto& result) { cancelled += result.isCancelled; });
    Engine::MainThread::RunPosted();
    Answer(false);
    EXPECT_EQ(cancelled, 2);
    EXPECT_FALSE(Sdk::IsLoggedIn());

    Sdk::LogInWithReadPermissions({"email"}, {});
    Engine::MainThread::RunPosted();
    EXPECT_FALSE(Sdk::IsLoggedIn());  // the player is still being asked
    Answer(true);
    const Sdk::AccessToken first = *Sdk::CurrentAccessToken();
    EXPECT_EQ(facebook->FindUser(first.text), first.userId);
    EXPECT_EQ(facebook->FindUser("made up"), "");

    // After the restart the login and its permissions are still there, but under a new token. The
    // old text no longer finds a user.
    Start();
    ASSERT_TRUE(Sdk::IsLoggedIn());
    EXPECT_EQ(Sdk::CurrentAccessToken()->permissions, std::vector<std::string>{"email"});
    EXPECT_NE(Sdk::CurrentAccessToken()->text, first.text);
    EXPECT_EQ(facebook->FindUser(first.text), "");

    Sdk::LogOut();
    Start();
    EXPECT_FALSE(Sdk::IsLoggedIn());
}

TEST_F(LocalFacebookTest, PeopleHaveNamesFriendsAndPortraits) {
    Sdk::LogInWithReadPermissions({}, {});
    Engine::MainThread::RunPosted();
    Answer(true);
    EXPECT_EQ(Ask("/me?fields=first_name").members.at("first_name"), "Marina");
    const auto friends = Ask("/me/friends?fields=id,name").members.at("data").as_array();
    ASSERT_EQ(friends.size(), 12u);
    const std::string id(friends[0].at("id").as_string());
    const auto portrait = Ask("/" + id + "/picture?type=square&height=64&width=64").texture;
    ASSERT_TRUE(portrait);
    EXPECT_EQ(portrait->w, 64);
    EXPECT_FALSE(Ask("/5/picture?height=64").error.empty());
}

}  // namespace
}  // namespace Services
