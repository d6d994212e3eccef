/*
 * Login, profile, portraits and the task-based wrapper are tested against a made-up site instead
 * of the network. The fixture connects a TestSite to the SDK; a test puts the answers into its
 * fields before it calls, and reads from `asked` which paths were requested. Answers reach the
 * caller only after some frames, so Asked and Portrait run frames before they look. Files lists
 * the portraits kept on the device, which shows whether a later answer could come from there.
 */
#include "game/core/facebook/Facebook.h"

#include <gmock/gmock.h>

#include "engine/render/Picture.h"
#include "engine/storage/Preferences.h"
#include "game/core/facebook/FacebookWrapper.h"
#include "game/core/facebook/PlayerInformation.h"
#include "services/social/FacebookSdk.h"
#include "tests/support/GameFolders.h"
#include "tests/support/ScreenTest.h"

namespace Slots {
namespace {

namespace Sdk = Services::FacebookSdk;
using testing::ElementsAre;
using testing::HasSubstr;

// A Facebook that records all requests, and gives the answers that the test has set.
class TestSite : public Sdk::Site {
public:
    std::optional<Sdk::AccessToken> OpenSession() override { return session; }
    void LogIn(const std::vector<std::string>&, Sdk::LoginCallback answered) override {
        // A successful login also opens the session, so OpenSession finds it later. A failed one
        // leaves an existing session alone.
        if (login.token) session = login.token;
        answered(login);
    }
    void LogOut() override { session.reset(); }
    Sdk::GraphResult Answer(const Sdk::GraphRequest& request, const Sdk::AccessToken*) override {
        asked.push_back(request.path);
        // Only two kinds of request are told apart: paths with "/picture" get the picture or its
        // error, all others get the profile.
        if (request.path.find("/picture") == std::string::npos) return profile;
        return {pictureError, "", {}, pictureError.empty() ? picture : nullptr};
    }
    void SendRequest(const Sdk::AppRequestForm&,
                     std::function<void(const Sdk::AppRequestResult&)> answered) override {
        answered({});
    }

    static Sdk::AccessToken Token(std::vector<std::string> permissions = {}) {
        return {"1234", "token", std::move(permissions), {}, {}};
    }

    std::optional<Sdk::AccessToken> session;
    // The permission for the birthday is left out on purpose, while the profile below does contain
    // one.
    Sdk::LoginResult login{Token({"email", "user_gender"}), false, ""};
    Sdk::GraphResult profile{"",
                             R"({"first_name": "Ada"})",
                             {{"first_name", "Ada"},
                              {"email", "ada@quay.example"},
                              {"gender", "female"},
                              {"birthday", "07/30/1990"}},
                             nullptr};
    const std::shared_ptr<SDL_Surface> picture{
        SDL_CreateRGBSurfaceWithFormat(0, 32, 32, 32, SDL_PIXELFORMAT_ARGB8888), SDL_FreeSurface};
    std::string pictureError;
    std::vector<std::string> asked;
};

class FacebookTest : public Engine::ScreenTest {
protected:
    FacebookTest() { Sdk::ConnectTo(site); }
    // Disconnects the site, so that it doesn't serve the next test.
    ~FacebookTest() override { Sdk::ConnectTo(nullptr); }

    static Facebook& Library() { return Facebook::Instance(); }
    std::vector<std::string> Asked() {
        Frames(5);
        return std::exchange(site->asked, {});
    }
    // Whether the user has a portrait; empty if there was no answer, or more than one.
    std::optional<bool> Portrait(const std::string& user, bool keep = true) {
        std::vector<bool> answers;
        Library().DataRequestManager.GetProfilePicture(
            {user, [&](const auto& picture) { answers.push_back(picture != nullptr); }, keep});
        Frames(3);
        return answers.size() == 1 ? std::optional<bool>(answers[0]) : std::nullopt;
    }
    std::vector<std::string> Files() const {
        // Files are written in the background, so the list is complete only after this.
        Engine::Files::FinishWriting();
        std::vector<std::string> names;
        const auto folder = _gameFolders.Path() / "persistent/Facebook Cache/Profile Images";
        if (!std::filesystem::exists(folder)) return names;
        for (const auto& file : std::filesystem::directory_iterator(folder))
            names.push_back(file.path().filename().string());
        // The order in which a folder is read is not specified, so the names are sorted before
        // tests compare them.
        std::ranges::sort(names);
        return names;
    }

