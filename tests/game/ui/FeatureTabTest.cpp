/*
 * Checks the order in which a tab button switches its page: the page is active before it hears
 * Showing, and hears Hiding while it is still active. ListeningPage notes its own state at both
 * moments, and the test compares that record after selecting and deselecting the tab.
 */
#include "engine/object/Described.h"
#include "game/ui/badges/NotificationBubble.h"
#include "game/ui/tabs/FeaturePage.h"
#include "game/ui/tabs/FeatureTabButton.h"
#include "tests/support/ScreenTest.h"

namespace Slots {

struct ListeningPage : FeaturePage {
    void Showing() override { heard += Host().IsActive() ? "showing " : "too early "; }
    void Hiding() override { heard += Host().IsActive() ? "hiding " : "too late "; }
    std::string heard;
};
DESCRIBED(ListeningPage, FeaturePage);

using FeatureTabTest = Engine::ScreenTest;

TEST_F(FeatureTabTest, APageHearsOfItsTabWhileItIsActive) {
    const Engine::SceneObject& panel = Place(R"({"children": {
        "Page": {"ListeningPage": {}},
        "Tab": {"Button": {}, "FeatureTabButton": {"Button": ".", "Page": "Page", "SelectedObject": "Light", "NotificationBubble": "Badge"},
                "children": {"Light": {}, "Badge": {"NotificationBubble": ".", "Label": {"style": "Small"}}}}}})");
    auto& tab = *panel.GetInChildren<FeatureTabButton>();
    const auto& page = *panel.GetInChildren<ListeningPage>(true);
    EXPECT_FALSE(page.Host().IsActive());
    // The page's own data names no bubble, so this one can only have come from the tab, and it is
    // there before the first selection.
    EXPECT_EQ(page.NotificationBubble.Get(), panel.GetInChildren<NotificationBubble>(true));

    for (const bool selected : {true, false}) {
        tab.SetSelected(selected);
        EXPECT_EQ(page.Host().IsActive(), selected);
        EXPECT_EQ(tab.SelectedObject->IsActive(), selected);
    }
    EXPECT_EQ(page.heard, "showing hiding ");
}

}  // namespace Slots
