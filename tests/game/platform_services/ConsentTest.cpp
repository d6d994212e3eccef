/*
 * Plays the question for consent through the running game: giving it, refusing it, losing it with
 * a request for data, and deleting the player. The fixture pretends that the device is in Germany,
 * so its tests begin with the question and must answer it, mostly with Agree(), to reach the
 * lobby. Requests for a copy or a deletion go through Ask(), which turns the callback of a routine
 * into a text. BrokenService makes one address fail, and DeviceFrom keeps the last address meant
 * for the browser. The test of the countries runs without a game.
 */
#include <gmock/gmock.h>

#include "engine/app/Application.h"
#include "engine/app/Device.h"
#include "engine/http/Http.h"
#include "engine/object/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "game/core/device/DeviceManager.h"
#include "game/core/rest/WebAddresses.h"
#include "game/platform_services/gdpr/GDPRUtil.h"
#include "game/platform_services/support/RatingsManager.h"
#include "game/state/SlotsGlobals.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/SlotsUtils.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "services/storage/ServiceRecord.h"
#include "tests/support/CutOffTexts.h"
#include "tests/support/GameTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;

// ReplaceDevice takes ownership of the device, so the address it was last asked to open is kept in
// a static member, which tests read through the class. It outlives the device, and a test that
// relies on it being empty has to clear it first.
class DeviceFrom : public Engine::Device {
public:
    explicit DeviceFrom(std::string country) : _country(std::move(country)) {}
    std::string Country() const override { return _country; }
    std::string Name() const override { return "Okapi"; }
    bool OpenAddress(const std::string& address) override { return opened = address, true; }

    static inline std::string opened;

private:
    const std::string _country;
};

// Puts the device into Germany before the game starts, and resets it after the game has ended.
struct InGermany {
    InGermany() { Engine::ReplaceDevice(std::make_unique<DeviceFrom>("DE")); }
    ~InGermany() { Engine::ReplaceDevice(nullptr); }
};

// Replaces the replies of the service for one path, and counts the requests.
class BrokenService : public Engine::HttpExchange {
public:
    BrokenService(const char* path, int status)
        : _address(WebAddresses::Find()->dataProtectionService + path), _status(status) {
        // The service lives on the stack of the test, so the shared pointer gets a deleter that
        // does nothing. The pointer does not keep the object alive, and the destructor has to
        // withdraw it from the address.
        Engine::Http::Serve(_address, std::shared_ptr<BrokenService>(this, [](auto) {}));
    }
    ~BrokenService() override { Engine::Http::Serve(_address, nullptr); }
    // Sends the token of the request back even with an error status. For the token abc the body is
    // {"applicationToken": "abc"}, so a game that logged the replies to failed requests would give
    // the token away.
    Engine::HttpReply Send(const Engine::HttpRequest& request) override {
        ++asked;
        for (const auto& [name, value] : request.headers)
            if (name == "ApplicationToken") token = value;
        return {.status = _status, .body = R"({"applicationToken": ")" + token + "\"}"};
    }
    std::atomic<int> asked = 0;
    std::string token;  // the token of the last request

private:
    const std::string _address;
    const int _status;
};

// Base classes are built in the order in which they are named and destroyed in reverse. InGermany
// has to stay before GameTest, or the country would be set too late.
class ConsentTest : InGermany, public GameTest {
protected:
    static bool Sees(const std::string& dialog) {
        const auto top = OverlayManager::Instance()->TopOverlay();
        return top && Engine::ClassOf(*top).name == dialog;
    }
    static void WaitForQuestion() {
        WaitUntil([] { return Sees("GDPRConsentPrompt"); }, "the question for consent");
        Seconds(1);
    }
    static void WaitForLobby() {
        WaitForScene("Lobby HUD");
        WaitUntilIdle();
    }
    static void Agree() {
        WaitForQuestion();
        Press("AcceptButton");
        WaitForLobby();
    }

    // Runs a routine of `GDPRUtil` as the data page of the settings does, and returns its result.
    static std::string Ask(Engine::Routine (GDPRUtil::*operation)(GDPRUtil::Answer)) {
        // Stays empty until the callback has run. The callback refers to this local variable, so
        // the function must not return before the wait is over. Callers get the claim code with
        // substr(5), because "done " has five characters.
        std::optional<std::string> answer;
        OverlayManager::Instance()->StartRoutine(
            ((*SlotsGlobals::GDPRUtil).*operation)([&](bool success, const std::string& claimCode) {
                answer = success ? "done " + claimCode : "failed";
            }));
        WaitUntil([&] { return answer.has_value(); }, "the service has answered");
        return *answer;
    }
};

