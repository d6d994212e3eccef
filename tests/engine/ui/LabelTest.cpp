/*
 * Checks how text is measured, broken into lines, aligned, shrunk and drawn. Labels are made in
 * one style and a known rectangle; the tests then ask for sizes, for the foot of the gap before a
 * letter, for links or for the number of quads drawn. Many expected values rest on a font size of
 * 32 and a line height of 44.8, so a change to the "Body" style or its font moves them.
 */
#include "engine/ui/Label.h"

#include "engine/ui/Utf8.h"
#include "tests/support/ScreenTest.h"

namespace Engine {
namespace {

class LabelTest : public ScreenTest {
protected:
    // The fields follow a comma in the JSON text, so they must hold at least one entry.
    Label& Make(const std::string& fields, const char* size = "[250, 200]") {
        SceneObject& object =
            Place(R"({"size": )" + std::string(size) + R"(, "Label": {"style": "Body", )" + fields + "}}");
        return *object.Get<Label>();
    }
    // The text goes in by SetText and not through JSON, so quotes in marks need no escaping.
    // Wrapping is off to measure the text in one piece.
    float WidthOf(const std::string& text) {
        Label& label = Make(R"("wrap": false)");
        label.SetText(text);
        return label.PreferredWidth();
    }
    // The letters of each line, in the order of the text.
    static std::vector<std::string> Lines(const Label& label) {
        std::vector<std::string> lines;
        // Infinity makes the first letter open a line, so lines.back() has something to append to.
        float last = std::numeric_limits<float>::infinity();
        const std::u32string letters = FromUtf8(label.Text());
        for (std::size_t i = 0; i < letters.size(); ++i) {
            const float foot = label.GapBefore(i).foot.y;
            // A foot more than one unit lower starts a new line. A blank or line break stays with
            // the line it ends.
            if (foot < last - 1) lines.emplace_back();
            last = foot;
            lines.back() += ToUtf8(letters.substr(i, 1));
        }
        return lines;
    }
    static int QuadsDrawn() {
        Screen().Draw(TheWorld().Root(), false);
        return Screen().quads;
    }
};

TEST_F(LabelTest, BreaksLinesAtBlanks) {
    const Label& label = Make(R"("text": "The lanterns are lit\nalong the water.")");
    EXPECT_EQ(Lines(label), (std::vector<std::string>{"The lanterns are ", "lit\n", "along the water."}));
    EXPECT_EQ(Lines(Make(R"("text": "Lighthousekeepers")", "[120, 200]")).size(),
              3u);  // a word that is too long is cut
    EXPECT_EQ(Lines(Make(R"("text": "The lanterns are lit", "wrap": false)")).size(), 1u);
}

TEST_F(LabelTest, LiesWhereItIsAligned) {
    const struct {
        const char* align;
        Vector foot;  // the foot of the first letter, measured from the middle of the rectangle
    } cases[] = {{"top left", {-125, 55.2f}}, {"left", {-125, -22.4f}}, {"bottom left", {-125, -100}}};
    // The rectangle reaches from -100 to 100. With a line height of 44.8 the foot is at 100 - 44.8
    // = 55.2 at the top, at -44.8 / 2 = -22.4 in the middle and at -100 at the bottom.
    for (const auto& [align, foot] : cases) {
        const Label& label = Make(R"("text": "Lit", "align": ")" + std::string(align) + "\"");
        EXPECT_NEAR(label.GapBefore(0).foot.x, foot.x, 0.01) << align;
        EXPECT_NEAR(label.GapBefore(0).foot.y, foot.y, 0.01) << align;
    }
    const Label& right = Make(R"("text": "Lit", "align": "right")");
    // Gap 3 comes after the last of the three letters, so it lies on the right edge.
    EXPECT_NEAR(right.GapBefore(3).foot.x, 125, 0.01);
}

TEST_F(LabelTest, MarksChangeTheLettersAndTakeNoRoom) {
    const float a = WidthOf("AA");
    EXPECT_EQ(WidthOf("<color=#ff0000>A<color=yellow>A</color></color>"), a);
    // This font has no bold letters, so the width stays the same.
    EXPECT_EQ(WidthOf("<link=\"terms\"><b>AA</b></link>"), a);
    EXPECT_NEAR(WidthOf("<size=200%>AA</size>"), 2 * a, 0.01);
    EXPECT_NEAR(WidthOf("<size=64>AA</size>"), 2 * a, 0.01);
    // Marks may close out of order: the larger size goes on after the colour ends, so the widths
    // add up to 1 + 2 + 2 + 1 = 6.
    EXPECT_NEAR(WidthOf("<color=red>A<size=64>A</color>A</size>A"), WidthOf("A") * 6,
                0.5);  // neighbouring letters may overlap
    // The lantern is scaled to the font size of 32, which makes it 32 * 200 / 306 = 20.9 units
    // wide.
    EXPECT_NEAR(WidthOf("<sprite name=\"lantern\">"), 32 * 200 / 306.f, 0.2);

    // Invalid marks are shown as text.
    for (const char* text :
         {"1 < 2", "<color=nothing>", "<sprite name=\"nothing\">", "</size>", "<>", "a<b", "<unknown>"}) {
        Label& plain = Make(R"("wrap": false, "richText": false)");
        plain.SetText(text);
        // Equal widths show that the mark was kept as letters, since a label without rich text
        // measures it that way.
        EXPECT_EQ(WidthOf(text), plain.PreferredWidth()) << text;
    }
}

TEST_F(LabelTest, AnswersForTheTextAsItIsNow) {
    Label& label = Make(R"("text": "Lit")");
    const float low = label.PreferredHeight(), narrow = label.PreferredWidth();
    label.SetText("The lanterns are lit along the water.");
    EXPECT_EQ(label.PreferredHeight(), 3 * low);
    EXPECT_GT(label.PreferredWidth(), 4 * narrow);
    label.Host().place.size.x = 2000;
    // No frame passes between the change and the question, so the label must notice the new width
    // when it is asked.
    EXPECT_EQ(label.PreferredHeight(), low);
    label.SetFontSize(64);
    EXPECT_EQ(label.PreferredHeight(), 2 * low);
    // The width passed in counts here, not the label's own 2000: six lines of double height.
    EXPECT_EQ(label.PreferredSize(250).y, 6 * 2 * low);
}

TEST_F(LabelTest, ShrinksToFitAndEndsInDotsWhereItCannot) {
    const std::string text = R"("text": "The lanterns are lit along the water, one after the other.")";
    EXPECT_GT(Make(text, "[250, 100]").RenderedSize().y, 170);
    const Vector shrunk = Make(text + R"(, "minFontSize": 10)", "[250, 100]").RenderedSize();
    EXPECT_LE(shrunk.x, 250);
    EXPECT_LE(shrunk.y, 110);
    EXPECT_GT(shrunk.y, 70);  // not smaller than necessary
    EXPECT_LE(Make(R"("text": "Lighthousekeepers", "minFontSize": 5)", "[120, 200]").RenderedSize().y, 25);

    Label& dotted = Make(text + R"(, "overflow": "Ellipsis")", "[250, 100]");
    EXPECT_LE(dotted.RenderedSize().y, 100);
    // The labels made earlier in this test are drawn in both counts and cancel out. At two quads
    // for a letter with its outline, a difference above 30 means over 15 letters more than "Lit".
    const int quads = QuadsDrawn();
    dotted.SetText("Lit");
    EXPECT_GT(quads, QuadsDrawn() + 30);
}

TEST_F(LabelTest, FindsTheLinkUnderAFinger) {
    const Label& label = Make(
        R"("text": "See our <link=\"terms\">terms</link> and <link=\"privacy\">rules</link>", "align": "left")",
        "[600, 100]");
    // Letters are counted without the marks: 8 to 12 are "terms", 13 is the blank behind it and 18
    // begins "rules". The point is moved right and up from the gap to lie on the letter.
    const auto at = [&](std::size_t letter) {
        return label.LinkAt(label.GapBefore(letter).foot + Vector{3, 20});
    };
    EXPECT_EQ(at(4), std::nullopt);
    EXPECT_EQ(at(8), "terms");
    EXPECT_EQ(at(12), "terms");
    EXPECT_EQ(at(13), std::nullopt);
    EXPECT_EQ(at(18), "privacy");
    EXPECT_EQ(label.LinkAt({0, 300}), std::nullopt);
}

