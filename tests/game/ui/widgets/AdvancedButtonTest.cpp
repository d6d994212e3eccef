/*
 * Plays a finger on buttons and checks which events follow. For AdvancedButton, a fixture writes
 * each event as a word into one string, so the order matters as much as the number. How long the
 * finger stays is counted in frames, sixty to a second, whereas HoldButton is measured by a clock
 * that the test sets itself. Between these, a button is switched off under the finger, scrolled
 * within a list, and dimmed together with the label and image that belong to it.
 */
#include "game/ui/widgets/AdvancedButton.h"

#include "game/ui/widgets/ButtonDisableHandler.h"
#include "game/ui/widgets/EventingScrollRect.h"
#include "game/ui/widgets/HoldButton.h"
#include "tests/support/ScreenTest.h"

namespace Slots {
namespace {

using Engine::Color;
using Engine::Image;
using Engine::SceneObject;
using Engine::Vector;

class AdvancedButtonTest : public Engine::ScreenTest {
protected:
    // Subscribes to the six events and hands the same button back, so that it can wrap the call
    // that places it. The button is the owner of these subscriptions.
    AdvancedButton& Listen(AdvancedButton& button) {
        const auto note = [&](Engine::Event<>& event, const char* name) {
            event.Add(&button, [this, name] { _heard += name; });
        };
        note(button.OnButtonDown(), "down ");
        note(button.OnButtonUp(), "up ");
        note(button.OnClick(), "click ");
        note(button.OnHoldButtonEvent(), "hold ");
        note(button.OnLongButtonPressedEvent(), "long ");
        note(button.OnHoldCancelledBeforeLongPressedEvent(), "cancelled ");
        return button;
    }
    // Returns the words since the last call and starts afresh, so one check never sees the events
    // of another.
    std::string Heard() { return std::exchange(_heard, {}); }
    // The given time includes the frames for the press and the release.
    std::string Hold(const AdvancedButton& button, double seconds) {
        Press(PixelOf(button.Host()));
        // For 2 seconds this waits 120 - 2 = 118 frames.
        Frames(int(seconds * 60) - 2);
        Release(PixelOf(button.Host()));
        Frames(2);
        return Heard();
    }

    std::string _heard;
};

TEST_F(AdvancedButtonTest, APressIsAClickOrAHoldOrALongPress) {
    // The times lie on either side of the thresholds. With a wait of 0.5 and a step of 0.1, a
    // press of 0.85 seconds holds at 0.5, 0.6, 0.7 and 0.8, hence four times. Once a hold or a
    // long press was told, no click follows. With a hold at 0.3 and a long press at 0.5, letting
    // go at 0.4 is told as cancelled, just before the button goes up.
    const struct {
        const char* settings;
        double seconds;
        const char* heard;
    } cases[] = {
        {"{}", 0.2, "down up click "},
        {R"({"clickEventEnabled": false})", 0.2, "down up "},
        {R"({"interactable": false, "holdEventEnabled": true})", 0.2, ""},
        {R"({"holdEventEnabled": true, "holdWaitTime": 0.5, "holdEventFrequency": 0.1})", 0.4,
         "down up click "},
        {R"({"holdEventEnabled": true, "holdWaitTime": 0.5, "holdEventFrequency": 0.1})", 0.85,
         "down hold hold hold hold up "},
        {R"({"holdEventEnabled": true, "holdWaitTime": 0.5, "holdEventFireOnce": true})", 2, "down hold up "},
        {R"({"longButtonEventEnabled": true, "longButtonWaitTime": 0.5})", 0.4, "down up click "},
        {R"({"longButtonEventEnabled": true, "longButtonWaitTime": 0.5, "holdEventEnabled": true,
             "holdWaitTime": 0.3, "holdEventFireOnce": true,
             "holdCancelledBeforeLongPressEventEnabled": true})",
         1, "down hold long up "},
        {R"({"longButtonEventEnabled": true, "longButtonWaitTime": 0.5, "holdEventEnabled": true,
             "holdWaitTime": 0.3, "holdEventFireOnce": true,
             "holdCancelledBeforeLongPressEventEnabled": true})",
         0.4, "down hold cancelled up "},
    };
    for (const auto& [settings, seconds, heard] : cases) {
        SceneObject& object = Place(R"({"size": [200, 80], "Image": "button", "AdvancedButton": )" +
                                    std::string(settings) + "}");
        AdvancedButton& button = Listen(*object.Get<AdvancedButton>());
        Frames(50);  // a press that comes sooner is still meant for the button before
        EXPECT_EQ(Hold(button, seconds), heard) << settings;
        // The same press again must give the same words, so nothing of the first one, such as a
        // hold that was already fired, may remain in the button.
        EXPECT_EQ(Hold(button, seconds), heard) << "for the second time: " << settings;
        // The next case puts its button in the same place, so this one has to be gone before the
        // next press.
        Engine::TheWorld().DestroyNow(object);
    }
}