TEST_F(ConsentTest, PlayersAreAskedUntilTheyAgreeAndThenNeverAgain) {
    WaitForQuestion();
    PressKey("back");
    Seconds(1);
    EXPECT_TRUE(Sees("GDPRConsentPrompt"));

    Press("DeclineButton");
    EXPECT_TRUE(WaitForObject("HardSellNewUser").IsActiveInHierarchy());
    // Declining leads to a second dialog with its own pair of buttons. Declining there too leads
    // to AskAgainButton and back to the first question, so the player goes in a circle until one
    // of the two accept buttons is pressed.
    Press("HardDeclineButton");
    Press("AskAgainButton");
    Press("DeclineButton");
    EXPECT_FALSE(GDPRUtil::ConsentGiven());
    Press("HardAcceptButton");
    WaitForLobby();
    EXPECT_TRUE(GDPRUtil::ConsentGiven());

    StartAgain();
    WaitForLobby();
}

TEST_F(ConsentTest, AConsentThatDoesNotArriveIsSentAgainWithoutAsking) {
    {
        // The block limits the failure: at its end the service is withdrawn, and the consent can
        // arrive when the error is closed below, without another press of AcceptButton.
        const BrokenService service("api/consent", 500);
        WaitForQuestion();
        Press("AcceptButton");
        WaitUntil([] { return Sees("ErrorPrompt"); }, "the failure is told");
        EXPECT_EQ(TextOf("TitleText"), "Cannot Connect To Server (41)");
        EXPECT_FALSE(GDPRUtil::ConsentGiven());
        EXPECT_EQ(service.asked, 1);
        EXPECT_FALSE(service.token.empty());
        // Without a logged problem the loop below would check nothing and pass.
        EXPECT_FALSE(Engine::LoggedProblems().empty());
        for (const std::string& problem : Engine::LoggedProblems())
            EXPECT_EQ(problem.find(service.token), problem.npos);
    }
    Press("OkayButton");
    WaitForLobby();
    EXPECT_TRUE(GDPRUtil::ConsentGiven());
}

// Players who request their data withdraw their consent. The game must not send it again by itself.
TEST_F(ConsentTest, AfterADataRequestThePlayerIsAskedAnew) {
    Agree();
    const std::string answer = Ask(&GDPRUtil::SendPortability);
    // Stops the test on a failure, since substr(5) would turn "failed" into "d" and the comparison
    // below would be about a meaningless code.
    ASSERT_TRUE(answer.starts_with("done ")) << answer;
    const std::string claimCode = answer.substr(5);
    EXPECT_EQ(SlotsGSPlayerState::CurPlayerState->GDPRClaimCode, claimCode);
    EXPECT_FALSE(GDPRUtil::ConsentGiven());

    Engine::TheScenes().Load("LoadingView");
    Agree();
    EXPECT_TRUE(GDPRUtil::ConsentGiven());
}

TEST_F(ConsentTest, ACopyOfTheDataCanBeFollowedByItsCode) {
    Agree();
    const auto status = [](const std::string& claimCode) {
        std::optional<std::pair<bool, GDPRPortabilityStatus>> answer;
        OverlayManager::Instance()->StartRoutine(SlotsGlobals::GDPRUtil->CheckPortabilityRequestStatus(
            claimCode, [&](bool success, GDPRPortabilityStatus known) { answer.emplace(success, known); }));
        WaitUntil([&] { return answer.has_value(); }, "the service has answered");
        return *answer;
    };
    const std::string claimCode = Ask(&GDPRUtil::SendPortability).substr(5);
    EXPECT_EQ(status(claimCode), std::pair(true, GDPRPortabilityStatus::Initiated));
    Seconds(100);
    EXPECT_EQ(status(claimCode), std::pair(true, GDPRPortabilityStatus::InProgress));

    // Everybody who knows the code can read the data. So it must be escaped in addresses, and appear in no
    // log.
    Engine::LoggedProblems().clear();
    // This code is shaped like a path with a query. Unescaped it could lead to another address;
    // escaped it is just an unknown code. The expected result is a failure with the status None
    // and one logged problem that does not quote it.
    EXPECT_EQ(status("../api/version?x=SECRET"), std::pair(false, GDPRPortabilityStatus::None));
    ASSERT_EQ(Engine::LoggedProblems().size(), 1u);
    EXPECT_EQ(Engine::LoggedProblems()[0].find("SECRET"), std::string::npos);
    const auto addresses = WebAddresses::Find();
    addresses->pages.clear();  // as if the portal answered
    // Each slash becomes %2F while the dots stay, so the code remains a single segment of the
    // path.
    SlotsGlobals::GDPRUtil->OpenPortabilityLink("a/../b");
    EXPECT_TRUE(DeviceFrom::opened.ends_with("/check/a%2F..%2Fb")) << DeviceFrom::opened;
}