TEST_F(LabelTest, ShowsAsManyLettersAsItMay) {
    Label& label = Make(R"("text": "ab cd")");
    EXPECT_EQ(label.LetterCount(), 5);
    EXPECT_EQ(QuadsDrawn(), 8);  // a letter and its outline each need one; a blank needs none
    label.SetMaxVisibleCharacters(2);
    EXPECT_EQ(QuadsDrawn(), 4);
    label.SetAlpha(0);
    EXPECT_EQ(QuadsDrawn(), 0);
}

TEST_F(LabelTest, TakesAnyBytes) {
    Label& label = Make(R"("text": "")");
    EXPECT_EQ(QuadsDrawn(), 0);
    for (const std::string text : {"\xff\xfe", "a\xc3", "\xf0\x9f\x8e\xb0", "\xe4\xb8\xad", "\xed\xa0\x80"}) {
        label.SetText(text);
        EXPECT_GT(QuadsDrawn(), 0) << text;
        EXPECT_GT(label.PreferredWidth(), 0);
    }
    EXPECT_EQ(ToUtf8(FromUtf8("aé中\U0001f3b0")), "aé中\U0001f3b0");
    // The literal is split because "b" would otherwise be read as another digit of the hexadecimal
    // escape.
    EXPECT_EQ(FromUtf8("\xc0\xaf"
                       "b"),
              U"\ufffd\ufffdb");  // an invalid long form of a slash
}

}  // namespace
}  // namespace Engine
