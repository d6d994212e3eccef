/*
 * Feeds touches, wheel turns and keys into TheInput and checks who hears of them and in what
 * order. Target and Pane add a word to one shared string for the events they handle; Heard hands
 * that text over and empties it, so that the next check sees only what came since. The fixture
 * places a pane with the targets Alpha and Beta, one above the other with a gap between them. A
 * target hears the press, while the pane behind it takes drags and the wheel.
 */
#include "engine/input/Input.h"

#include <SDL.h>

#include "engine/input/Pointers.h"
#include "engine/object/Described.h"
#include "tests/support/ScreenTest.h"

namespace Engine {
namespace {

std::string heard;

// Writes down what it hears with the first letter of its object's name, as in "Adown " for Alpha.
// At the event named in hideIn it switches its object off, and at the one in failIn it throws,
// both after the word is written.
class Target : public Component, public IPointerHandler {
public:
    bool TakesTouches() const override { return true; }
    void OnPointerEnter(const PointerEvent&) override { Note("enter"); }
    void OnPointerDown(const PointerEvent&) override { Note("down"); }
    void OnPointerUp(const PointerEvent&) override { Note("up"); }
    void OnPointerClick(const PointerEvent&) override { Note("click"); }
    void OnPointerExit(const PointerEvent&) override { Note("exit"); }
    bool LeadsOut() const override { return leadsOut; }

    std::string failIn, hideIn;
    bool leadsOut = false;
    AUTHORED(Target, failIn, hideIn, leadsOut)

private:
    void Note(const std::string& what) {
        heard += Host().Name()[0] + what + ' ';
        if (what == hideIn) Host().SetActive(false);
        if (what == failIn) throw std::runtime_error("as asked");
    }
};
DESCRIBED(Target, Component);

class Pane : public Component, public IDragHandler, public IScrollHandler {
public:
    bool TakesTouches() const override { return true; }
    void OnInitializePotentialDrag(const PointerEvent&) override { heard += "touched "; }
    void OnBeginDrag(const PointerEvent&) override { heard += "begin "; }
    void OnDrag(const PointerEvent&) override { heard += "drag "; }
    void OnEndDrag(const PointerEvent&) override { heard += "end "; }
    void OnScroll(const PointerEvent& event) override {
        heard += event.wheel.y > 0 ? "scrollUp " : "scrollDown ";
    }
};
DESCRIBED(Pane, Component);

class InputTest : public ScreenTest {
protected:
    // Runs after the members below are set up, and so drops whatever was heard while the pane was
    // placed.
    InputTest() { heard.clear(); }
    static std::string Heard() { return std::exchange(heard, {}); }

    // Has to stay before the two positions, which are worked out from it: members are set up in
    // the order of their declaration.
    SceneObject& _pane = Place(R"({"size": [400, 600], "Pane": {}, "children": {
        "Alpha": {"size": [200, 100], "move": [0, 100], "Target": {}},
        "Beta": {"size": [200, 100], "move": [0, -100], "Target": {}}}})");
    const Vector _alpha = PixelOf(*_pane.Find("Alpha")), _beta = PixelOf(*_pane.Find("Beta"));
};

TEST_F(InputTest, AClickIsAPressAndAReleaseOnOneControl) {
    Press(_alpha);
    Release(_alpha);
    EXPECT_EQ(Heard(), "Aenter Adown touched Aup Aclick Aexit ");

    // When the pane begins to drag, it takes the press from Alpha, which hears an up but no click,
    // even though the finger is released over it in the end.
    Press(_alpha);
    Move({1, 1});  // too far for a press, so the pane starts to drag
    EXPECT_EQ(Heard(), "Aenter Adown touched Aexit begin Aup drag ");
    Release(_alpha);
    EXPECT_EQ(Heard(), "Aenter drag end Aexit ");
}

TEST_F(InputTest, WithoutADragAReleaseElsewhereIsNoClick) {
    _pane.Get<Pane>()->SetEnabled(false);
    Press(_alpha);
    Move(_beta);
    Release(_beta);
    EXPECT_EQ(Heard(), "Aenter Adown Aexit Benter Aup Bexit ");
}

