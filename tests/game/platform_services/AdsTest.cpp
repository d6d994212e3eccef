/*
 * Checks how videos and native advertisements are offered, refused and rewarded. The first tests
 * use the game's own control and let time pass until a video ends. The later ones put a double in
 * place of the library through the Make hook, which AdControl goes through to get its library
 * object. The double writes its calls into static members, where the tests read them.
 */
#include "game/backend/data_retrieval/GameSparksVideoForVirtualCurrencyInformation.h"
#include "game/platform_services/ads/AdControl.h"
#include "tests/game/ui/dialogs/DialogTest.h"

namespace Slots {
namespace {

using enum AdControlPlatforms;

class AdsTest : public DialogTest {
protected:
    // The callback writes into the caller's string, which must live until the video has ended. The
    // order of the words is the order of the answers.
    static std::function<void(bool)> Note(std::string& answers) {
        return [&answers](bool isSeen) { answers += isSeen ? "seen " : "refused "; };
    }
};

TEST_F(AdsTest, OneVideoPlaysAtATime) {
    AdControl ads("AndroidSlots", Android, true, true);
    int rewarded = 0;
    const Engine::Object listener;
    // Counts a reward only when the sender is this very object.
    ads.adRewarded.Add(&listener, [&](AdControl& sender) { rewarded += &sender == &ads; });
    std::string answers;
    EXPECT_TRUE(ads.isRewardedAdAvailable());
    ads.displayRewardedAd(Note(answers));
    EXPECT_TRUE(ads.isAdDisplaying());
    EXPECT_FALSE(ads.isRewardedAdAvailable());
    // The second request is refused at once and must not disturb the video that is playing.
    ads.displayRewardedAd(Note(answers));
    EXPECT_EQ(answers, "refused ");
    EXPECT_EQ(ads.getAdControlError(), "a video is playing already");

    // After 4 seconds the video still runs and after 6 it is over, so its end is tested from both
    // sides without fixing the exact moment.
    Seconds(4);
    EXPECT_EQ(answers, "refused ");
    Seconds(2);
    EXPECT_EQ(answers, "refused seen ");
    EXPECT_EQ(rewarded, 1);
    EXPECT_TRUE(ads.isRewardedAdAvailable());
}

TEST_F(AdsTest, ADeviceWithoutALibraryShowsNothing) {
    AdControl ads("AndroidSlots", None, true, true);
    std::string answers;
    ads.displayRewardedAd(Note(answers));
    EXPECT_EQ(answers, "refused ");
    EXPECT_EQ(ads.getAdControlError(), "");
    EXPECT_EQ(ads.getVersion(), "-Vexel1.6.1.283");
    // Without a library the caller gets back its own default, here 7.
    EXPECT_EQ(ads.getAdparamInt("any", 7), 7);
    EXPECT_FALSE(ads.displayNativeAd());
}

// The first caller keeps the video, and only that callback hears of its end.
TEST_F(AdsTest, ThePlayerWatchesOneOfferAtATime) {
    AdControlController::Instance().Initialize();
    GameSparksVideoForVirtualCurrencyInformation videos;
    std::string answers;
    // A failed request adds its error text, so the second call leaves "Lock" while the first is
    // still waiting.
    const auto note = [&](bool isSeen, const std::string& error) {
        answers += (isSeen ? "seen" : error) + " ";
    };
    videos.WatchVideo(note);
    videos.WatchVideo(note);
    EXPECT_EQ(answers, "Lock ");
    Seconds(6);
    EXPECT_EQ(answers, "Lock seen ");
}

// ---- A test double of the advertisement library ----

class Library : public Services::VexelAdControl {
public:
    Library(Services::VexelAdControlListener& listener, const Settings& settings) {
        // Assigns instead of appending, so the record starts afresh with every new object.
        told = settings.paramsName + " build " + std::to_string(settings.buildType) + " ";
        current = &listener;
    }
    bool isNativeAdReady() override { return isReady; }
    bool isNativeAdError() override { return !isReady; }
    void requestNativeAd() override { told += "request "; }
    void readyToDisplayNativeAd() override { told += "ready "; }
    std::string getNativeAdAttribute(const std::string& name) override { return "its " + name; }
    void setListenerTimeout(int seconds) override { told += "timeout " + std::to_string(seconds) + " "; }

    // Static, because the object itself is handed over to its maker's caller and the tests hold no
    // pointer to it.
    static inline std::string told;
    static inline bool isReady = false;
    static inline Services::VexelAdControlListener* current;
};

class AdLibraryTest : public testing::Test {
protected:
    AdLibraryTest() {
        Services::VexelAdControl::Make = [](auto& listener, const auto& settings) {
            return std::make_unique<Library>(listener, settings);
        };
    }
    // Puts the earlier maker back, so that tests after this one don't get the double.
    ~AdLibraryTest() override { Services::VexelAdControl::Make = _before; }

private:
    // Initialised before the constructor body replaces the maker, so it holds the earlier one.
    const Services::VexelAdControl::Maker _before = Services::VexelAdControl::Make;
};

TEST_F(AdLibraryTest, TheGameDrawsWhatTheLibraryHas) {
    AdControl ads("Rules", Android, false, false);
    ads.setAdParamsTimeout(30);
    // The library has nothing yet, so this call returns nothing and leaves a request. The next
    // call finds the advertisement ready, as the record below shows.
    EXPECT_FALSE(ads.displayNativeAd());
    Library::isReady = true;
    const auto ad = ads.displayNativeAd();
    ASSERT_TRUE(ad);
    EXPECT_EQ(ad->titleText + ", " + ad->callToAction + ad->iconImage, "its Title, its CallToAction");
    EXPECT_EQ(Library::told, "Rules build 1 timeout 30 request ready ");
}

TEST_F(AdLibraryTest, TellsTheNewestObjectAlone) {
    AdControl first("First", Android, false, false), second("Second", Android, false, false);
    std::string heard;
    const Engine::Object listener;
    first.adClick.Add(&listener, [&](AdControl&, const AdClickEventArgs&) { heard += "first "; });
    second.adClick.Add(&listener, [&](AdControl&, const AdClickEventArgs& click) { heard += click.adNet; });
    // The newest library object has set the listener, so the click reaches the second control and
    // not the first.
    Library::current->adClick("source", "net", "placement");
    Library::current->requestError();
    EXPECT_EQ(heard, "net");
}

}  // namespace
}  // namespace Slots