// The copy has what all features know, but nothing that gives access to the account.
TEST_F(ConsentTest, WhoAsksForTheDataCanReadThem) {
    Agree();
    const std::string claimCode = Ask(&GDPRUtil::SendPortability).substr(5);
    const auto look = [] {
        Press("SettingsButton");
        Press("AboutButton");
        Press("GdprSettingsButtonPanel/Button");
        Press("SectionMain/LeftOrCenterButton");
        Seconds(1);
    };
    Seconds(300);
    look();
    const std::string file = TextOf("FileText");
    DeviceFrom::opened.clear();
    Press("RequestReady/RightButton");
    EXPECT_EQ(DeviceFrom::opened, Engine::FileUrl(file));

    const std::string text = Engine::ReadFile(file).value();
    for (const char* known :
         {"BALANCES", "Coins: ", "Display name: ", "MACHINES", "Harbour Lights:", "DEVICE"})
        EXPECT_NE(text.find(known), text.npos) << known;
    for (const std::string& secret : {claimCode, SlotsGlobals::GamesparksSessionID})
        EXPECT_EQ(text.find(secret), text.npos);

    // This is 28 days in seconds (2,419,200). The request has withdrawn the consent, so the
    // question comes again on the return, and this time the daily spin comes before the lobby.
    Engine::TheApplication().Pause(28 * 24 * 3600);
    WaitForQuestion();
    Press("AcceptButton");
    WaitForScene("DailySpin");
    WaitUntilIdle();
    WaitForLobby();
    look();
    EXPECT_TRUE(WaitForObject("SectionRequest").IsActiveInHierarchy()) << "a new request may be made";
}

// Nobody answers at the game's addresses, so none may reach the browser.
TEST_F(ConsentTest, EveryLinkShowsAPageOfTheGame) {
    DeviceFrom::opened.clear();
    // Waits for one page, looks for texts that do not fit, and closes the page with the back key,
    // so that the next link is within reach again. A picture is saved only if the environment
    // variable PICTURES names a folder.
    const auto look = [](const std::string& page) {
        WaitForObject(page);
        Seconds(1);
        EXPECT_EQ(CutOffTexts(WaitForObject(page)), std::vector<std::string>()) << page;
        if (const char* folder = std::getenv("PICTURES"))
            SavePicture(std::filesystem::path(folder) / (page + ".png"));
        PressKey("back");
    };
    WaitForQuestion();
    Press("PrivacyPolicyButton");
    look("PrivacyPage");
    Press("TermsOfServiceButton");
    look("TermsPage");
    Press("AcceptButton");
    WaitForLobby();
    const std::pair<const char*, const char*> links[] = {
        {"VisitUsSettingsButtonPanel", "WebSiteSheet"},
        {"VisitUsOnFacebookSettingsButtonPanel", "FacebookPageSheet"},
        {"PrivacyPolicySettingsButtonPanel", "PrivacyPage"},
        {"TermsOfServiceSettingsButtonPanel", "TermsPage"},
        {"RateSettingsButtonPanel", "RatingSheet"}};
    Press("SettingsButton");
    Press("AboutButton");
    for (const auto& [link, page] : links) {
        // This panel is reached through SupportButton, the ones before it through AboutButton. It
        // has to stay last in the list, because the loop does not switch back.
        if (link == std::string_view("RateSettingsButtonPanel")) Press("SupportButton");
        Press(std::string(link) + "/Button");
        look(page);
    }
    Press("BackButton");
    Press("GiftsButton");
    Press("InfoButton");
    look("GiftsPage");
    WaitUntilIdle();

    SlotsUtils::OpenEmailToSupport(EmailType::Settings);
    look("LetterSheet");
    DeviceManager::LaunchApp(SlotsUtils::StoreURL());
    look("UpdateSheet");
    RatingsManager::OpenRatingsInAppStore();
    look("RatingSheet");
    SlotsGlobals::GDPRUtil->OpenPortabilityLink("code");
    look("PrivacyPage");
    EXPECT_EQ(DeviceFrom::opened, "");
}

TEST_F(ConsentTest, AFailedCopyStillTakesTheConsentBack) {
    Agree();
    const BrokenService service("api/portability", 503);
    EXPECT_EQ(Ask(&GDPRUtil::SendPortability), "failed");
    EXPECT_FALSE(GDPRUtil::ConsentGiven());
}

