/*
 * Checks two widgets whose answers arrive later: a badge that adds up the counts of several
 * sources, and a controller that shows a waiting display until a load is complete. The tests
 * decide when the answer comes, because Letters reports on demand and the load merely hands out
 * its callback.
 */
#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/state/social/NotificationData.h"
#include "game/ui/LoadingDataController.h"
#include "game/ui/badges/NotificationButton.h"
#include "tests/support/ScreenTest.h"

namespace Slots {
namespace {

class WaitingWidgetsTest : public Engine::ScreenTest {};

class Letters : public NotificationData {
public:
    // Answers the request of the button. There must have been one, since _finishedAction is called
    // without a check.
    void Report(int count) { _finishedAction(count); }
};
DESCRIBED(Letters, NotificationData);

TEST_F(WaitingWidgetsTest, ABadgeAddsUpItsSourcesWheneverTheyAnswer) {
    auto& host = Place(R"({
        "NotificationButton": {"data": ["Mail", "Gifts"], "parentPipObject": "Pip", "pipText": "Number"},
        "children": {
            "Button": {"use": "SmallButton", "ButtonDisableHandler": {}}, "Mail": {"Letters": {}}, "Gifts": {"Letters": {}},
            "Pip": {"children": {"Number": {"Label": {"style": "Small"}}}}}})");
    auto& pip = *host.Find("Pip");
    Frames(1);
    EXPECT_FALSE(pip.IsActive());
    host.Find("Mail")->Get<Letters>()->Report(0);
    EXPECT_FALSE(pip.IsActive());
    host.Find("Gifts")->Get<Letters>()->Report(2);
    // A further report of the same source is added, not exchanged for its last one: 0 + 2 + 3 = 5.
    host.Find("Gifts")->Get<Letters>()->Report(3);
    EXPECT_EQ(pip.Find("Number")->Get<Engine::Label>()->Text(), "5");
    // A refresh drops the old sum, and the pip stays hidden until a source answers again.
    host.Get<NotificationButton>()->RefreshCount();
    EXPECT_FALSE(pip.IsActive());
}

TEST_F(WaitingWidgetsTest, AScreenShowsThatItWaits) {
    auto& host = Place(R"({
        "LoadingDataController": {"loadingDisplay": "Wheel", "loadingType": "Hide", "loadingDisplayStarted": {"Hint.SetActive": true},
                                  "loadingDisplayFinished": {"Hint.SetActive": false}},
        "children": {"Wheel": {"off": true}, "Hint": {"off": true}}})");
    auto& loading = *host.Get<LoadingDataController>();
    std::function<void(std::string)> complete;
    std::string found;
    // Only stores the callback, so the load stays open until the test calls it.
    loading.InitializeLoad<std::string>([&](auto done) { complete = done; },
                                        [&](std::string text) { found = text; });
    EXPECT_TRUE(host.Find("Wheel")->IsActive() && host.Find("Hint")->IsActive());
    complete("ships");
    EXPECT_EQ(found, "ships");
    EXPECT_FALSE(host.Find("Wheel")->IsActive() || host.Find("Hint")->IsActive());

    loading.InitializeLoad(nullptr, [] {});
    EXPECT_EQ(Engine::LoggedProblems().size(), 1u);
    Engine::Destroy(&host);
    Frames(1);
    // The callback outlives its controller; a late call must neither crash nor deliver the text.
    complete("too late");
    EXPECT_EQ(found, "ships");
}

}  // namespace
}  // namespace Slots
