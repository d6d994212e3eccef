/*
 * Tests the controls as a player uses them: scenes are built from JSON, touches and keys are fed
 * in at pixel positions, and frames are run so that labels, layouts and animations can follow. The
 * controls' events are recorded as text in one shared string. Heard returns that string and
 * empties it, so each check covers what was raised since the previous call, and a bare call
 * discards what doesn't matter. The tests compare both the events and the state that the player
 * sees.
 */
#include <sstream>

#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Slider.h"
#include "engine/ui/ToggleGroup.h"
#include "engine/ui/Utf8.h"
#include "tests/support/ScreenTest.h"

namespace Engine {
namespace {

class ControlsTest : public ScreenTest {
protected:
    // Registers the template that the toggles take over with "use": "Tab". Its mark is the child
    // that shows whether the toggle is on.
    ControlsTest() {
        Write("templates", R"({"Image": "button", "Toggle": {"mark": "Mark"}, "children": {"Mark": {}}})",
              "Tab");
    }

    // Records the values of an event as text.
    template <class T>
    void Listen(Event<T>& event, const std::string& name) {
        // The listener copies the name and doesn't hold the fixture, so it can still be called
        // while the fixture is being destroyed. An entry is the name, the value and a space, such
        // as "Musicfalse ".
        event.Add(&TheWorld().Root(), [name](T value) {
            std::ostringstream text;
            text << std::boolalpha << value;
            _heard += name + text.str() + ' ';
        });
    }
    static std::string Heard() { return std::exchange(_heard, {}); }

    // Static, because controls still raise events while the world is destroyed.
    static inline std::string _heard;
};

// ---- Buttons ----

constexpr const char* kDialog = R"({
    "size": [600, 400], "CanvasGroup": {}, "children": {
        "Plain": {"move": [0, 100], "Image": "button", "Button": {"onClick": {"Plain.SetAlpha": 0.5}}},
        "Animated": {"move": [0, -100], "Animator": "ButtonPress", "Image": "button", "Button": {}}
    }
})";

TEST_F(ControlsTest, AButtonThatIsDeafDoesNothing) {
    SceneObject& dialog = Place(kDialog);
    Button& button = *dialog.Find("Plain")->Get<Button>();
    CanvasGroup& group = *dialog.Get<CanvasGroup>();
    int clicks = 0;
    button.OnClick().Add(&button, [&] { ++clicks; });
    // Clicks, then returns the count and sets it back to zero, so each check stands alone.
    const auto clicksOf = [&] { return Click(button.Host()), std::exchange(clicks, 0); };
    EXPECT_EQ(clicksOf(), 1);
    EXPECT_NEAR(button.Get<Image>()->Alpha(), 0.5, 0.01);  // the action that content has bound to the button

    button.SetInteractable(false);
    EXPECT_EQ(clicksOf(), 0);
    button.SetInteractable(true);
    group.SetInteractable(false);
    EXPECT_EQ(clicksOf(), 0);
    // A disabled group has no say, although it is still set to be not interactable.
    group.SetEnabled(false);
    EXPECT_EQ(clicksOf(), 1);
    group.SetEnabled(true);
    group.SetInteractable(true);
    // The button itself would still react, but touches now pass through the whole group.
    group.SetBlocksTouches(false);
    EXPECT_EQ(clicksOf(), 0);
    group.SetBlocksTouches(true);

    const Vector at = PixelOf(button.Host());
    Press(at);
    group.SetInteractable(false);  // the dialog closes while the finger is down
    // Whether the button is deaf is decided again at the release, so a press that began in time
    // gives no click.
    Release(at);
    EXPECT_EQ(clicks, 0);
}

