/*
 * Checks how far a panel moves when it is hidden, and how it comes back. The first test hides and
 * shows without animation and compares places directly; the second follows an animated entry frame
 * by frame, past its goal and back.
 */
#include "game/ui/widgets/TranslateReveal.h"

#include "engine/ui/Rectangle.h"
#include "tests/support/ScreenTest.h"

namespace Slots {
namespace {

class TranslateRevealTest : public Engine::ScreenTest {
protected:
    // A panel of 200 by 100 units in a parent of 1000 by 600.
    Engine::SceneObject& Panel(const std::string& fields, const std::string& place = R"("at": "centre")") {
        auto& parent = Place(R"({"size": [1000, 600], "children": {"Panel": {)" + place +
                             R"(, "size": [200, 100], "TranslateReveal": {)" + fields + "}}}}");
        Frames(1);
        return *parent.Find("Panel");
    }
};

TEST_F(TranslateRevealTest, HidesInItsDirection) {
    // Without MoveOffScreen the way is the panel's size times the direction: 100 * 0.5 = 50. With
    // it only the sign of the direction matters, and the way is half the parent plus the whole
    // panel: 500 + 200 = 700 to the left, 300 + 100 = 400 upwards.
    const struct {
        std::string fields;
        Engine::Vector hidden;
    } cases[] = {
        {R"("Direction": [1, 0])", {200, 0}},
        {R"("Direction": [0, 0.5])", {0, 50}},
        {R"("Direction": [-1, 0], "MoveOffScreen": true)", {-700, 0}},
        {R"("Direction": [0, 0.1], "MoveOffScreen": true)", {0, 400}},
    };
    for (const auto& [fields, hidden] : cases) {
        auto& panel = Panel(fields);
        panel.Get<TranslateReveal>()->Hide(false);
        EXPECT_EQ(panel.place.position, hidden) << fields;
        panel.Get<TranslateReveal>()->Show(false);
        EXPECT_EQ(panel.place.position, Engine::Vector()) << fields;
    }
}

TEST_F(TranslateRevealTest, ReachesTooFarAndSwingsBack) {
    auto& panel = Panel(R"("Direction": [0, 1], "OverreachRatio": [0, 0.1], "Duration": 1,
                           "StartCurve": [[0, 0], [1, 1, "linear"]], "EndCurve": [[0, 0], [1, 0.99]])",
                        R"("at": "top", "move": [0, -20])");
    const Engine::Vector place = panel.WorldPosition();
    panel.Get<TranslateReveal>()->Show(true);
    // Showing begins at the hidden place, one panel height of 100 above the final one.
    EXPECT_EQ(panel.WorldPosition().y, place.y + 100);
    Frames(45);
    // The overreach is 0.1 of the height, so the panel is now 10 past its place, on the side away
    // from where it came.
    EXPECT_NEAR(panel.WorldPosition().y, place.y - 10, 0.1);
    // Together these are 62 frames, just more than the duration of one second, so the animation
    // has to be over.
    Frames(17);
    EXPECT_EQ(panel.WorldPosition(), place) << "a curve that ends too low keeps it from its place";
}

}  // namespace
}  // namespace Slots