// A pressed button shrinks, and windows open and close while a finger is down.
TEST_F(InputTest, AFingerThatStaysClicksWhateverItsControlDoes) {
    SceneObject &alpha = *_pane.Find("Alpha"), &beta = *_pane.Find("Beta");
    // Alpha is 200 by 100, so the rim lies one unit inside its corner. At scale 0.93 it reaches
    // only 93 by 46.5 from its middle, and a finger that rests there is then outside.
    const Vector rim = _alpha + Vector{99, 49}, up{0, 100}, down{0, -100};
    constexpr float kShrunk = 0.93f, kSlip = Pointers::kDragThreshold;
    // A press still clicks when its control shrinks or moves away under the finger, as long as the
    // finger slips less than the drag threshold. It does not when the control has vanished, or
    // when Beta covers the place where Alpha still is. Where the two swap places, Beta is under
    // the finger too, but does not lie over Alpha.
    const struct {
        const char* name;
        float alphaScale;
        Vector alphaAt, betaAt;
        float slip;
        bool isClick;
    } cases[] = {
        {"nothing", 1, up, down, 0, true},
        {"the finger slips off", 1, up, down, kSlip - 1, true},
        {"the finger leaves it", 1, up, down, kSlip + 1, false},
        {"it shrinks", kShrunk, up, down, 0, true},
        {"it shrinks and the finger slips", kShrunk, up, down, kSlip - 1, true},
        {"another takes its place", 1, down, up, 0, true},
        {"it is covered", 1, up, up, 0, false},
        {"it shrinks and is covered", kShrunk, up, up, 0, false},
        {"it vanishes", 0, up, down, 0, false},
    };
    _pane.Get<Pane>()->SetEnabled(false);
    for (const auto& [name, alphaScale, alphaAt, betaAt, slip, isClick] : cases) {
        Press(rim);
        alpha.SetScale({alphaScale, alphaScale}), alpha.SetPosition(alphaAt), beta.SetPosition(betaAt);
        Move(rim + Vector{slip, 0});
        Release(rim + Vector{slip, 0});
        EXPECT_EQ(Heard().find("Aclick") != std::string::npos, isClick) << name;
        alpha.SetScale({1, 1}), alpha.SetPosition(up), beta.SetPosition(down);
    }
}

// Otherwise a press could become a long one behind a window.
TEST_F(InputTest, AControlHearsThatItIsCoveredWhileTheFingerRests) {
    Press(_alpha);
    _pane.Find("Beta")->SetPosition({0, 100});
    // The finger reports nothing new, so the frame itself has to look again for what lies under
    // it.
    Frames(1);
    EXPECT_EQ(Heard(), "Aenter Adown touched Aexit Benter ");
}

TEST_F(InputTest, AControlThatIsOffOrGoneHearsNoClick) {
    // The destroyed Alpha has to come last, as it cannot be switched on again for another round.
    for (const bool isGone : {false, true}) {
        SceneObject& alpha = *_pane.Find("Alpha");
        Press(_alpha);
        isGone ? TheWorld().DestroyNow(alpha) : alpha.SetActive(false);
        Release(_alpha);
        EXPECT_EQ(Heard().find("click"), std::string::npos);
        if (!isGone) alpha.SetActive(true);
    }
}

TEST_F(InputTest, AFastFingerIsSeenInEveryPhase) {
    TheInput().FeedTouch(7, TouchPhase::Began, _alpha);
    TheInput().FeedTouch(7, TouchPhase::Moved, _alpha + Vector{1, 0});
    TheInput().FeedTouch(7, TouchPhase::Ended, _alpha + Vector{2, 0});
    TheInput().FeedTouch(7, TouchPhase::Began, _beta);
    std::string phases;
    for (int frame = 0; frame < 5; ++frame) {
        Frames(1);
        // The letters stand in the order of TouchPhase; S is a finger that rests.
        for (const Touch& touch : TheInput().Touches()) phases += "BMSEC"[int(touch.phase)];
        phases += ' ';
    }
    // Though all was fed at once, the beginning and the end each get a frame. The move between
    // them is merged into the end, and the finger's second touch waits until the first is over.
    EXPECT_EQ(phases, "B E B S S ");
    EXPECT_EQ(Heard(), "Aenter Adown touched Aup Aclick Aexit Benter Bdown touched ");
}

TEST_F(InputTest, AFingerThatBeginsTwiceIsLetGoInBetween) {
    Press(_alpha);
    Frames(1);
    // No end was reported for the first touch, so Alpha hears an up, but no click.
    Press(_beta);
    Frames(1);
    EXPECT_EQ(Heard(), "Aenter Adown touched Aup Aexit Benter Bdown touched ");
}