TEST_F(ControlsTest, AButtonLooksPressed) {
    SceneObject& dialog = Place(kDialog);
    SceneObject& animated = *dialog.Find("Animated");
    Press(PixelOf(animated));
    Frames(10);
    EXPECT_NEAR(animated.place.scale.x, 0.93, 0.001);
    // The finger leaves the button without being released, and the button grows back. Since this
    // finger is still down, the next presses use finger 1.
    Move({5, 5});
    Frames(20);
    EXPECT_NEAR(animated.place.scale.x, 1, 0.001);

    // A button that is hidden during a press returns in its full size, and the next press shrinks it as much.
    Press(PixelOf(animated), 1);
    Frames(10);
    // The press is broken off while the button is small, so the animation doesn't get to grow it
    // back.
    animated.SetActive(false);
    Release(PixelOf(animated), 1);
    animated.SetActive(true);
    Frames(1);
    EXPECT_NEAR(animated.place.scale.x, 1, 0.001);
    Press(PixelOf(animated), 1);
    Frames(30);
    // If the shrunken size had been taken for the normal one, this would be 0.93 * 0.93, about
    // 0.865.
    EXPECT_NEAR(animated.place.scale.x, 0.93, 0.001);
}

// ---- Toggles ----

TEST_F(ControlsTest, OfAGroupOneToggleIsOn) {
    // "Alone" is a child of the group's object but names no group, so the group doesn't govern it.
    SceneObject& page = Place(R"({
        "size": [900, 200], "children": {"Tabs": {"at": "fill", "ToggleGroup": {}, "children": {
            "Music": {"move": [-300, 0], "use": "Tab", "Toggle": {"isOn": true, "group": "Tabs"}},
            "Sound": {"use": "Tab", "Toggle": {"group": "Tabs"}},
            "Alone": {"move": [300, 0], "use": "Tab"}
        }}}
    })");
    const auto toggle = [&](const char* name) -> Toggle& {
        return *page.Find("Tabs")->Find(name)->Get<Toggle>();
    };
    // Listening starts after the scene is built, so the initial state of "Music" isn't recorded.
    for (const char* name : {"Music", "Sound", "Alone"}) Listen(toggle(name).OnValueChanged(), name);
    const auto isMarked = [&](const char* name) { return toggle(name).Host().Find("Mark")->IsActive(); };
    EXPECT_TRUE(isMarked("Music") && !isMarked("Sound"));

    Click(toggle("Sound").Host());
    // The toggle that was on goes off first, then the new one reports itself.
    EXPECT_EQ(Heard(), "Musicfalse Soundtrue ");
    EXPECT_TRUE(!isMarked("Music") && isMarked("Sound"));
    Click(toggle("Sound").Host());
    EXPECT_EQ(Heard(), "");  // one toggle of the group has to be on
    page.Find("Tabs")->Get<ToggleGroup>()->SetAllowSwitchOff(true);
    Click(toggle("Sound").Host());
    EXPECT_EQ(Heard(), "Soundfalse ");

    Click(toggle("Alone").Host());
    // The second argument keeps the event silent. The mark still has to follow the value.
    toggle("Alone").Set(false, false);
    EXPECT_EQ(Heard(), "Alonetrue ");
    EXPECT_FALSE(isMarked("Alone"));
}

// ---- Sliders ----

TEST_F(ControlsTest, ASliderFollowsTheFinger) {
    SceneObject& object = Place(R"({
        "size": [400, 40], "Image": "panel",
        "Slider": {"maxValue": 10, "wholeNumbers": true, "value": 2, "fill": "Fill", "handle": "Handle"},
        "children": {"Fill": {"at": "fill", "Image": "button"}, "Handle": {"at": "left", "pivot": 0.5, "size": [40, 40], "Image": "button"}}
    })");
    Slider& slider = *object.Get<Slider>();
    Listen(slider.OnValueChanged(), "");
    const SceneObject& handle = *object.Find("Handle");
    const Vector middle = PixelOf(object);
    // The handle's centre travels the full width of 400, which makes 40 for each whole number. The
    // value 2 lies at 80 from the left edge, or 120 left of the middle.
    EXPECT_NEAR(PixelOf(handle).x, middle.x - 120, 0.51);

    // Grips the handle 12 pixels off its centre. The slider must keep that distance instead of
    // jumping to the finger.
    const Vector grip = PixelOf(handle) + Vector{12, 0};
    Press(grip);
    EXPECT_EQ(Heard(), "");  // touching the handle doesn't change the value
    // The handle goes from -120 to 5, which is 205 from the left edge: 205 / 40 = 5.125, rounded
    // to 5. The next move goes far beyond the end and stops at 10.
    Move(grip + Vector{125, 0});
    Move(grip + Vector{900, 0});
    EXPECT_EQ(Heard(), "5 10 ");
    EXPECT_EQ(SizeOf(*object.Find("Fill")).x, 400);
    Release(grip);

    Click(object);  // a touch beside the handle moves it there
    EXPECT_EQ(slider.Value(), 5);
    // Values set by code are limited to the range as well, here to 0.
    slider.Set(-3, false);
    EXPECT_EQ(slider.Value(), 0);
    slider.SetInteractable(false);
    // Discards the event of the click above.
    Heard();
    Click(object);
    EXPECT_EQ(Heard(), "");
}

