/*
 * Runs the whole game against a backend with its own campaigns and checks what the events set off:
 * a link, a promotion or a message. The constructor builds a content folder in the temporary
 * directory, opens the game on it and waits for the lobby. The tests then dispatch analytics
 * events and watch the delegate, the promotion list and the dialogs.
 */
#include <fstream>

#include "game/analytics/AnalyticsDispatcher.h"
#include "game/platform_services/campaigns/LobbyPromoPanelList.h"
#include "game/ui/deep_links/DeepLinkListener.h"
#include "tests/support/GameTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;

// Runs the game with campaigns of the analytics service.
class CampaignsTest : public GameTest, public IDeepLinkDelegate, public Engine::Object {
protected:
    CampaignsTest() {
        // Clears what an interrupted run may have left, since creating a link that exists already
        // would throw.
        std::filesystem::remove_all(_content);
        std::filesystem::create_directories(_content);
        for (const char* part : {"game", "remote"})
            std::filesystem::create_directory_symlink(std::filesystem::absolute("build/content") / part,
                                                      _content / part);
        // Copied and not linked, so that writing the campaigns leaves the built content as it was.
        std::filesystem::copy("build/content/backend", _content / "backend",
                              std::filesystem::copy_options::recursive);
        std::ofstream(_content / "backend" / "campaigns.json") << R"([
            {"event": "offer", "where": {"size": 2}, "gameParameters": {"gp_deeplink": "lqs://navigate/machine?id=a"}},
            {"event": "offer", "where": {"size": 3}, "gameParameters": {"gp_deeplink": 7}},
            {"event": "sale", "message": "ImageMessage", "parameters": {"promoPriority": 4}},
            {"event": "deal", "message": "FreeFilm", "repeats": true}])";
        Engine::RunSettings run = settings;
        run.content = _content;
        Engine::TheApplication().Open(run);
        Begin();
        WaitForScene("Lobby HUD");
        WaitUntilIdle();
        // Set once the lobby is idle, so links opened during the start are not counted.
        DeepLinkListener::DeepLinkDelegate = this;
    }
    // Removing the folder deletes the links but not the content they point to.
    ~CampaignsTest() override { std::filesystem::remove_all(_content); }

    void OnDeepLinkDefaultAction() override { ++links; }
    void OnDeepLinkNavigationAction(const DeepLinkData& link) override {
        ++links;
        EXPECT_EQ(link.ParameterStrings.at("id"), "a");
    }
    static void Tell(const char* event, int size) {
        AnalyticsDispatcher::Dispatch(
            AnalyticsDispatcher::CreateBasicEvent(event).AddParameter("size", size));
    }
    int links = 0;

private:
    const std::filesystem::path _content = std::filesystem::path(testing::TempDir()) / "campaigns";
};

TEST_F(CampaignsTest, ALinkIsFollowedOnceAndAMessageIsShown) {
    // Size 1 matches no campaign, the first 2 opens the link, the second 2 finds it used up, and
    // for 3 the link is a number and is ignored. One link remains.
    for (const int size : {1, 2, 2, 3}) Tell("offer", size);
    EXPECT_EQ(links, 1);

    int promotions = 0;
    LobbyPromoPanelList::Instance().PromoAdded.Add(
        this, [&](const std::shared_ptr<PromoImageMessage>& promotion) {
            // Adds up priorities, so a sum of 4 shows both that one promotion came and that its
            // priority was read.
            promotions += promotion->Priority;
            promotion->DisplayObject()->SetActive(true);  // shows the promotion, as a carousel would
        });
    Tell("sale", 1);
    EXPECT_EQ(promotions, 4);
    Press("CloseButton");
    Frames(2);
    EXPECT_EQ(Engine::TheWorld().Root().Find("ImageMessage"), nullptr);
}

TEST_F(CampaignsTest, TheBackKeyClosesAMessageAndNothingBehindIt) {
    // Used in the lobby and in a machine, which works because this campaign is marked as
    // repeating.
    const auto expectOnlyItCloses = [] {
        Tell("deal", 1);
        WaitForObject("FreeFilm");
        PressKey("back");
        Seconds(1);
        // An empty list shows that the key closed the message and opened no other dialog behind
        // it.
        EXPECT_EQ(DriverSteps::State().at("dialogs"), boost::json::array());
    };
    expectOnlyItCloses();
    Press("HarbourLights");
    WaitForScene("HarbourLights");
    WaitUntilIdle();
    expectOnlyItCloses();
    // The key must not have left the machine either.
    EXPECT_TRUE(Engine::TheScenes().IsLoaded("HarbourLights"));
}

}  // namespace
}  // namespace Slots