// Whoever is asked again and declines must have been forgotten before, with or without a copy of the data.
TEST_F(ConsentTest, ADeletionThatFailsIsDoneAtTheNextStart) {
    // The rounds follow each other in one game: each ends with the question on the screen, which
    // Agree() answers in the next round. Neither a copy requested before the refused deletion nor
    // one requested after it may make the game forget that the deletion is pending.
    for (const std::string copyIsAskedFor : {"never", "before", "after"}) {
        SCOPED_TRACE(copyIsAskedFor);
        Agree();
        if (copyIsAskedFor == "before") Ask(&GDPRUtil::SendPortability);
        Backend().SetFault("GDPRRequestDelete", {Services::Fault::kRefuse, 0});
        EXPECT_EQ(Ask(&GDPRUtil::SendRTBF), "failed");
        if (copyIsAskedFor == "after") Ask(&GDPRUtil::SendPortability);

        StartAgain();
        WaitForQuestion();
        EXPECT_FALSE(Engine::Preferences::Has("GDPRDeletePending"));
    }
}

TEST_F(ConsentTest, NobodyLeavesADeletionHalfDone) {
    Agree();
    WaitForLobby();
    for (const char* button : {"SettingsButton", "AboutButton", "GdprSettingsButtonPanel/Button",
                               "SectionMain/RightButton", "SectionRevoke/LeftOrCenterButton", "CaptchaInput"})
        Press(button);
    Type("delete");
    // Delays the reply to the deletion, so that the back key, one second after the press, falls
    // into the time of waiting. The page has to stay until it can show that the deletion is done.
    Backend().SetFault("GDPRRequestDelete", {Services::Fault::kLate, 3});
    Press("RevokeChallenge/LeftOrCenterButton");
    Seconds(1);
    PressKey("back");
    WaitForObject("RevokeReady");
}

TEST_F(ConsentTest, ADeletionLeavesNoTraceOfThePlayer) {
    Agree();
    const Engine::Folder& folder = Engine::Files::Persistent();
    folder.Write("Facebook Cache/Profile Images/1_profileImage.jpg", "Okapi's portrait");
    Engine::Preferences::SetText("Okapi_profileImage", "1");  // of a portrait that never arrived
    Services::ServiceRecord("support/conversation.jsonl").Add({{"message", "Okapi was here"}});
    // Closes the application before it reads the files, so StartAgain() has to follow each call
    // before the game is used again. The result lists bare file names without their folders.
    const auto filesWithTheName = [&] {
        Engine::TheApplication().Close();
        std::vector<std::string> found;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder.Path()))
            if (entry.is_regular_file() && Engine::ReadFile(entry.path())->find("Okapi") != std::string::npos)
                found.push_back(entry.path().filename());
        return found;
    };
    // Shows first that the search finds the name where it is expected. Without this, the empty
    // list after the deletion would prove nothing.
    EXPECT_THAT(filesWithTheName(), testing::IsSupersetOf({"accounts.db", "accounts.db.copy",
                                                           "1_profileImage.jpg", "conversation.jsonl"}));
    StartAgain();
    WaitForLobby();
    Ask(&GDPRUtil::SendRTBF);
    EXPECT_EQ(filesWithTheName(), std::vector<std::string>());
    StartAgain();
}

TEST_F(ConsentTest, ADeletionTakesWhatWasPutAside) {
    Agree();
    const Engine::Folder& folder = Engine::Files::Persistent();
    const std::string names[] = {"services/accounts.db", "services/accounts.db-wal", "encryptedData"};
    // Each name is put aside twice, so the second copy meets the first. For encryptedData.other
    // the check below looks for both encryptedData.other.damaged and encryptedData.other.damaged2.
    for (int time = 0; time < 2; ++time)
        for (const std::string& name : names) {
            folder.Write(name + ".other", "a name");
            Engine::PutAside(folder.PathOf(name + ".other"));
        }
    folder.Write("not.damaged.yet", "sound");
    Ask(&GDPRUtil::SendRTBF);
    for (const std::string& name : names)
        for (const char* aside : {".other.damaged", ".other.damaged2"})
            EXPECT_FALSE(folder.Has(name + aside));
    EXPECT_TRUE(folder.Has("not.damaged.yet"));
}

TEST(GdprCountriesTest, TheLawDecidesWhoIsAsked) {
    const std::map<std::string, bool> countries{
        {"DE", true}, {"NO", true}, {"IC", true}, {"US", false}, {"", false}};
    // The device is replaced in each round, so GDPREnabled() has to answer from the country of the
    // present device and not from an earlier answer.
    for (const auto& [country, isAsked] : countries) {
        Engine::ReplaceDevice(std::make_unique<DeviceFrom>(country));
        EXPECT_EQ(GDPRUtil::GDPREnabled(), isAsked) << country;
    }
    Engine::ReplaceDevice(nullptr);
}

}  // namespace
}  // namespace Slots