// ---- Dropdowns ----

TEST_F(ControlsTest, ADropdownIsOpenedAndChosenFromByTouch) {
    // "Item" is the pattern for the rows of the list. The list hangs from the lower edge of the
    // button, at 200 - 30 = 170, and three rows of 60 reach down across the centre of "Below" at
    // 110. The list therefore needs its own canvas with a higher order to receive the touch.
    SceneObject& page = Place(R"({
        "at": "fill", "children": {
            "Choice": {
                "move": [0, 200], "size": [300, 60], "Image": "button",
                "Dropdown": {"options": ["Public", "Private", "Hidden"], "item": "Item"},
                "children": {
                    "Caption": {"at": "fill", "Label": {"style": "Body"}},
                    "List": {
                        "at": "bottom wide", "pivot": [0.5, 1], "Canvas": {"sortingOrder": 100}, "Image": "panel",
                        "VerticalLayout": {"controlWidth": true, "expandWidth": true}, "ContentSizeFitter": "PreferredSize",
                        "children": {"Item": {
                            "size": [0, 60], "Image": "button", "Toggle": {}, "LayoutElement": {"preferredHeight": 60},
                            "children": {"Text": {"at": "fill", "Label": {"style": "Body"}}}
                        }}
                    }
                }
            },
            "Below": {"move": [0, 110], "Image": "button", "Button": {}}
        }
    })");
    Dropdown& dropdown = *page.Find("Choice")->Get<Dropdown>();
    Button& below = *page.Find("Below")->Get<Button>();
    Listen(dropdown.OnValueChanged(), "");
    below.OnClick().Add(&below, [&] { _heard += "below "; });
    // The rows are named after their options. They exist only while the list is open, so this
    // gives null once it is closed.
    const auto list = [&](const char* name) { return page.Find("Choice/List")->Find(name); };
    Frames(1);
    EXPECT_EQ(page.Find("Choice/Caption")->Get<Label>()->Text(), "Public");

    Click(dropdown.Host());
    // The rows need a frame to get their places before one of them can be clicked.
    Frames(1);
    ASSERT_TRUE(dropdown.IsOpen() && list("Hidden"));
    EXPECT_TRUE(list("Public")->Get<Toggle>()->IsOn());
    Click(*list("Private"));  // the list lies above the next button
    EXPECT_EQ(Heard(), "1 ");
    EXPECT_EQ(dropdown.ChosenOption(), "Private");
    EXPECT_FALSE(dropdown.IsOpen());
    EXPECT_FALSE(list("Private"));

    Click(dropdown.Host());
    // The click goes to the position of "Below", but the open list takes it, so no "below " is
    // recorded.
    Click(below.Host());  // a touch outside the list only closes it
    EXPECT_FALSE(dropdown.IsOpen());
    EXPECT_EQ(Heard(), "");
    Frames(50);
    Click(below.Host());
    EXPECT_EQ(Heard(), "below ");

    // The chosen index 1 no longer exists, so the value falls back to 0. That is no choice by the
    // player and raises no event.
    dropdown.SetOptions({"Alone"});
    EXPECT_EQ(dropdown.Value(), 0);
    dropdown.SetOptions({});
    // Without options a click has nothing to offer, and the chosen option is an empty text rather
    // than an access beyond the end.
    Click(dropdown.Host());
    Frames(1);
    EXPECT_EQ(dropdown.ChosenOption(), "");
    EXPECT_EQ(Heard(), "");
}

// ---- Input fields ----

