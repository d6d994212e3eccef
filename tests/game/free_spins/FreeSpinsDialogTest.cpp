/*
 * Builds the begin, retrigger and end dialogs of free spins from small scene descriptions and
 * checks their texts and the order of their callbacks. Make places a dialog with the labels a test
 * asks for; the test then calls Initialize and Show and reads the labels through TextOf. Callbacks
 * made by Hear add their word to one shared string, which shows what was called, in which order
 * and how often.
 */
#include "engine/storage/Resources.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/free_spins/FreeSpinsBeginDialog.h"
#include "game/free_spins/FreeSpinsEndDialog.h"
#include "game/free_spins/FreeSpinsRetriggerDialog.h"
#include "tests/game/slot/SmallMachineTest.h"

namespace Slots {
namespace {

// Builds the three dialogs with all labels that they can have.
class FreeSpinsDialogTest : public SmallMachineTest {
protected:
    // Coming turns into There by itself when its 0.2 are over. DialogState 1 leads to Going from
    // both of them, so a dialog can be closed before it has fully arrived.
    FreeSpinsDialogTest() {
        Write("animators", R"({"parameters": {"DialogState": 0}, "states": {
            "Coming": {"length": 0.2, "to": {"Going": "DialogState == 1", "There": "end"}},
            "There": {"DialogStateMachineBehaviour": {}, "to": {"Going": "DialogState == 1"}},
            "Going": {"length": 0.2, "to": {"Gone": "end"}},
            "Gone": {"DialogStateMachineBehaviour": {}}}})",
              "Dialog");
        Build();
    }

    // Takes the label names separated by single spaces. Each becomes a field of the dialog and a
    // child of the same name that the field points to. Labels that are not named are missing from
    // the dialog.
    template <class Dialog>
    Dialog& Make(const std::string& name, const std::string& labels) {
        std::string fields = R"("animator": "Stage", "closeButton": "Close")", children;
        for (std::size_t at = 0, end; at < labels.size(); at = end + 1) {
            // After the last word find returns npos, which min cuts down to the length. For
            // "valueText freeSpinText" the words end at 9 and 22, and the next start, 23, ends the
            // loop.
            end = std::min(labels.find(' ', at), labels.size());
            const std::string label = labels.substr(at, end - at);
            // Each piece begins with a comma, because it follows the fixed entries: "closeButton"
            // among the fields, "Close" among the children.
            fields += ", \"" + label + "\": \"" + label + "\"";
            children += ", \"" + label + R"(": {"size": [9, 9], "Label": ""})";
        }
        auto& dialog = *Place("{\"" + name + "\": {" + fields +
                              R"(}, "children": {"Stage": {"Animator": "Dialog"}, "Close": {"Button": {}})" +
                              children + "}}")
                            .template Get<Dialog>();
        return dialog;
    }
    // The label must be one of those given to Make, as the result of Find is used unchecked.
    static std::string TextOf(const FreeSpinsDialog& dialog, const char* label) {
        return dialog.Host().Find(label)->Get<Engine::Label>()->Text();
    }
    // The word is copied into the callback, which runs long after the argument has gone.
    FreeSpinsDialog::Callback Hear(std::string what) {
        return [this, what] { heard += what + " "; };
    }

    // Words in the order of the calls, each followed by a space.
    std::string heard;
};

TEST_F(FreeSpinsDialogTest, SaysHowManyThereAreAndWhatMultipliesThem) {
    auto& begin = Make<FreeSpinsBeginDialog>("FreeSpinsBeginDialog", "valueText freeSpinText");
    begin.Initialize(game, nullptr);
    // A multiplier of 1 is not mentioned, and a fraction keeps its digits, as in 1.5x. The third
    // case has no number of spins.
    const std::tuple<std::optional<int>, float, std::string, std::string> cases[] = {
        {10, 1, "10", ""}, {8, 2, "8", "FREE SPINS AT 2x"}, {{}, 1.5, "", "FREE SPINS AT 1.5x"}};
    // The same dialog is shown for all cases, so text left over from the case before would be
    // noticed.
    for (const auto& [spins, multiplier, number, text] : cases) {
        begin.Show(spins, multiplier, {}, {}, {});
        EXPECT_EQ(TextOf(begin, "valueText"), number);
        EXPECT_EQ(TextOf(begin, "freeSpinText"), text);
    }
    auto& retrigger = Make<FreeSpinsRetriggerDialog>("FreeSpinsRetriggerDialog", "valueText freeSpinText");
    retrigger.Initialize(game, nullptr);
    retrigger.Show(5, 3, {}, {});
    EXPECT_EQ(TextOf(retrigger, "valueText") + " " + TextOf(retrigger, "freeSpinText"),
              "5 MORE FREE SPINS AT 3x");
}

TEST_F(FreeSpinsDialogTest, ShowsTheTotal) {
    auto& end = Make<FreeSpinsEndDialog>("FreeSpinsEndDialog",
                                         "valueText headerText descriptionText closeButtonText");
    end.Initialize(game, nullptr);
    // Shows the dialog again and joins its four texts, so one comparison covers them together.
    const auto texts = [&](std::uint64_t coins) {
        end.Show(coins, {}, {});
        return TextOf(end, "valueText") + "|" + TextOf(end, "headerText") + "|" +
               TextOf(end, "descriptionText") + "|" + TextOf(end, "closeButtonText");
    };
    EXPECT_EQ(texts(1'234'567), "1,234,567|CONGRATULATIONS!|Your Free Spin winnings:|COLLECT");
    // No win changes the heading, the description and the button, not just the number.
    EXPECT_EQ(texts(0), "0|Free Spins Complete!|Better luck next time!|OK");
    // A description given to Initialize replaces the usual one for a win.
    end.Initialize(game, "The wheel has stopped:");
    EXPECT_EQ(texts(7), "7|CONGRATULATIONS!|The wheel has stopped:|COLLECT");
}

// The dialog must close only once, however often and early the player presses its button.
TEST_F(FreeSpinsDialogTest, ClosesOnce) {
    auto& begin = Make<FreeSpinsBeginDialog>("FreeSpinsBeginDialog", "valueText");
    begin.Initialize(game, nullptr);
    // After 3 frames the dialog is still coming, so "shown" must never be heard. After 40 it has
    // arrived, and "shown" comes first.
    for (const int frames : {3, 40}) {
        heard.clear();
        // The round before has switched the dialog off at its end.
        begin.Host().SetActive(true);
        begin.Show(8, 1, Hear("hidden"), Hear("shown"), Hear("closing"));
        Frames(frames);
        // The later presses come while the dialog is already going, and must not call "closing"
        // again.
        for (int press = 0; press < 3; ++press) {
            begin.CloseButton()->OnClick()();
            Frames(2);
        }
        // Lets the dialog finish going, since "hidden" is only heard then.
        Frames(40);
        EXPECT_EQ(heard, frames == 3 ? "closing hidden " : "shown closing hidden ");
        begin.Host().SetActive(false);
    }
}

}  // namespace
}  // namespace Slots