TEST_F(InputTest, TwoFingersPressTwoControls) {
    Press(_alpha, 1);
    Press(_beta, 2);
    Release(_beta, 2);
    EXPECT_EQ(Heard(), "Aenter Adown touched Benter Bdown touched Bup Bclick Bexit ");

    // From here on a second finger is ignored while another is down. The finger on Alpha keeps its
    // press and still clicks, and after its release finger 2 can press again.
    TheInput().SetMultiTouch(false);
    Press(_beta, 2);
    Release(_beta, 2);
    EXPECT_EQ(Heard(), "");
    Release(_alpha, 1);
    Press(_beta, 2);
    EXPECT_EQ(Heard(), "Aup Aclick Aexit Benter Bdown touched ");
}

TEST_F(InputTest, ATouchThatIsTakenAwayIsNoClick) {
    Press(_alpha);
    TheInput().CancelTouches();
    Frames(1);
    EXPECT_EQ(Heard(), "Aenter Adown touched Aup Aexit ");
    EXPECT_EQ(TheInput().Touches().at(0).phase, TouchPhase::Cancelled);
    Frames(1);
    EXPECT_TRUE(TheInput().Touches().empty());
}

TEST_F(InputTest, AControlMayHideOrFailWhileItIsPressed) {
    Target& target = *_pane.Find("Alpha")->Get<Target>();
    // Once it is off, Alpha hears neither up nor exit. The failure in "up" further down is
    // different: it is logged once, and click and exit still come.
    target.hideIn = "down";
    Press(_alpha);
    Release(_alpha);
    EXPECT_EQ(Heard(), "Aenter Adown touched ");

    target.Host().SetActive(true);
    target.hideIn = "";
    target.failIn = "up";
    Press(_alpha);
    Release(_alpha);
    EXPECT_EQ(Heard(), "Aenter Adown touched Aup Aclick Aexit ");
    EXPECT_EQ(LoggedProblems().size(), 1u);
}

TEST_F(InputTest, TheWheelReachesWhatIsUnderIt) {
    TheInput().FeedWheel(_alpha, {0, 1});
    // Lies outside the pane, so nobody hears it. Over Alpha, which does not handle the wheel, the
    // pane behind it does.
    TheInput().FeedWheel({1, 1}, {0, 1});
    TheInput().FeedWheel(_alpha, {0, -1});
    Frames(1);
    EXPECT_EQ(Heard(), "scrollUp scrollDown ");
}

TEST_F(InputTest, KeysGoDownOnceAndTextKeepsItsOrder) {
    SDL_Event event{};
    event.type = SDL_KEYDOWN;
    event.key.keysym.sym = SDLK_AC_BACK;
    TheInput().Feed(event);
    TheInput().FeedText("é");
    Frames(1);
    EXPECT_TRUE(TheInput().WentDown(Key::Back));
    ASSERT_EQ(TheInput().Strokes().size(), 2u);
    EXPECT_EQ(TheInput().Strokes()[1].text, "é");

    // A held key sends repeats, which must not count as going down again.
    event.key.repeat = 1;
    TheInput().Feed(event);
    Frames(1);
    EXPECT_FALSE(TheInput().WentDown(Key::Back));
}

TEST_F(InputTest, OnePressOfTheBackKeyIsTakenOnceAndAHastySecondOneWithIt) {
    const auto pressAndTake = [](auto... openSince) {
        TheInput().FeedKey(Key::Back);
        Frames(1);
        return TheInput().TakeBackKey(openSince...);
    };
    const double start = Time().real;
    EXPECT_TRUE(pressAndTake());
    EXPECT_FALSE(TheInput().TakeBackKey());
    // With the frame in pressAndTake, the next press comes two frames before int(kHaste * 60) and
    // is refused; the one after it comes right on that number and is taken. The refused press must
    // not start the wait anew.
    Frames(int(kHaste * 60) - 3);
    EXPECT_FALSE(pressAndTake());
    Frames(1);
    EXPECT_TRUE(pressAndTake());

    // A window that was open before hears again sooner than what has only come with the first press.
    Frames(int(kHasteAtWindow * 60) - 2);
    EXPECT_FALSE(pressAndTake(start));
    Frames(1);
    // This window opened after the last press that was taken, so the longer wait applies to it.
    // The window open since the start is served a frame later.
    EXPECT_FALSE(pressAndTake(Time().real));
    EXPECT_TRUE(pressAndTake(start));
}