class InputFieldTest : public ControlsTest {
protected:
    InputFieldTest() {
        // The three prefixes keep the events apart in one string, so their order can be checked
        // too.
        Listen(_field.OnValueChanged(), "=");
        Listen(_field.OnSubmit(), "submit ");
        Listen(_field.OnEndEdit(), "end ");
    }
    // The label takes over the field's text during a frame, so one has to run before it is read.
    std::string Shown() { return Frames(1), _object.Find("Label")->Get<Label>()->Text(); }
    // Gap n lies before letter n, counted from 0. The offset moves the point from the foot of the
    // caret up into the line, so the touch lands on the text.
    Vector PixelOfGap(std::size_t letter) const {
        const Label& label = *_object.Find("Label")->Get<Label>();
        return Screen().Of(label.Host()).ToPixel(label.GapBefore(letter).foot + Vector{1, 10});
    }
    // As a keyboard does: a letter's key comes before its text.
    static void PressKeys(std::string_view letters) {
        for (const char letter : letters) {
            Stroke(Key(letter));
            Type({&letter, 1});
        }
    }
    static void Stroke(Key key, bool isShifted = false, bool isCommand = false) {
        // The order of the arguments differs from that of Stroke. The frame lets the field handle
        // this key before the next one comes.
        TheInput().FeedKey(key, isCommand, false, isShifted);
        Frames(1);
    }

    // Has to be declared before _field, which is taken from it. Both are ready when the
    // constructor's body starts to listen.
    SceneObject& _object = Place(R"({
        "size": [300, 60], "Image": "button", "InputField": {"characterLimit": 12, "placeholder": "Hint"},
        "children": {
            "Label": {"at": "fill", "Label": {"style": "Body", "align": "left"}},
            "Hint": {"at": "fill", "Label": {"text": "Your name", "style": "Body", "align": "left"}}
        }
    })");
    InputField& _field = *_object.Get<InputField>();
};

TEST_F(InputFieldTest, TakesWhatIsTypedWhileItHasTheFocus) {
    // Without the focus the text goes nowhere, and the hint stays because the field is empty.
    Type("lost");
    EXPECT_EQ(_field.Text(), "");
    EXPECT_TRUE(_object.Find("Hint")->IsActive());
    Click(_object);
    // One piece of typed text raises one event, and what looks like markup is kept as plain
    // letters.
    Type("Zoé <b>");
    EXPECT_EQ(Shown(), "Zoé <b>");
    EXPECT_FALSE(_object.Find("Hint")->IsActive());
    EXPECT_EQ(Heard(), "=Zoé <b> ");

    // Backspace removes the ">". Home and Right put the caret behind the "Z", where Delete removes
    // the "o". The "a" then goes in there, and the line break is dropped.
    Stroke(Key::Backspace);
    Stroke(Key::Home);
    Stroke(Key::Right);
    Stroke(Key::Delete);
    Type("a\n");
    EXPECT_EQ(_field.Text(), "Zaé <b");
    // Six letters are there, so just 012345 fits below the limit of 12. The limit counts letters
    // and not bytes: the "é" alone takes two.
    Type("0123456789");
    EXPECT_EQ(FromUtf8(_field.Text()).size(), 12u);
    Heard();
    // Enter ends the edit before it submits, and takes the focus away, so the "x" is lost.
    Stroke(Key::Enter);
    Type("x");
    EXPECT_EQ(Heard(), "end Za012345é <b submit Za012345é <b ");
}

TEST_F(InputFieldTest, ATouchPlacesTheCaretAndOneElsewhereEndsTheEdit) {
    _field.Set("wind", false);
    Frames(1);
    // The same touch gives the field the focus and puts the caret between "wi" and "nd".
    Press(PixelOfGap(2));
    Release(PixelOfGap(2));
    Type("-");
    EXPECT_EQ(_field.Text(), "wi-nd");
    // Leaving the field ends the edit but submits nothing.
    Press({5, 5});
    EXPECT_FALSE(_field.IsFocused());
    EXPECT_EQ(Heard(), "=wi-nd end wi-nd ");
}