// Holds begin after 0.3 seconds and repeat each 0.1. There is no long press here, yet a hold that
// ends is still told as cancelled.
constexpr const char* kHeld = R"({"size": [200, 80], "Image": "button", "AdvancedButton": {
    "holdEventEnabled": true, "holdWaitTime": 0.3, "holdEventFrequency": 0.1,
    "holdCancelledBeforeLongPressEventEnabled": true}})";

TEST_F(AdvancedButtonTest, AFingerThatLeavesEndsThePress) {
    AdvancedButton& button = Listen(*Place(kHeld).Get<AdvancedButton>());
    Press(PixelOf(button.Host()));
    // 20 frames are a third of a second: past the first hold at 0.3 and short of the second at
    // 0.4.
    Frames(20);
    // Leaving the button cancels the hold at once, and the 60 frames outside bring no further one.
    // The button goes up only when the finger is lifted, and no click comes of it.
    Move({5, 5});
    Frames(60);
    EXPECT_EQ(Heard(), "down hold cancelled ");
    Release({5, 5});
    EXPECT_EQ(Heard(), "up ");
}

TEST_F(AdvancedButtonTest, AButtonThatIsSwitchedOffUnderTheFingerStartsAnew) {
    AdvancedButton& button = Listen(*Place(kHeld).Get<AdvancedButton>());
    // Added after the listeners of the fixture, which have noted the hold by the time the button
    // is switched off.
    button.OnHoldButtonEvent().Add(&button, [&] { button.Host().SetActive(false); });
    // Neither up nor cancelled is told, although the finger is lifted later: a button that is
    // switched off says nothing more.
    EXPECT_EQ(Hold(button, 1), "down hold ");
    button.Host().SetActive(true);
    Frames(30);
    // The earlier press must not live on. If its hold were still counted, this short one would not
    // end as a click.
    EXPECT_EQ(Hold(button, 0.1), "down up click ");
}

TEST_F(AdvancedButtonTest, InAListThePressLastsAsLongAsTheFingerScrolls) {
    SceneObject& view = Place(R"({
        "size": [400, 400], "Image": "panel", "EventingScrollRect": {"horizontal": false}, "children": {
            "Content": {"at": "top wide", "size": [0, 1000], "children": {
                "Bet": {"size": [200, 80], "at": "top", "move": [0, -200], "Image": "button", "AdvancedButton": {
                    "holdEventEnabled": true, "holdWaitTime": 0.2, "holdEventFireOnce": true,
                    "holdCancelledBeforeLongPressEventEnabled": true}}}}}})");
    AdvancedButton& button = Listen(*view.GetInChildren<AdvancedButton>());
    const Vector at = PixelOf(button.Host());
    Press(at);
    // Moving 30 pixels turns the press into a drag of the list. The button goes up at once and
    // there is no click, but the finger is still down.
    Move(at - Vector{0, 30});
    EXPECT_TRUE(view.Get<EventingScrollRect>()->IsBeingDragged());
    EXPECT_EQ(Heard(), "down up ");
    Frames(30);
    // The time of the press runs on while the list is dragged, so the hold after 0.2 seconds still
    // comes. It is cancelled only when the finger is lifted.
    EXPECT_EQ(Heard(), "hold ");
    Release(at - Vector{0, 30});
    Frames(30);
    EXPECT_EQ(Heard(), "cancelled ");
}