    const Engine::GameFolders _gameFolders;
    const std::shared_ptr<TestSite> site = std::make_shared<TestSite>();
};

// ---- Logging in ----

TEST_F(FacebookTest, WhoWasLoggedInIsSoAgainAtTheNextStart) {
    std::vector<bool> responses;
    Engine::SceneObject listener;
    Library().LoginResponse.Add(&listener, [&](bool success) { responses.push_back(success); });

    Library().Initialize();
    EXPECT_THAT(Asked(), ElementsAre());  // nobody was logged in before
    Library().Login();
    Frames(5);
    EXPECT_THAT(responses, ElementsAre(true));
    Library().Login();  // the player is not asked again
    Frames(5);
    EXPECT_EQ(responses.size(), 1u);

    Sdk::ConnectTo(site);
    // The site has forgotten its session, so the player can be logged in again only because the
    // game remembers the login and repeats it in Initialize. LogOut erases that memory, and the
    // last Initialize leaves the player logged out.
    site->session.reset();
    Library().Initialize();
    Frames(5);
    EXPECT_TRUE(Library().UserLoggedIn());
    Library().LogOut();
    EXPECT_EQ(Library().PlayerProfile(), nullptr);
    Library().Initialize();
    Frames(5);
    EXPECT_FALSE(Library().UserLoggedIn());
}

TEST_F(FacebookTest, AFailedOrCancelledLoginIsNone) {
    std::vector<bool> responses;
    Engine::SceneObject listener;
    Library().LoginResponse.Add(&listener, [&](bool success) { responses.push_back(success); });
    // One login fails and the other is cancelled. Both answer false and both are logged, the
    // cancelled one with an empty reason. The third logged problem comes from the LogOut that
    // follows.
    for (const Sdk::LoginResult& result : {Sdk::LoginResult{{}, false, "no network"}, {{}, true, ""}}) {
        site->login = result;
        Library().Login();
        Frames(3);
        EXPECT_FALSE(Library().UserLoggedIn());
    }
    EXPECT_THAT(responses, ElementsAre(false, false));
    Library().LogOut();
    EXPECT_THAT(Engine::LoggedProblems(),
                ElementsAre(HasSubstr("There was an error logging into Facebook. (Error: no network)"),
                            HasSubstr("(Error: )"), HasSubstr("Trying to logout without being logged in.")));
}

TEST_F(FacebookTest, OnlyWhatThePlayerHasGrantedIsTaken) {
    Library().Login();
    EXPECT_THAT(Asked(), ElementsAre("/me?fields=short_name,first_name,last_name,email,birthday,gender",
                                     "/me/picture?type=square&height=128&width=128"));
    const PlayerInformation& player = *Library().PlayerProfile();
    // The answer has no last name, so that field stays empty and adds nothing to the joined text.
    EXPECT_EQ(player.FirstName + player.LastName + player.Email + player.Gender, "Adaada@quay.examplefemale");
    // The birthday was requested and the site sent one, but the token doesn't grant it, so it is
    // dropped.
    EXPECT_EQ(player.Birthday, std::nullopt);
    EXPECT_EQ(player.UserId(), "1234");
    EXPECT_TRUE(player.ProfilePicture);
}

// ---- Portraits ----

TEST_F(FacebookTest, APortraitIsDownloadedOnceAndThenReadFromTheDevice) {
    EXPECT_EQ(Portrait("77"), true);
    EXPECT_THAT(Asked(), ElementsAre("/77/picture?type=square&height=128&width=128"));
    EXPECT_THAT(Files(), ElementsAre("77_profileImage.jpg"));
    // Comes from the stored file: the next check of the requests shows only user 88, whose
    // portrait isn't stored because `keep` is false.
    EXPECT_EQ(Portrait("77"), true);
    EXPECT_EQ(Portrait("88", false), true);
    EXPECT_THAT(Asked(), ElementsAre(HasSubstr("/88/")));
    EXPECT_THAT(Files(), ElementsAre("77_profileImage.jpg"));

    // A file that can't be read as a picture is treated as missing. The portrait is downloaded
    // again and replaces it, so the request after that needs no download.
    Engine::Files::Persistent().Write("Facebook Cache/Profile Images/77_profileImage.jpg", "damaged");
    EXPECT_EQ(Portrait("77"), true);
    EXPECT_THAT(Asked(), ElementsAre(HasSubstr("/77/")));
    EXPECT_EQ(Portrait("77"), true);
    EXPECT_THAT(Asked(), ElementsAre());
}

TEST_F(FacebookTest, WhoeverAsksGetsAnAnswerWhateverGoesWrong) {
    site->pictureError = "no network";
    EXPECT_EQ(Portrait("77"), false);
    site->pictureError.clear();
    site->asked.clear();
    // A user's id becomes part of a request path and of a file name. Ids that would change either,
    // such as ".." or "7?fields=email", are answered without a picture and without a request.
    for (const char* user : {"", "..", "../../accounts", "7/7", "7?fields=email", "7 7"})
        EXPECT_EQ(Portrait(user), false) << user;
    EXPECT_THAT(Asked(), ElementsAre());

    // This works because no portrait has been stored in this test so far, so the folder doesn't
    // exist yet. Storing must now fail, but the player still gets the downloaded picture.
    std::ofstream(_gameFolders.Path() / "persistent/Facebook Cache") << "a file where the folder should be";
    EXPECT_EQ(Portrait("77"), true);
}

TEST_F(FacebookTest, TheHundredThatWereSeenLastStay) {
    // The clock is held and moved by hand, so that each portrait has its own second and the oldest
    // one is certain.
    Engine::HoldClock(Engine::Instant(std::chrono::seconds(1'785'000'000)));
    const auto later = [] { Engine::HoldClock(Engine::Now() + std::chrono::seconds(1)); };
    for (int user = 1; user <= 100; ++user) Portrait(std::to_string(user)), later();
    EXPECT_EQ(Files().size(), 100u);
    // The time is kept in steps of 100 nanoseconds since 1601: 1785000000 + 11644473600 =
    // 13429473600 seconds, followed by seven more digits.
    EXPECT_THAT(Engine::Preferences::GetText("1_profileImage"), testing::StartsWith("134294736000"));
    // Seeing user 1 again renews its time, so user 2 is now the oldest and has to make room for
    // user 101. Its file and its entry in the preferences go together.
    EXPECT_EQ(Portrait("1"), true);
    later();
    Portrait("101");
    const auto files = Files();
    EXPECT_EQ(files.size(), 100u);
    EXPECT_THAT(files, testing::Not(testing::Contains("2_profileImage.jpg")));
    EXPECT_FALSE(Engine::Preferences::Has("2_profileImage"));
    EXPECT_THAT(files, testing::Contains("1_profileImage.jpg"));
    Engine::ReleaseClock();
}

// ---- For the identity ----

TEST_F(FacebookTest, TheWrapperTellsWhyALoginHasFailed) {
    FacebookWrapper facebook;
    // Runs a task to its end and turns the outcome into text, so that results and both kinds of
    // failure can be compared in the same way. The task must still be open at first, because
    // answers take some frames.
    const auto end = [](const Task<std::string>& task) {
        EXPECT_FALSE(task.IsCompleted());
        Frames(5);
        try {
            task.ThrowFirstCause();
            return task.Result();
        } catch (const LogInCancelledException& e) {
            return "cancelled: " + std::string(e.what());
        } catch (const FailedToLogInToFacebookException& e) {
            return "failed: " + std::string(e.what());
        }
    };
    EXPECT_EQ(facebook.GetFacebookId() + facebook.GetAccessToken(), "");
    site->login = {{}, true, ""};
    EXPECT_EQ(end(facebook.LogInWithReadPermissions({})), "cancelled: Log in cancelled");
    // The two messages differ in the full stop at the end.
    EXPECT_EQ(end(facebook.LogInWithPublishPermissions({})), "cancelled: Log in cancelled.");
    site->login = {{}, false, "no network"};
    EXPECT_EQ(end(facebook.LogInWithReadPermissions({})),
              "failed: Error encountered while trying to log in with read permissions: no network");
    site->login = {TestSite::Token(), false, ""};
    EXPECT_EQ(end(facebook.LogInWithReadPermissions({})), "token");
    EXPECT_EQ(facebook.GetFacebookId(), "1234");
    // The wrapper passes on the profile as the site's raw text, not as separate fields.
    EXPECT_EQ(end(facebook.GetUserInfo()), R"({"first_name": "Ada"})");

    const auto initialized = facebook.EnsureSDKIsInitialized();
    EXPECT_FALSE(initialized.IsCompleted());
    Frames(3);
    EXPECT_TRUE(initialized.IsCompleted());
    // Once the SDK is ready, a further call returns a task that is already complete.
    EXPECT_TRUE(facebook.EnsureSDKIsInitialized().IsCompleted());
}

}  // namespace
}  // namespace Slots