TEST_F(InputFieldTest, ALongTextKeepsItsCaretInSight) {
    // Zero means no limit. The text has 25 letters, more than the 12 the scene allows.
    _field.SetCharacterLimit(0);
    _field.Select();
    Type("the quick brown fox jumps");
    Frames(1);
    const SceneObject& label = *_object.Find("Label");
    const auto caret = [&](std::size_t letter) {
        // The label itself is shifted to keep the caret visible, so the caret's place in the field
        // is the sum of the two.
        return label.place.position.x + label.Get<Label>()->GapBefore(letter).foot.x;
    };
    // The field reaches from -150 to 150. At the end of the text the caret stops 2 short of the
    // right edge, and at the start it lies exactly on the left one.
    EXPECT_NEAR(caret(25), 148, 0.1);
    Stroke(Key::Home);
    Frames(1);
    EXPECT_NEAR(caret(0), -150, 0.1);
}

TEST_F(InputFieldTest, KindsRefuseOtherLetters) {
    const struct {
        // A letter that doesn't fit is skipped and the rest goes on. A minus counts only at the
        // start, and only the first point or @ is taken. Password and Pin keep the text but show
        // dots.
        const char *kind, *typed, *taken, *shown;
    } cases[] = {
        {"IntegerNumber", "-1-2.5a", "-125", "-125"},
        {"DecimalNumber", "1.2.5,-", "1.25", "1.25"},
        {"Alphanumeric", "a b_ç9", "ab9", "ab9"},
        {"EmailAddress", "a@b@c .io", "a@bc.io", "a@bc.io"},
        {"Password", "a b", "a b", "•••"},
        {"Pin", "1a2", "12", "••"},
    };
    for (const auto& [kind, typed, taken, shown] : cases) {
        SceneObject& object = Place(R"({"size": [300, 60], "InputField": {"kind": ")" + std::string(kind) +
                                    R"("}, "children": {"Label": {"Label": {"style": "Body"}}}})");
        InputField& field = *object.Get<InputField>();
        field.Select();
        Type(typed);
        EXPECT_EQ(field.Text(), taken) << kind;
        Frames(1);
        EXPECT_EQ(object.Find("Label")->Get<Label>()->Text(), shown) << kind;
        // Takes this field out of play before the next one gets the focus.
        object.SetActive(false);
    }
}

TEST_F(InputFieldTest, TypingTakesThePlaceOfWhatIsSelected) {
    const auto keys = [](std::initializer_list<Key> pressed, bool isShifted) {
        for (const Key key : pressed) Stroke(key, isShifted);
    };
    // Press and release are sent as the mouse because double clicks and dragging select with the
    // mouse, whereas a finger only places the caret.
    const auto click = [this](std::size_t gap) {
        Press(PixelOfGap(gap), kMouse);
        Release(PixelOfGap(gap), kMouse);
    };
    const auto drag = [this](std::size_t from, std::size_t to, std::int64_t finger) {
        Press(PixelOfGap(from), finger);
        Move(PixelOfGap(to), finger);
        Release(PixelOfGap(to), finger);
    };
    // Each case starts with "old sail" and the caret at its end, selects something and then types
    // "x". What is missing from the result is what was selected. Dragging from gap 1 to gap 6
    // covers "ld sa" and leaves "oxil", in either direction.
    const struct {
        const char* how;
        std::function<void()> select;
        const char* text;
    } cases[] = {
        {"all", [] { Stroke(Key('a'), false, true); }, "x"},
        {"Shift and an arrow",
         [&] {
             // Selects "il", the last two letters.
             keys({Key::Left, Key::Left}, true);
         },
         "old sax"},
        {"back again",
         [&] {
             // The third arrow takes the "i" out of the selection again, so only the "l" is
             // replaced.
             keys({Key::Left, Key::Left, Key::Right}, true);
         },
         "old saix"},
        {"Shift and Home", [&] { keys({Key::Left}, false), keys({Key::Home}, true); }, "xl"},
        {"Shift and End",
         [&] {
             // The caret stands behind the "o" when the selection starts, so everything after it
             // goes.
             keys({Key::Home, Key::Right}, false), keys({Key::End}, true);
         },
         "ox"},
        {"an arrow leaves the selection at its end",
         [&] { keys({Key::Home}, true), keys({Key::Left}, false); }, "xold sail"},
        {"a double click", [&] { click(5), click(5); }, "old x"},
        {"two clicks", [&] { click(5), Frames(60), click(5); }, "old sxail"},
        {"a drag", [&] { drag(1, 6, kMouse); }, "oxil"},
        {"a drag over one letter", [&] { drag(4, 5, kMouse); }, "old xail"},
        {"a drag backwards", [&] { drag(6, 1, kMouse); }, "oxil"},
        {"a finger only moves the caret", [&] { drag(1, 6, 0); }, "old saxil"},
    };
    for (const auto& [how, select, text] : cases) {
        // Ends the previous case's edit first, so neither its selection nor its caret carries
        // over.
        _field.Deselect();
        _field.Set("old sail", false);
        // Enough time must pass that the last click of one case and the first of the next don't
        // count as a double click.
        Frames(60);
        _field.Select();
        select();
        PressKeys("x");
        EXPECT_EQ(_field.Text(), text) << how;
    }
    Heard();
    Stroke(Key('a'), false, true);
    // The selection is removed only when a letter is accepted. A line break isn't, so the text
    // stays as it was.
    Type("\n");
    EXPECT_EQ(_field.Text(), "old saxil");  // nothing came in its place
    // Removing the old text and putting in the new is one change with one event.
    PressKeys("y");
    EXPECT_EQ(Heard(), "=y ");  // listeners never see it empty
}