// ---- Switched on and off ----

TEST_F(AdvancedButtonTest, ADisabledButtonIsDimmedWithAllThatBelongsToIt) {
    SceneObject& object = Place(R"({"size": [200, 80], "Image": {"picture": "button", "color": "#ffccaa"},
        "Button": {}, "ButtonDisableHandler": {"AllText": "Caption", "AllImages": "Coin",
            "onDisable": {"Lock.SetActive": true}, "onEnable": {"Lock.SetActive": false}},
        "children": {"Caption": {"size": [100, 40], "Label": {"text": "Buy", "style": "Button", "color": "#ffee00"}},
                     "Coin": {"Image": "coin"}, "Lock": {"off": true}}})");
    auto& handler = *object.Get<ButtonDisableHandler>();
    // Reads the button's own image, the caption and the coin in a fixed order, so that one
    // comparison covers the three.
    const auto colors = [&] {
        return std::vector{object.Get<Image>()->Color(),
                           object.Find("Caption")->Get<Engine::Label>()->Color(),
                           object.Find("Coin")->Get<Image>()->Color()};
    };
    // Three equal greys: dimming replaces the colors of the content instead of mixing with them.
    const std::vector<Color> normal = colors(), dimmed(3, Color{128, 128, 128});

    handler.SetButtonEnabled(false);
    EXPECT_EQ(colors(), dimmed);
    EXPECT_FALSE(handler.Button()->Interactable());
    EXPECT_TRUE(object.Find("Lock")->IsActive());
    // With the second argument set, the button works again and the lock goes away, but the colors
    // are left dimmed. The plain call afterwards has to restore them, although the button is
    // enabled already.
    handler.SetButtonEnabled(true, true);
    EXPECT_EQ(colors(), dimmed);
    EXPECT_TRUE(handler.Button()->Interactable());
    EXPECT_FALSE(object.Find("Lock")->IsActive());
    handler.SetButtonEnabled(true);
    EXPECT_EQ(colors(), normal);
}

// ---- Held for a while ----

class Collector : public Engine::Component, public IHoldButton {
public:
    void HoldButtonStarted(HoldButton&) override { heard += "started "; }
    // Turns the result into one word: valid for a press that lasted long enough, short when only
    // the duration was missing, and deaf for the rest.
    void HoldButtonPressed(HoldButton&, const HoldButtonResult& result) override {
        heard += result.Valid() ? "valid " : result.ValidWithoutDuration() ? "short " : "deaf ";
    }
    std::string heard;
};

TEST_F(AdvancedButtonTest, AHoldButtonTellsHowEachPressWas) {
    SceneObject& object =
        Place(R"({"size": [200, 80], "Image": "button", "HoldButton": {"durationThreshold": 1}})");
    auto& button = *object.Get<HoldButton>();
    // Sits on the root of the world and not on the button, because the button keeps a plain
    // pointer to it.
    auto& collector = Engine::TheWorld().Root().Add<Collector>();
    button.holdButtonInterface = &collector;
    const auto hold = [&](double seconds, Vector releasedAt) {
        // The clock stands still at zero for the press and at the given time for the release, so a
        // press lasts exactly as long as asked. That allows a test right at the threshold: 1
        // second counts as valid.
        Engine::HoldClock(Engine::Instant());
        Press(PixelOf(object));
        Engine::HoldClock(Engine::Instant(std::chrono::milliseconds(int(seconds * 1000))));
        Release(releasedAt);
        Engine::ReleaseClock();
        return std::exchange(collector.heard, {});
    };
    EXPECT_EQ(hold(0.5, PixelOf(object)), "started short ");
    EXPECT_EQ(hold(1, PixelOf(object)), "started valid ");
    // Letting go elsewhere gives no result at all, however long the press was.
    EXPECT_EQ(hold(2, {5, 5}), "started ");
    button.SetInteractable(false);
    // A button that is not interactable does not report a start, but still passes on the press,
    // with a result that is not valid.
    EXPECT_EQ(hold(2, PixelOf(object)), "deaf ");
}

}  // namespace
}  // namespace Slots