TEST_F(InputTest, AHastySecondPressDoesNotReachWhatHasOnlyJustComeThere) {
    const auto click = [](Vector place) {
        Press(place);
        Release(place);
        return Heard();
    };
    const auto isReached = [&](Vector place) { return click(place).find("down") != std::string::npos; };
    SceneObject &alpha = *_pane.Find("Alpha"), &beta = *_pane.Find("Beta");
    EXPECT_TRUE(isReached(_alpha));
    EXPECT_TRUE(isReached(_alpha));  // the same control hears each press
    EXPECT_TRUE(isReached(_beta));
    EXPECT_TRUE(isReached(_alpha));

    alpha.SetActive(false);
    beta.SetPosition({0, 100});
    for (int frame = 0; frame < int(kHaste * 60); frame += 12) {  // however often it is tried meanwhile
        // A few pixels beside the last press still count as the same place. A refused press must
        // not prolong the wait, or the check after the loop would fail.
        EXPECT_FALSE(isReached(_alpha + Vector{3, 3}));
        Frames(10);
    }
    EXPECT_TRUE(isReached(_alpha));

    // Whoever pulls a list, and then presses what has come, means just that.
    Press(_alpha);
    // Far enough to make this a pull. After a mere click, Alpha, which has only just been switched
    // on again, would not be reached yet.
    Move(_alpha + Vector{30, 0});
    Release(_alpha);
    Heard();
    beta.SetActive(false), alpha.SetActive(true);
    EXPECT_TRUE(isReached(_alpha));
}

TEST_F(InputTest, WhoeverClosesAWindowSoonClosesTheOneBelowButNoneThatHasOnlyJustCome) {
    const auto open = [this]() -> SceneObject& {
        return Place(R"({"size": [90, 90], "move": [400, 0], "Target": {"leadsOut": true}})");
    };
    for (const bool isNew : {false, true}) {
        Frames(60);
        // An old window is opened before the first one and so is there during the first press; a
        // new one opens only after that press.
        SceneObject* next = isNew ? nullptr : &open();
        SceneObject& first = open();
        const Vector place = PixelOf(first);
        Press(place);
        Release(place);
        TheWorld().DestroyNow(first);
        if (isNew) next = &open();
        // Long enough for a window that was there at the first press, too short for one that has
        // come since. If the waits change, this number has to stay between them.
        Frames(30);
        Heard();
        Press(place);
        Release(place);
        EXPECT_EQ(Heard().find("click") == std::string::npos, isNew);
        TheWorld().DestroyNow(*next);
    }
}

// A touch screen also reports each touch as one of a mouse.
TEST_F(InputTest, WindowEventsBecomeOneTouchEach) {
    SDL_Event finger{}, mouse{};
    finger.type = SDL_FINGERDOWN;
    finger.tfinger.fingerId = 5, finger.tfinger.x = 0.5f, finger.tfinger.y = 0.25f;
    mouse.type = SDL_MOUSEBUTTONDOWN;
    mouse.button.which = SDL_TOUCH_MOUSEID, mouse.button.button = SDL_BUTTON_LEFT,
    mouse.button.state = SDL_PRESSED;
    TheInput().Feed(finger);
    TheInput().Feed(mouse);
    Frames(1);
    ASSERT_EQ(TheInput().Touches().size(), 1u);
    // SDL gives a finger's place as a part of the window: 0.5 of 1280 is 640, and 0.25 of 720 is
    // 180.
    EXPECT_EQ(TheInput().Touches()[0].position, (Vector{640, 180}));

    // Now the events come from a real mouse: its left button makes the second touch, its right
    // button none.
    mouse.button.which = 0, mouse.button.x = 10, mouse.button.y = 20;
    TheInput().Feed(mouse);
    mouse.button.button = SDL_BUTTON_RIGHT;
    TheInput().Feed(mouse);
    Frames(1);
    ASSERT_EQ(TheInput().Touches().size(), 2u);
    EXPECT_EQ(TheInput().Touches()[1].finger, kMouse);
}

}  // namespace
}  // namespace Engine