TEST_F(InputFieldTest, CopiesAndPastesWhatIsSelected) {
    _field.Set("quay", false);
    _field.Select();
    const auto command = [](char key) { Stroke(Key(key), false, true); };
    Stroke(Key::Left, true);
    Stroke(Key::Left, true);
    // Cuts the two selected letters. Pasting twice then shows that the clipboard keeps its
    // content.
    command('x');
    EXPECT_EQ(_field.Text(), "qu");
    EXPECT_EQ(Clipboard(), "ay");
    command('v');
    command('v');
    EXPECT_EQ(_field.Text(), "quayay");

    SceneObject& secret = Place(
        R"({"InputField": {"kind": "Password", "text": "hush now"}, "children": {"Label": {"Label": {"style": "Body"}}}})");
    secret.Get<InputField>()->Select();
    // Neither copying nor cutting may let hidden text out, so the clipboard still holds "ay" from
    // the first field, and the refused cut leaves the text whole.
    for (const char key : {'a', 'c', 'x'}) command(key);
    EXPECT_EQ(secret.Get<InputField>()->Text(), "hush now");
    EXPECT_EQ(Clipboard(), "ay");
}

TEST_F(InputFieldTest, TheTabKeyGoesRoundAForm) {
    // The settings are inserted behind the text, so they have to begin with a comma.
    const auto field = [](const std::string& settings) {
        return R"({"InputField": {"text": "old")" + settings +
               R"(}, "children": {"Label": {"Label": {"style": "Body"}}}})";
    };
    SceneObject& form = Place(R"({"children": {"First": )" + field("") + R"(, "Deaf": )" +
                              field(R"(, "interactable": false)") + R"(, "Second": )" + field("") +
                              R"(, "Third": )" + field("") + "}}");
    // "Third" is hidden and "Deaf" can't be used, so Tab has to pass over both.
    form.Find("Third")->SetActive(false);
    form.Find("First")->Get<InputField>()->Select();
    PressKeys("a");
    // Tab selects the whole text of the field it reaches, which is why "b" replaces "old". The
    // second Tab goes round from "Second" to "First", where "c" replaces what was there, and Shift
    // with Tab goes back to "Second" for the "d".
    Stroke(Key::Tab);
    PressKeys("b");
    Stroke(Key::Tab);
    PressKeys("c");
    Stroke(Key::Tab, true);
    PressKeys("d");
    std::string texts;
    // The argument includes inactive objects, so "Third" appears with its untouched text.
    for (const InputField* each : form.GetAllInChildren<InputField>(true)) texts += each->Text() + ' ';
    EXPECT_EQ(texts, "c old d old ");
}

}  // namespace
}  // namespace Engine
